/*
 * Fills a yard with stalls and goods, one group per level, and puts a tented hall behind them from
 * level 5. Of decides what stands where, and Pavilion builds the hall and its tent from a ring of
 * eight striped segments.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by its striped awnings, in more colours with each level.</summary>
internal static class Market
{
    public static Shape Of(Level level)
    {
        // The first stall moves forward at level 5 to make room for the pavilion, whose eaves then
        // reach to about z 0.06.
        var shape = Yard(level, level.Grow(0.72f, 1.2f), level.Grow(0.66f, 1.02f)).Add(Stall(Red, Gold), -0.12f, 0, level < 5 ? 0.08f : 0.28f, 10);
        if (level >= 2) shape.Add(Stall(Crystal, RedLight), 0.36f, 0, 0.04f, 70);
        if (level >= 3) shape.Add(Stall(Gold, Leaf), -0.42f, 0, -0.14f, 70);
        if (level >= 4) shape.Add(Crate(), 0.18f, 0, 0.36f, 20).Add(Sack(Paper), 0.32f, 0, 0.36f).Add(Sack(Paper, 1), 0.26f, 0, 0.44f);
        if (level >= 5) shape.Add(Pavilion(level.Grow(0.18f, 0.3f), level.Grow(0.26f, 0.5f), level.Crown(Cream)), 0, 0, -0.22f);
        if (level >= 6) shape.Add(Barrel(Wood), -0.44f, 0, 0.2f).Add(Barrel(Wood), -0.5f, 0, 0.3f);
        if (level >= 7) shape.Add(Stall(Violet, Red), 0.4f, 0, -0.32f, 130);
        if (level >= 8) shape.Add(Flag(Crystal, 0.6f), -0.5f, 0, 0.4f).Add(Flag(Violet, 0.6f), 0.5f, 0, 0.32f);
        return shape;
    }

    /// <summary>A round hall below a striped tent.</summary>
    private static Shape Pavilion(float radius, float height, Tone stripe)
    {
        // The number must be even, or two segments of the same colour would meet where the ring
        // closes.
        const int sides = 8;
        var shape = new Shape().Lathe(Paper, 0, 0, 0, sides, (radius * 0.85f, 0), (radius * 0.85f, height)).Panel(Plum, 0, 0, radius * 0.8f, 0.14f, 0.2f)
            .Add(Flag(Gold, 0.25f, 0.18f), 0, height + radius * 1.25f);
        // Distances are in units of radius and up counts from the top of the wall, so the tent
        // keeps its form at any size. The half step puts corners to either side of the front, and
        // i = 8 lies one full turn after i = 0, which closes the ring.
        Vector3 At(int i, float out_, float up) => Shape.Round((i + 0.5f) / sides, out_ * radius, height + up * radius);
        for (int i = 0; i < sides; i++)
        {
            Tone tone = i % 2 == 0 ? Red : stripe;
            // From the eaves up, a segment is a hanging edge, a slope and a point. At the tip the
            // distance out is 0, so the segments meet there whatever their i. The tip is 1.4 radii
            // above the wall and the flag starts at 1.25, inside the tent.
            shape.Quad(tone, At(i, 1.2f, -0.2f), At(i + 1, 1.2f, -0.2f), At(i + 1, 1.2f, 0), At(i, 1.2f, 0))
                .Quad(tone, At(i, 1.2f, 0), At(i + 1, 1.2f, 0), At(i + 1, 0.45f, 0.6f), At(i, 0.45f, 0.6f))
                .Triangle(tone, At(i, 0.45f, 0.6f), At(i + 1, 0.45f, 0.6f), At(i, 0, 1.4f));
        }
        return shape;
    }
}
