/*
 * Plays through the orders given on a cell and the ways the server's news can cross them. A Begin
 * call shows the effect at once with a provisional task, and the matching End call takes the
 * answer, keeping or undoing it. After a success, the task is handed to its collection together
 * with the server's record, which gives it its id. Pushed records may arrive before the answer, so
 * several tests put them between Begin and End.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Map;

public sealed class TileOrdersTests : IDisposable
{
    /// <summary>
    /// A new world for each test, as xUnit creates the class anew every time.
    /// </summary>
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_building_stands_for_itself_until_the_server_answers()
    {
        var cell = _world.Info.Map[new TileId(4, 4)];
        var task = cell.BeginCreateBuilding(TileBuildingId.Farm, 1)!;
        // The provisional building can be seen on the cell, but HasBuilding does not count it
        // while it is suspended.
        Assert.Equal((false, true, task), (cell.HasBuilding, cell.Building!.IsSuspended, cell.Building.Task));
        // A cell that already has a provisional building takes no second order.
        Assert.Null(cell.BeginCreateBuilding(TileBuildingId.Mine, 1));

        Assert.False(cell.EndCreateBuilding(false));
        Assert.Null(cell.Building);

        task = cell.BeginCreateBuilding(TileBuildingId.Farm, 1)!;
        var building = cell.Building!;
        Assert.True(cell.EndCreateBuilding(true));
        // The record names building 20 before that building is known; the two still end up joined,
        // because the provisional objects themselves take over the ids.
        _world.Tasks.TileBuildingTasks.Add(task, Construction(8, 20, level: 1), 10);
        _world.Info.Map.Buildings.Add(building, new TileBuildingInfoData { Id = 20, TileId = cell.Id, Type = TileBuildingId.Farm }, 10);

        Assert.Equal((building, TileBuildingId.Farm, false), (cell.Building, cell.BuildingType, building.IsSuspended));
        Assert.Equal((task, 8), (building.Task, task.Id));
        Assert.Equal("+construction 8, +building 20", _world.Events);

        // The building reaches level 1, the goal of its construction, and that ends the task
        // without a separate removal.
        _world.Info.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = 20, TileId = cell.Id, Type = TileBuildingId.Farm, Level = 1 }, 11);
        Assert.Null(building.Task);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_building_that_an_event_brought_before_the_answer_stays(bool success)
    {
        var cell = _world.Info.Map[new TileId(4, 4)];
        var task = cell.BeginCreateBuilding(TileBuildingId.Farm, 1)!;
        // The pushed building arrives at level 0 while the order is still open.
        _world.AddBuilding(4, 4, 20, TileBuildingId.Farm, level: 0);
        var building = cell.Building!;

        // Only a success leaves a task to hand over. A refusal must not remove the building, since
        // the server itself has told of it.
        if (cell.EndCreateBuilding(success)) _world.Tasks.TileBuildingTasks.Add(task, Construction(8, 20, level: 1), 10);

        Assert.Equal((building, success ? task : null), (cell.Building, building.Task));
    }

    [Fact]
    public void Trainings_queue_up_in_the_order_of_their_ids_and_none_is_held_twice()
    {
        // The id has to be 20, because Training always names that building.
        var cell = _world.AddBuilding(4, 4, 20, TileBuildingId.Barracks);
        var barracks = cell.Building!;
        var first = cell.BeginCreateUnit(UnitTypeId.Warrior, 1)!;
        var second = cell.BeginCreateUnit(UnitTypeId.Archer, 2)!;
        var third = cell.BeginCreateUnit(UnitTypeId.Wizard, 3)!;

        // The server's push comes before the answer to the first order, so the same training
        // exists twice for a moment.
        var pushed = _world.Tasks.UnitSpawns.AddOrUpdate(Training(5, TaskStatusId.InProgress), 10)!;
        Assert.Equal(pushed, barracks.Task);
        Assert.True(cell.EndCreateUnit(true, first));
        // Record 5 is already held, so Add returns the pushed task and the provisional one is
        // given up.
        Assert.Same(pushed, _world.Tasks.UnitSpawns.Add(first, Training(5, TaskStatusId.InProgress), 11));
        Assert.Equal([second, third], barracks.QueuedTasks);

        _world.Tasks.UnitSpawns.Add(third, Training(7, TaskStatusId.Paused), 12);
        // Third now has id 7 and moves ahead of second, which has no id from the server yet.
        Assert.Equal([third, second], barracks.QueuedTasks);
        Assert.False(cell.EndCreateUnit(false, second));
        Assert.Equal([third], barracks.QueuedTasks);

        // When the running task goes, the next in the queue moves up, even though its status is
        // Paused.
        _world.Tasks.UnitSpawns.Remove(pushed, 13);
        Assert.Equal((third, 0), (barracks.Task, barracks.QueuedTasks.Length));
    }

    [Fact]
    public void A_refused_demolition_leaves_the_trainings_as_they_were()
    {
        var cell = _world.AddBuilding(4, 4, 20, TileBuildingId.Barracks);
        var barracks = cell.Building!;
        // Training 5 runs and 6 waits; both must come back unchanged after the refusal.
        _world.Tasks.UnitSpawns.AddOrUpdate([Training(5, TaskStatusId.InProgress), Training(6, TaskStatusId.Paused)], 10);

        Assert.True(cell.BeginDestroyBuilding());
        // A demolition is a construction whose goal is None, and it covers the running training in
        // Task.
        Assert.Equal(TileBuildingId.None, Assert.IsType<TileBuildingConstruction>(barracks.Task).BuildingType);
        // While the answer is open, a second demolition is turned down.
        Assert.Equal((false, true), (cell.BeginDestroyBuilding(), cell.IsSuspended));

        Assert.False(cell.EndDestroyBuilding(false));
        Assert.Equal((5, false), (barracks.Task!.Id, cell.IsSuspended));
        Assert.Equal([6], barracks.QueuedTasks.Select(task => task.Id));
    }

    [Fact]
    public void A_refused_order_undoes_only_what_it_made()
    {
        var cell = _world.AddBuilding(4, 4, 20, TileBuildingId.Farm);
        Assert.NotNull(cell.BeginUpgradeBuilding());
        // The server's own task takes the place of the provisional upgrade.
        var pushed = _world.Tasks.TileBuildingTasks.AddOrUpdate(Construction(8, 20, level: 2), 10);

        Assert.False(cell.EndUpgradeBuilding(false));
        // The refusal concerns the order given here, so the pushed task stays and only the
        // suspension ends.
        Assert.Equal((pushed, false), (cell.Building!.Task, cell.Building.IsSuspended));

        Assert.True(cell.BeginCancelBuilding());
        // One open order on the task blocks another, so no boost can start during the
        // cancellation.
        Assert.False(cell.BeginBoostTask(pushed!));
        Assert.True(cell.EndCancelBuilding(true));
        // The agreement alone clears the task from the building; no removal from the collection is
        // needed.
        Assert.Null(cell.Building.Task);
    }

    [Fact]
    public void Waiting_upgrades_of_the_realm_are_cancelled_at_once_and_come_back_when_refused()
    {
        var cell = _world.AddBuilding(5, 5, 20, TileBuildingId.Palace);
        var palace = cell.Building!;
        var running = _world.Tasks.RealmUpgrades.AddOrUpdate(new RealmUpgradeData { Id = 5, BuildingId = 20, Status = TaskStatusId.InProgress }, 10)!;
        var waiting = _world.Tasks.RealmUpgrades.AddOrUpdate(new RealmUpgradeData { Id = 6, BuildingId = 20, Status = TaskStatusId.Paused }, 10)!;

        Assert.True(cell.BeginCancelRealmUpgrade(running));
        Assert.True(cell.BeginCancelRealmUpgrade(waiting));
        Assert.False(cell.BeginCancelRealmUpgrade(waiting));
        // The two cancellations show differently: the running upgrade stays in Task until the
        // answer, while the waiting one leaves the queue at once.
        Assert.Equal((running, 0), (palace.Task, palace.QueuedTasks.Length));
        Assert.False(cell.EndCancelRealmUpgrade(false, waiting));
        Assert.Equal([waiting], palace.QueuedTasks);

        // The palace stays suspended because the cancellation of the running upgrade is still
        // open.
        Assert.True(palace.IsSuspended);
        Assert.True(cell.EndCancelRealmUpgrade(true, running));
        // With the running upgrade gone, the restored one moves up from the queue.
        Assert.Equal((waiting, false), (palace.Task, palace.IsSuspended));
    }

    [Fact]
    public void Roads_rise_when_their_work_is_boosted_and_go_when_the_server_agrees()
    {
        var cell = _world.Info.Map[new TileId(4, 4)];
        var task = cell.BeginUpgradeRoads()!;
        Assert.Null(cell.BeginUpgradeRoads());
        Assert.True(cell.EndUpgradeRoads(true));
        // The record of a road task carries the number of its cell as its own id.
        var record = new TileRoadsConstructionData { Id = cell.Id, Position = cell.Position, Status = TaskStatusId.InProgress, Level = 1 };
        _world.Tasks.TileRoadTasks.Add(task, record, 10);

        Assert.True(cell.BeginBoostTask(task));
        // Until the boost is answered, neither a second boost nor a cancellation may begin.
        Assert.Equal((false, false), (cell.BeginBoostTask(task), cell.BeginCancelRoads()));
        Assert.True(cell.EndBoostTask(true, task));
        _world.Tasks.TileRoadTasks.Remove(task, 11);
        Assert.Equal((1, false), (cell.RoadsLevel, cell.IsTaskAssigned));

        // The refusal has to come first: it leaves the roads at level 1, so there is still
        // something to demolish in the second round.
        foreach (var success in new[] { false, true })
        {
            Assert.True(cell.BeginDestroyRoads());
            Assert.Equal(success, cell.EndDestroyRoads(success));
            Assert.Equal((success, false), (cell.RoadsLevel == 0, cell.IsSuspended));
        }
    }

    [Fact]
    public void News_that_comes_late_neither_rebuilds_what_stands_nor_replaces_a_cell_that_others_hold()
    {
        var cell = _world.AddBuilding(5, 5, 20, TileBuildingId.Farm);
        _world.Tasks.TileBuildingTasks.AddOrUpdate(Construction(7, 20, 2), 10);
        // Stamp 12 brings the building to level 2, the goal of construction 7, so the task ends.
        _world.Info.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = 20, Version = 9, TileId = cell.Id, Type = TileBuildingId.Farm, Level = 2 }, 12);
        Assert.Null(cell.Building!.Task);
        // Stamp 11 is older than the finished building, so this record must not start the
        // construction again.
        _world.Tasks.TileBuildingTasks.AddOrUpdate(Construction(7, 20, 2), 11);
        Assert.Null(cell.Building.Task);

        var number = cell.Id;
        // The same position arrives under a new number. The cell object is kept, because others
        // hold references to it, and only its contents change.
        _world.Info.Map.AddOrUpdate(new TileInfoData { Id = 90_000, Version = 1, Position = cell.Position, UserId = 3 }, 20);
        Assert.Same(cell, _world.Info.Map[cell.Position]);
        // The old number must lead nowhere, or later records could reach the cell by it.
        Assert.Equal((90_000, 3, null), (cell.Id, cell.UserId, _world.Info.Map.GetValue(number)));
        Assert.Same(cell, _world.Info.Map[90_000]);
    }

    [Fact]
    public void A_ruin_that_is_told_of_late_does_not_hide_what_was_built_since()
    {
        var buildings = _world.Info.Map.Buildings;
        var cell = _world.Info.Map[new TileId(4, 4)];
        var market = buildings.AddOrUpdate(new TileBuildingInfoData { Id = 21, TileId = cell.Id, Type = TileBuildingId.Market, Level = 1 }, 11);
        // The farm is told of after the market but bears the older stamp 10, so neither its
        // arrival nor its removal may displace the market.
        buildings.AddOrUpdate(new TileBuildingInfoData { Id = 20, TileId = cell.Id, Type = TileBuildingId.Farm, Level = 1 }, 10);
        buildings.Remove(20, 12);
        Assert.Equal(market, cell.Building);
    }

    /// <summary>
    /// The level is the one the work leads to, so a building that reports it counts as finished.
    /// </summary>
    private static TileBuildingConstructionData Construction(int id, int buildingId, int level) =>
        new() { Id = id, BuildingId = buildingId, Type = TileBuildingId.Farm, Level = level, Status = TaskStatusId.InProgress };

    private static UnitSpawnData Training(int id, TaskStatusId status) =>
        new() { Id = id, BuildingId = 20, Type = UnitTypeId.Warrior, Count = 1, Status = status };
}
