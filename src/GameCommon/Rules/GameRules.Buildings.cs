/*
 * Answers questions about buildings from the balance data: costs, refunds, capacities, damage and
 * where they may stand. Nearly all lookups start in GetBuildingType, go on to the rows of that
 * type and then to the row of a level. Where the data has no such row, GetBuildingEstimations
 * hands out a blank one, so callers read plain defaults and need no null checks. Prices and
 * refunds are worked out by helpers on the rows, with multipliers taken from the data.
 */
namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>
    /// One instance answers all failed lookups, so a write to it would show up in each of them.
    /// </summary>
    private static readonly TileBuildingLevelEstimations NoBuilding = new();

    /// <summary>
    /// The amount of 0 is a filler: the question is about the type, but ResourceValue holds the
    /// answer.
    /// </summary>
    public static bool IsStorageResource(ResourceTypeId resource) => new ResourceValue(resource, 0).IsStorable;

    /// <summary>Whether the map draws the damage circle of the player's building.</summary>
    public static bool IsBuildingHaveDamageRange(TileBuildingId buildingId) =>
        buildingId is TileBuildingId.Palace or TileBuildingId.Garrison or TileBuildingId.Watchtower;

    /// <summary>
    /// Never returns null, so a missing row can't be told from a blank one here; ask
    /// GetBuildingRows where that matters.
    /// </summary>
    public TileBuildingLevelEstimations GetBuildingEstimations(TileBuildingId buildingId, int level) =>
        GetBuildingRows(buildingId).AtLevel(level) ?? NoBuilding;

    /// <param name="realmInfo">Whose bonus shortens the time; none for the plain time.</param>
    public UpgradeCosts GetBuildingCosts(IUserRealmInfo? realmInfo, TileBuildingId buildingId, int level, bool isBuildingExist)
    {
        var row = GetBuildingEstimations(buildingId, level);
        // The bonus touches the time alone: 600 with a multiplier of 0.9 becomes 540. The price
        // depends on whether the building exists, so it comes from GetPrice and not straight from
        // the row.
        return new UpgradeCostsDummy
        {
            Level = row.Level,
            Price = GetBuildingRows(buildingId).GetPrice(level, isBuildingExist),
            UpgradeTime = MathRound(GetBonusMultiplier(realmInfo, RealmUpgradeId.Engineering) * row.UpgradeTime),
        };
    }

    public ResourceArray GetBuildingUpgradePrice(TileBuildingId buildingId, int level, bool isBuildingExist) =>
        GetBuildingRows(buildingId).GetPrice(level, isBuildingExist).BasePrice;

    /// <summary>
    /// Unlike the base price, this is the same whether or not the building exists.
    /// </summary>
    public ResourceArray GetBuildingBoostPrice(TileBuildingId buildingId, int level) => GetBuildingEstimations(buildingId, level).Price.BoostPrice;

    /// <summary>
    /// The level is the one to be reached. A level without a row is refused before its price is
    /// compared with the resources.
    /// </summary>
    public bool CanCreateOrUpgradeBuilding(RealmStatistics stats, TileBuildingId buildingId, int level, bool isExist) =>
        level is >= TileInfo.MinLevel and <= TileInfo.MaxLevel
        && GetBuildingRows(buildingId).AtLevel(level) != null
        && stats.Resources.IsGreater(GetBuildingUpgradePrice(buildingId, level, isExist));

    /// <summary>
    /// The multiplier falls to 0 when the building data is missing; destroying has a multiplier of
    /// its own.
    /// </summary>
    public ResourceArray GetBuildingCancelPrice(TileBuildingId buildingId, int level) =>
        GetBuildingRows(buildingId).GetCancelRefund(level, _data.BuildingEstimations?.CancelMultiplier ?? 0);

    public ResourceArray GetBuildingDestroyPrice(TileBuildingId buildingId, int level) =>
        GetBuildingRows(buildingId).GetDestroyRefund(level, _data.BuildingEstimations?.DestroyMultiplier ?? 0);

    public int GetBuildingStorageCapacity(TileBuildingId buildingId, int level) => GetBuildingEstimations(buildingId, level).StorageCapacity;

    /// <summary>
    /// Other types hold no units, whatever figure their row has.
    /// </summary>
    public int GetBuildingUnitCapacity(TileBuildingId buildingId, int level) =>
        buildingId == TileBuildingId.Garrison ? GetBuildingEstimations(buildingId, level).UnitCapacity : 0;

    /// <summary>
    /// Only these two types strike; the rest give 0 even if their row has an attack strength.
    /// </summary>
    public int GetBuildingDamage(TileBuildingId buildingId, int level) =>
        buildingId is TileBuildingId.Palace or TileBuildingId.Watchtower
            ? GetBuildingEstimations(buildingId, level).BattleStats.At((int)BattleStatId.AttackStrength)
            : 0;

    /// <summary>
    /// The Embassy has a radius too, though IsBuildingHaveDamageRange leaves it out and the map
    /// draws no circle for it.
    /// </summary>
    public int GetBuildingDamageRange(TileBuildingId buildingId, int level) =>
        buildingId == TileBuildingId.Embassy || IsBuildingHaveDamageRange(buildingId)
            ? GetBuildingEstimations(buildingId, level).BattleRadius
            : 0;

    /// <summary>How many buildings of a type a palace level allows.</summary>
    public int GetMaxBuildingNumber(TileBuildingId buildingType, int palaceLevel) => GetMaxCountTable(buildingType).At(palaceLevel - 1);

    /// <summary>Finds the next palace level that allows more buildings of a type.</summary>
    public bool TryGetNearPalaceLevelToBuildMore(TileBuildingId buildingType, int palaceLevel, out int needPalaceLevel)
    {
        // A result of 0 or less means that no further palace level allows more.
        needPalaceLevel = ProductionRules.GetNextPalaceLevel(GetMaxCountTable(buildingType), palaceLevel);
        return needPalaceLevel > 0;
    }

    public ResourceTypeId[] GetTileDeposits(TileTypeId tileType) =>
        _data.TileEstimations?.TypeEstimations.At((int)tileType)?.Resources ?? [];

    /// <summary>Producing buildings need a terrain with a deposit of what they yield at their last level.</summary>
    public bool CanCreateBuildingOnTile(TileBuildingId buildingType, TileInfo tile) =>
        buildingType != TileBuildingId.Palace
        && !tile.IsCapital
        && ProductionRules.FitsTerrain(GetBuildingEstimations(buildingType, TileInfo.MaxLevel).Income, GetTileDeposits(tile.Type));

    private TileBuildingLevelEstimations[]? GetBuildingRows(TileBuildingId buildingId) => GetBuildingType(buildingId)?.LevelEstimations;

    private int[]? GetMaxCountTable(TileBuildingId buildingId) => GetBuildingType(buildingId)?.MaxCountTable;

    /// <summary>
    /// The type's number is the index, so the data must list building types in the order of
    /// TileBuildingId.
    /// </summary>
    private TileBuildingTypeEstimations? GetBuildingType(TileBuildingId buildingId) =>
        _data.BuildingEstimations?.TypeEstimations.At((int)buildingId);
}
