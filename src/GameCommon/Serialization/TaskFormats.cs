/*
 * Describes the JSON of the tasks a server runs, and the record that sends them along with the map
 * and the units. The shared members come in layers: Replicated, then Timed, then either InBuilding
 * or OfGroup, and each format adds its own on top. Tasks gathers the tasks by sort, and Sync puts
 * its members beside "viewRect" and those of the map and the units, so "routes" stands at the top
 * level and no name may occur in two of them. Static fields are set from top to bottom, so
 * Waypoint must stay above Route, the task formats above Tasks, and Tasks above Sync.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The jobs that a server runs.</summary>
public static class TaskFormats
{
    /// <summary>
    /// Takes Timed alone, as roads belong to a tile and have no building id.
    /// </summary>
    public static readonly RecordFormat<TileRoadsConstructionData> Roads = new(Timed)
    {
        { "level", Int },
    };

    public static readonly RecordFormat<TileBuildingConstructionData> Construction = new(InBuilding)
    {
        { "level", Int },
        { "type", NameOr(TileBuildingId.None) },
    };

    /// <summary>
    /// An unreadable type becomes Walls here, while for units and heroes it becomes Undefined.
    /// </summary>
    public static readonly RecordFormat<RealmUpgradeData> RealmUpgrade = new(InBuilding)
    {
        { "type", NameOr(RealmUpgradeId.Walls) },
        { "level", Int },
    };

    public static readonly RecordFormat<UnitUpgradeData> UnitUpgrade = new(InBuilding)
    {
        { "type", NameOr(UnitTypeId.Undefined) },
        { "level", Int },
    };

    /// <summary>
    /// The count falls back to 1: a count of "5" is read as 5, but "many" fails to parse as a
    /// number and gives 1.
    /// </summary>
    public static readonly RecordFormat<UnitSpawnData> UnitSpawn = new(InBuilding)
    {
        { "count", IntOr(1) },
        { "type", NameOr(UnitTypeId.Undefined) },
    };

    public static readonly RecordFormat<HeroSpawnData> HeroSpawn = new(InBuilding)
    {
        { "catalogId", Int },
        { "type", NameOr(HeroTypeId.Undefined) },
    };

    public static readonly RecordFormat<UnitRouteWaypoint> Waypoint = new()
    {
        { "position", Cell },
        { "timeToNextTile", Int },
        { "estimateTime", Int },
    };

    /// <summary>
    /// The waypoints come as an array of records, each with its own cell and times, while the start
    /// and target cells of the whole route come from OfGroup.
    /// </summary>
    public static readonly RecordFormat<UnitRouteData> Route = new(OfGroup)
    {
        { "stopReason", NameOr(UnitRouteStopReasonId.Undefined) },
        { "route", Waypoint.Array() },
    };

    /// <summary>
    /// An empty body is enough, since OfGroup supplies all the members. The same goes for Merge,
    /// Unmerge and Capture below.
    /// </summary>
    public static readonly RecordFormat<UnitNpcRouteData> NpcRoute = new(OfGroup);

    public static readonly RecordFormat<UnitMergeData> Merge = new(OfGroup);

    public static readonly RecordFormat<UnitUnmergeData> Unmerge = new(OfGroup);

    public static readonly RecordFormat<UnitCaptureData> Capture = new(OfGroup);

    /// <summary>
    /// The group and target group of OfGroup name the two main sides; further groups and buildings
    /// are listed by id in the two arrays.
    /// </summary>
    public static readonly RecordFormat<UnitBattleData> Battle = new(OfGroup)
    {
        { "userId", Int },
        { "targetUserId", Int },
        { "preparationTime", Int },
        { "state", BattleFormats.State },
        { "result", BattleFormats.Result },
        { "otherGroupIds", Int.Array() },
        { "otherBuildingIds", Int.Array() },
    };

    /// <summary>
    /// Each row has a JSON name, the format of one task, a function that files a task that was read
    /// under its Id, and one that lists the tasks for writing. Both functions must use the same
    /// collection, or tasks would be read into one and written from another. Some names differ:
    /// "constructions" fills Buildings, and "tileConstructions" fills Roads.
    /// </summary>
    public static readonly RecordFormat<TaskManagerData> Tasks = new()
    {
        { "routes", Route, (tasks, task) => tasks.Routes.Add(task.Id, task), tasks => tasks.Routes.Values },
        { "npcRoutes", NpcRoute, (tasks, task) => tasks.RoutesNpc.Add(task.Id, task), tasks => tasks.RoutesNpc.Values },
        { "merges", Merge, (tasks, task) => tasks.Merges.Add(task.Id, task), tasks => tasks.Merges.Values },
        { "captures", Capture, (tasks, task) => tasks.Captures.Add(task.Id, task), tasks => tasks.Captures.Values },
        { "battles", Battle, (tasks, task) => tasks.Battles.Add(task.Id, task), tasks => tasks.Battles.Values },
        { "constructions", Construction, (tasks, task) => tasks.Buildings.Add(task.Id, task), tasks => tasks.Buildings.Values },
        { "tileConstructions", Roads, (tasks, task) => tasks.Roads.Add(task.Id, task), tasks => tasks.Roads.Values },
        { "realmUpgrades", RealmUpgrade, (tasks, task) => tasks.RealmUpgrades.Add(task.Id, task), tasks => tasks.RealmUpgrades.Values },
        { "heroSpawns", HeroSpawn, (tasks, task) => tasks.HeroSpawns.Add(task.Id, task), tasks => tasks.HeroSpawns.Values },
        { "unitSpawns", UnitSpawn, (tasks, task) => tasks.UnitSpawns.Add(task.Id, task), tasks => tasks.UnitSpawns.Values },
        { "unitUpgrades", UnitUpgrade, (tasks, task) => tasks.UnitUpgrades.Add(task.Id, task), tasks => tasks.UnitUpgrades.Values },
    };

    /// <summary>All that the player sees, as one flat record.</summary>
    public static readonly RecordFormat<SyncData> Sync = new()
    {
        { "viewRect", CellRect },
        { sync => sync.TileData, MapFormats.TileMap },
        { sync => sync.UnitData, ArmyFormats.Units },
        { sync => sync.TaskData, Tasks },
    };

    /// <summary>
    /// The base of all the tasks here. An unreadable status becomes Inactive.
    /// </summary>
    private static void Timed<T>(RecordFormat<T> record)
        where T : TaskData
    {
        SharedFormats.Replicated(record);
        record.Add("position", Cell);
        record.Add("status", NameOr(TaskStatusId.Inactive));
        record.Add("totalTime", Int);
        record.Add("timeLeft", Int);
    }

    /// <summary>
    /// For tasks that run inside a building, which buildingId names in addition to the cell.
    /// </summary>
    private static void InBuilding<T>(RecordFormat<T> record)
        where T : TileBuildingTaskData
    {
        Timed(record);
        record.Add("buildingId", Int);
    }

    /// <summary>
    /// For tasks of an army group. It adds where the group started and where it is going to the
    /// position from Timed.
    /// </summary>
    private static void OfGroup<T>(RecordFormat<T> record)
        where T : UnitTaskData
    {
        Timed(record);
        record.Add("initialPosition", Cell);
        record.Add("targetPosition", Cell);
        record.Add("groupId", Int);
        record.Add("targetGroupId", Int);
    }
}
