/*
 * Draws one mesh by handing it to the camera's batches with its host's place.
 */
using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>Shows a mesh where its object stands.</summary>
public sealed class MeshPart(Mesh mesh) : Painted
{
    private Mesh _mesh = mesh;

    public Mesh Mesh
    {
        get => _mesh;
        // A different mesh marks it as changed, so Follow measures Middle and Reach anew.
        set => Set(ref _mesh, value);
    }

    public override IEnumerable<(Mesh Mesh, Matrix4x4 World)> Pieces => [(_mesh, Host.World)];

    private protected override Box Bounds => _mesh.Bounds;

    internal override void Show(CameraView view, Viewpoint from) => view.Add(from, _mesh, Host.Layer, Host.Place, Look, Gleam);
}
