namespace Brindlemor.GameCommon.Map;

// Begin... refuses an order, or shows at once what it will do; End... takes that back when the server said no.
public sealed partial class TileInfo
{
    public TileBuildingConstruction? BeginCreateBuilding(TileBuildingId buildingId, int level)
    {
        if (_building != null || IsLocked) return null;

        var building = new TileBuildingInfo(this, level);
        return building.BeginOrder(new TileBuildingConstruction(building, buildingId, level));
    }

    public bool EndCreateBuilding(bool success)
    {
        // The server's own building may have come first and taken the place.
        if (_building is not { Id: InvalidId } building) return success;

        building.EndOrder(success, keepTask: success);
        if (!success) building.Dispose();
        return success;
    }

    public TileBuildingConstruction? BeginUpgradeBuilding() =>
        _building is { Type: not TileBuildingId.None, Level: > MinLevel and < MaxLevel, Task: null } building && TakesOrders(building)
            ? building.BeginOrder(new TileBuildingConstruction(building, building.Type, building.Level + 1))
            : null;

    public bool EndUpgradeBuilding(bool success)
    {
        if (_building is { Id: not InvalidId } building) building.EndOrder(success, keepTask: success);
        return success;
    }

    public bool BeginDestroyBuilding()
    {
        if (_building is not { Type: not TileBuildingId.None, Level: > MinLevel, Task: not TileBuildingConstruction } building
            || !TakesOrders(building))
            return false;

        // What the building is doing waits behind the demolition, and goes on when the server refuses it.
        building.MakeCurrent(BeginOrder(new TileBuildingConstruction(building, TileBuildingId.None, MinLevel)));
        return true;
    }

    public bool EndDestroyBuilding(bool success) => EndOrder(success, keepTask: false);

    public bool BeginCancelBuilding() =>
        _building is { Task: { } task } building && TakesOrders(building) && TryLock(task);

    public bool EndCancelBuilding(bool success) => EndOrder(success, keepTask: !success);

    public TileRoadsConstruction? BeginUpgradeRoads() =>
        RoadsLevel < MaxRoadsLevel && Task == null && !IsLocked ? BeginOrder(new TileRoadsConstruction(this, RoadsLevel + 1)) : null;

    public bool EndUpgradeRoads(bool success) => EndOrder(success, keepTask: success);

    public bool BeginDestroyRoads()
    {
        if (!HasRoads || Task != null || IsLocked) return false;

        BeginOrder(new TileRoadsConstruction(this, MinRoadsLevel));
        return true;
    }

    public bool EndDestroyRoads(bool success)
    {
        if (success) RoadsLevel = MinRoadsLevel;
        return EndOrder(success, keepTask: false);
    }

    public bool BeginCancelRoads() => Task is TileRoadsConstruction && TryLock(Task);

    public bool EndCancelRoads(bool success) => EndOrder(success, keepTask: !success);

    /// <summary>Trainings queue up, so this neither waits for other orders nor holds them up.</summary>
    public UnitSpawn? BeginCreateUnit(UnitTypeId unitType, int count) =>
        unitType != UnitTypeId.Undefined && _building is { Task: null or UnitSpawn } building
            ? new UnitSpawn(building, unitType, count)
            : null;

    public bool EndCreateUnit(bool success, UnitSpawn task) => EndQueuedTask(success, task);

    public bool BeginCancelUnit(UnitSpawn task) =>
        _building is { Task: UnitSpawn } building && !IsLocked && building.TryLock(task);

    public bool EndCancelUnit(bool success, UnitSpawn task) => task.Building.EndOrder(success, keepTask: true);

    public HeroSpawn? BeginCreateHero(HeroStoreItem storeItem) =>
        _building is { Task: null } building && TakesOrders(building)
            ? building.BeginOrder(new HeroSpawn(building, storeItem.Type, storeItem.Id))
            : null;

    public bool EndCreateHero(bool success, HeroSpawn task) => task.Building.EndOrder(success, keepTask: success);

    public bool BeginCancelHero() =>
        _building is { Task: HeroSpawn task } building && !IsLocked && building.TryLock(task);

    public bool EndCancelHero(bool success, HeroSpawn task) => task.Building.EndOrder(success, keepTask: !success);

    /// <summary>Upgrades of the realm queue up as trainings do.</summary>
    public RealmUpgrade? BeginRealmUpgrade(RealmUpgradeId realmUpgrade, int targetLevel) =>
        _building is { Task: null or RealmUpgrade } building ? new RealmUpgrade(building, realmUpgrade, targetLevel) : null;

    public bool EndRealmUpgrade(bool success, RealmUpgrade task) => EndQueuedTask(success, task);

    public bool BeginCancelRealmUpgrade(RealmUpgrade task) => _building is { Task: RealmUpgrade } && BeginCancelUpgrade(task);

    public bool EndCancelRealmUpgrade(bool success, RealmUpgrade task) => EndCancelUpgrade(success, task);

    public UnitUpgrade? BeginUpgradeUnit(UnitTypeId unitType, int level) =>
        unitType != UnitTypeId.Undefined
        && level <= GameRules.GetUnitMaxLevel(unitType)
        && _building is { Task: null } building
        && TakesOrders(building)
            ? building.BeginOrder(new UnitUpgrade(building, unitType, level))
            : null;

    public bool EndUpgradeUnit(bool success, UnitUpgrade task) => task.Building.EndOrder(success, keepTask: success);

    public bool BeginCancelUpgradeUnit(UnitUpgrade task) => _building is { Task: UnitUpgrade } && BeginCancelUpgrade(task);

    public bool EndCancelUpgradeUnit(bool success, UnitUpgrade task) => EndCancelUpgrade(success, task);

    /// <summary>For a task of this cell or of its building that shall be done at once.</summary>
    public bool BeginBoostTask(TileTask task) =>
        task.Position == Position
        && task.Status == TaskStatusId.InProgress
        && _building is not { IsLocked: true }
        && TryLock(task);

    public bool EndBoostTask(bool success, TileTask task)
    {
        if (success && task is TileRoadsConstruction roads) RoadsLevel = (byte)roads.Level;
        return EndOrder(success, keepTask: true);
    }

    private static bool EndQueuedTask(bool success, TileBuildingTask task)
    {
        if (!success) task.Building.CancelTask(task);
        return success;
    }

    // A running upgrade goes on until the server agrees; one that only waits leaves the queue at once.
    private bool BeginCancelUpgrade(TileBuildingTask task)
    {
        if (task.Status != TaskStatusId.InProgress)
        {
            if (!task.Building.Holds(task)) return false;
            task.Building.CancelTask(task);
            return true;
        }

        return !IsLocked && task.Building.TryLock(task);
    }

    private static bool EndCancelUpgrade(bool success, TileBuildingTask task)
    {
        if (task.Building.IsOrdered(task)) return task.Building.EndOrder(success, keepTask: !success);

        // It may have come to its end before the server refused to call it off.
        if (!success && !task.IsDisposed) task.Building.AddTaskToQueue(task);
        return success;
    }

    // Orders about a building wait for those about its cell, too: a boost or a demolition concerns both.
    private bool TakesOrders(TileBuildingInfo building) => !IsLocked && !building.IsLocked;
}
