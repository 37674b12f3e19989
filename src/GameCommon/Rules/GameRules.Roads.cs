/*
 * Prices and refunds of roads, read from one row per level. The price methods take the level whose
 * row they read, while CanCreateOrUpgradeRoads takes the present one: at level 2 it checks the row
 * of level 3.
 */
namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    public UpgradeCosts GetRoadsCosts(int level) => RoadRows.AtLevel(level) ?? NoCosts;

    public ResourceArray GetRoadsUpgradePrice(int level) => GetRoadsCosts(level).Price.BasePrice;

    public ResourceArray GetRoadsBoostPrice(int level) => GetRoadsCosts(level).Price.BoostPrice;

    /// <param name="level">The level that the roads have now.</param>
    public bool CanCreateOrUpgradeRoads(RealmStatistics stats, int level) =>
        level is >= TileInfo.MinLevel and < TileInfo.MaxLevel
        && RoadRows.AtLevel(level + 1) is { } row
        && stats.Resources.IsGreater(row.Price.BasePrice);

    /// <summary>
    /// Without road data the multiplier is 0.
    /// </summary>
    public ResourceArray GetRoadsCancelPrice(int level) => RoadRows.GetCancelRefund(level, _data.RoadEstimations?.CancelMultiplier ?? 0);

    public ResourceArray GetRoadsDestroyPrice(int level) => RoadRows.GetDestroyRefund(level, _data.RoadEstimations?.DestroyMultiplier ?? 0);

    private TileRoadLevelEstimations[]? RoadRows => _data.RoadEstimations?.LevelEstimations;
}
