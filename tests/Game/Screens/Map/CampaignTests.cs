/*
 * Plays campaigns on the realm map from the first tap to the result: marches, joining, capture,
 * battle, founding a realm and the advice given to beginners. Taps go through MapPlayer, while
 * _game.World is what the game knows and _game.Servers.World is what the server holds. Tests set
 * up a situation on the server, let it reach the game by a push or Sync, and wait with Step or
 * Until. An order by mouse takes two taps on the same goal, one for the preview and one to send,
 * and Lead wraps this. Dispose also fails a test for errors logged on the way.
 */
using System.Numerics;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>A player leads his armies by mouse, in the world of the local servers.</summary>
public sealed class CampaignTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;

    public CampaignTests() => _player = new MapPlayer(_game);

    private GameInfo World => _game.World;
    /// <summary>
    /// Looked up at each use, so it follows the hero when his army is replaced by another. Tests
    /// that need the same army throughout keep it in a variable.
    /// </summary>
    private UnitGroup Hero => _game.FindHero();

    public void Dispose()
    {
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void An_army_is_sent_stopped_and_sent_elsewhere()
    {
        var army = Hero;
        // Kept apart, because army.Position changes during the march.
        var home = army.Position;
        _player.GoToAndTap(World.Map[home]);
        Assert.Equal((army.Id, true), (_player.Armies.SelectedGroupId, _player.Ui.UnitViewController.ArmyButton.Host.ActiveInTree));

        // The first tap shows the way, another one a new way, and the same one again sends the army.
        var (first, second) = (_game.FindFree(home, 2), _game.FindFree(home, 3));
        _player.GoToAndTap(first);
        var route = _player.Armies.RouteView;
        // A preview belongs to the view alone: the way has an end, but the army has no task yet.
        Assert.Equal((true, true, first.Position, null), (route.Enabled, route.IsPreview, route.Model!.EndTile, army.Task));
        _player.GoToAndTap(second);
        Assert.Equal((second.Position, null), (route.Model!.EndTile, army.Task));
        _player.GoToAndTap(second);
        Assert.True(army.Task is UnitRoute { IsInitialized: true }, $"{army.Task}");
        // Once sent, the view shows the army's own task and no longer a preview, so changes to the
        // task appear in the drawn way.
        Assert.Same(army.Task, route.Model);
        Assert.False(route.IsPreview);

        _game.Until(() => army.Position != home, "the army leaves its cell");
        // Somebody who is on his way goes nowhere else.
        _player.GoToAndTap(World.Map.First(tile => tile is { IsNeutral: true, IsPassable: true, BonusChest: null } && World.UnitManager.Groups.SelectOne(tile.Position) == null));
        Assert.True(_player.Reads("Your army is on its way. Click it and stop it first."));
        _player.Controller.SelectGroup(army);
        _game.Step();
        var stop = _player.Ui.UnitViewController.StopButton;
        Assert.True(stop.Host.ActiveInTree);
        _game.Click(stop);
        _game.Until(() => army.Task == null, "the army stops");
        _game.Step();
        // The halt lies somewhere on the way to the second cell. It is compared at the end to
        // prove that the army has really marched again.
        var halt = army.Position;
        Assert.Equal((false, false), (route.Enabled, stop.Host.ActiveInTree));

        // After a stop nothing of the old choice is left, so two taps are needed again.
        _player.GoToAndTap(first);
        _player.GoToAndTap(first);
        _game.Until(() => army.Position == first.Position && army.Task == null, "the army arrives");
        Assert.NotEqual(halt, army.Position);
    }

    /// <summary>The map keeps more cells ready than are seen.</summary>
    [Theory]
    [InlineData(-60)]
    [InlineData(60)]
    public void Who_is_told_to_click_his_army_sees_it(int pixels)
    {
        var home = World.Map[Hero.Position];
        _game.Select(Hero);
        _player.Tap(_game.FindFree(home.Position, 1));
        HashSet<bool> seen = [];
        for (var i = 0; i < 16; i++)
        {
            var text = _player.Ui.FramesLayerRoot.GetInChildren<GameSimpleTextFrame>()!.Text.Text;
            // The hint is checked against what the controller says about the army's cell, not
            // against a count of pixels, so it holds for any size of map.
            var isSeen = _player.Controller.Sees(home);
            Assert.True(text.Contains(isSeen ? "Click the army" : "“Soldiers”", StringComparison.Ordinal), $"{_player.PixelOf(home)}: {text}");
            seen.Add(isSeen);
            // Each check comes before its drag, so the 16 checks cover shifts from 0 to 15 * 60 =
            // 900 pixels to one side.
            _player.Drag(new Vector2(640, 400), new Vector2(640 + pixels, 400));
        }
        // Both cases must have come up, the army seen and not seen; otherwise the loop would have
        // tested half of the rule.
        Assert.Equal(2, seen.Count);
    }

    /// <summary>
    /// The status is changed on the server without a push, so the game still offers the way. The
    /// second tap then sends an order that the server refuses, and the army must be back without a
    /// task on its old cell.
    /// </summary>
    [Fact]
    public void An_army_that_the_server_holds_back_stands_where_it_stood_and_says_so()
    {
        var army = Hero;
        var home = army.Position;
        var goal = _game.FindFree(home, 2);
        _player.GoToAndTap(World.Map[home]);
        _player.GoToAndTap(goal);
        // Something has happened of which the game does not know yet.
        _game.Servers.World.State.Armies.Groups[army.Id].Status = UnitStatusId.InGarrison;
        _player.GoToAndTap(goal);
        Assert.Equal((home, null), (army.Position, army.Task));
        Assert.True(_player.Reads("The way is blocked. Your army has stopped."));
    }

    [Fact]
    public void Armies_join_take_land_and_part_again()
    {
        var army = Hero;
        var beside = _game.FindFree(army.Position, 1);
        var others = _game.Post(beside.Position, UnitTypeId.Archer, 7);
        var count = army.Count;
        _player.GoToAndTap(World.Map[army.Position]);
        _player.Press(others, UnitGroupFrameModeId.Merge);
        _game.Until(() => World.UnitManager.Groups.Count(group => group.UserId == World.Player.Id) == 1, "two armies are one");
        // Read again after the joining, so the test does not depend on which of the two groups
        // lives on.
        var all = Hero;
        Assert.Equal((count + 7, beside.Position), (all.Count, all.Position));
        Assert.Equal(all.Id, _player.Armies.SelectedGroupId);

        // Land can be taken at the border. A chest or another army on the cell would bring in
        // events that do not belong to this test.
        var frontier = World.Map.First(tile => World.Map.IsFrontierTile(tile.Position, World.Player.Id) && tile is { IsPassable: true, BonusChest: null }
            && World.UnitManager.Groups.SelectOne(tile.Position) == null);
        Lead(all, frontier);
        _player.Press(all, UnitGroupFrameModeId.CaptureTile);
        _game.Until(() => frontier.UserId == World.Player.Id, "the land is the player's");

        // The garrison is put up on the server at once, without price or building time, and Sync
        // fetches it for the game.
        _game.Servers.World.Buildings.Add(_game.Servers.World.Land[frontier.Position], TileBuildingId.Garrison, 5);
        _game.Commands.Sync();
        _game.Until(() => frontier.BuildingType == TileBuildingId.Garrison, "a garrison stands there");
        _game.Commands.Units!.MoveToGarrison(frontier, [], default, [], new UnitArray(new UnitTypeCountPair(UnitTypeId.Archer, 7)));
        // The soldiers in the garrison are a group of their own, so the cell now holds two: the
        // one in the field and the one inside.
        _game.Until(() => World.UnitManager.Groups.Select(frontier.Position).Count == 2, "the archers stay in the garrison");
        Assert.Equal(all.Count, World.UnitManager.Groups.SelectOne(frontier.Position)!.Count);

        // Once all are inside, nobody is left to give orders to.
        _player.Controller.SelectGroup(all);
        // The units are taken from the server's army, so that exactly what is left goes inside
        // together with the hero.
        _game.Commands.Units!.MoveToGarrison(frontier, [], default, [all.Hero!.Id], _game.Servers.World.State.Armies.Groups[all.Id].Units);
        _game.Until(() => World.UnitManager.Groups.Select(frontier.Position).Count == 1, "all are in the garrison");
        // With the army gone the selection passes to its cell instead of pointing to a group that
        // no longer exists.
        Assert.Equal((0, frontier.Position), (_player.Armies.SelectedGroupId, _player.Map.SelectedTileId));
    }

    [Fact]
    public void A_camp_falls_a_chest_opens_and_a_stronger_foe_wins()
    {
        var army = Hero;
        // Sixty warriors are given so that the camp is beaten; the same army is cut down to two
        // further below so that it loses.
        _game.Change(army, group => group.Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60)));
        var camp = World.Map.Where(tile => tile.IsNeutralCamp).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, army.Position))!;
        Lead(army, camp);
        Assert.True(army.Position == camp.Position && camp is { IsNeutral: true, HasBuilding: false });

        var chest = World.Map.Where(tile => tile.BonusChest != null).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, army.Position))!;
        var stock = World.RealmStats.Resources;
        Lead(army, chest);
        Assert.Null(chest.BonusChest);
        // The chest leaves the map on arrival, but its contents may come with a later message,
        // hence the wait.
        _game.Until(() => !World.RealmStats.Resources.Equals(stock), "what was in the chest is the player's");

        _game.Change(army, group => group.Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 2)));
        var foe = _game.Post(_game.FindFree(army.Position, 1).Position, UnitTypeId.Bandit, 900, UserIds.Bandits);
        _player.Press(foe, UnitGroupFrameModeId.Attack);
        // The army stays selected while it fights and is deselected when it has fallen.
        Assert.True(army.IsInBattle);
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);
        _game.Until(() => army.IsDisposed, "the army has fallen");
        Assert.Equal(0, _player.Armies.SelectedGroupId);
        // The figure may outlast the army for its last animation, so it gets five seconds to go.
        _game.Step(5);
        Assert.Null(_player.Armies.GetView(army.Id));
    }

    [Fact]
    public void Who_attacks_can_turn_back_while_the_armies_line_up()
    {
        var (army, count) = (Hero, Hero.Count);
        var foe = _game.Post(_game.FindFree(army.Position, 1).Position, UnitTypeId.Bandit, 900, UserIds.Bandits);
        _player.GoToAndTap(World.Map[army.Position]);
        _player.Press(foe, UnitGroupFrameModeId.Attack);
        _game.Step(1);
        _game.Click(_player.Ui.UnitViewController.StopButton);
        _game.Step(1);
        // One second after the attack nobody has fallen yet: the army has its full count and no
        // task.
        Assert.Equal((null, count), (army.Task, army.Count));
    }

    [Fact]
    public void A_march_takes_as_long_as_was_promised_and_less_on_roads()
    {
        var (army, server) = (Hero, _game.Servers.World);
        // The same path serves both measurements, so the roads are the one thing that differs.
        var path = _game.Commands.Pathfinder!.GetPath(army, _game.FindFree(army.Position, 6).Position, default)!;
        var onFields = March();
        lock (server.Gate)
        {
            TileInfoData[] cells = [.. path.Select(cell => server.Land[cell])];
            foreach (var cell in cells)
            {
                cell.RoadLevel = 5;
                server.Touch(cell);
            }
            // The game must know of the roads too, because the promise is computed from its own
            // map. With old cells there, promise and march would differ.
            server.PushCells(cells);
        }
        _game.Step(1);
        // The march on roads must be at least one unit of time shorter, and still take some time.
        Assert.InRange(March(), 1, onFields - 1);

        int March()
        {
            var promised = World.Rules.GetRouteEstimatedTime(World.Player.Realm, army, path, World.Map);
            // The lock is held from start to stop, so the world cannot move on and the march is
            // merely measured. Stopping it leaves the army free for the second call.
            lock (server.Gate)
            {
                var march = server.Marches.Start(server.State.Armies.Groups[army.Id], path, []);
                server.Marches.Stop([march.Id]);
                // One unit either way is allowed between the game's promise and the server's
                // march.
                Assert.InRange(march.TotalTime, promised - 1, promised + 1);
                return march.TotalTime;
            }
        }
    }

    [Fact]
    public void A_tap_belongs_to_the_first_that_takes_it()
    {
        var farm = World.Map.First(tile => tile.UserId == World.Player.Id && tile.BuildingType == TileBuildingId.Farm);
        var army = _game.Post(farm.Position, UnitTypeId.Archer, 7);
        // The box must be there before the first tap, or the army would take that tap and the
        // whole sequence would shift by one.
        _player.AwaitBox(farm);
        var seen = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            _player.GoToAndTap(farm);
            // Three answers after each tap: is the box still there, is the army selected, is the
            // cell selected. "False True False" means that the army has taken the tap.
            seen.Add($"{_player.HasBox(farm)} {_player.Armies.SelectedGroupId == army.Id} {_player.Map.SelectedTileId == farm.Position}");
        }
        // The box, the army, the cell below it, nothing, and the army again.
        Assert.Equal(["False False False", "False True False", "False False True", "False False False", "False True False"], seen);

        // Who is busy lets others be selected.
        _player.GoToAndTap(_game.FindFree(farm.Position, 2));
        // FindFree has to give the same cell as before, since the second tap on it is what sends
        // the army.
        _player.GoToAndTap(_game.FindFree(farm.Position, 2));
        Assert.True(army.IsTaskAssigned);
        var field = World.Map.First(tile => tile.UserId == World.Player.Id && _game.IsFree(tile));
        _player.GoToAndTap(field);
        // While the army was idle, a tap on free land would have shown it a way. Now that it has a
        // task, the tap selects the land.
        Assert.Equal((0, field.Position), (_player.Armies.SelectedGroupId, _player.Map.SelectedTileId));
    }

    /// <summary>One click would send the army.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_chosen_way_is_still_seen_after_another_screen(bool isWorldMap)
    {
        var goal = _game.FindFree(Hero.Position, 2);
        _player.GoToAndTap(World.Map[Hero.Position]);
        // One tap, so the way is chosen but nothing is ordered before the other screen opens.
        _player.GoToAndTap(goal);
        var map = (GameMapState)_game.Screens.TopState!;
        if (isWorldMap) map.OpenWorldMap();
        else map.OpenGlobalStorageDialog();
        _game.Step(1);
        ((TavroAppStateBase)_game.Screens.TopState!).Exit();
        // The map has to be back before the way is looked at, and half a second gives it time to
        // draw.
        _game.Await<GameMapController>();
        _game.Step(0.5);
        Assert.True(_player.Armies.RouteView is { Enabled: true, IsPreview: true });
        // A single tap is enough to send the army, which shows that the choice itself was kept and
        // not just its picture.
        _player.GoToAndTap(goal);
        Assert.True(Hero.IsTaskAssigned);
    }

    [Fact]
    public void Where_the_realm_has_no_room_for_more_land_the_player_is_told()
    {
        var limit = World.Rules.GetRealmSizeLimit(World.Map);
        while (World.RealmStats.RealmSize < limit) Give(FindFrontier().Position);
        var frontier = FindFrontier();
        _game.Change(Hero, group => group.Position = frontier.Position);
        _player.GoToAndTap(frontier);
        // The sign is offered even at the limit; the refusal comes as a message when it is
        // pressed.
        Assert.Equal(UnitGroupFrameModeId.CaptureTile, _player.OfferOf(Hero));
        // His figure is still on its way there.
        ((GameUnitGroupFrame)_player.Armies[Hero.Id].UiFrame!).CaptureTileButton.Click();
        _game.Await<MessageBoxState>();
        Assert.True(_player.Reads("realm_messages.realm_size_limit_message".Localized().Fill(limit, limit)));
        Assert.False(Hero.IsTaskAssigned);
    }

    [Fact]
    public void An_attack_on_somebody_who_has_gone_meanwhile_is_not_forgotten_in_silence()
    {
        var foe = _game.Post(_game.FindFree(Hero.Position, 1).Position, UnitTypeId.Archer, 7, World.Users.First(user => user.IsEnemy).Id);
        _player.GoToAndTap(World.Map[Hero.Position]);
        _player.Press(foe, UnitGroupFrameModeId.Attack);
        // Attacking another ruler's army brings a question first. While it is open the foe can
        // move, and this is the gap tested here.
        var question = _game.Await<MessageBoxState>();
        var elsewhere = _game.FindFree(Hero.Position, 3).Position;
        // From 1 cell away the foe goes to 3, so when the player agrees there is nobody beside him
        // to attack.
        _game.Change(foe, group => group.Position = elsewhere);
        question.Exit(PopupCommandId.Ok);
        _game.Step(1);
        Assert.True(!Hero.IsTaskAssigned && _player.Reads("game.order_refused".Localized()));
    }

    /// <summary>Their signs appear only when the armies stand side by side.</summary>
    [Theory]
    [InlineData(UserIds.Bandits, "game.go_beside_to_attack")]
    [InlineData(GameWorld.PlayerId, "game.go_beside_to_join")]
    public void A_beginner_learns_that_he_must_go_nearer(int owner, string advice)
    {
        // Two cells apart is the nearest distance at which the armies do not yet stand side by
        // side.
        var others = _game.Post(_game.FindFree(Hero.Position, 2).Position, UnitTypeId.Archer, 7, owner);
        _player.GoToAndTap(World.Map[Hero.Position]);
        _player.GoToAndTap(World.Map[others.Position]);
        Assert.True(_player.Reads(advice.Localized()));
    }

    [Fact]
    public void Who_has_joined_two_armies_is_not_told_again_how_that_is_done()
    {
        var others = _game.Post(_game.FindFree(Hero.Position, 1).Position, UnitTypeId.Archer, 7);
        _player.GoToAndTap(World.Map[Hero.Position]);
        _player.Press(others, UnitGroupFrameModeId.Merge);
        _game.Until(() => World.UnitManager.Groups.Count(group => group.UserId == World.Player.Id) == 1, "they have joined");
        // The second army is placed as in the test for beginners, two cells away, where the advice
        // would appear if nothing had been joined before.
        var next = _game.Post(_game.FindFree(Hero.Position, 2).Position, UnitTypeId.Archer, 7);
        _player.GoToAndTap(World.Map[next.Position]);
        Assert.False(_player.Reads("game.go_beside_to_join".Localized()));
    }

    /// <summary>Also where he has joined others: he looks for the sign over the hero in vain.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_beginner_learns_once_that_two_heroes_never_join(int distance)
    {
        // Marks the player as one who has joined armies before, which silences the usual advice.
        // What is read below must therefore come from the rule about two heroes.
        _game.Stage.Preferences.Set(_game.Stage.Device.SettingsPrefix + "joined_armies", World.Player.Id);
        var server = _game.Servers.World;
        var other = _game.Post(_game.FindFree(Hero.Position, distance).Position, UnitTypeId.Archer, 7);
        lock (server.Gate)
        {
            var hero = server.Armies.AddHero(HeroTypeId.Engineer);
            // The new hero is tied to the archers' group and pushed, so the game sees an army with
            // a hero of its own.
            hero.GroupId = other.Id;
            server.Push("HeroesAddedOrUpdated", new JsonBody().Add("heroes", ArmyFormats.Hero.List(), [hero]));
        }
        _game.Until(() => other.Hero != null, "the other hero");

        var first = World.Map[Hero.Position];
        _player.GoToAndTap(first);
        _player.GoToAndTap(World.Map[other.Position]);
        Assert.True(_player.Reads("game.go_beside_to_join".Localized()));
        // Old notices are cleared, or the last check would find the first one and fail without a
        // second.
        _game.Root.ResolveDependency<INotificationService>()!.Clear();
        _game.Step(1);
        _player.GoToAndTap(first);
        Assert.False(_player.Reads("game.go_beside_to_join".Localized()));
    }

    /// <summary>What the last order had left in the end would be read as how long the new one takes.</summary>
    [Fact]
    public void On_a_slow_line_an_order_names_no_time_until_the_server_has_told_it()
    {
        // A complete march comes first, so that the frame and the row have old times that could
        // wrongly show up again.
        Lead(Hero, _game.FindFree(Hero.Position, 2));
        var goal = _game.FindFree(Hero.Position, 2);
        var frame = (GameUnitGroupFrame)_player.Armies[Hero.Id].UiFrame!;
        _player.GoToAndTap(goal);
        // Answers are held up before the tap that sends, so the checks below see the order given
        // but not yet confirmed.
        _game.HoldUpAnswers(3);
        _player.GoToAndTap(goal);
        var row = _game.View<SharedUiBehaviour>().ArmyPanel.Host.GetInChildren<UnitUiGroupView>(true)!;
        // The army already counts as busy, yet neither the frame over it nor its row in the panel
        // names a time.
        Assert.Equal((true, "", false), (frame.StatusFrame.Active, frame.ProgressTimeText.Text, row.TaskTime.IsVisible));
        _game.Until(() => Hero.Task is { IsInitialized: true }, "the answer");
        _game.Step();
        Assert.True(frame.ProgressTimeText.Text.Length > 0 && row.TaskTime.IsVisible);
    }

    [Fact]
    public void A_beginner_whose_soldiers_stand_on_free_land_learns_who_can_take_it()
    {
        var land = World.Map.First(tile => tile is { IsNeutral: true, IsPassable: true, HasBuilding: false, BonusChest: null }
            && World.Map.IsFrontierTile(tile.Position, World.Player.Id) && World.UnitManager.Groups.SelectOne(tile.Position) == null);
        var soldiers = _game.Post(_game.FindFree(land.Position, 1).Position, UnitTypeId.Archer, 7);
        // Sent by command instead of by mouse, so no hint about tapping can mix with the notice on
        // arrival.
        _game.Commands.Units!.Move(soldiers, _game.Commands.Pathfinder!.GetPath(soldiers, land.Position, default)!);
        _game.Until(() => soldiers.Position == land.Position && !soldiers.IsTaskAssigned, "they are there");
        _game.Step(1);
        Assert.True(_player.Reads("game.land_needs_hero".Localized()));

        _game.Open<TileInfoDialogState>(World, land);
        // The notice passes, so the window of the cell must give the same reason to somebody who
        // looks there later.
        Assert.Equal("game.land_needs_hero".Localized(), _game.View<TileInfoDialogBehaviour>().AdditionalRewardsName.Text);
    }

    [Theory]
    [InlineData(UserIds.Bandits)]
    [InlineData(3)]
    public void A_beginner_whose_hero_stands_beside_others_learns_why_he_finds_no_flag(int owner)
    {
        var land = FindFrontier();
        // One neutral neighbor of the land is given to the other owner. The land stays at the
        // player's border but now touches somebody else as well.
        Give(Enumerable.Range(0, TileInfo.SidesCount).Select(side => land.GetNeighbor(side)!).First(tile => tile.IsNeutral).Position, owner);
        // Soldiers stop there to fight: it is no news for them, and still is for him.
        var start = _game.FindFree(land.Position, 1).Position;
        var soldiers = _game.Post(start, UnitTypeId.Archer, 7);
        _game.Commands.Units!.Move(soldiers, _game.Commands.Pathfinder!.GetPath(soldiers, land.Position, default)!);
        _game.Until(() => soldiers.Position == land.Position && !soldiers.IsTaskAssigned, "they are there");
        _game.Step(1);
        Assert.False(_player.Reads("game.land_beside_others".Localized()));
        // The archers are sent back, because the hero has to stand on the same cell himself.
        _game.Change(soldiers, group => group.Position = start);

        _player.GoToAndTap(World.Map[Hero.Position]);
        _player.GoToAndTap(land);
        _player.GoToAndTap(land);
        _game.Until(() => Hero.Position == land.Position && !Hero.IsTaskAssigned, "he is there");
        _game.Step(1);
        // The missing flag is checked first and then its explanation, in the notice and in the
        // window of the cell.
        Assert.Equal(UnitGroupFrameModeId.Default, _player.OfferOf(Hero));
        Assert.True(_player.Reads("game.land_beside_others".Localized()));

        _game.Open<TileInfoDialogState>(World, land);
        Assert.Equal("game.land_beside_others".Localized(), _game.View<TileInfoDialogBehaviour>().AdditionalRewardsName.Text);
    }

    [Theory]
    [InlineData(UserRelationTypeId.Enemy)]
    [InlineData(UserRelationTypeId.Player)]
    public void The_window_of_a_palace_shows_the_texts_of_a_capital_and_one_row(UserRelationTypeId relation)
    {
        // The player is appended to the users, so one search serves both relations.
        var ruler = World.Users.Append(World.Player).First(user => user.Relation == relation);
        var capital = ruler.Realm.CapitalPosition;
        _player.LookAt(capital);
        // The capital's cell is waited for after the map has moved there, since the window is
        // opened with the game's own tile.
        _game.Until(() => World.Map.GetValue(capital) is { IsStronghold: true }, "the palace is seen");
        _game.Open<TileInfoDialogState>(World, World.Map[capital]);
        var window = _game.View<TileInfoDialogBehaviour>();
        Assert.Equal("game.tiles.stronghold.description".Localized(), window.TileDescriptionText.Text);
        // One row of characteristics is left, and the line used elsewhere for rewards and advice
        // is hidden.
        Assert.Equal((1, false), (window.Characteristics.Children.Count, window.AdditionalRewardsName.IsVisible));
    }

    /// <summary>An altar needs land, and land a hero.</summary>
    [Fact]
    public void Who_has_lost_his_hero_before_he_had_an_altar_is_not_sent_in_a_circle()
    {
        // The advice goes through three stages: a sound hero is told to come, a wounded one
        // without an altar gets another text, and with an altar a third. Read is called once in
        // each.
        Assert.Equal("game.land_needs_hero".Localized(), Read());
        var server = _game.Servers.World;
        lock (server.Gate)
        {
            var hero = server.Armies.Wound(server.State.Armies.Heroes[Hero.Hero!.Id], GameWorld.PlayerId);
            server.Push("HeroesAddedOrUpdated", new JsonBody().Add("heroes", ArmyFormats.Hero.List(), [hero]));
        }
        _game.Step(1);
        Assert.Equal("game.land_needs_hero_wounded".Localized(), Read());
        // The altar needs an own cell without a building. It is added on the server and pushed, as
        // no hero is there to take land for it.
        var site = World.Map.First(tile => tile.UserId == World.Player.Id && !tile.HasBuilding);
        lock (server.Gate)
        {
            var altar = server.Buildings.Add(server.Land[site.Position], TileBuildingId.Altar, 1);
            server.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [altar]));
        }
        _game.Step(1);
        Assert.Equal("game.land_needs_hero_healed".Localized(), Read());

        string Read()
        {
            var page = _game.Open<TileInfoDialogState>(World, FindFrontier());
            // The text is copied before the page closes, and the wait for the map lets the next
            // call open the page again.
            var text = _game.View<TileInfoDialogBehaviour>().AdditionalRewardsName.Text;
            page.Exit();
            _game.Await<GameMapState>();
            return text;
        }
    }

    [Fact]
    public void A_chest_that_another_army_finds_leaves_the_map_under_the_players_hand()
    {
        var chest = World.Map.Where(tile => tile.BonusChest != null).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, Hero.Position))!;
        var finder = _game.Post(_game.FindFree(chest.Position, 2).Position, UnitTypeId.Archer, 7);
        // The player is busy with his hero, so the map is where he has put it when the other army
        // reaches the chest.
        _player.GoToAndTap(World.Map[Hero.Position]);
        _game.Commands.Units!.Move(finder, _game.Commands.Pathfinder!.GetPath(finder, chest.Position, default)!);
        // Noted after the order is given, so any shift found later comes from the discovery of the
        // chest.
        var place = _player.Map.Offset;
        _game.Until(() => chest.BonusChest == null, "the chest is found");
        _game.Step(1);
        Assert.Equal(place, _player.Map.Offset);
    }

    [Fact]
    public void A_click_on_a_marching_figure_means_its_army()
    {
        var army = Hero;
        _game.Commands.Units!.Move(army, _game.Commands.Pathfinder!.GetPath(army, _game.FindFree(army.Position, 3).Position, default)!);
        var view = _player.Armies.GetView(army.Id)!;
        var home = army.Position;
        // Position changes from cell to cell while the figure walks between them. Both conditions
        // together give a moment when figure and cell lie apart.
        _game.Until(() => army.Position != home && view.CurrentAnimationState == UnitAnimationStates.Walk, "the army is between two cells");
        // A point 0.2 below the one over the head lies on the figure. The result is a share of the
        // screen, where 0.5 is the middle, and becomes pixels in the next line.
        var seen = _player.Ui.MainCamera!.WorldToViewport(view.OnHeadWorldPosition - new Vector3(0, 0.2f, 0));
        _player.Tap(new Vector2(seen.X * _game.Stage.Screen.Width, seen.Y * _game.Stage.Screen.Height));
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);
    }

    [Fact]
    public void A_click_on_a_chest_leads_to_its_cell()
    {
        var chest = World.Map.Where(tile => tile.BonusChest != null).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, Hero.Position))!;
        _player.GoToAndTap(World.Map[Hero.Position]);
        _player.LookAt(chest.Position);
        // The tap is off the cell's own point by 3 % of the screen's height, for example 24 pixels
        // of 800, so it meets the chest. The view must be set before, as PixelOf depends on it.
        _player.Tap(_player.PixelOf(chest) + new Vector2(0, 0.03f * _game.Stage.Screen.Height));
        Assert.Equal((true, chest.Position), (_player.Armies.RouteView.Enabled, _player.Armies.RouteView.Model?.EndTile));
    }

    [Fact]
    public void Who_has_lost_his_realm_finds_a_place_for_another_one()
    {
        _game.Finish(_game.Api.ResetGame());
        _game.Screens.PopAll();
        _game.Step(1);
        // The screens have been closed and opened anew, so this test works with a new MapPlayer
        // instead of the one in the field.
        var player = new MapPlayer(_game);
        Assert.Equal(UserStateId.WorldInitRealmLocation, World.Player.State);
        var founders = Hero;
        Assert.Equal((founders.Id, UnitGroupFrameModeId.ChoosingRealmLocation), (player.Armies.SelectedGroupId, player.OfferOf(founders)));

        // Beside a camp there is no room.
        var camp = World.Map.Where(tile => tile.IsNeutralCamp).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, founders.Position))!;
        player.GoToAndTap(_game.FindFree(camp.Position, 2));
        // Founders go with a single tap and stand there at once, unlike an army that is sent by
        // preview and order.
        Assert.Equal(2, TileHelpers.GetTileDistance(founders.Position, camp.Position));
        // A camp two cells away lies within or too near the place a realm needs, so the sign for
        // founding is missing.
        Assert.Equal(UnitGroupFrameModeId.Default, player.OfferOf(founders));

        var site = World.Map.Where(tile => IsSite(tile.Position)).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, founders.Position))!;
        player.GoToAndTap(site);
        Assert.Equal(site.Position, founders.Position);
        player.Press(founders, UnitGroupFrameModeId.ChoosingRealmLocation);
        _game.Until(() => World.Player.State == UserStateId.WorldDefault, "the realm stands");
        Assert.Equal((TileBuildingId.Palace, World.Player.Id), (site.BuildingType, site.UserId));
        // Nobody has shown him the special price of a builder, so he pays what the store says.
        Assert.False(_game.Servers.World.State.IsWorkerOnSale);
        _game.Await<GameMapController>();

        // A site is good if each cell of the area is on the map, neutral, passable and free of
        // chests and armies.
        bool IsSite(TileId center) => Enumerable.Range(0, TerritoryRules.RealmLocationSize).Select(i => TerritoryRules.GetRealmLocationTile(center, i))
            .All(cell => World.Map.GetValue(cell) is { IsNeutral: true, BonusChest: null, IsPassable: true }
                && World.UnitManager.Groups.SelectOne(cell) == null);
    }

    /// <summary>
    /// The first free cell at the player's border as the game knows it now. It can be another one
    /// after land has changed hands.
    /// </summary>
    private TileInfo FindFrontier() => World.Map.First(tile => World.Map.IsFrontierTile(tile.Position, World.Player.Id) && _game.IsFree(tile));

    private void Give(TileId position, int userId = GameWorld.PlayerId)
    {
        var server = _game.Servers.World;
        lock (server.Gate)
        {
            var cell = server.Land[position];
            cell.UserId = userId;
            // The cell is marked as changed and then sent to the game, under the server's lock.
            // Without the Step that follows, the game would still show the old owner.
            server.Touch(cell);
            server.PushCells(cell);
        }
        _game.Step(0.2);
    }

    /// <summary>Sends the army to a cell and waits until it has done what it can do there.</summary>
    private void Lead(UnitGroup army, TileInfo goal)
    {
        // An army already selected is not tapped again, because a second tap would pass the
        // selection on to the cell below it.
        if (_player.Armies.SelectedGroupId != army.Id) _player.GoToAndTap(World.Map[army.Position]);
        _player.GoToAndTap(goal);
        // Checked apart, so that a goal without a way is reported with both cells rather than as a
        // missing task.
        Assert.True(_player.Armies.RouteView.Enabled, $"There is no way from {army.Position} to {goal.Position}");
        _player.GoToAndTap(goal);
        Assert.NotNull(army.Task);
        // Waits up to 300 seconds for the task to end, but at least 3, so that what follows the
        // arrival has time to happen. An army that is done at once still gets those three steps.
        for (var i = 0; i < 300 && (army.IsTaskAssigned || i < 3); i++) _game.Step(1);
        Assert.Equal((goal.Position, null), (army.Position, army.Task));
    }
}
