/*
 * Finds out who does the work of a new record and makes the task for it. TaskCollection calls
 * Create and then merges the record into the result; on null no task is made. Road tasks look up a
 * cell by their own id and building tasks a building by BuildingId, after which the five sealed
 * building collections only pass the record's fields to a constructor.
 */
namespace Brindlemor.GameCommon.Tasks;

public sealed class TileRoadsTaskCollection(TileMap map, TimeProvider clock) : TaskCollection<TileRoadsConstruction, TileRoadsConstructionData>(clock)
{
    /// <summary>
    /// Making the task already assigns it to the cell, where it takes the place of the former one,
    /// so Create is no harmless lookup.
    /// </summary>
    protected override TileRoadsConstruction? Create(TileRoadsConstructionData data) =>
        map.Find(data.Id) is { } tile ? new TileRoadsConstruction(tile, data.Level) : null;
}

/// <summary>The tasks of one kind that buildings do. Those of buildings that are not held wait for a later record.</summary>
public abstract class BuildingTaskCollection<T, TData>(TileBuildingCollection buildings, TimeProvider clock) : TaskCollection<T, TData>(clock)
    where T : TileBuildingTask
    where TData : TileBuildingTaskData
{
    /// <summary>
    /// Sealed, so that no derived collection can skip the lookup. The type pattern also fails on
    /// null, which covers a building that is not there.
    /// </summary>
    protected sealed override T? Create(TData data) =>
        buildings.GetValue(data.BuildingId) is TileBuildingInfo building ? Create(building, data) : null;

    /// <summary>
    /// Gets a building that was found and must return a task for it. The constructor queues the
    /// task there, so a call should make exactly one.
    /// </summary>
    protected abstract T Create(TileBuildingInfo building, TData data);
}

public sealed class TileBuildingTaskCollection(TileBuildingCollection buildings, TimeProvider clock)
    : BuildingTaskCollection<TileBuildingConstruction, TileBuildingConstructionData>(buildings, clock)
{
    protected override TileBuildingConstruction Create(TileBuildingInfo building, TileBuildingConstructionData data) =>
        new(building, data.Type, data.Level);
}

public sealed class RealmUpgradeTaskCollection(TileBuildingCollection buildings, TimeProvider clock)
    : BuildingTaskCollection<RealmUpgrade, RealmUpgradeData>(buildings, clock)
{
    protected override RealmUpgrade Create(TileBuildingInfo building, RealmUpgradeData data) => new(building, data.Type, data.Level);
}

public sealed class UnitUpgradeTaskCollection(TileBuildingCollection buildings, TimeProvider clock)
    : BuildingTaskCollection<UnitUpgrade, UnitUpgradeData>(buildings, clock)
{
    protected override UnitUpgrade Create(TileBuildingInfo building, UnitUpgradeData data) => new(building, data.Type, data.Level);
}

public sealed class UnitSpawnTaskCollection(TileBuildingCollection buildings, TimeProvider clock)
    : BuildingTaskCollection<UnitSpawn, UnitSpawnData>(buildings, clock)
{
    protected override UnitSpawn Create(TileBuildingInfo building, UnitSpawnData data) => new(building, data.Type, data.Count);
}

public sealed class HeroSpawnTaskCollection(TileBuildingCollection buildings, TimeProvider clock)
    : BuildingTaskCollection<HeroSpawn, HeroSpawnData>(buildings, clock)
{
    protected override HeroSpawn Create(TileBuildingInfo building, HeroSpawnData data) => new(building, data.Type, data.CatalogId);
}
