using System.Numerics;
using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Drawing;

/// <summary>How a face is drawn.</summary>
public enum Surface
{
    Solid,

    /// <summary>Rises and falls with the waves.</summary>
    Water,

    /// <summary>Seen through, drawn over what is solid: shadows, lines, glows.</summary>
    Soft,
}

/// <summary>
/// A corner of low-poly triangles. A triangle has the colour and the normal of its last corner, so corners are shared
/// between triangles that look different. A solid corner's alpha is 128 or more where the face takes the tint; what is left of it tells
/// how much the wind moves the corner, or the surf. A soft one needs no normal:
/// there it is the way from the foot of the thing that casts the shadow, and its y tells how much of the tint it takes; below 0 it is part of a shadow.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct MeshCorner(Vector3 Position, Vector3 Normal, Color Color);

/// <summary>The triangles of a mesh that are drawn in the same way.</summary>
public sealed class MeshSurface(Surface surface, MeshCorner[] corners, ushort[] indices)
{
    public Surface Surface => surface;
    public ReadOnlySpan<MeshCorner> Corners => corners;
    public ReadOnlySpan<ushort> Indices => indices;
    public float Height { get; } = corners.Max(static c => c.Position.Y);
}

/// <summary>A low-poly shape. It never changes, and everything that looks the same shares one.</summary>
public sealed class Mesh
{
    private readonly MeshSurface[] _surfaces;

    internal Mesh(MeshSurface[] surfaces)
    {
        _surfaces = surfaces;
        Bounds = BoundsOf(surfaces) ?? default;
    }

    /// <summary>One for each kind of surface that the shape has.</summary>
    public ReadOnlySpan<MeshSurface> Surfaces => _surfaces;

    public Box Bounds { get; }

    /// <summary>Without shadows and glows; none when there is nothing else.</summary>
    public Box? SolidBounds => BoundsOf(_surfaces.Where(static surface => surface.Surface != Surface.Soft));

    /// <summary>How far along a ray in the mesh's own space its first solid face is; infinitely far when the ray meets none.</summary>
    internal float Meet(Ray ray)
    {
        var nearest = float.PositiveInfinity;
        foreach (var surface in _surfaces)
        {
            if (surface.Surface != Surface.Solid) continue;
            var corners = surface.Corners;
            var indices = surface.Indices;
            for (var i = 0; i < indices.Length; i += 3)
                nearest = MathF.Min(nearest, Meet(ray, corners[indices[i]].Position, corners[indices[i + 1]].Position, corners[indices[i + 2]].Position));
        }
        return nearest;
    }

    private static float Meet(Ray ray, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 toB = b - a, toC = c - a, toRay = ray.Origin - a, across = Vector3.Cross(ray.Direction, toC), along = Vector3.Cross(toRay, toB);
        var size = Vector3.Dot(toB, across);
        var (partB, partC, distance) = (Vector3.Dot(toRay, across) / size, Vector3.Dot(ray.Direction, along) / size, Vector3.Dot(toC, along) / size);
        // Whoever looks from behind looks through it.
        return size < 0 && partB >= 0 && partC >= 0 && partB + partC <= 1 && distance >= 0 ? distance : float.PositiveInfinity;
    }

    private static Box? BoundsOf(IEnumerable<MeshSurface> surfaces)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var surface in surfaces)
        {
            foreach (var corner in surface.Corners) (min, max) = (Vector3.Min(min, corner.Position), Vector3.Max(max, corner.Position));
        }
        return min.X > max.X ? null : new Box(min, max);
    }
}
