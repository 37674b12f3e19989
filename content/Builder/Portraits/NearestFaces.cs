using System.Numerics;

namespace Brindlemor.Content.Portraits;

/// <summary>Tells for each pixel of a square which triangle is the nearest there, and how far away it is.</summary>
internal sealed class NearestFaces
{
    private static readonly (int Triangle, float Depth) Nothing = (-1, float.MaxValue);

    private readonly (int Triangle, float Depth)[] _pixels;
    private readonly int _size;

    public NearestFaces(int size)
    {
        _size = size;
        _pixels = new (int, float)[size * size];
        Array.Fill(_pixels, Nothing);
    }

    /// <summary>The triangle's number, below 0 where there is none.</summary>
    public (int Triangle, float Depth) this[int x, int y] => (uint)x < (uint)_size && (uint)y < (uint)_size ? _pixels[y * _size + x] : Nothing;

    /// <summary>Corners are in pixels, z is the depth. What shows its back is not there.</summary>
    public void Draw(int triangle, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, min = Vector3.Min(Vector3.Min(a, b), c), max = Vector3.Max(Vector3.Max(a, b), c);
        float area = ab.X * ac.Y - ab.Y * ac.X;
        if (area < 1e-6f) return;
        for (int y = Math.Max((int)min.Y, 0); y <= Math.Min((int)max.Y, _size - 1); y++)
        {
            for (int x = Math.Max((int)min.X, 0); x <= Math.Min((int)max.X, _size - 1); x++)
            {
                float right = x + 0.5f - a.X, up = y + 0.5f - a.Y;
                float towardB = (right * ac.Y - up * ac.X) / area, towardC = (ab.X * up - ab.Y * right) / area;
                if (towardB < 0 || towardC < 0 || towardB + towardC > 1) continue;
                float depth = a.Z + towardB * ab.Z + towardC * ac.Z;
                ref var pixel = ref _pixels[y * _size + x];
                if (depth < pixel.Depth) pixel = (triangle, depth);
            }
        }
    }
}
