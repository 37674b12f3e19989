/*
 * Checks how tasks count their time between two records of the server, and where they stop to wait
 * for the next one. Records enter through the task collections with a stamp, then Info.Update
 * passes the seconds of a frame, which is the one way time moves here. Expected values come from
 * the TotalTime, TimeLeft and waypoints of the records. The world's event log shows what listeners
 * were told and in which order.
 */
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Tasks;

public sealed class TaskClockTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_task_counts_whole_seconds_and_one_in_a_frame()
    {
        // 60 seconds in total less 15 left gives 45 elapsed, and 45 / 60 is a progress of 0.75.
        var data = new UnitCaptureData { Id = 1, Status = TaskStatusId.InProgress, TotalTime = 60, TimeLeft = 15 };
        var task = _world.Tasks.Captures.AddOrUpdate(data, 10)!;
        Assert.Equal((45, 60, 15, 0.75f), (task.ElapsedTime, task.EstimatedTime, task.TimeToNextEvent, task.Progress));

        // Parts of a second add up: 0.4 + 0.4 + 0.4 = 1.2 counts one and keeps 0.2. The frame of 5
        // makes that 5.2, paid out one second for each frame, so frames of 0 still count up to 51
        // until 0.2 is left again.
        foreach (var (frameTime, elapsed) in new[] { (0.4f, 45), (0.4f, 45), (0.4f, 46), (5, 47), (0, 48), (0, 49), (0, 50), (0, 51), (0, 51) })
        {
            _world.Info.Update(frameTime);
            Assert.Equal(elapsed, task.ElapsedTime);
        }

        // At 51 of 60 seconds 9 are left. Unlike the frame of 5, one frame of 20 brings the task
        // to its end at once.
        _world.Info.Update(20);
        Assert.Equal(1, task.Progress);
    }

    [Fact]
    public void A_march_counts_down_to_the_next_cell_and_waits_there()
    {
        var army = _world.AddArmy(7, 1, 0);
        // The army stands on the second waypoint, hence index 1. The times come from the
        // waypoints, not from the record's 60 and 20: 10 + 10 + 10 = 30 in total, and 10 for the
        // first cell plus 10 - 4 = 6 of the second make 16.
        var route = _world.Tasks.Routes.AddOrUpdate(Route(army.Id, new TileId(1, 0), (0, 10), (4, 10), (10, 10)), 10)!;

        Assert.Equal((1, 30, 16), (route.CurrentWaypointIndex, route.EstimatedTime, route.ElapsedTime));
        Assert.Equal((new TileId(1, 0), new TileId(2, 0), new TileId(2, 0)), (route.CurrentTile, route.NextTile, route.EndTile));
        Assert.Equal([new TileId(1, 0), new TileId(2, 0)], route.PathLeft);

        // Four seconds lead to the next cell, 16 + 4 = 20. The other two must change nothing: the
        // index stays at 1 and the wait is told of once, because the server has yet to say that
        // the army moved on.
        for (var second = 0; second < 6; second++) _world.Info.Update(1);

        Assert.Equal((TaskStatusId.Suspended, 20, 1), (route.Status, route.ElapsedTime, route.CurrentWaypointIndex));
        Assert.Equal("+route 1, wait for news", _world.Events);
        Assert.True(army.IsSuspended);
    }

    [Fact]
    public void A_march_without_waypoints_keeps_the_times_of_its_record()
    {
        // With no waypoints to add up, the record's own times hold: 60 in total and 60 - 20 = 40
        // elapsed. The path is empty rather than null, while asking for a cell of it throws.
        var route = _world.Tasks.Routes.AddOrUpdate(Route(0, TileId.Zero), 10)!;
        Assert.Equal((60, 40, 0), (route.EstimatedTime, route.ElapsedTime, route.Path.Length));
        Assert.Throws<InvalidOperationException>(() => route.EndTile);
        Assert.Throws<InvalidOperationException>(() => route.CurrentTile);
    }

    [Fact]
    public void A_battle_stops_before_the_fight_until_the_server_tells_of_it()
    {
        var data = new UnitBattleData
        {
            Id = 1,
            Status = TaskStatusId.InProgress,
            TotalTime = 100,
            TimeLeft = 80,
            PreparationTime = 22,
            UserId = 5,
            TargetUserId = 3,
            State = new BattleState { ArmyState = new BattleArmyState { Units = [0, 5, 3], Heroes = [0, 1] } },
            OtherBuildingIds = [8],
        };
        // 100 - 80 = 20 seconds have passed, so the end of the preparation at 22 is 2 away. Units
        // 0 + 5 + 3 and 1 from the heroes make 9; the target has no state and counts 0.
        var battle = _world.Tasks.Battles.AddOrUpdate(data, 10)!;
        Assert.Equal((2, 9, 0, false), (battle.TimeToNextEvent, battle.UnitCount, battle.TargetUnitCount, battle.PreparationEnded));
        // The record has user 5 attacking user 3, so the pair is found in either order.
        Assert.True(_world.Tasks.Battles.ContainsBattleBetweenUsers(3, 5));

        // The third second comes after the preparation is over and must not start the fight. A
        // suspended battle no longer counts as one between its users, yet its buildings still
        // count as in battle.
        for (var second = 0; second < 3; second++) _world.Info.Update(1);
        Assert.Equal(TaskStatusId.Suspended, battle.Status);
        Assert.False(_world.Tasks.Battles.ContainsBattleBetweenUsers(3, 5));
        Assert.True(_world.Tasks.Battles.ContainsBuildingInBattle(8));

        // 100 - 78 = 22 is just the end of the preparation, so the next event is now the end of
        // the battle, 77 seconds off after one more.
        data.TimeLeft = 78;
        _world.Tasks.Battles.AddOrUpdate(data, 11);
        _world.Info.Update(1);
        Assert.Equal((TaskStatusId.InProgress, 77), (battle.Status, battle.TimeToNextEvent));
    }

    [Fact]
    public void A_finished_task_is_told_of_once_and_does_not_come_back()
    {
        var altar = _world.AddBuilding(4, 4, 20, TileBuildingId.Altar).Building!;
        _world.Tasks.HeroSpawns.AddOrUpdate(Hire(60, TaskStatusId.InProgress), 100);
        // Hire 70 is first heard of when it has already stopped, so it raises no event at all.
        // Hire 60 is told of as changed before it is removed.
        _world.Tasks.HeroSpawns.AddOrUpdate([Hire(60, TaskStatusId.Complete), Hire(70, TaskStatusId.Stopped)], 101);
        // The stamp equals the one at which hire 60 ended, so this record must not revive it.
        _world.Tasks.HeroSpawns.AddOrUpdate(Hire(60, TaskStatusId.InProgress), 101);

        Assert.Equal("+hire 60, ~hire 60, -hire 60", _world.Events);
        Assert.Null(altar.Task);
    }

    private static HeroSpawnData Hire(int id, TaskStatusId status) => new() { Id = id, BuildingId = 20, Status = status };

    /// <summary>
    /// Puts waypoint i on cell (i, 0), so a position must lie on that row to be found on the path.
    /// Without steps the route is empty and TotalTime and TimeLeft come to bear.
    /// </summary>
    private static UnitRouteData Route(int groupId, TileId position, params (int ToNext, int Estimate)[] steps) => new()
    {
        Id = 1,
        GroupId = groupId,
        Position = position,
        Status = TaskStatusId.InProgress,
        TotalTime = 60,
        TimeLeft = 20,
        Route = [.. steps.Select((step, i) => new UnitRouteWaypoint
        {
            Position = new TileId(i, 0),
            TimeToNextTile = step.ToNext,
            EstimateTime = step.Estimate,
        })],
    };
}
