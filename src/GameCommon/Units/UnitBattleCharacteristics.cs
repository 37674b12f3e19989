namespace Brindlemor.GameCommon.Units;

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
