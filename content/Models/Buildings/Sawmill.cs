/*
 * Builds a saw house with a bench and logs in front, then adds boards, an annex, larger stacks, a
 * crane and saws above the roofs. Of places it all, and Bench makes the small group of log and
 * saw. The wall height is shared by the house, the annex and the roof saws, so they rise together.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by fresh planks, logs and the round saw.</summary>
internal static class Sawmill
{
    private static readonly Tone Roof = "#E3A765", Wall = "#8A5638";

    public static Shape Of(Level level)
    {
        // This goes to the roof saws only, which turn to gold at level 10; the saw on the bench
        // stays steel.
        Tone blade = level.Crown(SteelLight);
        float height = level.Grow(0.17f, 0.34f);
        var shape = Yard(level, level.Grow(0.84f, 1.2f), level.Grow(0.76f, 1.02f))
            .Add(House(Wall, Roof, level.Grow(0.4f, 0.66f), height, 0.38f, 0.26f, Paper), 0.05f, 0, -0.2f)
            .Add(Bench(level.Grow(0.13f, 0.18f)), 0.14f, 0, 0.26f, 15)
            .Add(Logs(level < 3 ? 3 : 6, 0.34f), -0.34f, 0, 0.26f, 70);
        if (level >= 2) shape.Add(Boards(level < 5 ? 3 : 6), 0.48f, 0, 0.08f, 70);
        if (level >= 4) shape.Add(House(Wall, Roof, 0.3f, height * 0.8f, 0.28f, 0.2f, Paper, false), -0.34f, 0, -0.16f, 90);
        // The saw's centre is 0.34 above the walls and its size at level 6 is about 0.256, so its
        // lower part reaches down into the roof.
        if (level >= 6) shape.Spin(Saw(level.Grow(0.2f, 0.3f), blade, 11), 0.12f, height + 0.34f, -0.2f, 30);
        if (level >= 7) shape.Add(Logs(3, 0.36f), -0.02f, 0, -0.5f);
        if (level >= 8) shape.Add(Crane(0.76f), 0.5f, 0, -0.26f, 200);
        // This saw belongs to the annex of level 4 and shares its x and z, so the two must be
        // moved together.
        if (level >= 9) shape.Spin(Saw(0.2f, blade), -0.34f, height + 0.16f, -0.16f, 30);
        return shape;
    }

    /// <summary>A log on its bench, half way through the saw.</summary>
    private static Shape Bench(float blade) => new Shape()
        .Box(WoodShade, 0, 0, 0, 0.34f, 0.07f, 0.12f).Roll(Wood, PaperLight, 0, 0.12f, 0, 0.055f, 0.42f).Spin(Saw(blade, Steel), 0.04f, 0.16f, -0.08f);
}
