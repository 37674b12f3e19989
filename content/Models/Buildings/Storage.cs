/*
 * Builds a yard with a warehouse and a pile of crates, then adds goods, two side warehouses and a
 * crane. The three warehouses come from Depot, which puts a gate with crossed braces on a plain
 * house. Of passes on the level itself for the crates, so their number has no threshold here.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by its green roof and its crates, one more with each level.</summary>
internal static class Storage
{
    private static readonly Tone Roof = "#3C8C74";

    public static Shape Of(Level level)
    {
        float height = level.Grow(0.2f, 0.38f);
        var shape = Yard(level, level.Grow(0.8f, 1.2f), level.Grow(0.76f, 1.02f)).Add(Depot(level.Grow(0.42f, 0.6f), height), 0.06f, 0, -0.2f)
            .Add(Crates(level), -0.26f, 0, 0.26f);
        if (level >= 3) shape.Add(Barrel(Wood), 0.24f, 0, 0.22f).Add(Barrel(Wood), 0.36f, 0, 0.16f);
        // Both side warehouses take 0.75 of the main height, so they stay lower at any level.
        if (level >= 4) shape.Add(Depot(0.32f, height * 0.75f), 0.44f, 0, -0.12f, 90);
        if (level >= 5) shape.Add(Sack(Paper, 1), 0.14f, 0, 0.4f).Add(Sack(Paper, 2), 0.24f, 0, 0.38f);
        if (level >= 7) shape.Add(Depot(0.32f, height * 0.75f), -0.38f, 0, -0.2f, 90);
        if (level >= 8) shape.Add(Crane(0.76f), 0.04f, 0, 0.06f, 150);
        return shape;
    }

    /// <summary>A warehouse built like a crate, with braces across its gate.</summary>
    private static Shape Depot(float width, float height)
    {
        // The house is 0.42 deep, so its wall is at 0.21; the gate lies 0.006 before it and the
        // braces 0.005 before the gate. Without these steps the surfaces would flicker or vanish.
        // A new depth needs a new front, and a width must stay above the gate's 0.26.
        const float front = 0.216f, brace = front + 0.005f, half = 0.13f;
        float high = height * 0.9f;
        // The braces run from corner to corner because they use the gate's own half and high: at a
        // height of 0.2 they end at 0.18.
        return House(Wood, Roof, width, height, 0.42f, 0.26f, Cream, false).Panel(WoodLight, 0, 0, front, half * 2, high)
            .Quad(WoodShade, new(-half, 0, brace), new(-half + 0.04f, 0, brace), new(half, high, brace), new(half - 0.04f, high, brace))
            .Quad(WoodShade, new(half - 0.04f, 0, brace), new(half, 0, brace), new(-half + 0.04f, high, brace), new(-half, high, brace));
    }
}
