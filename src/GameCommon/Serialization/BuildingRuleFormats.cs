/*
 * Builds the formats for terrain, building, road and realm upgrade rules, each table from its rows
 * upwards. A field that another one uses has to stand above it, because static initializers run in
 * the order of the text. The level formats start from the shared Costs part, as their classes
 * derive from UpgradeCosts.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The rules for terrains, buildings, roads and realm upgrades.</summary>
public static class BuildingRuleFormats
{
    public static readonly RecordFormat<TileTypeEstimations> Terrain = new()
    {
        { "moveSpeedMultiplier", Int },
        { "resources", NameOr(ResourceTypeId.Quilcoins).Array() },
    };

    public static readonly RecordFormat<TileEstimations> Tiles = new()
    {
        { "typeEstimations", Terrain.By<TileTypeId>() },
    };

    /// <summary>
    /// Each element of "income" is a whole ResourceArray, one schema to choose; FitsTerrain accepts
    /// a terrain as soon as one schema yields something that it has a deposit of.
    /// </summary>
    public static readonly RecordFormat<TileBuildingLevelEstimations> BuildingLevel = new(Costs)
    {
        { "income", Resources.Array() },
        { "limit", Int },
        { "storageCapacity", Int },
        { "unitCapacity", Int },
        { "unitBonusStats", Int.By<BattleStatId>() },
        { "battleStats", Int.By<BattleStatId>() },
        { "battleRadius", Int },
        { "captureBoosterProbability", Float },
    };

    /// <summary>
    /// Index 0 of "maxCountTable" belongs to palace level 1. With 1, 1, 2 and palace level 1,
    /// GetNextPalaceLevel passes over level 2 and returns 3, if MaxLevel reaches that far.
    /// </summary>
    public static readonly RecordFormat<TileBuildingTypeEstimations> BuildingType = new()
    {
        { "levelEstimations", BuildingLevel.Rows() },
        { "maxCountTable", Int.Array() },
    };

    /// <summary>
    /// The multipliers are parts of a price: with base prices of 10 and 20 and a multiplier of 0.5,
    /// GetDestroyRefund at level 2 gives 15, but GetCancelRefund only 10.
    /// </summary>
    public static readonly RecordFormat<TileBuildingEstimations> Buildings = new()
    {
        { "typeEstimations", BuildingType.By<TileBuildingId>() },
        { "destroyMultiplier", Float },
        { "cancelMultiplier", Float },
        { "captureMultiplier", Float },
    };

    public static readonly RecordFormat<TileRoadLevelEstimations> RoadLevel = new(Costs);

    public static readonly RecordFormat<TileRoadEstimations> Roads = new()
    {
        { "levelEstimations", RoadLevel.Rows() },
        { "destroyMultiplier", Float },
        { "cancelMultiplier", Float },
        { "moveSpeedMultiplierB", Int },
        { "moveSpeedMultiplierC", Int },
    };

    public static readonly RecordFormat<RealmUpgradeLevelEstimations> RealmUpgradeLevel = new(Costs)
    {
        { "bonusMultiplier", Float },
        { "buildingLevel", Int },
        { "health", Int },
    };

    public static readonly RecordFormat<RealmUpgradeTypeEstimations> RealmUpgradeType = new()
    {
        { "levelEstimations", RealmUpgradeLevel.Rows() },
        { "building", NameOr(TileBuildingId.None) },
        { "type", NameOr(RealmUpgradeId.Walls) },
    };

    /// <summary>
    /// Upgrades form a list, not a table by enumeration, and each entry names its upgrade in
    /// "type".
    /// </summary>
    public static readonly RecordFormat<RealmUpgradeEstimations> RealmUpgrades = new()
    {
        { "upgrades", RealmUpgradeType.List() },
        { "cancelMultiplier", Float },
    };
}
