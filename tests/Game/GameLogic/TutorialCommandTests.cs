/*
 * Checks each tutorial order against a small world of two armies on neighbouring cells. An order
 * is given, then accepted or refused by hand, and the model is compared before and after a full
 * sync with the world that would result. If the two differ, the order has left something behind or
 * missed something. The clock _time is shared by all steps and moves on with each reply and each
 * sync, so none of them is older than what the model already has.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>The orders of the tutorial worlds. No server here plays these, so its answers and its world are written by hand.</summary>
public sealed class TutorialCommandTests : LogicFixture
{
    private static readonly TileId Start = new(1, 0);
    private static readonly TileId Goal = new(2, 0);

    private long _time = 60;

    public TutorialCommandTests()
    {
        EnterLoadedWorld();
        World.Sync(Payload(), _time);
    }

    private IGameCommands_Tutorial Tutorial => Commands.Tutorial!;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_becomes_of_an_order_the_game_shows_what_there_is(bool isAccepted)
    {
        // One battle serves for the three orders about battles. The reply and the later news hold
        // the same record, so they must lead to the same picture.
        var battle = Lasting(new UnitBattleData { Id = 50, GroupId = 1, TargetGroupId = 2, Position = Start, TargetPosition = Goal });
        var route = Lasting(new UnitRouteData
        {
            Id = 51, GroupId = 1, Position = Start, Route = [new() { Position = Start, TimeToNextTile = 9 }, new() { Position = Goal }],
        });
        var spies = new UnitGroupData { Id = 3, UserId = SampleWorld.Player, Position = new(5, 5), Units = new(new UnitTypeCountPair(UnitTypeId.Spy, 2)) };

        Try("TutorialCreateBattle", () => Tutorial.CreateBattle(1, Goal), battle, world => world.TaskData.Battles[50] = battle);
        Try("TutorialCreatePausedBattle", () => Tutorial.CreatePausedBattle(1, Goal), battle, world => world.TaskData.Battles[50] = battle);
        Try("TutorialResumePausedBattle", () => Tutorial.ResumePausedBattle(50), battle, world => world.TaskData.Battles[50] = battle);
        Try("TutorialCreateRoute", () => Tutorial.CreateRoute(World.UnitManager.Groups[1], [Start, Goal]), route, world => world.TaskData.Routes[51] = route);
        Try("TutorialCreateGroup", () => Tutorial.CreateUnitGroup(spies.UserId, spies.Units, spies.Position), spies, world => world.UnitData.AddGroup(spies));
        Try("TutorialFinishWorld", () => Tutorial.FinishWorld(), new ServerApiData.NoData(), _ => { });
        // The world counts as finished here in both runs, even when the server has refused the
        // request.
        Assert.True(World.World.IsFinished);

        void Try<T>(string request, Action order, T answer, Action<SyncData> happen)
        {
            // A fresh copy for each order, to which happen adds only what an accepted order brings
            // about. After a refusal it stays as it was, so all traces of the order have to be
            // gone.
            var world = Payload();
            order();
            Assert.StartsWith(request, Server.Asked, StringComparison.Ordinal);
            // Reading Asked has emptied it, so a second request would show up here. While the
            // first is unanswered, the same order must not be sent again.
            order();
            Assert.Equal("", Server.Asked);

            if (isAccepted)
            {
                Answer(request, answer, ++_time);
                happen(world);
            }
            else
            {
                Refuse(request);
            }
            // The description is taken before the sync. Compared afterwards, it tells whether the
            // reply alone has brought the model to the state that the full news gives.
            var shown = WorldText.Describe(World);
            World.Sync(world, ++_time);
            Assert.Equal(WorldText.Describe(World), shown);
            // Takes the battle, route or spies away again, so that the next order starts from the
            // two armies alone.
            World.Sync(Payload(), ++_time);
        }
    }

    [Fact]
    public void Unknown_armies_do_nothing()
    {
        // No army has the id 77, so there is nothing to send. The handle is complete at once, and
        // a script that waits for it goes on.
        Assert.True(Tutorial.CreatePausedBattle(77, Goal).IsCompleted);
        Assert.Equal("", Server.Asked);
    }

    /// <summary>
    /// Built anew at each call, as the tests change what they get. The cells come from the sample
    /// world; the armies 1 and 2 are what the orders refer to.
    /// </summary>
    private static SyncData Payload()
    {
        var world = SampleWorld.Payload(cellsOnly: true);
        world.UnitData.AddGroup(new() { Id = 1, UserId = SampleWorld.Player, Position = Start });
        world.UnitData.AddGroup(new() { Id = 2, UserId = SampleWorld.Enemy, Position = Goal });
        return world;
    }

    /// <summary>
    /// Makes a task that has just begun: it is in progress with all of its 9 seconds left. It
    /// changes the given record and returns it, to be used within an initialiser.
    /// </summary>
    private static T Lasting<T>(T task)
        where T : TaskData
    {
        (task.Status, task.TotalTime, task.TimeLeft) = (TaskStatusId.InProgress, 9, 9);
        return task;
    }
}
