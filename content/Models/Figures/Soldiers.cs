/*
 * Builds the figures of the common soldiers. For the kinds with levels, Metal, Orb, Plume and
 * HasPlates each turn the level into one trait, and Dressed puts the plates on a torso. Metal, Orb
 * and Plume share the bounds 4, 7 and 10, so a bound that moves has to move in all three.
 */
using Brindlemor.Content.Models.Shapes;
using Brindlemor.GameCommon.Units;
using static Brindlemor.Content.Models.Figures.Arms;
using static Brindlemor.Content.Models.Figures.Outfit;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Figures;

/// <summary>
/// The soldiers. Their armour shows the level: leather at 1, steel at 4, bright steel at 7, gold at 10. The second level of each metal
/// adds a plume in a colour of its own, the third plates on the shoulders.
/// </summary>
internal static class Soldiers
{
    private static readonly Tone Moss = "#5E8A3E", Night = "#4A3A56", Chestnut = "#9A5F3A";

    public static Figure Warrior(int level)
    {
        Tone metal = Metal(level);
        return new(
            Dressed(Torso(Team, WoodShade), level), Head(Helmet(metal, Plume(level))),
            Arm(1, metal, RoundShield(Gold)), Arm(-1, metal, Sword(0.55f)))
        { Legs = metal, Paces = Paces.Of(UnitTypeId.Warrior) };
    }

    public static Figure Archer(int level)
    {
        Tone metal = Metal(level);
        var hood = Hood(Moss);
        if (Plume(level) is { } feather) hood.Bar(feather, new(0.13f, 0.12f, 0), new(0.2f, 0.42f, -0.12f), 0.07f, 0.3f);
        return new(Dressed(Torso(Team, metal), level)
            .Worn(Quiver()), Head(hood), Arm(1, metal, Bow(0.9f)), Arm(-1, metal))
        { Legs = WoodShade, Attack = Attack.Shoot, Paces = Paces.Of(UnitTypeId.Archer) };
    }

    public static Figure Wizard(int level)
    {
        Tone metal = Metal(level);
        // Without Legs or Horse he counts as robed in Motions. He wears no plume; the level shows
        // in the staff instead, which gets 1 at levels 1, 4 and 7 and 1.5 at the others.
        return new(
            Dressed(Robe(Team, metal), level), Head(PointedHat(Violet, metal).Add(Beard(Cream))),
            Arm(1, Violet), Arm(-1, Violet, Staff(Orb(level), Plume(level) == null ? 1 : 1.5f)))
        { Attack = Attack.Cast, Paces = Paces.Of(UnitTypeId.Wizard) };
    }

    public static Figure Cavalry(int level)
    {
        Tone metal = Metal(level);
        // The rider is not Dressed: at the levels with plates the metal goes to the horse, and
        // Horses.Of takes null for no plate.
        return new(
            Rider(metal, WoodShade), Head(Helmet(metal, Plume(level))),
            Arm(1, metal, RoundShield(Gold)), Arm(-1, metal, Lance()))
        { Horse = Horses.Of(Chestnut, Team, Ink, HasPlates(level) ? metal : default(Tone?)), Attack = Attack.Thrust, Paces = Paces.Of(UnitTypeId.Cavalry) };
    }

    public static Figure Spy() => new(
        Torso(Night, Team).Worn(Cape(Night, 0.5f)), Head(Hood(Night, Team)),
        Arm(1, Night, Dagger()), Arm(-1, Night, Dagger()))
    { Legs = Ink, Size = 0.92f, Attack = Attack.Stab, Paces = Paces.Of(UnitTypeId.Spy) };

    /// <summary>
    /// The scarf lays an Ink band over the eyes, so they are Cream here; Head's usual Ink would not
    /// show on it.
    /// </summary>
    public static Figure Bandit() => new(
        Torso(Fur, Team).Worn(Shoulders("#B98B5F")), Head(Scarf(Team), Cream),
        Arm(1, Skin), Arm(-1, Skin, Axe(0.6f, SteelShade)))
    { Legs = Fur };

    private static Tone Metal(int level) => level switch { < 4 => "#C08A58", < 7 => Steel, < 10 => SteelLight, _ => Gold };

    private static Tone Orb(int level) => level switch { < 4 => LeafLight, < 7 => Crystal, < 10 => VioletLight, _ => GoldLight };

    /// <summary>
    /// Levels 1, 4 and 7 are taken out before the ranges that contain them: 4 gives no plume, 5
    /// gives Red, 8 gives Gold.
    /// </summary>
    private static Tone? Plume(int level) => level switch { 1 or 4 or 7 => default(Tone?), < 4 => Cream, < 7 => Red, < 10 => Gold, _ => Red };

    /// <summary>
    /// Level 10 gets plates and plume together.
    /// </summary>
    private static bool HasPlates(int level) => level is 3 or 6 or 9 or 10;

    private static Shape Dressed(Shape torso, int level) => HasPlates(level) ? torso.Worn(Shoulders(Metal(level))) : torso;
}
