/*
 * Builds a ready game model for other tests and writes down the events that its collections raise.
 * The constructor makes the player and the world, fills the map and only then subscribes, so the
 * filling leaves no entries. AddBuilding and AddArmy put in further records and then clear the
 * log, so a test sees just what its own steps cause. Reading Events empties the shared list, and
 * Dispose ends the GameInfo.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Replication;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Tests.GameCommon;

/// <summary>A small world of the player 1: eleven by eleven cells, whose record ids are 1000 + 100 x + y, and a log of all events.</summary>
public sealed class SampleWorld : IDisposable
{
    public const int Player = 1;
    public const int Enemy = 2;

    private readonly List<string> _events = [];

    public SampleWorld()
    {
        var player = new UserInfoData
        {
            Id = Player,
            Relation = UserRelationTypeId.Player,
            RealmInfo = new UserRealmInfo { UserId = Player, Capital = new TileId(5, 5) },
        };
        // Clock already has its value here, because property initializers run before the
        // constructor body. Both corners belong to the size, so 0 to 10 gives eleven cells a side.
        Info = new GameInfo(player, new WorldInfo { Size = new TileIdRect(0, 0, 10, 10) }, 1, Clock);

        var cells = new TileMapData();
        foreach (var position in Info.Map.MaxRect)
            cells.AddTile(Cell(position.X, position.Y));
        // The cells come in at time 1; the helpers below use 2, so their records are stamped later
        // than the map.
        Info.Map.Sync(cells, TileIdRect.Empty, 1);

        Log("cell", Info.Map, cell => cell.Position);
        Log("building", Info.Map.Buildings);
        Log("sign", Info.Map.MapSigns);
        Log("chest", Info.Map.BonusChests);
        Log("army", Info.UnitManager.Groups);
        Log("hero", Info.UnitManager.Heroes);
        Log("hire", Info.TaskManager.HeroSpawns);
        Log("training", Info.TaskManager.UnitSpawns);
        Log("route", Info.TaskManager.Routes);
        Log("npc route", Info.TaskManager.NpcRoutes);
        Log("merge", Info.TaskManager.Merges);
        Log("capture", Info.TaskManager.Captures);
        Log("battle", Info.TaskManager.Battles);
        Log("roads", Info.TaskManager.TileRoadTasks);
        Log("construction", Info.TaskManager.TileBuildingTasks);
        Log("realm upgrade", Info.TaskManager.RealmUpgrades);
        Log("unit upgrade", Info.TaskManager.UnitUpgrades);
        Info.TaskManager.ObjectSuspended += () => _events.Add("wait for news");
    }

    public TestClock Clock { get; } = new();

    public GameInfo Info { get; }

    public TaskManager Tasks => Info.TaskManager;

    /// <summary>What happened since the last look.</summary>
    public string Events
    {
        // The getter changes state: a second read with no new events in between gives an empty
        // string.
        get
        {
            var events = string.Join(", ", _events);
            _events.Clear();
            return events;
        }
    }

    public static TileInfoData Cell(int x, int y, int userId = 0, TileTypeId type = TileTypeId.Forest, int roads = 0, long version = 0) => new()
    {
        Id = CellId(x, y),
        Version = version,
        Position = new TileId(x, y),
        Type = type,
        UserId = userId,
        RoadLevel = roads,
    };

    /// <summary>
    /// Ids are unique only while y stays within 0 to 99: (5, 7) gives 1507, but (1, 100) and (2, 0)
    /// would both give 1200.
    /// </summary>
    public static int CellId(int x, int y) => 1000 + (100 * x) + y;

    public TileInfo AddBuilding(int x, int y, int id, TileBuildingId type, int level = 1)
    {
        // The record names its cell by id, while the lookup below goes by position. They meet at
        // the same cell because the constructor gave each one its CellId.
        Info.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = id, TileId = CellId(x, y), Type = type, Level = level }, 2);
        _events.Clear();
        return Info.Map[new TileId(x, y)];
    }

    public UnitGroup AddArmy(int id, int x, int y, int userId = Player, UnitStatusId status = UnitStatusId.Idle)
    {
        var units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5));
        var data = new UnitGroupData { Id = id, Position = new TileId(x, y), UserId = userId, Units = units, Status = status };
        var army = Info.UnitManager.Groups.AddOrUpdate(data, 2)!;
        _events.Clear();
        return army;
    }

    public void Dispose() => Info.Dispose();

    private void Log<T>(string kind, IRemoteObjectEvents<T> collection, Func<T, object>? name = null)
        where T : IRemoteObject
    {
        // Without a naming function an entry shows the record id, as in "+army 7"; cells are
        // logged by position instead.
        name ??= obj => obj.Id;
        collection.ObjectAdded += (_, args) => _events.Add($"+{kind} {name(args.Object)}");
        collection.ObjectChanged += (_, args) => _events.Add($"~{kind} {name(args.Object)}");
        collection.ObjectRemoved += (_, args) => _events.Add($"-{kind} {name(args.Object)}");
    }
}
