/*
 * Checks how GameInfo.Sync merges payloads into a world that is already there: what it adds,
 * changes and removes, which payloads it passes over, and what it allocates when nothing has
 * changed. Payload builds a world with one task of each kind, and the tests compare the log in
 * _world.Events with the expected text. Reading that log empties it, so each comparison covers
 * only what happened since the last one. The second argument of Sync orders the payloads, and a
 * lower number than the last has no effect.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.World;

public sealed class WorldSyncTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test and disposes it afterwards, so no test sees
    /// another's world or events.
    /// </summary>
    private readonly SampleWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_payload_brings_everything_and_a_later_one_takes_away_what_it_does_not_name()
    {
        _world.Info.Sync(Payload(timeLeft: 2), 100);
        // Building 22 is in the payload but not in this list, for its cell isn't in the payload.
        Assert.Equal(
            "~cell (5,5), ~cell (6,5), +building 20, +building 21, +sign 30, +chest 31, "
            + "+army 40, +army 41, +army 42, ~army 40, +hero 50, "
            + "+hire 60, +training 61, +route 62, +npc route 63, +merge 64, +capture 65, +battle 66, "
            + "+roads 1605, +construction 67, +realm upgrade 68, +unit upgrade 69",
            _world.Events);
        Assert.Equal((2, 3), (_world.Info.Map.RealmSize, _world.Info.RealmStats.RealmSize));
        Assert.Equal(11, _world.Tasks.Count());

        // The tasks have 2 seconds left. Two updates use them up without an event; the next two
        // bring a single request for news. The world doesn't finish a task by itself: it suspends
        // it until a payload tells how it ended.
        for (var second = 0; second < 2; second++)
            _world.Info.Update(1);
        Assert.Equal("", _world.Events);
        _world.Info.Update(1);
        _world.Info.Update(1);
        Assert.Equal("wait for news", _world.Events);
        Assert.All(_world.Tasks, task => Assert.Equal(TaskStatusId.Suspended, task.Status));

        // 99 is older than 100, so the tasks don't start again, although this payload has them in
        // progress.
        _world.Info.Sync(Payload(timeLeft: 2), 99);
        Assert.Equal("", _world.Events);

        // An empty payload takes away what stood inside its ViewRect, here from x = 6 on: building
        // 21, the chest and the armies at x = 6, 7 and 8. Building 20 at (5, 5) and the sign at
        // (2, 2) lie outside and stay. Tasks go wherever they are, even the hire in building 20.
        _world.Info.Sync(new SyncData { ViewRect = new TileIdRect(6, 0, 10, 10) }, 101);
        Assert.Equal(
            "-building 21, ~cell (6,5), -chest 31, -army 40, -army 41, -army 42, -hero 50, "
            + "-hire 60, -training 61, -route 62, -npc route 63, -merge 64, -capture 65, -battle 66, "
            + "-roads 1605, -construction 67, -realm upgrade 68, -unit upgrade 69",
            _world.Events);
        // Neither the cells nor the building that stayed may hold on to a task that is gone.
        Assert.All(_world.Info.Map, cell => Assert.Null(cell.Task));
        Assert.Equal((false, 2), (_world.Info.Map.Buildings[20].IsTaskAssigned, _world.Info.RealmStats.RealmSize));
    }

    [Fact]
    public void A_finished_task_is_told_of_once_and_does_not_come_back()
    {
        _world.Info.Sync(Payload(timeLeft: 2), 100);
        // Reads the events of the first payload away, so that the comparison below starts from
        // nothing.
        _ = _world.Events;

        var finished = new HeroSpawnData { Id = 60, BuildingId = 20, Status = TaskStatusId.Complete };
        // Task 70 was never known and arrives already stopped, so it causes no event at all. Task
        // 60 is then sent as in progress with the same number, 101, and must not come back.
        _world.Tasks.HeroSpawns.AddOrUpdate([finished, new HeroSpawnData { Id = 70, BuildingId = 20, Status = TaskStatusId.Stopped }], 101);
        _world.Tasks.HeroSpawns.AddOrUpdate(new HeroSpawnData { Id = 60, BuildingId = 20, Status = TaskStatusId.InProgress }, 101);

        Assert.Equal("~hire 60, -hire 60", _world.Events);
        // The building has other tasks in the payload, 61, 68 and 69, so its Task needn't be null;
        // it just can't be the hire.
        Assert.IsNotType<HeroSpawn>(_world.Info.Map.Buildings[20].Task);
    }

    [Fact]
    public void Merging_an_unchanged_world_allocates_next_to_nothing()
    {
        const int Size = 100;
        using var info = new GameInfo(new() { Id = 1 }, new WorldInfo { Size = new TileIdRect(0, 0, Size, Size) }, 1, _world.Clock);
        var payload = new SyncData { ViewRect = new TileIdRect(0, 0, Size, Size) };
        // Ids run from 1 to 10000 and give x = id % 100 and y = id / 100. The last is at (0, 100),
        // which is why the rectangle reaches to 100. Every tenth cell gets a building, 1000 in
        // all, and every fiftieth an army, 200 in all.
        for (var id = 1; id <= Size * Size; id++)
        {
            var position = new TileId(id % Size, id / Size);
            payload.TileData.AddTile(new TileInfoData { Id = id, Version = 1, Position = position, Type = TileTypeId.Desert });
            if (id % 10 == 0)
                payload.TileData.AddBuilding(new TileBuildingInfoData { Id = id, Version = 1, TileId = id, Type = TileBuildingId.Farm });
            if (id % 50 == 0)
                payload.UnitData.AddGroup(new UnitGroupData { Id = id, Version = 1, Position = position });
        }

        // The first merge creates the objects, and the second does what is done just once for a
        // known world. Only the third is measured.
        info.Sync(payload, 100);
        info.Sync(payload, 101);

        // Counts this thread alone, so tests running beside this one don't matter. 4096 bytes for
        // 11200 things is less than one byte for each, so a single object per thing would already
        // fail.
        var before = GC.GetAllocatedBytesForCurrentThread();
        info.Sync(payload, 102);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 4096);
        Assert.Equal((Size * Size, 1000, 200), (info.Map.Count, info.Map.Buildings.Count, info.UnitManager.Groups.Count));
    }

    private static SyncData Payload(int timeLeft)
    {
        var payload = new SyncData { ViewRect = new TileIdRect(0, 0, 10, 10) };

        payload.TileData.AddTile(SampleWorld.Cell(5, 5, SampleWorld.Player));
        payload.TileData.AddTile(SampleWorld.Cell(6, 5, SampleWorld.Player));
        payload.TileData.AddBuilding(new() { Id = 20, TileId = SampleWorld.CellId(5, 5), Type = TileBuildingId.Palace, Level = 3 });
        payload.TileData.AddBuilding(new() { Id = 21, TileId = SampleWorld.CellId(6, 5), Type = TileBuildingId.Farm, Level = 1 });
        // No cell with the id 7 is sent along.
        payload.TileData.AddBuilding(new() { Id = 22, TileId = 7, Type = TileBuildingId.Farm, Level = 1 });
        payload.TileData.Add(new MapSignData { Id = 30, TileId = SampleWorld.CellId(2, 2), Text = "mine" });
        payload.TileData.Add(new BonusChestData { Id = 31, TileId = SampleWorld.CellId(7, 7), Reward = new RewardInfo { Xp = 5 } });

        // The armies stand side by side: 40 at (6, 5), 41 at (7, 5) and 42 at (8, 5).
        foreach (var (id, userId) in new[] { (40, SampleWorld.Player), (41, SampleWorld.Player), (42, -1) })
            payload.UnitData.AddGroup(new() { Id = id, Position = new TileId(id - 34, 5), UserId = userId });
        payload.UnitData.AddHero(new HeroInfoData { Id = 50, GroupId = 40, Type = HeroTypeId.General });

        Add(payload.TaskData.HeroSpawns, 60, task => task.BuildingId = 20);
        Add(payload.TaskData.UnitSpawns, 61, task => task.BuildingId = 20);
        Add(payload.TaskData.Routes, 62, task =>
        {
            task.GroupId = 40;
            task.Route = [new() { TimeToNextTile = timeLeft, EstimateTime = 10 }, new() { Position = new TileId(1, 0) }];
        });
        Add(payload.TaskData.RoutesNpc, 63, task => task.GroupId = 42);
        Add(payload.TaskData.Merges, 64, task => (task.GroupId, task.TargetGroupId) = (40, 41));
        Add(payload.TaskData.Captures, 65, task => task.GroupId = 40);
        Add(payload.TaskData.Battles, 66, task => (task.GroupId, task.TargetGroupId) = (41, 42));
        Add(payload.TaskData.Roads, SampleWorld.CellId(6, 5), task => task.Level = 1);
        Add(payload.TaskData.Buildings, 67, task => (task.BuildingId, task.Type, task.Level) = (21, TileBuildingId.Farm, 2));
        Add(payload.TaskData.RealmUpgrades, 68, task => task.BuildingId = 20);
        Add(payload.TaskData.UnitUpgrades, 69, task => task.BuildingId = 20);
        return payload;

        // Sets what all tasks have in common before fill adds the rest, and uses the id both as
        // key and as Id.
        void Add<TData>(Dictionary<int, TData> tasks, int id, Action<TData> fill)
            where TData : TaskData, new()
        {
            var task = new TData { Id = id, Status = TaskStatusId.InProgress, TotalTime = 10, TimeLeft = timeLeft };
            fill(task);
            tasks.Add(id, task);
        }
    }
}
