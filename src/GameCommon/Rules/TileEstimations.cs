namespace Brindlemor.GameCommon.Rules;

/// <summary>The buildings' table, by building type.</summary>
public sealed class TileBuildingEstimations
{
    public TileBuildingTypeEstimations?[]? TypeEstimations { get; set; }

    /// <summary>The part of the price that demolishing gives back.</summary>
    public float DestroyMultiplier { get; set; }

    /// <summary>The part of the price that cancelling gives back.</summary>
    public float CancelMultiplier { get; set; }

    public float CaptureMultiplier { get; set; }
}

public sealed class TileBuildingTypeEstimations
{
    public TileBuildingLevelEstimations[]? LevelEstimations { get; set; }

    /// <summary>How many buildings of the type each palace level allows.</summary>
    public int[]? MaxCountTable { get; set; }
}

public sealed class TileBuildingLevelEstimations : UpgradeCosts
{
    /// <summary>The income schemas of the level: each is one choice of what the building yields.</summary>
    public ResourceArray[]? Income { get; set; }

    public int Limit { get; set; }
    public int StorageCapacity { get; set; }
    public int UnitCapacity { get; set; }

    /// <summary>By battle statistic.</summary>
    public int[]? UnitBonusStats { get; set; }

    /// <summary>By battle statistic.</summary>
    public int[]? BattleStats { get; set; }

    public int BattleRadius { get; set; }
    public float CaptureBoosterProbability { get; set; }
}

/// <summary>The terrains' table, by terrain type.</summary>
public sealed class TileEstimations
{
    public TileTypeEstimations?[]? TypeEstimations { get; set; }
}

public sealed class TileTypeEstimations
{
    /// <summary>A movement time factor: the larger, the slower.</summary>
    public int MoveSpeedMultiplier { get; set; }

    /// <summary>The deposits of the terrain.</summary>
    public ResourceTypeId[]? Resources { get; set; }
}

public sealed class TileRoadEstimations
{
    public TileRoadLevelEstimations[]? LevelEstimations { get; set; }
    public float DestroyMultiplier { get; set; }
    public float CancelMultiplier { get; set; }
    public int MoveSpeedMultiplierB { get; set; }
    public int MoveSpeedMultiplierC { get; set; }
}

public sealed class TileRoadLevelEstimations : UpgradeCosts;
