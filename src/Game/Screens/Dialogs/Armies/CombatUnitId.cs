namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One kind of fighter: a kind of soldier, or a hero.</summary>
public readonly record struct CombatUnitId(UnitTypeId UnitTypeId, HeroTypeId HeroTypeId)
{
    public CombatUnitId(UnitTypeId unitType)
        : this(unitType, HeroTypeId.Undefined)
    {
    }

    public CombatUnitId(HeroTypeId heroType)
        : this(UnitTypeId.Undefined, heroType)
    {
    }

    public bool IsHero => HeroTypeId != HeroTypeId.Undefined;

    public bool IsUndefined => this == default;
}
