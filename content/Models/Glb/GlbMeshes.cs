/*
 * Turns a tree of shapes into glTF vertex data and meshes. The constructor walks the tree, appends
 * one entry for each corner to three parallel lists (place, offset, colour) and notes for each
 * shape which range of corners belongs to which surface; then it packs the lists into two buffer
 * views. After that, Of builds a shape's mesh on first request by cutting accessors out of these
 * views. The lists must not grow after the constructor, for the number of positions tells where
 * the offsets begin.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Content.Models.Shapes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

namespace Brindlemor.Content.Models.Glb;

/// <summary>The meshes of one model. Every triangle has corners of its own, all in its colour; parts with the same shape share a mesh.</summary>
internal sealed class GlbMeshes
{
    /// <summary>
    /// GlbReader picks the surface by these names, so a change here needs one there. "solid" has no
    /// case of its own there and falls to the default.
    /// </summary>
    private static readonly Dictionary<Surface, string> Names =
        new() { [Surface.Solid] = "solid", [Surface.Team] = "team", [Surface.Water] = "water", [Surface.Soft] = "soft", [Surface.SoftTeam] = "soft_team" };

    /// <summary>
    /// First and Count number corners, not faces: two faces of one surface, then one of the next,
    /// give (0, 6) and (6, 3).
    /// </summary>
    private readonly record struct Primitive(Surface Surface, int First, int Count);

    private readonly ModelRoot _model;
    /// <summary>
    /// Keys compare by reference: one Shape object used in several places is collected once, while
    /// equal copies stay apart.
    /// </summary>
    private readonly Dictionary<Shape, List<Primitive>> _primitives = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Shape, Mesh> _meshes = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Surface, Material> _materials = [];
    private readonly List<Vector3> _positions = [], _offsets = [];
    private readonly List<Colour> _colours = [];
    /// <summary>
    /// Null when no corner was collected. Then no primitive exists either, so the loop in Of never
    /// gets to use them.
    /// </summary>
    private readonly BufferView? _vectors, _bytes;

    /// <summary>
    /// View copies these structs as raw bytes, so the order of the fields is the order of the
    /// channels in COLOR_0.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Colour(byte R, byte G, byte B, byte A);

    public GlbMeshes(ModelRoot model, Shape shape)
    {
        _model = model;
        Collect(shape);
        if (_positions.Count == 0) return;
        // Positions fill the first half, offsets the second, 12 bytes an entry: with 9 corners in
        // all, the offset of corner 6 starts at byte (9 + 6) * 12 = 180.
        _vectors = View([.. _positions, .. _offsets], 12);
        _bytes = View([.. _colours], 4);
    }

    /// <summary>The mesh of the faces that belong to the shape itself; none when it has no faces.</summary>
    public Mesh? Of(Shape shape)
    {
        if (shape.Faces.Count == 0) return null;
        if (_meshes.TryGetValue(shape, out var mesh)) return mesh;
        mesh = _meshes[shape] = _model.CreateMesh(null);
        // Throws for a shape that is not in the tree given to the constructor.
        foreach (var (surface, first, count) in _primitives[shape])
        {
            var primitive = mesh.CreatePrimitive();
            primitive.DrawPrimitiveType = PrimitiveType.TRIANGLES;
            primitive.Material = Material(surface);
            primitive.SetVertexAccessor("POSITION", Accessor(_vectors!, first * 12, count, DimensionType.VEC3));
            // Soft faces need no normal, only how far a corner is from the foot of the thing that casts the shadow.
            primitive.SetVertexAccessor(surface is Surface.Soft or Surface.SoftTeam ? "_FOOT" : "NORMAL",
                Accessor(_vectors!, (_positions.Count + first) * 12, count, DimensionType.VEC3));
            primitive.SetVertexAccessor("COLOR_0", Accessor(_bytes!, first * 4, count, DimensionType.VEC4));
        }
        return mesh;
    }

    private void Collect(Shape shape)
    {
        if (_primitives.ContainsKey(shape)) return;
        var primitives = _primitives[shape] = [];
        // Faces without area have no direction to normalise, so they drop out. Grouping puts the
        // corners of a surface side by side, which lets a single range describe them.
        foreach (var group in shape.Faces.Where(face => face.Normal.LengthSquared() > 1e-14f).GroupBy(face => face.Surface).OrderBy(group => group.Key))
        {
            int first = _positions.Count;
            foreach (var face in group) Append(face);
            primitives.Add(new(group.Key, first, _positions.Count - first));
        }
        foreach (var part in shape.Parts) Collect(part.Shape);
    }

    private void Append(in Face face)
    {
        bool soft = face.Surface is Surface.Soft or Surface.SoftTeam;
        var normal = Vector3.Normalize(face.Normal);
        ReadOnlySpan<(Vector3, Tone, float)> corners =
            [(face.A, face.ToneA, face.Loose.X), (face.B, face.ToneB, face.Loose.Y), (face.C, face.ToneC, face.Loose.Z)];
        foreach (var (place, tone, loose) in corners)
        {
            _positions.Add(place);
            // A soft corner whose face has no foot gets zero, as if it stood on the foot itself.
            _offsets.Add(!soft ? normal : face.Foot is { } foot ? place - foot : Vector3.Zero);
            // Nobody sees through what is solid: there the alpha tells how firmly a corner stands in the wind.
            _colours.Add(new(tone.R, tone.G, tone.B, soft ? tone.A : (byte)(255 * (1 - loose))));
        }
    }

    private BufferView View<T>(T[] items, int stride) where T : struct =>
        _model.UseBufferView(MemoryMarshal.AsBytes(items.AsSpan()).ToArray(), 0, null, stride, BufferMode.ARRAY_BUFFER);

    private Accessor Accessor(BufferView view, int offset, int count, DimensionType dimension)
    {
        // Four components mean a colour here: normalised bytes, so that 255 reads as 1. Vectors
        // stay plain floats.
        bool colour = dimension == DimensionType.VEC4;
        var accessor = _model.CreateAccessor(null);
        accessor.SetVertexData(view, offset, count, new AttributeFormat(dimension, colour ? EncodingType.UNSIGNED_BYTE : EncodingType.FLOAT, colour));
        return accessor;
    }

    private Material Material(Surface surface)
    {
        if (_materials.TryGetValue(surface, out var material)) return material;
        material = _materials[surface] = _model.CreateMaterial(Names[surface]);
        if (surface is Surface.Soft or Surface.SoftTeam) material.Alpha = AlphaMode.BLEND;
        return material;
    }
}
