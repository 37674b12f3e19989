using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Models;

/// <summary>A low-poly model with named nodes and rigid clips that move them. It is read once and placed as often as needed.</summary>
public sealed class Model
{
    private readonly int[] _limbOfJoint;

    internal Model(string name, ModelNode root, IReadOnlyList<ModelNode> joints, IReadOnlyList<ModelClip> clips)
    {
        Name = name;
        Root = root;
        Joints = joints;
        Clips = clips;
        List<Limb> limbs = [];
        Collect(root, -1, limbs);
        Limbs = limbs;
        _limbOfJoint = [.. joints.Select(joint => limbs.FindIndex(limb => limb.Node == joint))];
        Bounds = BoundsOf(root, Matrix4x4.Identity) ?? default;
    }

    public string Name { get; }
    public ModelNode Root { get; }
    public IReadOnlyList<ModelClip> Clips { get; }

    /// <summary>All that is solid, at rest: a click goes through shadows and glows.</summary>
    public Box Bounds { get; }

    /// <summary>The nodes that clips move.</summary>
    internal IReadOnlyList<ModelNode> Joints { get; }

    /// <summary>All nodes, each after the one from which it hangs; the first is the root.</summary>
    internal IReadOnlyList<Limb> Limbs { get; }

    /// <summary>How far it reaches when it moves: arms are raised, and who falls lies beside his place.</summary>
    internal Box Reach
    {
        get
        {
            var margin = new Vector3(Bounds.Size.Length() / 2);
            return new Box(Bounds.Min - margin, Bounds.Max + margin);
        }
    }

    /// <summary>Reads what <see cref="Write"/> has written. Any thread may do that.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Model Read(string name, byte[] file) => ModelFile.Read(name, file);

    public byte[] Write() => ModelFile.Write(this);

    /// <summary>Makes scene objects of the model, asleep: one for each node, with a <see cref="MeshPart"/> where there is something to see.</summary>
    public SceneObject Build() => Build(Root, null);

    /// <summary>Makes one object that shows the whole model, asleep: for what moves much and whose parts nobody needs by themselves.</summary>
    public SceneObject BuildPuppet()
    {
        var made = new SceneObject(Name);
        made.Add(new Puppet(this));
        return made;
    }

    public ModelClip? FindClip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip.Name == name) return clip;
        }
        return null;
    }

    internal int LimbOf(int joint) => _limbOfJoint[joint];

    private static void Collect(ModelNode node, int parent, List<Limb> limbs)
    {
        var index = limbs.Count;
        limbs.Add(new Limb(node, parent));
        foreach (var child in node.Children) Collect(child, index, limbs);
    }

    private static Box? BoundsOf(ModelNode node, Matrix4x4 above)
    {
        var place = JointPose.Of(node).ToMatrix() * above;
        var bounds = node.Mesh?.SolidBounds?.Transform(place);
        foreach (var child in node.Children)
        {
            if (BoundsOf(child, place) is not { } part) continue;
            bounds = bounds is { } all ? new Box(Vector3.Min(all.Min, part.Min), Vector3.Max(all.Max, part.Max)) : part;
        }
        return bounds;
    }

    private static SceneObject Build(ModelNode node, SceneObject? parent)
    {
        var made = new SceneObject(node.Name, parent) { Position = node.Position, Rotation = node.Rotation, Scale = node.Scale };
        if (node.Mesh != null) made.Add(new MeshPart(node.Mesh));
        foreach (var child in node.Children) Build(child, made);
        return made;
    }

    /// <summary>A node and the index of the one from which it hangs.</summary>
    internal readonly record struct Limb(ModelNode Node, int Parent);
}
