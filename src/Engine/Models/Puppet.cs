using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Models;

/// <summary>
/// A whole model on one object: a crowd of people with a dozen limbs each is a crowd of objects, not of limbs, and one pass over
/// arrays places them. What it consists of can't be reached one by one.
/// </summary>
public sealed class Puppet(Model model) : Painted
{
    private readonly Matrix4x4[] _local = [.. model.Limbs.Select(static limb => JointPose.Of(limb.Node).ToMatrix())];
    private readonly Matrix4x4[] _places = new Matrix4x4[model.Limbs.Count];

    public override IEnumerable<(Mesh Mesh, Matrix4x4 World)> Pieces
    {
        get
        {
            Place(Host.World);
            return [.. model.Limbs.Index().Where(static limb => limb.Item.Node.Mesh != null).Select(limb => (limb.Item.Node.Mesh!, _places[limb.Index]))];
        }
    }

    private protected override Box Bounds => model.Reach;

    internal void Pose(int joint, in JointPose pose) => _local[model.LimbOf(joint)] = pose.ToMatrix();

    /// <summary>All joints have been posed.</summary>
    internal void Posed() => Changed();

    internal override void Show(CameraView view, Viewpoint from)
    {
        Place(Host.Place);
        var look = Look;
        var limbs = model.Limbs;
        for (var i = 0; i < limbs.Count; i++)
        {
            if (limbs[i].Node.Mesh is { } mesh) view.Add(from, mesh, Host.Layer, _places[i], look, Gleam);
        }
    }

    private void Place(in Matrix4x4 root)
    {
        // The root's own placement is that of the object; a limb comes after the one from which it hangs.
        _places[0] = root;
        for (var i = 1; i < _places.Length; i++) _places[i] = _local[i] * _places[model.Limbs[i].Parent];
    }
}
