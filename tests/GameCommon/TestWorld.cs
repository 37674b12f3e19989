/*
 * Builds a game from the cells of the sample world and records its events as short texts that
 * tests compare. The constructor syncs the cells with stamp 1 and subscribes afterwards; the Add
 * methods enter records with stamp 2, so they count as newer. They also empty the log, which
 * leaves in it just what a test does after its setup. Reading the log empties it too.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Replication;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon.World;

namespace Brindlemor.Tests.GameCommon;

/// <summary>The cells of the sample world, on which a test puts what it needs, and a log of what happens there.</summary>
internal sealed class TestWorld : IDisposable
{
    private readonly List<string> _events = [];

    public TestWorld()
    {
        Info = SampleWorld.Create(new TestClock());
        Info.Sync(SampleWorld.Payload(cellsOnly: true), 1);
        Log("building", Info.Map.Buildings);
        Log("army", Info.UnitManager.Groups);
        Log("hero", Info.UnitManager.Heroes);
        // Of the tasks, hires, routes and constructions are logged; others leave no entry of their
        // own, though their suspension does.
        Log("hire", Tasks.HeroSpawns);
        Log("route", Tasks.Routes);
        Log("construction", Tasks.TileBuildingTasks);
        // The event carries no task, so the entry names none.
        Tasks.ObjectSuspended += () => _events.Add("wait for news");
    }

    public GameInfo Info { get; }

    public TaskManager Tasks => Info.TaskManager;

    /// <summary>What happened since the last look.</summary>
    public string Events
    {
        // Each read clears the log, so a test has to take it once and compare the whole of it.
        get
        {
            var events = string.Join(", ", _events);
            _events.Clear();
            return events;
        }
    }

    public TileInfo AddBuilding(int x, int y, int id, TileBuildingId type, int level = 1)
    {
        // The record names its cell by id, while the map is asked by position below; both must
        // come from the same x and y.
        var data = new TileBuildingInfoData { Id = id, TileId = SampleWorld.CellId(x, y), Type = type, Level = level };
        Info.Map.Buildings.AddOrUpdate(data, 2);
        _events.Clear();
        return Info.Map[new TileId(x, y)];
    }

    /// <summary>
    /// Gives an army of 5 warriors, a number that tests build on when they count its members. Call
    /// it before the events to be checked, as it drops what was logged.
    /// </summary>
    public UnitGroup AddArmy(int id, int x, int y, int userId = SampleWorld.Player, UnitStatusId status = UnitStatusId.Idle)
    {
        var units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5));
        var data = new UnitGroupData { Id = id, Position = new TileId(x, y), UserId = userId, Units = units, Status = status };
        var army = Info.UnitManager.Groups.AddOrUpdate(data, 2)!;
        _events.Clear();
        return army;
    }

    public void Dispose() => Info.Dispose();

    /// <summary>
    /// Writes the sign, the kind and the id, such as "+army 7" for added, "~army 7" for changed and
    /// "-army 7" for removed.
    /// </summary>
    private void Log<T>(string kind, IRemoteObjectEvents<T> collection)
        where T : IRemoteObject
    {
        collection.ObjectAdded += (_, args) => _events.Add($"+{kind} {args.Object.Id}");
        collection.ObjectChanged += (_, args) => _events.Add($"~{kind} {args.Object.Id}");
        collection.ObjectRemoved += (_, args) => _events.Add($"-{kind} {args.Object.Id}");
    }
}
