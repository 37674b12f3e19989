namespace Brindlemor.GameCommon.Rules;

/// <summary>The units' table, by unit type.</summary>
public sealed class UnitEstimations
{
    public UnitTypeEstimations?[]? TypeEstimations { get; set; }
    public float DismissMultiplier { get; set; }
    public float CancelMultiplier { get; set; }

    /// <summary>The basic time per cell.</summary>
    public int BasicMoveSpeed { get; set; }
}

public sealed class UnitTypeEstimations
{
    /// <summary>The costs of training one unit of each level, with its statistics.</summary>
    public UnitLevelEstimations[]? LevelEstimations { get; set; }

    /// <summary>The costs of upgrading the type to each level.</summary>
    public UnitUpgradeEstimations[]? UpgradeEstimations { get; set; }

    /// <summary>A movement time factor: the larger, the slower.</summary>
    public int MoveSpeedMultiplier { get; set; }

    public RequiredBuildingData[]? RequiredBuildings { get; set; }
    public bool EnabledForPlayer { get; set; }
    public int Limit { get; set; }
}

public sealed class UnitLevelEstimations : UpgradeCosts
{
    /// <summary>By battle statistic.</summary>
    public int[]? Stats { get; set; }

    public int MinBlacksmithLevel { get; set; }
}

public sealed class UnitUpgradeEstimations : UpgradeCosts;
