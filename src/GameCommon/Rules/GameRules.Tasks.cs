/*
 * Sorts tasks by their kind to find what hurrying them costs and what rating they earn, and passes
 * each to the rules of its own subject. Constructions at level 0 and units' training not yet
 * initialized match no case and cost nothing. Training is priced per unit and multiplied by the
 * count.
 */
namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>What finishing a task at once costs; nothing for tasks that cannot be hurried.</summary>
    public ResourceArray GetBoostPrice(Task task) => task switch
    {
        TileRoadsConstruction { Level: > 0 } roads => GetRoadsBoostPrice(roads.Level),
        TileBuildingConstruction { Level: > 0 } building => GetBuildingBoostPrice(building.BuildingType, building.Level),
        UnitSpawn { IsInitialized: true } spawn => GetUnitSpawnBoostPrice(spawn.UnitType) * spawn.Count,
        HeroSpawn spawn => GetHeroSpawnBoostPrice(spawn.HeroType),
        RealmUpgrade upgrade => GetRealmUpgradeBoostPrice(upgrade.Type, upgrade.TargetLevel),
        UnitUpgrade upgrade => GetUnitUpgradeBoostPrice(upgrade.UnitType, upgrade.Level),
        _ => default,
    };

    /// <summary>
    /// Starts from an empty sum, so no tasks cost nothing and those that can't be hurried add
    /// nothing.
    /// </summary>
    public ResourceArray GetBoostPrice(Task[] tasks) => tasks.Aggregate(default(ResourceArray), (sum, task) => sum + GetBoostPrice(task));

    /// <summary>The rating points that a task earns when it ends.</summary>
    public int GetRatingForTask(Task? task) => task switch
    {
        TileBuildingConstruction building => GetRatingForBuildingUpgraded(building.BuildingType, building.Level),
        UnitCapture => _data.RatingEstimations?.CaptureTileRating ?? 0,
        HeroSpawn => _data.RatingEstimations?.CreateHeroRating ?? 0,
        _ => 0,
    };
}
