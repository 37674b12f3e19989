namespace Brindlemor.Game.GameBattle;

/// <summary>What a group consists of: soldiers of one kind, or one kind of hero.</summary>
public readonly record struct UnitHeroTypeIdUnion
{
    public UnitHeroTypeIdUnion(UnitTypeId unitType) => UnitType = unitType;

    public UnitHeroTypeIdUnion(HeroTypeId heroType) => HeroType = heroType;

    public UnitTypeId UnitType { get; }
    public HeroTypeId HeroType { get; }
    public WeaponId Weapon => IsHeroType ? HeroKind.Of(HeroType).Weapon : UnitKind.Of(UnitType).Weapon;
    public bool IsHeroType => HeroType != HeroTypeId.Undefined;

    public override int GetHashCode() => (int)UnitType + ((int)HeroType << 16);

    public override string ToString() => $"(UnitType = {UnitType}, HeroType = {HeroType})";
}
