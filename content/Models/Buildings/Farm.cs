/*
 * Assembles the farm from a barn and a field that are there at level 1, then adds one feature at
 * most of the later levels. Of places the parts by hand on a bare shape with its own shadow, and
 * Crops and Mill build the two that need their own geometry. Crops is called twice, so its counts
 * follow from the width and rows it is given.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by straw yellow over a red barn, wheat in front of it and, from level 6, a windmill.</summary>
internal static class Farm
{
    private static readonly Tone Barn = "#BF4B38";

    public static Shape Of(Level level)
    {
        // The height also sets the second barn at level 7, which is 0.8 of it, so the two keep
        // their proportion.
        float width = level.Grow(0.36f, 0.54f), height = level.Grow(0.14f, 0.27f);
        var shape = new Shape().Shadow(-0.25f, -0.24f, width, 0.34f)
            .Add(House(Barn, Gold, width, height, 0.34f, 0.28f, Cream), -0.24f, 0, -0.24f)
            .Add(Crops(2 + level / 5, level.Grow(0.5f, 0.72f), Gold, "#FFCB5E"), -0.02f, 0, 0.34f);
        if (level >= 2) shape.Add(Hay(0.12f), 0.16f, 0, -0.02f);
        if (level >= 3) shape.Add(Fence(0.96f, 5, Cream), 0.02f, 0, 0.66f);
        if (level >= 4) shape.Add(Tower(Cream, Red, 0.1f, level.Grow(0.3f, 0.5f), 0.13f), -0.62f, 0, -0.22f);
        if (level >= 5) shape.Add(Cart(Gold), -0.62f, 0, 0.18f, 70);
        // The mill jumps in size at level 9 rather than growing steadily, and its roof turns to
        // gold at level 10.
        if (level >= 6) shape.Add(Mill(level.Crown(Red), level < 9 ? 0.42f : 0.62f), 0.38f, 0, -0.25f, 30);
        if (level >= 7) shape.Add(House(Barn, Gold, 0.3f, height * 0.8f, 0.26f, 0.2f, Cream), -0.24f, 0, 0.02f, 90);
        if (level >= 8) shape.Add(Crops(2, 0.3f, LeafLight, LeafShade), 0.50f, 0, 0.10f, 90);
        if (level >= 10) shape.Add(Tower(Cream, Gold, 0.1f, 0.62f, 0.14f), -0.52f, 0, -0.44f);
        return shape;
    }

    /// <summary>Rows of crops with jagged tops on dark soil.</summary>
    private static Shape Crops(int rows, float width, Tone light, Tone dark)
    {
        const float step = 0.13f;
        // Rounding down gives whole tufts, and wide then stretches them over 96% of the bed: a
        // width of 0.5 gives 5 tufts of 0.096. A width below 0.09 gives none, and only the soil is
        // left.
        int tufts = (int)(width / 0.09f);
        float wide = width * 0.96f / tufts;
        var shape = new Shape().Slab("#7F5433", 0, 0, 0, width, 0.02f, rows * step, 0.03f);
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < tufts; i++)
            {
                // Both are centred on the bed: with 5 tufts x starts at -0.24, and with 2 rows z
                // is -0.065 and 0.065. A tuft reaches 0.055 to either side of z, which leaves a
                // gap of 0.02 between rows.
                float x = (i - tufts / 2f) * wide, z = (row + 0.5f - rows / 2f) * step;
                Vector3 a = new(x, 0.02f, z + 0.055f), b = new(x + wide, 0.02f, z + 0.055f), c = new(x + wide, 0.02f, z - 0.055f),
                    d = new(x, 0.02f, z - 0.055f);
                Vector3 tip = new(x + 0.03f * Shape.Noise(row * 9 + i), 0.12f + 0.04f * Shape.Noise(row + i * 5), z);
                Tone tone = (i + row) % 2 == 0 ? light : dark;
                // The corners go round from front left to front right to the back, so the four
                // sides of the pyramid face outwards. Another order would turn faces inwards.
                shape.Triangle(tone, a, b, tip).Triangle(tone, b, c, tip).Triangle(tone, c, d, tip).Triangle(tone, d, a, tip);
            }
        return shape;
    }

    /// <summary>
    /// The sails follow the height: 0.42 gives them 0.371 and 0.62 gives 0.481. Their hub is 0.18
    /// in front of the axis, beyond the roof's radius of 0.15.
    /// </summary>
    private static Shape Mill(Tone roof, float height) => new Shape().Shadow(0, 0, 0.3f, 0.3f)
        .Lathe(Cream, 0, 0, 0, 6, (0.18f, 0), (0.11f, height)).Lathe(roof, 0, height, 0, 6, (0.15f, -0.01f), (0.09f, 0.1f), (0, 0.2f))
        .Panel(Plum, 0, 0, 0.16f, 0.09f, 0.15f).Spin(Sails(height * 0.55f + 0.14f), 0, height, 0.18f, 0, 18, "sails");
}
