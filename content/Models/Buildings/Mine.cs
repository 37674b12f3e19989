/*
 * Builds a rock with a tunnel mouth and a cart, then covers it with ore and machinery as the level
 * rises. Places on the rock are fractions of its radius and height, so they follow it as it grows,
 * while things on the ground mostly have fixed places. Adit, Ore and Winder build the parts that
 * Of sets on or against the rock.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by a door into the rock, orange ore and, from level 4, the wheel that winds it up.</summary>
internal static class Mine
{
    public static Shape Of(Level level)
    {
        // One tone serves the ore, the loads of the carts and the wheel, so they turn to gold
        // together at level 10.
        Tone ore = level.Crown("#F07A3A");
        float radius = level.Grow(0.3f, 0.42f), height = level.Grow(0.36f, 0.58f);
        // The tunnel mouth moves forward as the rock widens, from z 0.08 at level 1 to 0.152 at
        // level 10; at a fixed place the rock would swallow it.
        var shape = Yard(level, level.Grow(0.84f, 1.2f), level.Grow(0.8f, 1.02f))
            .Rock(StoneShade, 0, 0, -0.16f, radius, height, 4, 7).Rock(Stone, -radius * 0.9f, 0, -0.2f, radius * 0.6f, height * 0.6f, 9)
            .Add(Adit(), 0.02f, 0, radius * 0.6f - 0.1f).Add(Cart(ore), 0.24f, 0, 0.38f, 60);
        // Ore starts 0.05 below the point given here, so that its foot is sunk in the rock and no
        // gap shows.
        if (level >= 2) shape.Add(Ore(ore), radius * 0.6f, height * 0.4f, 0.02f);
        if (level >= 3) shape.Rock(StoneShade, radius, 0, -0.26f, radius * 0.55f, height * 0.7f, 5).Add(Ore(ore), -radius * 0.75f, height * 0.45f, -0.02f);
        // The frame stands at three quarters of the rock's height and its legs go 0.12 deeper,
        // which roots them in the slope. At level 10 the hub of the wheel is at 0.435 + 0.44 =
        // 0.875.
        if (level >= 4) shape.Add(Winder(level.Grow(0.2f, 0.44f), ore), 0, height * 0.75f, -0.16f, -60);
        if (level >= 5) shape.Add(Cart(ore), -0.3f, 0, 0.4f, -70);
        if (level >= 6) shape.Add(House(WoodLight, "#6B4A4E", 0.28f, 0.2f, 0.24f, 0.16f), 0.44f, 0, 0.02f, 60);
        if (level >= 7) shape.Add(Ore(ore, 1.5f), -0.46f, 0.02f, 0.14f);
        // This ore sits on the side rock added at level 3, which is 0.7 of the height; move one
        // and the other must follow.
        if (level >= 8) shape.Add(Ore(ore, 1.7f), radius * 0.95f, height * 0.6f, -0.26f);
        if (level >= 9) shape.Add(Ore(ore, 1.4f), 0.1f, height * 0.5f, 0.12f);
        return shape;
    }

    /// <summary>The timbered mouth of a tunnel.</summary>
    private static Shape Adit() => new Shape()
        .Box(WoodLight, 0, 0, 0, 0.3f, 0.26f, 0.2f, 0.9f).Panel(Ink, 0, 0, 0.104f, 0.18f, 0.19f).Box(Wood, 0, 0.24f, 0.03f, 0.36f, 0.05f, 0.22f);

    /// <summary>Bright ore that grows out of the rock.</summary>
    private static Shape Ore(Tone tone, float size = 1) => new Shape()
        .Lathe(tone, 0, 0, 0, 4, (0.06f * size, -0.05f), (0.05f * size, 0.08f * size), (0, 0.15f * size))
        .Lathe(tone, 0.07f * size, 0, 0.04f * size, 4, (0.045f * size, -0.05f), (0, 0.1f * size));

    /// <summary>The frame that winds the ore up, with its wheel.</summary>
    private static Shape Winder(float height, Tone wheel) => new Shape()
        .Add(Trestle(0.17f, 0.05f, height + 0.15f, 0.04f), 0, -0.12f).Spin(Wheel(wheel, 0.19f, 0.06f), 0, height, 0, 90, 0);
}
