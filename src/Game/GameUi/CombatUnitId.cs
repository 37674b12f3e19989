/*
 * Names a fighter by unit type or hero type and sorts by PriorityIndex alone: heroes, then
 * soldiers, then free places. The constructors with one argument leave the other type Undefined;
 * where both are set, the hero type decides order and text.
 */
namespace Brindlemor.Game.GameUi;

/// <summary>One kind of fighter: a kind of soldier, or a hero. Heroes come first.</summary>
public readonly record struct CombatUnitId(UnitTypeId UnitTypeId, HeroTypeId HeroTypeId) : IComparable<CombatUnitId>
{
    /// <summary>
    /// Shifts soldiers behind heroes. If the two lengths were 5 and 8, hero 3 would get 3, soldier
    /// 2 would get 5 + 2 = 7 and a free place 5 + 8 = 13.
    /// </summary>
    private static readonly int HeroTypes = Utility.GetEnumLength(typeof(HeroTypeId));
    private static readonly int UnitTypes = Utility.GetEnumLength(typeof(UnitTypeId));

    public CombatUnitId(UnitTypeId unitType)
        : this(unitType, HeroTypeId.Undefined)
    {
    }

    public CombatUnitId(HeroTypeId heroType)
        : this(UnitTypeId.Undefined, heroType)
    {
    }

    public bool IsHero => HeroTypeId != HeroTypeId.Undefined;

    /// <summary>Of a free place.</summary>
    public bool IsUndefined => this == default;

    /// <summary>The order in which fighters are shown.</summary>
    public int PriorityIndex => IsHero ? (int)HeroTypeId : IsUndefined ? HeroTypes + UnitTypes : HeroTypes + (int)UnitTypeId;

    public static bool operator <(CombatUnitId left, CombatUnitId right) => left.CompareTo(right) < 0;

    public static bool operator >(CombatUnitId left, CombatUnitId right) => left.CompareTo(right) > 0;

    public static bool operator <=(CombatUnitId left, CombatUnitId right) => left.CompareTo(right) <= 0;

    public static bool operator >=(CombatUnitId left, CombatUnitId right) => left.CompareTo(right) >= 0;

    public int CompareTo(CombatUnitId other) => PriorityIndex.CompareTo(other.PriorityIndex);

    public override string ToString() => IsHero ? $"{HeroTypeId}" : $"{UnitTypeId}";
}
