using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>Single faces, thin things, and shadows.</summary>
public sealed partial class Shape
{
    /// <summary>The height at which shadows lie: above yards and roads.</summary>
    private const float ShadowHeight = 0.012f;

    public Shape Triangle(Tone tone, Vector3 a, Vector3 b, Vector3 c)
    {
        var surface = (tone.A < 255, tone.Team) switch
        {
            (true, true) => Surface.SoftTeam,
            (true, false) => Surface.Soft,
            (false, true) => Surface.Team,
            _ => Surface.Solid,
        };
        _faces.Add(new(surface, a, b, c, tone, tone, tone));
        return this;
    }

    public Shape Quad(Tone tone, Vector3 a, Vector3 b, Vector3 c, Vector3 d) => Triangle(tone, a, b, c).Triangle(tone, a, c, d);

    /// <summary>A flat polygon, corners counter-clockwise.</summary>
    public Shape Plate(Tone tone, params ReadOnlySpan<Vector3> corners)
    {
        for (int i = 2; i < corners.Length; i++) Triangle(tone, corners[0], corners[i - 1], corners[i]);
        return this;
    }

    /// <summary>A thin sheet that is seen from both sides.</summary>
    public Shape Sheet(Tone tone, params ReadOnlySpan<Vector3> corners)
    {
        for (int i = 2; i < corners.Length; i++) Triangle(tone, corners[0], corners[i - 1], corners[i]).Triangle(tone, corners[0], corners[i], corners[i - 1]);
        return this;
    }

    /// <summary>A flat upright rectangle: doors, windows, beams on a wall. Turn 0 faces the front, 90 the right.</summary>
    public Shape Panel(Tone tone, float x, float y, float z, float width, float height, float turn = 0)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vector3 side = new Vector3(cos, 0, -sin) * width / 2, foot = new(x, y, z), up = new(0, height, 0);
        return Quad(tone, foot - side, foot + side, foot + side + up, foot - side + up);
    }

    /// <summary>Two panels back to back: rails and cloth seen from both sides.</summary>
    public Shape Rail(Tone tone, float x, float y, float z, float width, float height, float thick = 0.016f) =>
        Panel(tone, x, y, z + thick / 2, width, height).Panel(tone, x, y, z - thick / 2, width, height, 180);

    /// <summary>Lays what another shape holds on the water.</summary>
    public Shape Float(Shape other)
    {
        _faces.AddRange(other._faces.Select(face => face with { Surface = Surface.Water }));
        return this;
    }

    /// <summary>Light that fades from corner to corner; seen from both sides.</summary>
    public Shape Glow((Vector3 At, Tone Tone) a, (Vector3 At, Tone Tone) b, (Vector3 At, Tone Tone) c)
    {
        _faces.Add(new(Surface.Soft, a.At, b.At, c.At, a.Tone, b.Tone, c.Tone));
        _faces.Add(new(Surface.Soft, a.At, c.At, b.At, a.Tone, c.Tone, b.Tone));
        return this;
    }

    /// <summary>The soft dark ground below a thing: full in the middle rectangle, nothing at its rim.</summary>
    public Shape Shadow(float x, float z, float width, float depth, float rim = 0.16f, byte dark = 90, float y = ShadowHeight)
    {
        Tone full = Palette.Ink with { A = dark }, none = Palette.Ink with { A = 0 };
        float w = width / 2, d = depth / 2;
        Vector3 foot = new(x, y, z);
        void Add(Vector3 a, Vector3 b, Vector3 c, Tone toneB, Tone toneC) => _faces.Add(new(Surface.Soft, a, b, c, full, toneB, toneC, foot));

        Vector3[] inner = [foot + new Vector3(-w, 0, d), foot + new Vector3(w, 0, d), foot + new Vector3(w, 0, -d), foot + new Vector3(-w, 0, -d)];
        Add(inner[0], inner[1], inner[2], full, full);
        Add(inner[0], inner[2], inner[3], full, full);
        for (int i = 0; i < 4; i++)
        {
            Vector3 from = inner[i], to = inner[(i + 1) % 4], next = inner[(i + 2) % 4];
            Vector3 out1 = Vector3.Normalize(to - next) * rim, out2 = Vector3.Normalize(to - from) * rim;
            Add(from, from + out1, to + out1, none, none);
            Add(from, to + out1, to, none, full);
            Add(to, to + out1, to + out2, none, none);
        }
        return this;
    }

    /// <summary>A small round shadow, for plants, stones and people.</summary>
    public Shape Spot(float x, float z, float radius, byte dark = 110, float y = ShadowHeight)
    {
        Tone full = Palette.Ink with { A = dark }, none = Palette.Ink with { A = 0 };
        Vector3 foot = new(x, y, z);
        for (int i = 0; i < 6; i++)
            _faces.Add(new(Surface.Soft, foot, foot + Round(i / 6f, radius), foot + Round((i + 1) / 6f, radius), full, none, none, foot));
        return this;
    }
}
