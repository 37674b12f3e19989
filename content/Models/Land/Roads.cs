using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>
/// A set of roads: the middle and six sides. The game turns none of them, it only shows the sides that lead somewhere. Levels 1 to 3 are
/// trodden earth, 4 to 6 gravel, 7 to 9 paved, 10 has a golden kerb. A capital's roads are five levels ahead.
/// </summary>
public static class Roads
{
    /// <summary>As a cell numbers its sides, each at -60 degrees from the one before.</summary>
    private static readonly string[] Sides = ["road_side_04", "road_side_03", "road_side_02", "road_side_01", "road_side_06", "road_side_05"];

    private readonly record struct Paving(Tone Tone, Tone Other, Tone Rim, float Half);

    public static Shape Set(int level, bool capital)
    {
        var paving = Look(capital ? level + 5 : level);
        var shape = new Shape().Hang("center_road", Middle(paving));
        for (int i = 0; i < 6; i++) shape.Hang(Sides[i], new Shape().Add(Side(paving), turn: -60 * i));
        return shape;
    }

    private static Paving Look(int level) => level switch
    {
        < 4 => new("#DCC08A", "#E2C893", "#BFA468", 0.070f + 0.004f * level),
        < 7 => new("#D3C2A0", "#DCCDAF", "#9E8F7C", 0.082f),
        < 10 => new("#D6CCC0", "#E0D7CB", "#A0958D", 0.088f),
        _ => new("#E4DDD2", "#EFE8DC", "#C79F5A", 0.094f),
    };

    private static Shape Middle(Paving paving)
    {
        var shape = new Shape();
        void Disc(Tone tone, float radius, float y) => shape.Plate(tone, [.. Enumerable.Range(0, 10).Select(i => Round(i / 10f, radius, y))]);
        Disc(paving.Rim, paving.Half + 0.075f, LandKind.On + 0.003f);
        Disc(paving.Tone, paving.Half + 0.04f, LandKind.On + 0.007f);
        return shape;
    }

    /// <summary>A side that runs to the edge at +z, in a slight bend.</summary>
    private static Shape Side(Paving paving)
    {
        ReadOnlySpan<float> bend = [0, 0.02f, -0.035f, -0.015f, 0];
        var shape = new Shape();
        for (int i = 0; i < 4; i++)
        {
            float near = 0.866f * i / 4, far = 0.866f * (i + 1) / 4, from = bend[i], to = bend[i + 1];
            void Strip(Tone tone, float half, float y) =>
                shape.Quad(tone, new(from - half, y, near), new(to - half, y, far), new(to + half, y, far), new(from + half, y, near));
            Strip(paving.Rim, paving.Half + 0.028f, LandKind.On + 0.002f);
            Strip(i % 2 == 0 ? paving.Tone : paving.Other, paving.Half, LandKind.On + 0.006f);
        }
        return shape;
    }
}
