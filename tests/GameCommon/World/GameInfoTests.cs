/*
 * Checks the game as a whole: how payloads of the server are merged into cells, buildings, armies
 * and tasks, and what listeners are told of it. The constructor subscribes to the collections
 * before any payload comes, and each event becomes a line in one shared list, so the order across
 * collections can be compared too. A payload is taken as the full picture at its stamp: what it
 * lacks is removed, and what is not newer is ignored. Other tests let time run, or measure what a
 * merge allocates.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Replication;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.World;

public sealed class GameInfoTests : IDisposable
{
    /// <summary>
    /// Stands in the order in which the events are expected, by collection and then by id. The
    /// names must match those given to Listen.
    /// </summary>
    private static readonly string[] Things =
    [
        "building 1", "building 2", "building 3", "building 4", "building 5", "building 6", "sign 1", "chest 1",
        "group 1", "group 2", "group 3", "group 4", "group 5", "group 6", "group 7", "hero 1",
        "HeroSpawn 1", "UnitSpawn 1", "UnitRoute 1", "UnitNpcRoute 1", "UnitMerge 1", "UnitCapture 1", "UnitBattle 1",
        "TileRoadsConstruction 41", "TileBuildingConstruction 1", "RealmUpgrade 1", "UnitUpgrade 1",
    ];

    /// <summary>
    /// The cells of buildings 1 to 6 in that order. Their ids must also rise, since one test
    /// compares them with a sorted list.
    /// </summary>
    private static readonly int[] Buildings =
    [
        SampleWorld.CellId(0, 3), SampleWorld.CellId(1, 3), SampleWorld.CellId(2, 3), SampleWorld.CellId(3, 3), SampleWorld.CellId(4, 3),
        SampleWorld.CellId(4, 4),
    ];

    private readonly GameInfo _game = SampleWorld.Create(new TestClock());
    private readonly List<string> _told = [];

    public GameInfoTests()
    {
        var tasks = _game.TaskManager;
        Listen("cell", _game.Map);
        Listen("building", _game.Map.Buildings);
        Listen("sign", _game.Map.MapSigns);
        Listen("chest", _game.Map.BonusChests);
        Listen("group", _game.UnitManager.Groups);
        Listen("hero", _game.UnitManager.Heroes);
        Listen("HeroSpawn", tasks.HeroSpawns);
        Listen("UnitSpawn", tasks.UnitSpawns);
        Listen("UnitRoute", tasks.Routes);
        Listen("UnitNpcRoute", tasks.NpcRoutes);
        Listen("UnitMerge", tasks.Merges);
        Listen("UnitCapture", tasks.Captures);
        Listen("UnitBattle", tasks.Battles);
        Listen("TileRoadsConstruction", tasks.TileRoadTasks);
        Listen("TileBuildingConstruction", tasks.TileBuildingTasks);
        Listen("RealmUpgrade", tasks.RealmUpgrades);
        Listen("UnitUpgrade", tasks.UnitUpgrades);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Payloads_are_merged_and_told_of_once_in_order()
    {
        // A hero who joins an army changes it.
        Assert.Equal(
            [.. Cells('+'), .. Things.TakeWhile(thing => thing != "hero 1").Select(thing => $"+ {thing}"), "~ group 5",
             .. Things.SkipWhile(thing => thing != "hero 1").Select(thing => $"+ {thing}")],
            Sync(SampleWorld.Payload(), 100));
        // The same stamp again brings nothing, and an older payload without things must not remove
        // them.
        Assert.Empty(Sync(SampleWorld.Payload(), 100));
        Assert.Empty(Sync(SampleWorld.Payload(cellsOnly: true), 99));
        // With a newer stamp each thing is told of as changed once, even though the content is the
        // same.
        Assert.Equal([.. Cells('~'), .. Things.Select(thing => $"~ {thing}")], Sync(SampleWorld.Payload(), 101));

        // The cells of the buildings that go look different once more.
        var told = Sync(SampleWorld.Payload(cellsOnly: true), 102);
        // Removals and changes are compared apart, so their order relative to each other is left
        // open. Removals follow the same order as additions.
        Assert.Equal(Things.Select(thing => $"- {thing}"), told.Where(line => line[0] == '-'));
        Assert.Equal([.. Cells('~'), .. Buildings.Select(cell => $"~ cell {cell}")], told.Where(line => line[0] != '-'));
        Assert.Empty(_game.TaskManager);
        Assert.All(_game.Map, cell => Assert.Equal((null, null, null, null), (cell.Building, cell.MapSign, cell.BonusChest, cell.Task)));

        // The stamp equals that of the removals, so the things must not come back.
        Assert.Empty(Sync(SampleWorld.Payload(), 102));
    }

    [Fact]
    public void What_stood_on_a_map_that_is_replaced_comes_back_on_the_new_cells()
    {
        var payload = SampleWorld.Payload();
        Sync(payload, 1);
        // New cells know nothing of the buildings, which the collection has seen before. The next
        // sync has to put known buildings on their cells too, not just new ones.
        _game.Map.Reset(payload.TileData.Tiles.Values, 2);
        Assert.All(_game.Map, cell => Assert.False(cell.HasBuilding));
        Sync(payload, 3);
        Assert.Equal(Buildings, _game.Map.Where(cell => cell.HasBuilding).Select(cell => cell.Id).Order());
    }

    [Fact]
    public void Tasks_run_on_until_only_the_server_knows_what_follows()
    {
        _game.Sync(SampleWorld.Payload(), 100);
        List<int> asked = [];
        var second = 0;
        // The lambda reads the loop's own counter, so it notes the second at which it was called.
        _game.TaskManager.ObjectSuspended += () => asked.Add(second);

        for (; second < 20; second++) _game.Update(1);

        // The march has come to its next cell, then all others are due.
        Assert.Equal([2, 10], asked);
        Assert.All(_game.TaskManager, task => Assert.Equal(TaskStatusId.Suspended, task.Status));

        // A newer payload sets the waiting tasks going again.
        _game.Sync(SampleWorld.Payload(), 101);
        Assert.All(_game.TaskManager, task => Assert.Equal(TaskStatusId.InProgress, task.Status));
    }

    [Fact]
    public void Cells_that_the_player_is_capturing_count_to_the_realm()
    {
        var told = 0;
        // Reads the size inside the event, which shows that it is already up to date when
        // listeners are told.
        _game.RealmStats.Synced += (_, _) => told = _game.RealmStats.RealmSize;

        var payload = SampleWorld.Payload();
        payload.TaskData.Captures[2] = new UnitCaptureData { Id = 2, GroupId = 7, Status = TaskStatusId.InProgress };
        _game.Sync(payload, 100);
        Assert.Equal((19, 19), (_game.RealmStats.RealmSize, told));

        // Without any capture the realm has 18 cells, so the captures of the first payload had
        // added one.
        _game.Sync(SampleWorld.Payload(cellsOnly: true), 101);
        Assert.Equal((18, 18), (_game.RealmStats.RealmSize, told));
    }

    [Fact]
    public void Only_what_is_done_in_the_own_realm_raises_the_levels_of_the_player()
    {
        _game.Users.AddOrUpdate(
            new UserInfoData { Id = SampleWorld.Player, Relation = UserRelationTypeId.Player, RealmInfo = new UserRealmInfo { Upgrades = [0, 0, 0] } }, 2);
        _game.Sync(SampleWorld.Payload(), 100);
        // The cell comes before its building, which refers to it by id and gets its place in the
        // enemy's realm from it.
        _game.Map.AddOrUpdate(new TileInfoData { Id = 90, Position = new TileId(8, 8), UserId = SampleWorld.Enemy }, 101);
        _game.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = 90, TileId = 90, Type = TileBuildingId.Palace, Level = 3 }, 101);
        // Building 6 raises the walls to 1. Building 90 would raise them to 2, so the result tells
        // whether the enemy's work was counted by mistake.
        foreach (var (building, level) in ((int, int)[])[(6, 1), (90, 2)])
        {
            var work = new RealmUpgradeData { Id = building, BuildingId = building, Type = RealmUpgradeId.Walls, Level = level, Status = TaskStatusId.InProgress };
            _game.TaskManager.RealmUpgrades.AddOrUpdate(work, 102);
            // The same record is entered twice, first under way and then complete with a higher
            // stamp, so that the game sees the work end.
            work.Status = TaskStatusId.Complete;
            _game.TaskManager.RealmUpgrades.AddOrUpdate(work, 103);
        }
        Assert.Equal(1, _game.Player.Realm.WallsLevel);
    }

    [Fact]
    public void A_new_description_of_the_world_keeps_its_icon()
    {
        _game.World.IconId = 7;
        // Name and state are taken over, but the 9 is not. A null description leaves the world as
        // it is.
        _game.SyncWorldInfo(new WorldInfo { IconId = 9, Name = "Vale", IsFinished = true }, 5);
        _game.SyncWorldInfo(null, 6);

        Assert.Equal((7, "Vale", true), (_game.World.IconId, _game.World.Name, _game.World.IsFinished));
    }

    [Fact]
    public void Merging_an_unchanged_world_allocates_next_to_nothing()
    {
        const int Size = 100;
        // A game of its own, as the sample world is too small for the cost of each cell to show.
        using var info = new GameInfo(new() { Id = 1 }, new WorldInfo { Size = new TileIdRect(0, 0, Size, Size) }, 1, new TestClock());
        var payload = new SyncData { ViewRect = new TileIdRect(0, 0, Size, Size) };
        for (var id = 1; id <= Size * Size; id++)
        {
            // Fills row after row: id 99 is at (99, 0) and id 100 at (0, 1). Of 10,000 ids each
            // tenth has a building and each fiftieth an army, hence 1000 and 200 below.
            var position = new TileId(id % Size, id / Size);
            payload.TileData.AddTile(new TileInfoData { Id = id, Version = 1, Position = position, Type = TileTypeId.Desert });
            if (id % 10 == 0) payload.TileData.AddBuilding(new TileBuildingInfoData { Id = id, Version = 1, TileId = id, Type = TileBuildingId.Farm });
            if (id % 50 == 0) payload.UnitData.AddGroup(new UnitGroupData { Id = id, Version = 1, Position = position });
        }

        info.Sync(payload, 100);
        // The first sync creates the objects; the second lets whatever is allocated once on the
        // way of an unchanged merge happen before measuring.
        info.Sync(payload, 101);

        // Counts this thread alone, so tests running beside it do not disturb the number, but the
        // merge has to run on this thread.
        var before = GC.GetAllocatedBytesForCurrentThread();
        info.Sync(payload, 102);
        // Far below one object for each cell: 10,000 objects of even 24 bytes would take 240,000.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 4096);
        Assert.Equal((Size * Size, 1000, 200), (info.Map.Count, info.Map.Buildings.Count, info.UnitManager.Groups.Count));
    }

    /// <summary>
    /// Lists the cells by id in the order in which the sample world's area yields them, which is
    /// also the order expected of the events.
    /// </summary>
    private static IEnumerable<string> Cells(char change) => SampleWorld.Size.Select(cell => $"{change} cell {SampleWorld.CellId(cell.X, cell.Y)}");

    /// <summary>
    /// Returns the shared list itself, not a copy. The next call empties it, so a result must be
    /// checked before that.
    /// </summary>
    private List<string> Sync(SyncData data, long timestamp)
    {
        _told.Clear();
        _game.Sync(data, timestamp);
        return _told;
    }

    private void Listen<T>(string name, IRemoteObjectEvents<T> collection)
        where T : IRemoteObject
    {
        collection.ObjectAdded += (_, args) => _told.Add($"+ {name} {args.Object.Id}");
        collection.ObjectChanged += (_, args) => _told.Add($"~ {name} {args.Object.Id}");
        collection.ObjectRemoved += (_, args) => _told.Add($"- {name} {args.Object.Id}");
    }
}
