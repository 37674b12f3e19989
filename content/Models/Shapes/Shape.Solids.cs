using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>Bodies. None has a lower face: nobody sees it.</summary>
public sealed partial class Shape
{
    /// <summary>Taper is the width of the upper end as a share of the lower one.</summary>
    public Shape Box(Tone tone, float x, float y, float z, float width, float height, float depth, float taper = 1, Tone? top = null)
    {
        Span<Vector3> low = stackalloc Vector3[4], high = stackalloc Vector3[4];
        for (int i = 0; i < 4; i++)
        {
            float sx = i is 1 or 2 ? width / 2 : -width / 2, sz = i < 2 ? depth / 2 : -depth / 2;
            low[i] = new(x + sx, y, z + sz);
            high[i] = new(x + sx * taper, y + height, z + sz * taper);
        }
        return Hull(tone, top ?? tone, low, high, taper == 0);
    }

    /// <summary>A flat box whose upright edges are cut off.</summary>
    public Shape Slab(Tone tone, float x, float y, float z, float width, float height, float depth, float cut, Tone? top = null)
    {
        float w = width / 2, d = depth / 2;
        ReadOnlySpan<(float X, float Z)> outline =
            [(-w + cut, d), (w - cut, d), (w, d - cut), (w, -d + cut), (w - cut, -d), (-w + cut, -d), (-w, -d + cut), (-w, d - cut)];
        Span<Vector3> low = stackalloc Vector3[8], high = stackalloc Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            low[i] = new(x + outline[i].X, y, z + outline[i].Z);
            high[i] = low[i] + new Vector3(0, height, 0);
        }
        return Hull(tone, top ?? tone, low, high, false);
    }

    /// <summary>A prism; taper 0 makes a cone, above 1 it widens. A flat side faces the front.</summary>
    public Shape Prism(Tone tone, float x, float y, float z, float radius, float height, int sides = 6, float taper = 1, Tone? top = null, float turn = 0)
    {
        Span<Vector3> low = stackalloc Vector3[sides], high = stackalloc Vector3[sides];
        Vector3 foot = new(x, y, z);
        for (int i = 0; i < sides; i++)
        {
            float share = (i + 0.5f) / sides + turn / 360;
            low[i] = foot + Round(share, radius);
            high[i] = foot + Round(share, radius * taper, height);
        }
        return Hull(tone, top ?? tone, low, high, taper == 0);
    }

    private Shape Hull(Tone tone, Tone top, ReadOnlySpan<Vector3> low, ReadOnlySpan<Vector3> high, bool pointed)
    {
        for (int i = 0; i < low.Length; i++)
        {
            int next = (i + 1) % low.Length;
            if (pointed) Triangle(tone, low[i], low[next], high[i]);
            else Quad(tone, low[i], low[next], high[next], high[i]);
        }
        return pointed ? this : Plate(top, high);
    }

    /// <summary>A square bar from one point to another: poles, beams, limbs, blades.</summary>
    public Shape Bar(Tone tone, Vector3 from, Vector3 to, float thick, float taper = 1)
    {
        var along = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(along.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY, along)) * thick / 2;
        var other = Vector3.Cross(along, side);
        Span<Vector3> ring = [-side - other, side - other, side + other, -side + other], low = stackalloc Vector3[4], high = stackalloc Vector3[4];
        for (int i = 0; i < 4; i++) (low[i], high[i]) = (from + ring[i], to + ring[i] * taper);
        return Hull(tone, tone, low, high, taper == 0);
    }

    /// <summary>A body turned about its upright axis: radius and height of each ring, bottom first; radius 0 ends in a point.</summary>
    public Shape Lathe(Tone tone, float x, float y, float z, int sides, params ReadOnlySpan<(float Radius, float Height)> rings)
    {
        Vector3 At((float Radius, float Height) ring, int i) => new Vector3(x, y, z) + Round((i + 0.5f) / sides, ring.Radius, ring.Height);
        for (int r = 1; r < rings.Length; r++)
            for (int i = 0; i < sides; i++)
            {
                if (rings[r - 1].Radius > 0) Triangle(tone, At(rings[r - 1], i), At(rings[r - 1], i + 1), At(rings[r], i + 1));
                if (rings[r].Radius > 0) Triangle(tone, At(rings[r - 1], i), At(rings[r], i + 1), At(rings[r], i));
            }
        return this;
    }

    /// <summary>A thin upright post with three sides and no lid.</summary>
    public Shape Post(Tone tone, float x, float y, float z, float height, float thick = 0.035f) =>
        Lathe(tone, x, y, z, 3, (thick * 0.6f, 0), (thick * 0.6f, height));

    /// <summary>A lying cylinder with both ends: logs, wheels, grindstones. Its axis runs along x when turn is 0; y is its middle.</summary>
    public Shape Roll(Tone tone, Tone end, float x, float y, float z, float radius, float length, int sides = 6, float turn = 0)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vector3 along = new Vector3(cos, 0, -sin) * length / 2, across = new(sin, 0, cos), middle = new(x, y, z);
        Vector3 At(int i, int side)
        {
            var (up, away) = MathF.SinCos(MathF.Tau * (i + 0.5f) / sides);
            return middle + along * side + (Vector3.UnitY * up + across * away) * radius;
        }
        for (int i = 0; i < sides; i++)
        {
            Quad(tone, At(i, 1), At(i + 1, 1), At(i + 1, -1), At(i, -1));
            if (i >= 2) Triangle(end, At(0, 1), At(i, 1), At(i - 1, 1)).Triangle(end, At(0, -1), At(i - 1, -1), At(i, -1));
        }
        return this;
    }

    /// <summary>A boulder, heap or tree crown: a ring at its foot, a jittered one at its shoulder, a top out of the middle.</summary>
    public Shape Rock(Tone tone, float x, float y, float z, float radius, float height, int seed = 0, int sides = 6, float shoulder = 0.55f,
        float jitter = 0.22f)
    {
        float Wild(int salt) => 1 + jitter * (Noise(seed, salt) * 2 - 1);
        Span<Vector3> low = stackalloc Vector3[sides], mid = stackalloc Vector3[sides];
        Vector3 foot = new(x, y, z), peak =
            foot + new Vector3(radius * jitter * (Noise(seed, 200) - 0.5f), height, radius * jitter * (Noise(seed, 201) - 0.5f));
        for (int i = 0; i < sides; i++)
        {
            float share = (i + seed * 0.37f) / sides;
            low[i] = foot + Round(share, radius * Wild(i));
            mid[i] = foot + Round(share, radius * 0.8f * Wild(i + 50), height * shoulder * Wild(i + 100));
        }
        for (int i = 0; i < sides; i++)
        {
            int next = (i + 1) % sides;
            Quad(tone, low[i], low[next], mid[next], mid[i]).Triangle(tone, mid[i], mid[next], peak);
        }
        return this;
    }
}
