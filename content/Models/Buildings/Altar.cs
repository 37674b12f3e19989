/*
 * Assembles the altar's model for one level, from the ground up: a round base, a pedestal, the
 * floating crystal and a ring of stones, then one addition at a time as the level passes a
 * threshold.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by a turquoise crystal, floating amid standing stones.</summary>
internal static class Altar
{
    public static Shape Of(Level level)
    {
        float radius = level.Grow(0.34f, 0.56f), gem = level.Grow(0.28f, 0.8f), high = level.Grow(0.16f, 0.42f);
        // Whole-number division, so a stone comes with every second level: 3 at level 1, 4 at 2
        // and 3, 8 at 10.
        int stones = 3 + level / 2;
        // The first three discs meet edge to edge at 0.78 and 0.68 of the radius, so no two faces
        // share a place. The pedestal ends at 0.11 + 0.09 = 0.20 and the crystal hangs at 0.24.
        // The clip finds it by the name "crystal".
        var shape = new Shape().Shadow(0, 0, radius * 1.4f, radius * 1.4f, 0.2f)
            .Lathe(Stone, 0, 0, 0, 8, (radius * 1.2f, 0), (radius * 1.16f, 0.05f), (radius * 0.78f, 0.05f))
            .Lathe(CrystalShade, 0, 0.05f, 0, 8, (radius * 0.78f, 0), (radius * 0.68f, 0))
            .Lathe(StoneLight, 0, 0.05f, 0, 8, (radius * 0.68f, 0), (radius * 0.64f, 0.06f), (0, 0.06f))
            .Lathe(StoneShade, 0, 0.11f, 0, 6, (0.15f, 0), (0.09f, 0.09f), (0, 0.09f))
            .Hang("crystal", Gem(Crystal, gem * 0.28f, gem), 0, 0.24f)
            .Move(new Clip("idle", 16) { Steady = true }.Turn("crystal", (0, new(0, 0, 0)), (1, new(0, 360, 0))))
            .Ring(StandingStone(high), stones, radius, 0.05f, 180f / stones);
        if (level >= 3) shape.Box(Stone, 0, 0, radius * 1.12f, 0.2f, 0.03f, 0.16f).Box(StoneLight, 0, 0.05f, radius * 0.68f, 0.16f, 0.03f, 0.1f);
        if (level >= 5) shape.Pair(Fire(0.06f), 0.24f, 0.05f, radius * 0.9f);
        // Count, radius and angle must match the ring of stones, or the gems leave them. The
        // stones end at 0.05 + high, so the gems float 0.05 above.
        if (level >= 6) shape.Ring(Gem(level.Crown(Crystal), 0.045f, 0.14f), stones, radius, 0.1f + high, 180f / stones);
        if (level >= 7) shape.Lathe(StoneLight, 0, 0.11f, 0, 6, (radius * 0.5f, 0), (radius * 0.46f, 0.05f), (0, 0.05f));
        if (level >= 9) shape.Lathe(Gold, 0, 0.03f, 0, 8, (radius * 1.2f, 0), (radius * 1.17f, 0.03f));
        return shape;
    }

    /// <summary>A stone with a glowing rune.</summary>
    private static Shape StandingStone(float height) => new Shape().Box(StoneLight, 0, 0, 0, 0.13f, height, 0.1f, 0.75f)
        .Panel(Crystal, 0, height * 0.3f, 0.05f, 0.04f, height * 0.4f);
}
