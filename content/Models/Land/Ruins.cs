/*
 * Builds three fixed ruins, a temple, a tower and a house, each by one chain of calls on a new
 * shape. Nothing varies by seed, and many numbers depend on each other: beams, walls and gables
 * meet only because their heights and depths add up.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Land;

/// <summary>What is left of old buildings.</summary>
public static class Ruins
{
    private static readonly Tone Old = "#BDB3A6", Moss = "#8FA85A";

    public static Shape Temple()
    {
        var shape = new Shape().Shadow(0, 0, 0.6f, 0.5f, 0.2f, 70).Slab(Stone, 0, 0, 0, 0.8f, 0.06f, 0.6f, 0.12f, Old);
        // Columns stand on the slab at 0.06. The first two end at 0.06 + 0.42 = 0.48, just where
        // the beam added below starts; the others are broken off lower, and the fourth corner has
        // none.
        ReadOnlySpan<(float X, float Z, float High)> columns = [(-0.28f, -0.18f, 0.42f), (0, -0.18f, 0.42f), (0.28f, -0.18f, 0.2f), (-0.28f, 0.18f, 0.26f)];
        foreach (var (x, z, high) in columns) shape.Lathe(Old, x, 0.06f, z, 6, (0.07f, 0), (0.055f, 0.04f), (0.055f, high), (0, high + 0.02f));
        return shape.Box(Old, -0.14f, 0.48f, -0.18f, 0.44f, 0.07f, 0.13f, 0.95f, Moss).Roll(Old, Stone, 0.2f, 0.11f, 0.12f, 0.055f, 0.3f, 6, 35)
            .Rock(Moss, 0.4f, 0, 0.24f, 0.11f, 0.1f, 2, 5);
    }

    /// <summary>A round tower, broken off in a spiral.</summary>
    public static Shape Tower()
    {
        var shape = new Shape().Shadow(0, 0, 0.6f, 0.5f, 0.2f, 70).Lathe(Old, 0, 0, 0, 7, (0.27f, 0), (0.23f, 0.3f))
            .Lathe(Plum, 0, 0.2f, 0, 7, (0.2f, 0), (0, 0));
        // Seven sides make 51.4 degrees each, so every piece of wall covers one side and two stay
        // open. The pieces grow from 0.1 to 0.46 and start at 0.28, slightly inside the wall that
        // ends at 0.3.
        for (int i = 0; i < 5; i++) shape.Add(new Shape().Box(Old, 0, 0.28f, 0.19f, 0.17f, 0.1f + 0.09f * i, 0.07f, 0.8f, Moss), turn: i * 51.4f + 100);
        return shape.Panel(Plum, 0, 0, 0.25f, 0.12f, 0.2f)
            .Rock(Old, 0.32f, 0, 0.16f, 0.1f, 0.09f, 4, 5).Rock(Stone, -0.3f, 0, 0.22f, 0.08f, 0.07f, 5, 5).Rock(Moss, 0.2f, 0, 0.32f, 0.09f, 0.08f, 6, 5);
    }

    /// <summary>A house with one gable left, its beams fallen in.</summary>
    public static Shape House()
    {
        // The gable sits flush on the back wall: that is 0.3 high, and its depth runs from -0.165
        // to -0.235, which is the front plus back.
        Vector3 left = new(-0.3f, 0.3f, -0.165f), right = new(0.22f, 0.3f, -0.165f), top = new(-0.12f, 0.56f, -0.165f), back = new(0, 0, -0.07f);
        return new Shape().Shadow(0, 0, 0.6f, 0.5f, 0.2f, 70).Box(Old, 0, 0, -0.2f, 0.6f, 0.3f, 0.07f, 1, Moss)
            .Triangle(Old, left, right, top).Triangle(Stone, right + back, left + back, top + back).Quad(Moss, right, right + back, top + back, top)
            .Quad(Old, top, top + back, left + back, left)
            .Box(Old, -0.27f, 0, 0, 0.07f, 0.2f, 0.36f, 1, Moss).Box(Old, 0.27f, 0, -0.08f, 0.07f, 0.12f, 0.2f, 1, Moss)
            .Panel(Plum, 0.02f, 0.1f, -0.16f, 0.1f, 0.13f)
            .Bar(WoodShade, new(-0.2f, 0.34f, -0.16f), new(0.1f, 0.02f, 0.26f), 0.045f).Bar(WoodShade, new(0.1f, 0.3f, -0.16f), new(0.3f, 0.02f, 0.2f), 0.045f)
            .Rock(Moss, -0.1f, 0, 0.2f, 0.1f, 0.08f, 3, 5);
    }
}
