/*
 * Holds one collection for each kind of task and drives them together. Sync hands each its
 * dictionary from a payload and then raises CollectionSynced; Update advances the clocks by a
 * frame and raises ObjectSuspended when a task has run out. Building and road tasks are made only
 * if their building or cell is already in the map, so the map has to be merged before Sync.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Tasks;

/// <summary>All tasks of the world: merges them from payloads, runs their clocks, and tells when one of them needs news from the server.</summary>
public sealed class TaskManager : Disposable, IEnumerable<Task>
{
    private readonly ITaskCollection[] _collections;

    public TaskManager(TileMap map, UnitManager units, TimeProvider clock)
    {
        HeroSpawns = new HeroSpawnTaskCollection(map.Buildings, clock);
        UnitSpawns = new UnitSpawnTaskCollection(map.Buildings, clock);
        Routes = new UnitRouteTaskCollection(units.Groups, clock);
        NpcRoutes = new UnitNpcRouteTaskCollection(units.Groups, clock);
        Merges = new UnitMergeTaskCollection(units.Groups, clock);
        Captures = new UnitCaptureTaskCollection(units.Groups, clock);
        Battles = new UnitBattleTaskCollection(units.Groups, clock);
        TileRoadTasks = new TileRoadsTaskCollection(map, clock);
        TileBuildingTasks = new TileBuildingTaskCollection(map.Buildings, clock);
        RealmUpgrades = new RealmUpgradeTaskCollection(map.Buildings, clock);
        UnitUpgrades = new UnitUpgradeTaskCollection(map.Buildings, clock);
        // Update, Dispose and enumeration go by this array, while Sync names the collections one
        // by one. A new kind of task has to be added in both places.
        _collections =
        [
            HeroSpawns, UnitSpawns, Routes, NpcRoutes, Merges, Captures, Battles, TileRoadTasks, TileBuildingTasks, RealmUpgrades, UnitUpgrades,
        ];
    }

    /// <summary>A whole payload has been merged.</summary>
    public event EventHandler? CollectionSynced;

    /// <summary>At least one task has come to its end in this frame, and only the server knows what follows.</summary>
    public event Action? ObjectSuspended;

    public HeroSpawnTaskCollection HeroSpawns { get; }
    public UnitSpawnTaskCollection UnitSpawns { get; }
    public UnitRouteTaskCollection Routes { get; }
    public UnitNpcRouteTaskCollection NpcRoutes { get; }
    public UnitMergeTaskCollection Merges { get; }
    public UnitCaptureTaskCollection Captures { get; }
    public UnitBattleTaskCollection Battles { get; }
    public TileRoadsTaskCollection TileRoadTasks { get; }
    public TileBuildingTaskCollection TileBuildingTasks { get; }
    public RealmUpgradeTaskCollection RealmUpgrades { get; }
    public UnitUpgradeTaskCollection UnitUpgrades { get; }

    /// <summary>
    /// The cast holds because IEnumerable is covariant and the tasks are classes. Tasks come
    /// collection by collection in the order of the array, not by id or time left.
    /// </summary>
    public IEnumerator<Task> GetEnumerator() => _collections.Cast<IEnumerable<Task>>().SelectMany(tasks => tasks).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Update(float frameTime)
    {
        var suspended = false;
        // The compound operator makes the call even when the flag is already true, so collections
        // behind the first suspended one still get their frame.
        foreach (var collection in _collections) suspended |= collection.Update(frameTime);
        // Raised after the loop, so a handler may change the collections without disturbing the
        // walk, and once per frame however many tasks have ended.
        if (suspended) ObjectSuspended.RaiseEach();
    }

    internal void Sync(TaskManagerData data, long timestamp)
    {
        HeroSpawns.Sync(data.HeroSpawns, timestamp);
        UnitSpawns.Sync(data.UnitSpawns, timestamp);
        Routes.Sync(data.Routes, timestamp);
        NpcRoutes.Sync(data.RoutesNpc, timestamp);
        Merges.Sync(data.Merges, timestamp);
        Captures.Sync(data.Captures, timestamp);
        Battles.Sync(data.Battles, timestamp);
        TileRoadTasks.Sync(data.Roads, timestamp);
        TileBuildingTasks.Sync(data.Buildings, timestamp);
        RealmUpgrades.Sync(data.RealmUpgrades, timestamp);
        UnitUpgrades.Sync(data.UnitUpgrades, timestamp);
        // Comes last, so that handlers find every collection merged.
        CollectionSynced.RaiseEach(this);
    }

    protected override void Dispose(bool disposing)
    {
        // Subscribers are let go first, so that none is called through this manager while its
        // collections go.
        CollectionSynced = null;
        ObjectSuspended = null;
        foreach (var collection in _collections) collection.Dispose();
    }
}
