/*
 * Drives a UnitControllerFsm with short scripts of taps and orders and compares two things: the
 * calls that reach its collaborators and the state in which it ends. The constructor lays out the
 * world; Begin then enters the player and builds the machine over puppets that write into one
 * shared list, so it must run before Do or State is used. Do turns each text step into one call on
 * the machine or one change of the world. Ways are computed by a GamePathfinder on the stage.
 * xUnit makes a new instance for each case, so neither calls nor changes of the world carry over.
 */
using System.Globalization;
using Brindlemor.Engine;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameControllers.UnitOrders;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameLogic.Paths;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.Rules;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameControllers;

/// <summary>
/// What the player does with armies, step by step, and what comes of it: the orders that are given, who is selected, and in which state.
/// The player's armies are 1 with a hero, 2 beside it, 3 far away, and 4, which is busy; 5 is an enemy beside 1.
/// </summary>
public sealed class UnitOrderTests : IDisposable
{
    /// <summary>
    /// The seed is fixed, so whatever draws from this Random gets the same sequence in each run.
    /// </summary>
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly TestWorld _world = new();
    /// <summary>
    /// The puppets made in Begin share this list, so its order is the order of the calls across all
    /// of them.
    /// </summary>
    private readonly List<string> _calls = [];
    /// <summary>
    /// Set by Begin and not by the constructor, because the first state of the machine depends on
    /// the user state that a test picks.
    /// </summary>
    private UnitControllerFsm _orders = null!;

    public UnitOrderTests()
    {
        var info = _world.Info;
        info.Rules.Sync(SampleRules.Data());
        info.Users.AddOrUpdate(new UserInfoData { Id = SampleWorld.Enemy, Relation = UserRelationTypeId.Enemy }, 2);
        _world.AddBuilding(4, 4, 6, TileBuildingId.Palace, 3);
        // Enemy land without an army on it: the way of army 3 to 6,6 ends here, and a second tap
        // asks about the attack before it sends the move.
        Own(6, 6, SampleWorld.Enemy);
        // Each entry is id, x, y, owner. Army 3 at 8,8 is out of reach of the others, so "merge 3"
        // from army 1 and "attack 5" from army 3 must send nothing.
        foreach (var (id, x, y, owner) in new[] { (1, 2, 5, 1), (2, 3, 5, 1), (3, 8, 8, 1), (4, 0, 7, 1), (5, 2, 6, SampleWorld.Enemy) })
            _world.AddArmy(id, x, y, owner);
        // GroupId puts the hero into army 1. That is why "capture" sends CaptureTile for army 1
        // and nothing for army 2.
        info.UnitManager.Heroes.AddOrUpdate(new HeroInfoData { Id = 1, GroupId = 1, Type = HeroTypeId.General, Level = new LevelInfo(1, 0, 0) }, 2);
        // This unfinished route is what makes army 4 busy. "stop" therefore sends Stop 4, while it
        // sends nothing for army 1, and a tap on a free cell deselects army 4 instead of showing a
        // way.
        _world.Tasks.Routes.AddOrUpdate(new UnitRouteData
        {
            Id = 1,
            GroupId = 4,
            Position = new(0, 7),
            Status = TaskStatusId.InProgress,
            Route = [new() { Position = new(0, 7), EstimateTime = 9, TimeToNextTile = 9 }, new() { Position = new(0, 8) }],
        }, 3);
    }

    public void Dispose()
    {
        _world.Dispose();
        _stage.Dispose();
    }

    /// <summary>
    /// A row holds the steps, the expected calls in order, and the last state with the id of the
    /// selected army. Take "army 3 | cell 7,8 | cell 7,8": the first tap on the cell shows the way
    /// and leads to UnitRouteSelected, the second on the same cell confirms it, so Move 3 is sent
    /// and the state returns to UnitSelectedDefault 3. A tap on another cell would replace the way.
    /// An empty second column means that no call may be made at all.
    /// </summary>
    [Theory]
    // Nothing is selected.
    [InlineData("cell 2,7 | deselect | merge 2 | attack 5 | stop | capture | found", "", "Default")]
    [InlineData("army 1", "", "UnitSelectedDefault 1")]
    // An army is selected.
    [InlineData("army 1 | army 1", "", "Default")]
    [InlineData("army 1 | army 2", "", "UnitSelectedDefault 2")]
    [InlineData("army 1 | army 5", "", "UnitSelectedDefault 5")]
    [InlineData("army 1 | cell 2,5", "", "Default")]
    [InlineData("army 1 | cell 3,5", "", "UnitSelectedDefault 1")]
    [InlineData("army 5 | cell 2,7", "", "Default")]
    [InlineData("army 4 | cell 2,7", "", "Default")]
    [InlineData("army 1 | merge 2", "Merge 1 2", "UnitSelectedDefault 1")]
    [InlineData("army 1 | merge 3 | merge 1", "", "UnitSelectedDefault 1")]
    [InlineData("army 1 | attack 5", "Attack 1 (2,6) False", "UnitSelectedDefault 1")]
    [InlineData("army 3 | attack 5", "", "UnitSelectedDefault 3")]
    [InlineData("army 1 | capture", "CaptureTile 1", "UnitSelectedDefault 1")]
    [InlineData("army 2 | capture", "", "UnitSelectedDefault 2")]
    [InlineData("army 1 | stop | found", "", "UnitSelectedDefault 1")]
    [InlineData("army 4 | stop", "Stop 4", "UnitSelectedDefault 4")]
    [InlineData("army 3 | gone 2", "", "UnitSelectedDefault 3")]
    [InlineData("army 3 | gone 3", "", "Default")]
    // Its way is shown.
    [InlineData("army 3 | cell 7,8", "way (8,8)-(7,8)", "UnitRouteSelected 3")]
    [InlineData("army 3 | cell 7,8 | cell 8,7", "way (8,8)-(7,8), way (8,8)-(8,7)", "UnitRouteSelected 3")]
    [InlineData("army 3 | cell 7,8 | cell 8,8", "way (8,8)-(7,8)", "UnitRouteSelected 3")]
    [InlineData("army 3 | cell 7,8 | cell 7,8", "way (8,8)-(7,8), Move 3 (8,8)-(7,8)", "UnitSelectedDefault 3")]
    [InlineData("army 3 | cell 7,8 | army 3", "way (8,8)-(7,8)", "Default")]
    [InlineData("army 3 | cell 7,8 | army 5", "way (8,8)-(7,8)", "UnitSelectedDefault 5")]
    [InlineData("army 1 | cell 1,5 | merge 2", "way (2,5)-(1,5), Merge 1 2", "UnitSelectedDefault 1")]
    [InlineData("army 1 | cell 1,5 | attack 5", "way (2,5)-(1,5), Attack 1 (2,6) False", "UnitSelectedDefault 1")]
    [InlineData("army 1 | cell 1,5 | merge 3 | attack 3 | stop | found", "way (2,5)-(1,5)", "UnitRouteSelected 1")]
    [InlineData("army 1 | cell 1,5 | capture", "way (2,5)-(1,5), CaptureTile 1", "UnitSelectedDefault 1")]
    [InlineData("army 3 | cell 7,8 | gone 3", "way (8,8)-(7,8)", "Default")]
    // It leads to a fight: at once where the enemy stands next to the army, else at the end of the way.
    [InlineData(
        "army 3 | cell 6,6 | cell 6,6", "way (8,8)-(7,8)-(6,7)-(6,6), AskForAttack 3 (6,6) ?, Move 3 (8,8)-(7,8)-(6,7)-(6,6)", "UnitSelectedDefault 3")]
    [InlineData("army 3 | own 7,8 | cell 7,8 | cell 7,8", "way (8,8)-(7,8), AskForAttack 3 (7,8) ?, Attack 3 (7,8) False", "UnitRouteSelected 3")]
    [InlineData("army 3 | cell 7,8 | fight 7,8 | cell 7,8", "way (8,8)-(7,8), ShowNotification battles.battle_on_tile MiddleBottom", "UnitRouteSelected 3")]
    public void Taps_and_orders(string steps, string orders, string state)
    {
        Begin(UserStateId.WorldDefault);
        foreach (var step in steps.Split(" | ")) Do(step);
        // Both halves are compared as one tuple, so a failure shows the calls together with the
        // state.
        Assert.Equal((orders, state), (string.Join(", ", _calls), State));
    }

    /// <summary>
    /// Here the machine starts with army 1 selected, as the row without steps shows. A tap on a
    /// suitable cell moves the army at once, with no way shown and no second tap, and the other
    /// army orders do nothing. After "deselect", a reset selects army 1 again.
    /// </summary>
    [Theory]
    [InlineData("", "", "UnitSelectedRealmSelected 1")]
    [InlineData("cell 7,7", "MoveImmediately 1 (7,7)", "UnitSelectedRealmSelected 1")]
    // Somebody's land, an army, where the founders stand already, and outside the world.
    [InlineData("cell 4,3 | cell 3,5 | cell 2,5 | cell 9,9", "", "UnitSelectedRealmSelected 1")]
    [InlineData("found", "CreateRealm 1", "Default")]
    [InlineData("deselect", "", "Default")]
    [InlineData("deselect | reset", "", "UnitSelectedRealmSelected 1")]
    [InlineData("merge 2 | attack 5 | stop | capture", "", "UnitSelectedRealmSelected 1")]
    public void Without_a_realm_the_hero_looks_for_a_place(string steps, string orders, string state)
    {
        Begin(UserStateId.WorldInitRealmLocation);
        // An empty script has to give no steps. Without RemoveEmptyEntries it would give one empty
        // step, and Do would throw for it.
        foreach (var step in steps.Split(" | ", StringSplitOptions.RemoveEmptyEntries)) Do(step);
        Assert.Equal((orders, state), (string.Join(", ", _calls), State));
    }

    /// <summary>
    /// Fixes the order of events. A tap changes the state first and then reports the army that is
    /// selected now, or none; Stop and Deselect report the army that is still selected, and only
    /// then does the state change, if it does. Moving the selection from army 1 to army 2 raises no
    /// state event.
    /// </summary>
    [Fact]
    public void Others_hear_who_was_selected_before_an_order_and_after_a_tap()
    {
        Begin(UserStateId.WorldDefault);
        var heard = new List<string>();
        // Without an army the id is empty, which leaves the bare "state " in the expected text.
        _orders.SetStateEvent += group => heard.Add($"state {group?.Id}");
        _orders.UnitGroupTappedEvent += group => heard.Add($"army {group?.Id}");
        _orders.TileTappedEvent += group => heard.Add($"cell {group?.Id}");
        _orders.DeselectEvent += group => heard.Add($"deselect {group?.Id}");
        _orders.StopEvent += group => heard.Add($"stop {group?.Id}");
        foreach (var step in new[] { "army 1", "army 2", "army 2", "army 4", "stop", "cell 1,1", "army 1", "deselect" }) Do(step);
        Assert.Equal(
            "state 1, army 1, army 2, state , army , state 4, army 4, stop 4, state , cell , state 1, army 1, deselect 1, state ", string.Join(", ", heard));
    }

    /// <summary>
    /// With no army selected the id is empty and TrimEnd removes the space before it, so the text
    /// is "Default" alone.
    /// </summary>
    private string State => $"{((UnitControllerState)_orders.ActiveState).Name} {_orders.SelectedGroup()?.Id}".TrimEnd();

    /// <summary>
    /// Completes the world with the player in the given user state and builds the machine upon it.
    /// WorldDefault leads to a start without a selection, WorldInitRealmLocation to one with army 1
    /// selected.
    /// </summary>
    private void Begin(UserStateId state)
    {
        var info = _world.Info;
        info.Users.AddOrUpdate(
            new UserInfoData
            {
                Id = SampleWorld.Player,
                Relation = UserRelationTypeId.Player,
                State = state,
                RealmInfo = new UserRealmInfo { Capital = SampleWorld.Capital },
            }, 5);
        // The pathfinder needs the world before it is asked for a way. Expected ways such as
        // (8,8)-(7,8)-(6,7)-(6,6) are thus really computed from the map.
        var paths = _stage.Scenes.Active.Add("paths").Add(new GamePathfinder());
        paths.Initialize(info);
        var route = Puppet.Create<IUnitRouteView>(_calls);
        // The named pairs say what those members of a puppet return. Through them the machine
        // reaches nested puppets, the real pathfinder and the real unit manager.
        _orders = new UnitControllerFsm(info, new UnitControllerData
        {
            UnitCommands = Puppet.Create<IGameCommands>(
                _calls,
                (nameof(IGameCommands.Units), Puppet.Create<IGameCommands_Units>(_calls)),
                (nameof(IGameCommands.Realm), Puppet.Create<IGameCommands_Realm>(_calls)),
                (nameof(IGameCommands.Pathfinder), paths)),
            UnitViewManager = Puppet.Create<IUnitMapViewManager>(_calls, ("Model", info.UnitManager), ("RouteView", route)),
            UiManager = Puppet.Create<IGameUi_UnitView>(_calls),
            Notifications = Puppet.Create<INotificationService>(_calls),
            AppTools = Puppet.Create<IGameAppTools>(_calls),
        });
    }

    private void Do(string step)
    {
        // Only a step of exactly two words is split into deed and object. "stop" keeps an empty
        // object, and a step of three words stays whole and ends in the exception below.
        var (deed, what) = step.Split(' ') is [var first, var second] ? (first, second) : (step, "");
        // "7,8" becomes a cell. An army number such as "5" has no comma and gives Invalid, which
        // the deeds for armies do not use.
        var place = what.Split(',') is [var x, var y] ? new TileId(Number(x), Number(y)) : TileId.Invalid;
        // A local function, so the lookup runs only for deeds that name an army; for "stop" there
        // would be no number to parse.
        UnitGroup Army() => _world.Info.UnitManager.Groups[Number(what)];
        switch (deed)
        {
            case "army": _orders.UnitGroupTapped(Army()); break;
            case "cell": _orders.TileTapped(place); break;
            case "deselect": _orders.Deselect(); break;
            case "merge": _orders.Merge(Army()); break;
            case "attack": _orders.Attack(Army()); break;
            case "stop": _orders.Stop(); break;
            case "capture": _orders.Capture(); break;
            case "found": _orders.CreateRealm(); break;
            case "reset": _orders.Reset(); break;
            // Only tells the machine that the army is gone; the unit manager still holds it. The
            // selection ends only if the id is that of the selected army.
            case "gone": _orders.GroupRemoved(Number(what)); break;
            // Changes the map in the middle of a script. In "army 3 | own 7,8 | cell 7,8 | cell
            // 7,8" the neighbouring cell has become enemy land, so the second tap sends Attack and
            // not Move.
            case "own": Own(place.X, place.Y, SampleWorld.Enemy); break;
            // Starts a battle on the given cell after the way to it has been shown. The confirming
            // tap must notice it: a notification appears, no Move is sent and the way stays
            // selected.
            case "fight":
                _world.Tasks.Battles.AddOrUpdate(
                    new UnitBattleData
                    {
                        Id = 9,
                        Version = 1,
                        Status = TaskStatusId.InProgress,
                        Position = new(7, 7),
                        TargetPosition = place,
                        TotalTime = 9,
                        TimeLeft = 9,
                    }, 6);
                break;
            // A misspelt step fails the test instead of passing as a step without effect.
            default: throw new ArgumentException(step);
        }
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Id and Position come from the same coordinates, so a second call for a cell addresses the
    /// same entry of the map.
    /// </summary>
    private void Own(int x, int y, int userId) => _world.Info.Map.AddOrUpdate(
        new TileInfoData { Id = SampleWorld.CellId(x, y), Version = 2, Position = new(x, y), Type = TileTypeId.FarmingLand, UserId = userId }, 4);
}
