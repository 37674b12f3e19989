/*
 * Follows the order for one farm from the tap to its outcome: shown at once as suspended, then
 * confirmed, refused or overtaken by an event. Build gives the order, the helpers of LogicFixture
 * settle it, and each test compares the cell, the requests, the log and the count of redraws. The
 * handler for redraws is attached after the world is loaded, so the count starts at zero for each
 * test.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>The road that all orders go down, by the example of a new building.</summary>
public sealed class OrderTests : LogicFixture
{
    /// <summary>
    /// The records are shared by all tests here, so none of them may change one.
    /// </summary>
    private static readonly TileBuildingInfoData Farm = new() { Id = 20, Version = 1, TileId = SampleWorld.CellId(2, 3), Type = TileBuildingId.Farm };

    private static readonly TileBuildingConstructionData Work =
        new() { Id = 30, Version = 1, BuildingId = 20, Type = TileBuildingId.Farm, Level = 1, Status = TaskStatusId.InProgress, TotalTime = 60, TimeLeft = 60 };

    private readonly IGameCommands_Tiles _tiles;
    private int _redrawn;

    public OrderTests()
    {
        EnterLoadedWorld();
        _tiles = Commands.Tiles!;
        World.Map.ObjectChanged += (_, _) => _redrawn++;
    }

    /// <summary>
    /// Looked up anew at each use, so it shows what the map holds now.
    /// </summary>
    private TileInfo Cell => World.Map[new TileId(2, 3)];

    [Fact]
    public void An_order_shows_at_once_and_becomes_what_the_server_made_of_it()
    {
        Build();
        // Kept from before the answer, to show below that the same task object receives the
        // server's id 30 and is not replaced.
        var task = Cell.Building!.Task;
        Assert.Equal((true, 1, $"CreateBuilding({Cell.Id} Farm)"), (Cell.Building.IsSuspended, _redrawn, Server.Asked));

        // A second tap meets the first one.
        Build();
        Assert.Equal("", Server.Asked);
        Assert.StartsWith("[GameCommands]: BeginCreateBuilding failed for {Id=", Assert.Single(Logged));

        Answer("CreateBuilding", new TileBuildingState { Building = Farm, Task = Work });
        // The answer redraws the cell a second time, after the first drawing for the order itself.
        Assert.Equal((20, 30, false, 2), (Cell.Building.Id, task!.Id, Cell.Building.IsSuspended, _redrawn));
        Assert.Same(task, World.TaskManager.TileBuildingTasks[30]);
        Assert.Equal("BuildingCreatedClicked Farm", Events);
    }

    [Fact]
    public void What_the_rules_forbid_is_not_even_begun()
    {
        _tiles.CreateBuilding(Cell, TileBuildingId.Farm, 11);
        // With an empty stock even the ordinary farm can't be paid for, so neither attempt may
        // touch the cell or reach the server.
        World.RealmStats.Sync(new RealmStatisticsData());
        Build();
        Assert.Equal((null, "", 0), (Cell.Building, Server.Asked, _redrawn));
        Assert.Empty(Logged);
        Assert.Throws<ArgumentNullException>("tile", () => _tiles.CreateBuilding(null!, TileBuildingId.Farm, 1));
    }

    [Fact]
    public void A_refusal_takes_back_the_order_and_nothing_else()
    {
        Build();
        Refuse("CreateBuilding");
        // One redraw shows the building and one takes it away; statistics hear nothing of a
        // refused order.
        Assert.Equal((null, 2, ""), (Cell.Building, _redrawn, Events));
        Assert.StartsWith("[GameCommands]: CreateBuilding failed for {Id=", Assert.Single(Logged));

        // Somebody else's farm came while the player's order was on its way.
        Build();
        Server.EventHandler!.TileBuildingsAddedOrUpdated([Work], [Farm], 100);
        Refuse("CreateBuilding");
        // The farm and its task are now the server's own, so the refusal must not clear them with
        // the order.
        Assert.Equal((20, 30, false), (Cell.Building!.Id, Cell.Building.Task!.Id, Cell.Building.IsSuspended));
    }

    [Fact]
    public void The_event_may_come_before_the_answer()
    {
        Build();
        Server.EventHandler!.TileBuildingsAddedOrUpdated([Work], [Farm], 100);
        Answer("CreateBuilding", new TileBuildingState { Building = Farm, Task = Work }, 101);
        Assert.Equal((20, 30, false), (Cell.Building!.Id, Cell.Building.Task!.Id, Cell.Building.IsSuspended));
        // The answer repeats what the event brought and must meet the same building and task,
        // without queueing a second one.
        Assert.Empty(Cell.Building.QueuedTasks);
        Assert.Single(World.Map.Buildings);
    }

    [Fact]
    public void An_agreement_without_a_task_leaves_none()
    {
        Build();
        // An empty task record means no task, so the one shown for the order is taken away.
        Answer("CreateBuilding", new TileBuildingState { Building = Farm, Task = new() });
        Assert.Equal((20, null), (Cell.Building!.Id, Cell.Building.Task));
    }

    private void Build() => _tiles.CreateBuilding(Cell, TileBuildingId.Farm, 1);
}
