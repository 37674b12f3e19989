namespace Brindlemor.Game.GameViewCommon;

public static class UnitCharacteristics
{
    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(UnitTypeId unitType) => UnitKind.Of(unitType).CloseUp;

    /// <summary>Heroes fight like warriors, but stand more. The barbarian has no part in it, as bandits.</summary>
    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(HeroTypeId heroType) => HeroKind.Of(heroType).Health is > 0 and var health
        ? UnitKind.Of(UnitTypeId.Warrior).CloseUp with { MaxHealth = health }
        : UnitKind.Of(UnitTypeId.Bandit).CloseUp;
}
