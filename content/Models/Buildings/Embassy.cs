/*
 * Stacks the embassy on one shape from the ground up: base, hall, cornice, drum and dome, then
 * columns, flags and, from levels 5 and 7, paired trees and wings. The measures are worked out
 * first and shared, so a change to height moves the roof parts, columns and wings together.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by its violet dome and the flags of many nations.</summary>
internal static class Embassy
{
    private static readonly Tone[] Nations = [Violet, Gold, Crystal, Red, Cream];

    public static Shape Of(Level level)
    {
        const float back = -0.06f;
        // The roof value is the top of the cornice: 0.08 of base, then height, then 0.05 of
        // cornice. The drum is 0 high at level 1, so the dome then starts right at the cornice.
        float width = level.Grow(0.4f, 0.64f), height = level.Grow(0.2f, 0.34f), depth = width * 0.8f, roof = 0.13f + height, drum = level.Grow(0, 0.14f);
        // These are whole-number divisions: level 1 gives 2 columns and 1 flag, level 10 gives 5
        // of both. The cap of 5 matches the length of Nations, and starting from 2 columns keeps
        // the divisor columns - 1 above zero.
        int columns = 2 + level / 3, flags = Math.Min(5, 1 + level / 2);
        var shape = Yard(level, level.Grow(0.76f, 1.2f), level.Grow(0.76f, 1.02f))
            .Slab(StoneLight, 0, 0, back, width + 0.16f, 0.08f, depth + 0.16f, 0.05f).Box(Paper, 0, 0.08f, -0.1f, width * 0.8f, height, depth * 0.7f)
            .Box(Cream, 0, 0.08f + height, back, width + 0.06f, 0.05f, depth + 0.06f).Lathe(Cream, 0, roof, back, 8, (width * 0.36f, 0), (width * 0.36f, drum))
            .Add(Dome(Violet, width * 0.42f, width * 0.5f), 0, roof + drum, back).Lathe(Gold, 0, roof + drum + width * 0.46f, back, 4, (0.04f, 0), (0, 0.16f));
        for (int i = 0; i < columns; i++) shape.Add(Column(height), (i / (columns - 1f) - 0.5f) * width * 0.92f, 0.08f, depth / 2 - 0.1f);
        for (int i = 0; i < flags; i++) shape.Add(Flag(Nations[i], 0.46f, 0.2f), (i - (flags - 1) / 2f) * 0.22f - 0.06f, 0, 0.42f);
        if (level >= 5) shape.Pair(Cypress(), 0.36f, 0, 0.3f);
        if (level >= 7) shape.Pair(Wing(level.Crown(Violet), height), 0.47f, 0, -0.1f);
        return shape;
    }

    private static Shape Wing(Tone dome, float height) => new Shape().Lathe(Cream, 0, 0, 0, 6, (0.12f, 0), (0.11f, height))
        .Add(Dome(dome, 0.14f, 0.18f, 6), 0, height);

    /// <summary>A clipped tree in its pot.</summary>
    private static Shape Cypress() => new Shape().Lathe(GoldShade, 0, 0, 0, 5, (0.04f, 0), (0.055f, 0.07f))
        .Lathe(LeafShade, 0, 0.06f, 0, 5, (0.03f, 0), (0.065f, 0.09f), (0, 0.3f));
}
