/*
 * Assembles the smithy for one level and sets its smoke in motion. Of starts with the house, one
 * furnace and an anvil, and adds further parts as the level rises. Smoke supplies three named
 * puffs, and Rising returns the clip that moves them by those names, so the names must agree.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by slate, embers and the anvil.</summary>
internal static class Blacksmith
{
    private static readonly Tone Slate = "#5A4A60";

    public static Shape Of(Level level)
    {
        float width = level.Grow(0.4f, 0.6f), height = level.Grow(0.18f, 0.3f), stack = level.Grow(0.48f, 0.85f), side = width / 2 + 0.02f;
        // The house front lies at -0.14 + 0.4 / 2 = 0.06; the two glowing panels stand at 0.07 and
        // 0.076, so neither sinks into what is behind it. The smoke takes the furnace's x and z
        // and starts at stack + 0.08, just over the embers, which end at stack + 0.06.
        var shape = Yard(level, level.Grow(0.76f, 1.2f), level.Grow(0.76f, 1.02f))
            .Add(House(Stone, Slate, width, height, 0.4f, 0.24f, SteelShade, false), 0, 0, -0.14f)
            .Panel(Ember, 0, 0, 0.07f, 0.24f, height * 0.85f).Panel(GoldLight, 0, 0, 0.076f, 0.13f, height * 0.5f)
            .Add(Furnace(stack), -side, 0, -0.12f).Hang("smoke", Smoke(), -side, stack + 0.08f, -0.12f).Move(Rising())
            .Box(WoodShade, 0.24f, 0, 0.3f, 0.15f, 0.08f, 0.13f).Add(Anvil(Steel), 0.24f, 0.08f, 0.3f, 30, 1.2f);
        if (level >= 2) shape.Add(Barrel(Wood), 0.02f, 0, 0.36f);
        if (level >= 3) shape.Add(Cart(Ink), -0.32f, 0, 0.28f, 20);
        if (level >= 4) shape.Add(Furnace(stack * 0.8f), side, 0, -0.2f);
        if (level >= 5) shape.Add(Rack(), -0.06f, 0, 0.44f, 10);
        if (level >= 6) shape.Add(House(Stone, Slate, 0.3f, height * 0.8f, 0.28f, 0.2f, SteelShade), 0.36f, 0, 0.04f, 90);
        if (level >= 7) shape.Add(Furnace(stack * 1.15f), 0.02f, 0, -0.36f);
        if (level >= 8) shape.Add(Barrel(Wood), 0.2f, 0, 0.44f).Add(Barrel(Steel), 0.32f, 0, 0.44f);
        // The block begins at the top of the walls and is 0.3 high, so the anvil's height + 0.3
        // must change with it.
        if (level >= 9)
            shape.Box(StoneShade, -0.06f, height, -0.14f, 0.2f, 0.3f, 0.2f, 0.8f).Add(Anvil(level.Crown(Steel)), -0.06f, height + 0.3f, -0.14f, 30, 1.7f);
        return shape;
    }

    /// <summary>A stone furnace that narrows to a chimney, with embers in its mouth.</summary>
    private static Shape Furnace(float height) => new Shape()
        .Lathe(StoneShade, 0, 0, 0, 6, (0.16f, 0), (0.14f, height * 0.35f), (0.085f, height * 0.5f), (0.08f, height))
        .Lathe(Ember, 0, height - 0.01f, 0, 6, (0.08f, 0), (0, 0.07f));

    private static Shape Smoke()
    {
        var puff = new Shape().Lathe("#C9BFC4", 0, 0, 0, 5, (0.05f, 0), (0.08f, 0.06f), (0.05f, 0.12f), (0, 0.15f));
        return new Shape().Hang("puff_1", puff).Hang("puff_2", puff).Hang("puff_3", puff);
    }

    /// <summary>Each puff grows, drifts off and is gone, a third of the time after the one before.</summary>
    private static Clip Rising()
    {
        var clip = new Clip("idle", 4.2f) { Steady = true };
        // The puffs follow one another by 4.2 / 3 = 1.4 seconds. Size runs from 0.02 at age 0
        // through 1.52 at 0.5 back to 0.02 at 1, so the jump from the end of the path, 0.12 aside
        // and 0.42 up, back to its start is hardly seen.
        for (int i = 0; i < 3; i++)
            clip.Cycle($"puff_{i + 1}", i / 3f, age => new(0.12f * age * age, 0.42f * age, 0), age => 0.02f + 1.5f * MathF.Sin(age * MathF.PI));
        return clip;
    }

    /// <summary>
    /// The tone colours the body and the horn, while the foot stays dark. The horn's last 0 lets it
    /// run out to a point.
    /// </summary>
    private static Shape Anvil(Tone tone) => new Shape()
        .Box(SteelShade, 0, 0, 0, 0.09f, 0.05f, 0.08f, 0.8f).Box(tone, -0.01f, 0.05f, 0, 0.17f, 0.06f, 0.1f, 1.1f)
        .Bar(tone, new(0.08f, 0.08f, 0), new(0.2f, 0.1f, 0), 0.07f, 0);
}
