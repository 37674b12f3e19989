/*
 * Builds the tents of the four kinds of soldier. Each public method puts cloth, props from Gear
 * and Goods and a flag in the Team tone into one shape, then hands it to Pitched, which gives them
 * all the same scale and marks.
 */
using Brindlemor.Content.Models.Props;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Objects;

/// <summary>The tents of an army, seen when a cell is shown close up. Soldiers come out at "respawn" and stand at the points.</summary>
public static class Tents
{
    /// <summary>
    /// The doors sit at the two gable ends, and the turn of -90 brings one of them to the front.
    /// </summary>
    public static Shape Warrior() => Pitched(new Shape().Shadow(0, 0, 0.4f, 0.4f, 0.14f)
        .Add(new Shape().Gable(Red, Cream, Paper, 0, 0, 0, 0.4f, 0.34f, 0.38f, 0.03f, 0.014f).Panel(Plum, 0.22f, 0, 0, 0.13f, 0.2f, 90)
        .Panel(Plum, -0.22f, 0, 0, 0.13f, 0.2f, -90), turn: -90)
        .Add(Rack(), 0.34f, 0, 0.1f, 20).Add(Flag(Team, 0.2f, 0.18f), 0, 0.34f, 0.16f));

    public static Shape Archer() => Pitched(new Shape().Shadow(0, 0, 0.34f, 0.34f, 0.14f)
        .Add(Tent("#6E9B4A", Cream, 0.24f, 0.4f)).Add(Target(), 0.32f, 0, 0.16f, 30).Add(Flag(Team, 0.3f, 0.18f), 0, 0.38f));

    /// <summary>
    /// Each smaller disc lies 0.005 further forward than the last, so it shows in front instead of
    /// sharing its face.
    /// </summary>
    private static Shape Target() => new Shape().Post(WoodShade, 0.06f, 0, -0.03f, 0.24f).Post(WoodShade, -0.06f, 0, -0.03f, 0.24f)
        .Roll(Cream, Cream, 0, 0.17f, 0, 0.1f, 0.03f, 8, 90).Roll(Red, Red, 0, 0.17f, 0.005f, 0.065f, 0.03f, 6, 90)
        .Roll(Gold, Gold, 0, 0.17f, 0.01f, 0.03f, 0.03f, 5, 90);

    public static Shape Wizard() => Pitched(new Shape().Shadow(0, 0, 0.36f, 0.36f, 0.14f)
        .Lathe(Violet, 0, 0, 0, 8, (0.22f, 0), (0.2f, 0.18f)).Lathe(VioletLight, 0, 0.18f, 0, 8, (0.27f, -0.02f), (0.1f, 0.16f), (0, 0.36f))
        .Lathe(Gold, 0, 0.16f, 0, 8, (0.275f, -0.02f), (0.27f, 0.02f))
        .Panel(Plum, 0, 0, 0.205f, 0.11f, 0.14f).Add(Goods.Gem(Crystal, 0.06f, 0.16f), 0, 0.58f).Add(Flag(Team, 0.4f, 0.16f), 0.26f, 0, 0.14f));

    /// <summary>A stable under a roof of cloth.</summary>
    public static Shape Cavalry() => Pitched(new Shape().Shadow(0, 0, 0.6f, 0.34f, 0.14f)
        .Post(WoodShade, -0.28f, 0, 0.16f, 0.24f).Post(WoodShade, 0.28f, 0, 0.16f, 0.24f).Post(WoodShade, 0, 0, 0.16f, 0.24f)
        .Box("#8C5A3A", 0, 0, -0.1f, 0.56f, 0.24f, 0.14f).Gable("#C98A52", Cream, "#8C5A3A", 0, 0.23f, 0, 0.62f, 0.14f, 0.38f, 0.03f, 0.015f)
        .Add(Goods.Hay(0.08f), -0.14f, 0, 0.1f).Add(Fence(0.5f, 4, WoodLight), 0, 0, 0.32f).Add(Flag(Team, 0.5f, 0.18f), 0.33f, 0, 0.1f));

    /// <summary>
    /// Tents are measured before scaling: the warrior's width of 0.4 becomes 0.248. The mark names
    /// are the same for every tent, so a search for them need not know the kind.
    /// </summary>
    private static Shape Pitched(Shape tent) => tent.Set(scale: 0.62f).Mark("respawn", 0, 0, 0.2f).Mark("point_units_1", -0.11f, 0, 0.27f)
        .Mark("point_units_2", 0.11f, 0, 0.27f);
}
