namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Who stands outside a garrison, and who inside. Heroes are named by their ids, in any order.</summary>
public readonly record struct GarrisonData(int[] ArmyHero, int[] GarrisonHero, UnitArray ArmyUnits, UnitArray GarrisonUnits)
{
    public bool IsContainsSomeValue => ArmyHero.Length > 0 || GarrisonHero.Length > 0 || ArmyUnits.Count > 0 || GarrisonUnits.Count > 0;

    /// <summary>Whom each side has now and had not before.</summary>
    public static GarrisonData operator -(GarrisonData now, GarrisonData before) => new(
        [.. now.ArmyHero.Except(before.ArmyHero)],
        [.. now.GarrisonHero.Except(before.GarrisonHero)],
        now.ArmyUnits - before.ArmyUnits,
        now.GarrisonUnits - before.GarrisonUnits);

    public bool Equals(GarrisonData other) =>
        IsArraysEqual(ArmyHero, other.ArmyHero)
        && IsArraysEqual(GarrisonHero, other.GarrisonHero)
        && ArmyUnits == other.ArmyUnits
        && GarrisonUnits == other.GarrisonUnits;

    public override int GetHashCode() => HashCode.Combine(ArmyHero.Length, GarrisonHero.Length, ArmyUnits, GarrisonUnits);

    private static bool IsArraysEqual(int[] first, int[] second) => first.Order().SequenceEqual(second.Order());
}
