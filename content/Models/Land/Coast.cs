using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>
/// The coast beyond the edge at +z of a cell of land. It needs to know nothing of its neighbours: everything on it is the lower
/// the farther it is from the land, so where two pieces lie over each other, the nearer land's is seen.
/// </summary>
public static class Coast
{
    /// <summary>Where foam lies on the water; the lighter water beyond it lies lower in steps of 0.002, the open sea at -0.07.</summary>
    public const float Foam = -0.062f;

    /// <summary>A band along the coast: its colour, and distance from the land and height at both its ends.</summary>
    private readonly record struct Band(Tone Tone, float From, float Y, float To, float ToY);

    private static readonly Band[]
        Beach = [new("#F0DCA6", 0, 0.001f, 0.19f, 0), new("#E3C88F", 0.19f, 0, 0.40f, -0.13f)],
        Shallows =
        [
            new("#E9F5E3", 0.21f, Foam, 0.35f, Foam), new("#9AD6CB", 0.33f, Foam - 0.002f, 0.49f, Foam - 0.002f),
            new("#7CC8C4", 0.43f, Foam - 0.004f, 0.70f, Foam - 0.004f), new("#66BCBE", 0.62f, Foam - 0.006f, 1.2f, Foam - 0.006f),
        ];

    public static Shape Of(int variant)
    {
        var water = new Shape();
        foreach (var band in Shallows) Lay(water, band, variant);
        var shape = Sand(variant);
        foreach (var band in Beach) Lay(shape, band, variant);
        return shape.Float(water.Loosen(Surf));
    }

    /// <summary>How far the surf moves the water here: most at the beach, not at all where the shallows begin.</summary>
    private static float Surf(Vector3 place)
    {
        var fromLand = new Vector2(MathF.Max(MathF.Abs(place.X) - 0.5f, 0), place.Z - 0.866f).Length();
        return Math.Clamp((0.42f - fromLand) / 0.18f, 0, 1);
    }

    public static Shape WithRocks(int variant) => Of(variant).Add(Rocks.Skerry(1), -0.1f, 0, 1.56f, 20);

    /// <summary>A band along the edge, and round the corner that comes next: if the land does not jut out there, the next cell hides it.</summary>
    private static void Lay(Shape shape, Band band, int seed)
    {
        (Vector3 Near, Vector3 Far) At(int i)
        {
            Vector3 from = new(i < 4 ? -0.5f + i / 4f : 0.5f, 0, 0.866f), away = i < 4 ? Vector3.UnitZ : Round((i - 4) / 12f, 1);
            float Wild(float reach) => reach == 0 ? 0 : reach + (i is 0 or 4 or 6 ? 0 : 0.08f * (Noise(seed, i * 7) - 0.5f));
            return (from + away * Wild(band.From) + new Vector3(0, band.Y, 0), from + away * Wild(band.To) + new Vector3(0, band.ToY, 0));
        }
        for (int i = 0; i < 6; i++)
        {
            var ((near, far), (near2, far2)) = (At(i), At(i + 1));
            var tone = band.Tone.Shade(1 - 0.03f * Noise(seed, i + 40));
            if (near == near2) shape.Triangle(tone, near, far, far2);
            else shape.Quad(tone, near, far, far2, near2);
        }
    }

    /// <summary>Sand that reaches into the land, above the ground of every kind.</summary>
    private static Shape Sand(int seed)
    {
        Vector3 At(float x, float inside) => new(x, 0.001f, 0.866f - inside);
        Vector3 a = At(-0.27f, 0.08f + 0.1f * Noise(seed, 1)), b = At(0.02f, 0.03f + 0.05f * Noise(seed, 2)), c = At(0.26f, 0.08f + 0.1f * Noise(seed, 3)),
            middle = At(0, 0);
        return new Shape().Triangle("#EFDAA3", At(-0.5f, 0), middle, a).Triangle("#F0DCA6", a, middle, b).Triangle("#F0DCA6", b, middle, c)
            .Triangle("#E9D299", c, middle, At(0.5f, 0));
    }

    /// <summary>A plane of open water, 10 by 10 round its middle, in broad facets. Crests rise from it and sink again.</summary>
    public static Shape Sea()
    {
        const int parts = 5, crests = 11;
        var water = new Shape();
        Vector3 At(int i, int j)
        {
            bool rim = i is 0 or parts || j is 0 or parts;
            float Wild(int salt) => rim ? 0 : 0.7f * (Noise(i * 31 + j, salt) - 0.5f);
            return new(i * 10f / parts - 5 + Wild(1), 0, j * 10f / parts - 5 + Wild(2));
        }
        for (int i = 0; i < parts; i++)
            for (int j = 0; j < parts; j++)
            {
                Tone Facet(int salt) => ((Tone)"#55A9B3").Shade(0.97f + 0.06f * Noise(i * 31 + j, salt));
                water.Triangle(Facet(3), At(i, j), At(i, j + 1), At(i + 1, j + 1)).Triangle(Facet(4), At(i, j), At(i + 1, j + 1), At(i + 1, j));
            }
        // The golden section spreads them without a pattern.
        for (int i = 0; i < crests; i++) water.Add(Crest(0.4f + 0.3f * Noise(i, 7)), i * 0.618f % 1 * 10 - 5, 0, (i + 0.5f) / crests * 10 - 5, 20);
        return new Shape().Float(water);
    }

    /// <summary>It waits below the water, and comes up in its middle first.</summary>
    private static Shape Crest(float width)
    {
        const float deep = -0.016f;
        return new Shape().Quad("#9AD6CB", new(-width / 2, deep, 0), new(0, deep, 0.045f), new(width / 2, deep, 0), new(0, deep, -0.045f))
            .Loosen(static corner => corner.X == 0 ? 1 : 0.7f);
    }
}
