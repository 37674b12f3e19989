/*
 * Builds the heroes from the shapes in Outfit and Arms: a body with what is worn on it, a head
 * with its hat, then the left arm (1) and the right arm (-1) with what they hold. The initializers
 * add legs or a horse, the size and, for some, the attack. Motions reads horse, legs and attack to
 * choose the clips.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Figures.Arms;
using static Brindlemor.Content.Models.Figures.Outfit;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Figures;

/// <summary>The heroes. Each is known by his outline; what has the owner's colour is seen from all sides.</summary>
internal static class Heroes
{
    private const float Tall = 1.3f;
    private static readonly Tone Moss = "#5E8A3E";

    /// <summary>
    /// The beard is added to the horns, so it goes along with the hat when Head lifts that by 0.14.
    /// </summary>
    public static Figure Barbarian() => new(
        Torso(Skin, Team).Worn(Cape(Team, 0.62f), Shoulders("#7A4A30")), Head(Horns().Add(Beard("#D9803A"))),
        Arm(1, Skin), Arm(-1, Skin, Axe(0.85f, Steel)))
    { Legs = Fur, Size = Tall };

    public static Figure General() => new(
        Rider(Gold, WoodShade).Worn(Cape(Team, 0.5f)), Head(Helmet(Gold, Red, 0.3f)),
        Arm(1, Gold), Arm(-1, Gold, Standard()))
    { Horse = Horses.Of("#F1E6DA", Team, GoldShade, Gold), Size = Tall, Attack = Attack.Cast };

    public static Figure Assassin() => new(
        Torso(VioletShade, Team).Worn(Cape(Team, 0.7f)), Head(Hood(VioletShade, Ink)),
        Arm(1, VioletShade, Sword(0.45f)), Arm(-1, VioletShade, Sword(0.45f)))
    { Legs = Ink, Size = Tall, Attack = Attack.Stab };

    public static Figure Defender() => new(
        Torso(Steel, Gold).Worn(Cape(Team, 0.6f), Shoulders(SteelLight)), Head(Helmet(Steel, Gold)),
        Arm(1, Steel, TowerShield()), Arm(-1, Steel, Hammer(0.5f)))
    { Legs = Steel, Size = Tall };

    public static Figure Hunter() => new(
        Rider(Moss, WoodShade).Worn(Quiver()), Head(Hood(Moss)),
        Arm(1, Moss, Bow(0.8f)), Arm(-1, Moss))
    { Horse = Horses.Stag("#B9793F", Team), Size = Tall, Attack = Attack.Shoot };

    public static Figure Engineer() => new(
        Torso(Wood, Team).Worn(Boiler(), Cape(Team, 0.3f)), Head(Goggles()),
        Arm(1, WoodLight), Arm(-1, WoodLight, Hammer(0.7f)))
    { Legs = WoodShade, Size = Tall };

    /// <summary>
    /// Neither Legs nor Horse is set: by that Motions knows a robed figure, which sways and gets no
    /// leg tracks.
    /// </summary>
    public static Figure Alchemist() => new(
        Robe(LeafShade, Gold).Worn(Flask()), Head(WideHat(Team, Gold).Add(Beard(StoneLight))),
        Arm(1, LeafShade), Arm(-1, LeafShade, Potion()))
    { Size = Tall };
}
