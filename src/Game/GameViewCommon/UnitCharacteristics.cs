namespace Brindlemor.Game.GameViewCommon;

/// <summary>How a soldier of the close-up moves and fights. Distances are map units, speeds map units or degrees a second.</summary>
public readonly record struct UnitBattleCharacteristics(
    float MinAttackRadius,
    float MaxAttackRadius,
    float DamagePerSecond,
    float DamageToConstructionsBonus,
    float MaxHealth,
    float RunSpeed,
    float WalkSpeed,
    float RotationSpeed);

public static class UnitCharacteristics
{
    private static readonly UnitBattleCharacteristics[] Units =
    [
        default,
        Unit(UnitTypeId.Warrior, (0, 0.075f), (10, -8), health: 300, turning: 120),
        Unit(UnitTypeId.Archer, (0, 0.55f), (5, 3), health: 100, turning: 180),
        Unit(UnitTypeId.Wizard, (0, 0.7f), (6, 0.8f), health: 70, turning: 180),
        Unit(UnitTypeId.Spy, (0, 0.06f), (40, -39), health: 20, turning: 220),
        Unit(UnitTypeId.Cavalry, (0, 0.06f), (20, -15), health: 150, turning: 90),
        // Bandits and barbarians never fight in the close-up, but they walk there.
        Unit(UnitTypeId.Bandit, default, default, health: 0, turning: 120),
    ];

    private static readonly UnitBattleCharacteristics[] Heroes = [default, Units[^1], Hero(2000), Hero(2000), Hero(1000), Hero(1000), Hero(1000), Hero(1000)];

    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(UnitTypeId unitType) => Units[(int)unitType];

    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(HeroTypeId heroType) => Heroes[(int)heroType];

    private static UnitBattleCharacteristics Hero(float maxHealth) => Unit(UnitTypeId.Undefined, (0, 0.075f), (10, -8), maxHealth, turning: 120);

    private static UnitBattleCharacteristics Unit(UnitTypeId type, (float Min, float Max) radius, (float PerSecond, float ToConstructions) damage, float health, float turning) =>
        new(radius.Min, radius.Max, damage.PerSecond, damage.ToConstructions, health, Paces.Of(type).Run, Paces.Of(type).Walk, turning);
}
