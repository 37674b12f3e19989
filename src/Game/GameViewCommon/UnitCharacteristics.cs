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
    // Bandits and barbarians never fight in the close-up, but they walk there.
    private static readonly UnitBattleCharacteristics WalkerOnly = new(0, 0, 0, 0, 0, 0.075f, 0.075f, 120);

    private static readonly UnitBattleCharacteristics[] Units =
    [
        default,
        new(0, 0.075f, 10, -8, 300, 0.075f, 0.075f, 120),
        new(0, 0.55f, 5, 3, 100, 0.12f, 0.075f, 180),
        new(0, 0.7f, 6, 0.8f, 70, 0.15f, 0.075f, 180),
        new(0, 0.06f, 40, -39, 20, 0.18f, 0.075f, 220),
        new(0, 0.06f, 20, -15, 150, 0.25f, 0.05f, 90),
        WalkerOnly,
    ];

    private static readonly UnitBattleCharacteristics[] Heroes = [default, WalkerOnly, Hero(2000), Hero(2000), Hero(1000), Hero(1000), Hero(1000), Hero(1000)];

    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(UnitTypeId unitType) => Units[(int)unitType];

    public static UnitBattleCharacteristics GetBattleCharacteristicsForUnit(HeroTypeId heroType) => Heroes[(int)heroType];

    private static UnitBattleCharacteristics Hero(float maxHealth) => new(0, 0.075f, 10, -8, maxHealth, 0.075f, 0.075f, 120);
}
