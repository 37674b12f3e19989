/*
 * Plays the realm map through simulated mouse, wheel and keys, and checks scrolling, turning,
 * choosing cells, sending armies, collecting, building and the dialogs that open on the way. The
 * constructor leaves each test on the map with a fresh game; MapPlayer turns cells into pixels and
 * steps the game after each input, and the tests then compare the controller, the view and the
 * world's model. Where a test needs a special situation it changes the client's model or the local
 * server directly. Pauses between clicks matter, since quick ones are taken together as a double
 * click. Disposal fails a test whose game has gathered errors.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Audio;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameMap.Objects;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.LocalServer;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class MapScreenTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;

    public MapScreenTests() => _player = new MapPlayer(_game);

    /// <summary>
    /// Depends on where the camera looks at the moment of reading, so tests keep the result before
    /// they scroll. First throws if no such cell lies in the middle of the window.
    /// </summary>
    private TileInfo FreeCell =>
        _game.World.Map.First(
            tile => tile.UserId == _game.World.Player.Id && tile is { Type: TileTypeId.FarmingLand, HasBuilding: false } && _player.IsInMiddle(tile));

    public void Dispose()
    {
        // Kept aside first, because the game must be disposed even when the assertion after it
        // fails.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void The_land_follows_the_pointer_and_stays_under_it_while_the_wheel_turns()
    {
        var cell = FreeCell;
        var (start, seen) = (_player.PixelOf(cell), _player.Map.VisibleTileRect);
        _player.Drag(start, start + new Vector2(-150, -120));
        Assert.True(Vector2.Distance(start + new Vector2(-150, -120), _player.PixelOf(cell)) < 3, $"{start} {_player.PixelOf(cell)}");
        Assert.NotEqual(seen, _player.Map.VisibleTileRect);

        // The drag has left the pointer on this cell, so it is the point that must stay in place
        // while the wheel turns.
        var pointed = _player.PixelOf(cell);
        _player.TurnWheel(1);
        Assert.Equal(7.4f, _player.Controller.CameraDistance, 0.02f);
        // More notches than there is room for: the distance stops at its maximum, and the cell
        // must still be under the pointer after that.
        _player.TurnWheel(-9);
        Assert.Equal(GameController.MaximumCameraDistance, _player.Controller.CameraDistance, 0.001f);
        Assert.True(Vector2.Distance(pointed, _player.PixelOf(cell)) < 3, $"{pointed} {_player.PixelOf(cell)}");
    }

    [Fact]
    public void What_others_build_is_heard_only_where_it_is_seen()
    {
        _game.Step(3);
        var sounds = ((TavroAudioManager)_game.Root.ResolveDependency<ITavroAudioManager>()!).Host;
        var foreign = _game.World.Map.Where(tile => tile.UserId != _game.World.Player.Id).ToList();
        // Three cases in turn: a cell without a view, a cell whose view exists though the camera
        // does not see it, and a cell that is seen. Only the last may be heard.
        Assert.Equal("", Heard(foreign.First(tile => !_player.Map.ContainsView(tile.Position))));
        Assert.Equal("", Heard(foreign.First(tile => _player.Map.ContainsView(tile.Position) && !_player.Controller.Sees(tile))));
        Assert.Equal("build_start upgrade_finish", Heard(foreign.First(_player.Controller.Sees)));

        string Heard(TileInfo tile)
        {
            // Sounds appear as children of the audio manager's host, so those that were not there
            // before are the ones this cell has caused.
            var before = sounds.Children.ToHashSet();
            foreach (var (version, status) in new[] { (1, TaskStatusId.InProgress), (2, TaskStatusId.Complete) })
            {
                var road = new TileRoadsConstructionData { Id = tile.Id, Version = version, Level = 1, Status = status, TimeLeft = 9 };
                // The number rises with the version, to one below the maximum and then to the
                // maximum itself, so the finished road counts as newer than the one in progress
                // and nothing overflows.
                _game.World.TaskManager.TileRoadTasks.AddOrUpdate(road, long.MaxValue - 2 + version);
            }
            return string.Join(' ', sounds.Children.Where(sound => !before.Contains(sound)).Select(sound => sound.Name));
        }
    }

    [Fact]
    public void There_is_land_wherever_the_player_looks_while_the_map_scrolls_by_itself()
    {
        var home = _game.World.Map.CapitalTileId;
        foreach (var (x, y) in new[] { (0, -9), (0, 0), (7, 5), (0, 0) })
        {
            ((GameMapState)_game.Screens.TopState!).MoveCameraOnTile(new TileId(home.X + x, home.Y + y), 0.5f);
            // Forty frames are two thirds of a second, so the whole half second of the movement is
            // watched and a little of the rest after it.
            for (var frame = 0; frame < 40; frame++)
            {
                _game.Step(1 / 60.0);
                foreach (var pixel in new[] { Vector2.Zero, new(0.5f, 0), new(1, 0), new(0, 0.5f), new(1, 0.5f) })
                {
                    // One less than the size, so that a share of 1 falls on the last pixel and not
                    // beyond it.
                    var (width, height) = (_game.Stage.Screen.Width - 1, _game.Stage.Screen.Height - 1);
                    Assert.True(_player.Map.Raycast(_player.Ui.MainCamera!.ScreenRay(pixel * new Vector2(width, height)), out _), $"{x}, {y}: {frame} {pixel}");
                }
            }
        }
    }

    [Fact]
    public void A_click_is_no_drag_and_a_drag_no_click()
    {
        var (cell, home) = (FreeCell, _player.Map.Offset);
        var pixel = _player.PixelOf(cell);
        // Five pixels in all, which still counts as a click: the cell is chosen and the map keeps
        // its place. The twelve pixels further down count as a drag, which moves the map and
        // leaves the choice alone.
        _player.Drag(pixel, pixel + new Vector2(4, -3), steps: 2);
        Assert.Equal((cell.Position, home), (_player.Map.SelectedTileId, _player.Map.Offset));
        _player.Drag(pixel, pixel + new Vector2(12, 0), steps: 2);
        Assert.Equal(cell.Position, _player.Map.SelectedTileId);
        Assert.NotEqual(home, _player.Map.Offset);
    }

    [Fact]
    public void A_drag_with_Control_held_turns_the_view_and_no_movement_jumps()
    {
        _game.Root.ResolveDependency<IGameSettings>()!.MapViewRotationEnabled = true;
        Vector2 start = new(500, 300), end = new(800, 420);
        _game.Stage.Input.Press(Key.Control);
        _player.Drag(start, end, release: false);
        var (yaw, cell) = (Turn.YawOf(_player.Controller.CameraRotation), _player.PixelOf(_game.World.Map.CapitalTile!));
        // The yaw may go either way round: 330 degrees become 30, so a turn of at least 15 degrees
        // is asked for in either direction.
        Assert.InRange(MathF.Min(yaw, 360 - yaw), 15, 180);
        Assert.Equal(1, _player.Ui.CompassControl.Root.Alpha);

        // The button stays down: from here on the same drag moves the land, beginning where the pointer is.
        _game.Stage.Input.Release(Key.Control);
        // The pointer rests during these frames, so whatever moves now is a jump caused by the
        // change from turning to dragging.
        _game.Step(0.02);
        _game.Step(0.02);
        Assert.True(Vector2.Distance(cell, _player.PixelOf(_game.World.Map.CapitalTile!)) < 3, $"{cell} {_player.PixelOf(_game.World.Map.CapitalTile!)}");
        // The turn must not have changed the distance, which was 8 before it.
        Assert.Equal(8, _player.Controller.CameraDistance, 0.01f);
        _game.Stage.Input.Release(MouseButton.Left);
        // Time for the compass to fade out once the button is up.
        _game.Step(3);
        Assert.Equal(0, _player.Ui.CompassControl.Root.Alpha);
    }

    [Fact]
    public void A_turn_that_begins_quickly_or_is_broken_by_the_wheel_keeps_the_land_in_its_place()
    {
        _game.Root.ResolveDependency<IGameSettings>()!.MapViewRotationEnabled = true;
        var place = _player.Map.Offset;
        _game.Stage.Input.Press(Key.Control);
        // All twelve pixels come in a single frame, so the turn begins with a leap of the pointer,
        // not with a slow approach.
        _player.Drag(new Vector2(200, 350), new Vector2(212, 350), steps: 1, release: false);
        Assert.InRange(Vector2.Distance(place, _player.Map.Offset), 0, 0.1f);
        // Button and Control are still held, so the wheel cuts into a turn that is going on.
        _game.Stage.Input.TurnWheel(1);
        _game.Step(0.02);
        _game.Step(0.02);
        // Measured from the very beginning, so it bounds the drift of the quick start and of the
        // wheel together.
        Assert.InRange(Vector2.Distance(place, _player.Map.Offset), 0, 0.2f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_window_or_a_lesson_that_cuts_off_a_turn_leaves_a_map_that_can_be_dragged(bool isWindow)
    {
        _game.Root.ResolveDependency<IGameSettings>()!.MapViewRotationEnabled = true;
        _game.Stage.Input.Press(Key.Control);
        _player.Drag(new Vector2(500, 300), new Vector2(800, 420), release: false);
        if (isWindow) _game.Open<StorageState>(_game.World, _game.Commands);
        else _player.Controller.LockMovement();
        // Button and key go up while the map is covered or locked, so it may not rely on hearing
        // of either to end the turn.
        _game.Stage.Input.Release(MouseButton.Left);
        _game.Stage.Input.Release(Key.Control);
        _game.Step(3);
        if (isWindow) _game.Screens.PopState();
        else _player.Controller.UnlockMovement();
        _game.Await<GameMapController>();
        _game.Step(3);

        var place = _player.Map.Offset;
        // Without Control this has to be a plain drag: the land moves, and the compass stays
        // hidden because no turn has survived.
        _player.Drag(new Vector2(500, 300), new Vector2(600, 360));
        Assert.NotEqual(place, _player.Map.Offset);
        Assert.Equal(0, _player.Ui.CompassControl.Root.Alpha);
    }

    [Fact]
    public void A_tap_chooses_a_cell_and_another_one_lets_it_go()
    {
        var cell = FreeCell;
        _player.Tap(cell);
        Assert.Equal(cell.Position, _player.Map.SelectedTileId);
        Assert.True(_player.Ui.SubtileView.Visible);
        Assert.True(_player.Offers(SubtileButtonId.Build));
        Assert.False(_player.Offers(SubtileButtonId.Upgrade));

        _game.Click(_player.Button(SubtileButtonId.Build));
        _game.Await<CreateBuildingDialogState>().Exit();
        _game.Await<GameMapController>();
        _game.Step();
        // The choice outlasts the dialog, and the menu of the cell is there again after it.
        Assert.Equal(cell.Position, _player.Map.SelectedTileId);
        Assert.True(_player.Ui.SubtileView.Visible);

        _player.Tap(cell);
        Assert.Equal(TileId.Invalid, _player.Map.SelectedTileId);
        Assert.False(_player.Ui.SubtileView.Visible);
    }

    [Fact]
    public void A_click_at_a_roof_means_the_house_but_armies_and_the_end_of_their_way_are_seen_over_it()
    {
        var palace = _game.World.Map.CapitalTile!;
        // Changes the client's model alone, with the highest number there is, so that this palace
        // is taken as the newest. At level 10 it is tall enough to cover the cell two rows behind
        // it.
        var grown = new TileBuildingInfoData { Id = palace.Building!.Id, TileId = palace.Id, Type = TileBuildingId.Palace, Level = 10 };
        _game.World.Map.Buildings.AddOrUpdate(grown, long.MaxValue);
        _game.Step(1);
        var hidden = _game.World.Map[new TileId(palace.Position.X, palace.Position.Y - 2)];
        var roof = _player.PixelOf(hidden);
        _player.Tap(roof);
        Assert.Equal(palace.Position, _player.Map.SelectedTileId);

        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id && !group.IsInGarrison);
        _player.Controller.SelectGroup(army);
        // Its edge looks out from behind the palace.
        _player.Tap(roof + new Vector2(85, 0));
        // With an army selected, the first tap on a cell only proposes the way; the order comes
        // with the next one.
        Assert.False(army.IsTaskAssigned);
        // The same pixel that chose the palace before now means the cell behind it, because the
        // proposed way ends there.
        _player.Tap(roof);
        Assert.Equal(hidden.Position, (army.Task as UnitRoute)?.EndTile);

        var other = _game.Post(hidden.Position, UnitTypeId.Warrior, 5);
        _player.Controller.SelectGroup(null);
        // Aims slightly below the top of the army's head, at a point that is seen over the roof.
        _player.Tap(_player.PixelOf(_player.Armies[other.Id].OnHeadWorldPosition - new Vector3(0, 0.1f, 0)));
        Assert.Equal(other.Id, _player.Armies.SelectedGroupId);

        // Without an army in question the roof counts as the palace again, also for the wheel that
        // goes into a cell.
        _game.Stage.Input.MovePointer(roof - new Vector2(0, 40));
        for (var notch = 0; notch < 3; notch++) _player.TurnWheel(1);
        Assert.Equal(palace, _game.Await<GameTileController>().Tile?.Model);
    }

    [Fact]
    public void A_click_through_turning_sails_means_what_is_seen_behind_them()
    {
        var cell = FreeCell;
        _game.World.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = 90_000, TileId = cell.Id, Type = TileBuildingId.Farm, Level = 9 }, long.MaxValue);
        _game.Step(1);
        // The hub is looked up in the model of the building by the name of its sails, so renaming
        // that node breaks the test.
        var hub = _player.PixelOf(_player.Map[cell.Position].BasementPivot!.Find("sails_1")!.WorldPosition);
        var forest = _game.World.Map.First(tile => tile.BuildingType == TileBuildingId.Sawmill && _player.IsInMiddle(tile));
        // After two and a half seconds the next sail is there.
        for (var moment = 0; moment < 5; moment++)
        {
            // Tapped at five moments while the sails turn, so that the pixel is tried with them in
            // different positions.
            _player.Tap(hub + new Vector2(0, 60));
            Assert.Equal(forest.Position, _player.Map.SelectedTileId);
            // Otherwise the next tap on the same cell would let it go instead of choosing it.
            _player.Controller.DeselectTile();
            _game.Step(0.5);
        }
    }

    [Fact]
    public void A_double_click_does_what_one_click_does_and_sends_armies()
    {
        var cell = FreeCell;
        // Two taps that each counted would choose the cell and let it go at once; as it stays
        // chosen, the second one is swallowed.
        DoubleClick(cell);
        Assert.Equal(cell.Position, _player.Map.SelectedTileId);
        DoubleClick(cell);
        Assert.Equal(TileId.Invalid, _player.Map.SelectedTileId);

        var farm = Find(TileBuildingId.Farm);
        _player.AwaitBox(farm);
        DoubleClick(farm);
        Assert.False(_player.HasBox(farm));
        // Neither tap may reach the cell: the first one empties the box, and the second does not
        // go through to the farm.
        Assert.Equal(TileId.Invalid, _player.Map.SelectedTileId);

        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id && !group.IsInGarrison);
        _player.LookAt(army.Position);
        var camp = _game.World.Map[army.Position];
        DoubleClick(camp);
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);
        // The cell below it comes next, and then the army again.
        DoubleClick(camp);
        Assert.Equal(camp.Position, _player.Map.SelectedTileId);
        DoubleClick(camp);
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);
        var goal = _game.World.Map.First(tile =>
            tile is { IsPassable: true, HasBuilding: false } && TileHelpers.GetTileDistance(tile.Position, army.Position) == 1);
        // Both taps together propose the way and confirm it, so one double click is a whole order
        // and the army stays selected.
        DoubleClick(goal);
        Assert.Equal(goal.Position, ((UnitRoute)army.Task!).EndTile);
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);

        void DoubleClick(TileInfo tile)
        {
            _player.Tap(tile);
            _player.Tap(tile);
            // Keeps the next tap from being counted with this double click.
            _game.Step(0.5);
        }
    }

    /// <summary>Not after an order, where a third click would open the menu of the cell.</summary>
    [Fact]
    public void Who_goes_on_clicking_is_heard_again()
    {
        var cell = FreeCell;
        // The first click chooses the cell, the second is swallowed as part of a double click, and
        // the third is heard again and lets the cell go.
        Click(cell, 3);
        Assert.Equal(TileId.Invalid, _player.Map.SelectedTileId);

        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id && !group.IsInGarrison);
        _player.LookAt(army.Position);
        Click(_game.World.Map[army.Position], 1);
        // Parts the click that selects the army from the three that follow, which would otherwise
        // continue the same series.
        _game.Step(0.5);
        var goal = _game.World.Map.First(tile =>
            tile is { IsPassable: true, HasBuilding: false } && TileHelpers.GetTileDistance(tile.Position, army.Position) == 1);
        Click(goal, 3);
        Assert.True(army.IsTaskAssigned);
        Assert.Equal(army.Id, _player.Armies.SelectedGroupId);

        void Click(TileInfo tile, int times)
        {
            for (var i = 0; i < times; i++)
            {
                _player.Tap(tile);
                _game.Step(0.1);
            }
        }
    }

    [Fact]
    public void A_double_click_on_goods_leaves_the_army_behind_them_alone()
    {
        var farm = Find(TileBuildingId.Farm);
        _player.LookAt(farm.Position);
        _player.AwaitBox(farm);
        var box = (GameView)_player.Controller.ResolveDependency<IQuiltarMapObjectManager>()!.ResourceBoxes.GetView(farm.Position)!;
        var pixel = _player.PixelOf(box.Host.WorldPosition);
        // Finds the cell that the same pixel would mean if there were no box, which is where the
        // army has to stand for this test.
        Assert.True(_player.Map.Raycast(_player.Ui.MainCamera!.ScreenRay(pixel), out var behind));

        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id && !group.IsInGarrison);
        _player.Controller.SelectGroup(army);
        for (var i = 0; i < 2; i++) _player.Tap(behind.Model!);
        _game.Until(() => army is { IsTaskAssigned: false } && army.Position == behind.Model!.Position, "the army behind the goods");
        _player.Controller.SelectGroup(null);
        // The pixel was measured with the camera over the farm, so it is right again only after
        // the camera has come back here.
        _player.LookAt(farm.Position);
        for (var i = 0; i < 2; i++) _player.Tap(pixel);
        Assert.False(_player.HasBox(farm));
        // Id 0 means that no army is selected: the second tap did not fall through the opened box
        // onto the one behind it.
        Assert.Equal(0, _player.Armies.SelectedGroupId);
    }

    [Fact]
    public void What_waits_over_buildings_is_collected_one_by_one_or_all_at_once()
    {
        var stats = _game.World.RealmStats;
        var farm = Find(TileBuildingId.Farm);
        var sawmill = Find(TileBuildingId.Sawmill);
        var hud = _player.Ui.GameHud;
        // Here the flag is false while nothing waits to be collected, and it becomes true once
        // something does.
        Assert.False(hud.IsCollectAllButtonLocked);
        _player.AwaitBox(farm);
        _game.Until(() => hud.IsCollectAllButtonLocked, "something to collect");

        var (stock, bread) = (stats.StorageFilling, stats.GetStorage(farm.Position)[ResourceTypeId.Bread]);
        Assert.True(bread > 0);
        _player.Tap(farm);
        // At least that much and not exactly, because time passes during the tap and the stock may
        // grow by itself.
        Assert.True(stats.StorageFilling >= stock + bread, $"{stats.StorageFilling} is less than {stock} and {bread}");
        Assert.True(stats.GetStorage(farm.Position)[ResourceTypeId.Bread] < bread);
        Assert.Equal(TileId.Invalid, _player.Map.SelectedTileId);

        _game.Click(hud.CollectAllResources);
        Assert.False(_player.HasBox(sawmill));
        Assert.False(hud.IsCollectAllButtonLocked);
        // Gives the emptied boxes time to go; after that a tap on the farm means the farm again.
        _game.Step(2);
        _player.Tap(farm);
        Assert.Equal(farm.Position, _player.Map.SelectedTileId);
    }

    [Fact]
    public void Only_boxes_that_find_room_are_seen_to_open()
    {
        var stats = _game.World.RealmStats;
        TileInfo farm = Find(TileBuildingId.Farm), sawmill = Find(TileBuildingId.Sawmill);
        _player.AwaitBox(farm);
        _player.AwaitBox(sawmill);
        ResourceArray bread = stats.GetStorage(farm.Position), wood = stats.GetStorage(sawmill.Position);
        // Either of them, but not both.
        var room = Math.Max(bread.SumOfStorageResources, wood.SumOfStorageResources);
        stats.Sync(new RealmStatisticsData
        {
            Resources = stats.Resources,
            Limits = new RealmLimits { StorageLimits = new LimitedValue(0, stats.StorageFilling + room) },
            Storage = [new(farm.Position, bread), new(sawmill.Position, wood)],
        });

        // Clicked without a step of the game, so the lines below see what the client decides by
        // itself at that moment.
        _player.Ui.GameHud.CollectAllResources.Click();
        Assert.Equal((true, false), (stats.GetStorage(farm.Position).IsEmpty, stats.GetStorage(sawmill.Position).IsEmpty));
        Assert.Equal((true, false), (IsOpening(farm), IsOpening(sawmill)));

        // A box that is opening is locked; one that found no room stays as it was.
        bool IsOpening(TileInfo tile) =>
            ((GameView)_player.Controller.ResolveDependency<IQuiltarMapObjectManager>()!.ResourceBoxes.GetView(tile.Position)!).IsLocked;
    }

    [Theory]
    [InlineData(ResourceTypeId.Wood, ResourceTypeId.Bread)]
    [InlineData(ResourceTypeId.Bread, ResourceTypeId.Wood)]
    public void Where_not_everything_finds_room_the_player_gets_what_he_has_least_of(ResourceTypeId least, ResourceTypeId most)
    {
        var stats = _game.World.RealmStats;
        _player.AwaitBox(Find(TileBuildingId.Farm));
        _player.AwaitBox(Find(TileBuildingId.Sawmill));
        // The gate is held because the server's state is changed from outside it. The stock
        // becomes the capacity less 30 and 20 more, which leaves room for 10.
        lock (_game.Servers.World.Gate) _game.Servers.World.State.Stock = new(new(most, stats.TotalStorageCapacity - 30), new(least, 20));
        _game.Until(() => stats.Resources[least] == 20, "the new stock");
        _game.Click(_player.Ui.GameHud.CollectAllResources);
        // The 20 that were there and the whole room of 10, so nothing of it went to the other
        // resource.
        Assert.Equal(30, stats.Resources[least]);
    }

    [Fact]
    public void The_map_is_left_without_a_trace_and_comes_back()
    {
        // Counted before the first tap, and compared after each of two visits, so that whatever a
        // visit leaves behind shows as a higher number.
        var objects = Count();
        _player.Tap(FreeCell);
        for (var visit = 0; visit < 2; visit++)
        {
            _game.Screens.PopAll();
            _game.Step(1);
            Assert.Null(_game.Screens.TopState);
            _game.Screens.PushState<GameMapState>();
            var controller = _game.Await<GameMapController>();
            _game.Step(1);
            Assert.Equal(TileId.Invalid, controller.View.SelectedTileId);
            Assert.Equal(objects, Count());
        }

        // Counts the components of the loaded scenes, and passes over scenes without a name.
        int Count() => _game.Stage.Scenes.Loaded.Where(scene => scene.Name.Length > 0)
            .SelectMany(scene => scene.Roots)
            .Sum(root => root.GetAllInChildren<Component>(true).Count());
    }

    [Fact]
    public void Work_is_given_up_after_a_question_and_sped_up_at_once()
    {
        var cell = FreeCell;
        _game.Commands.Tiles!.CreateBuilding(cell, TileBuildingId.Farm, 1);
        _game.Step(2);
        _player.Tap(cell);
        _game.Click(_player.Button(SubtileButtonId.Cancel));
        // Left without a choice, so the work goes on and can be sped up below.
        _game.Await<CancelOrDestroyBuildingDialog>().Exit();
        _game.Await<GameMapController>();
        _game.Step();

        // Just enough is enough, and with one less the store says where they come from.
        var price = _game.World.Rules.GetBoostPrice(cell.Building!.Task!).Boosters;
        _game.Servers.SetCrystals(price - 1);
        _game.Step(2);
        _game.Click(_player.Button(SubtileButtonId.Boost));
        _game.Await<StoreState>().Exit();
        _game.Await<GameMapController>();
        _game.Servers.SetCrystals(price);
        _game.Step(2);
        Assert.True(_game.World.RealmStats.Resources.Boosters > 0);
        _game.Click(_player.Button(SubtileButtonId.Boost));
        _game.Step(1);
        // The building is finished at once, before the server has told of the paid crystals.
        Assert.Equal((1, null), (cell.Building!.Level, cell.Building.Task));
        // The server tells of the new stock by itself.
        _game.Until(() => _game.World.RealmStats.Resources.Boosters == 0, "the crystals are paid");
    }

    /// <summary>At the lower edge the dock comes up under the mouse.</summary>
    [Fact]
    public void Who_clicks_a_building_once_more_pays_for_nothing()
    {
        var cell = FreeCell;
        _game.Commands.Tiles!.CreateBuilding(cell, TileBuildingId.Farm, 1);
        _game.Servers.SetCrystals(50);
        _game.Step(2);
        _player.Tap(cell);
        _game.Step(1);
        // The place of the button can be measured only while the menu is open, so the cell is
        // chosen first and let go again afterwards.
        var boost = _player.Button(SubtileButtonId.Boost).Rect;
        // Canvas units become pixels here, because the pointer is moved in pixels.
        var pixel = boost.CenterOnCanvas * boost.Canvas!.PixelsPerUnit;
        _game.Await<GameMapController>().DeselectTile();
        _game.Step(1);
        // Scrolls the cell to the very spot where the button will appear.
        _player.Drag(_player.PixelOf(cell), pixel);
        _game.Step(1);

        _player.Tap(pixel);
        Assert.Equal(cell.Position, _player.Map.SelectedTileId);
        _game.Step(0.5);
        _player.Tap(pixel);
        _game.Step(1.5);
        // The second tap met the button that had just come up under the pointer, and it must not
        // have paid. The one after a longer pause is meant, and finishes the work.
        Assert.NotNull(cell.Building!.Task);
        _player.Tap(pixel);
        _game.Step(1);
        Assert.Null(cell.Building!.Task);
    }

    [Theory]
    [InlineData(false, 48, true)]
    [InlineData(true, 48, false)]
    [InlineData(false, 20, false)] // a cheaper one stays as long
    public void Whoever_begins_anew_is_offered_a_builder_unless_he_has_one_or_the_world_ends_soon(bool isHired, int hours, bool isOffered)
    {
        var world = _game.Servers.World;
        // Given before the builder is hired, since hiring has to be paid for.
        _game.Servers.SetCrystals(100);
        if (isHired) _game.Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem("3");
        // The time that has passed since the start plus the hours still to come, in seconds: with
        // 48 the world ends 172,800 seconds from now.
        _game.World.World.DurationTime = _game.Clock.UnixNow - _game.World.World.StartTime + (hours * 3600);
        _game.Step(1);
        _game.Root.ResolveDependency<IGameSettings>()!.IsWorldLoadedAfterReset = true;
        // The offer belongs to the change from choosing a place to the normal state, so both are
        // sent one after the other, with a step for the client to take in each.
        foreach (var state in (UserStateId[])[UserStateId.WorldInitRealmLocation, UserStateId.WorldDefault])
        {
            world.Player.State = state;
            world.Users.Push(world.Player);
            _game.Step(1);
        }
        Assert.Equal(isOffered, _game.Screens.TopState is AdditionalWorkerState);
    }

    [Fact]
    public void An_attack_is_asked_about_when_there_is_something_to_lose()
    {
        var screen = (GameMapState)_game.Screens.TopState!;
        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id);
        var attacks = 0;
        // Empty neutral land does not lead to an attack at all, while the camp after it is
        // attacked without a question.
        Ask(_game.World.Map.First(tile => tile is { IsNeutral: true, HasBuilding: false }).Position);
        Assert.Equal(0, attacks);
        Ask(_game.World.Map.First(tile => tile.IsNeutralCamp).Position);
        Assert.Equal(1, attacks);

        // The player's own shield would be gone.
        Assert.True(_game.World.Player.Realm.IsUnderShieldProtection);
        var enemy = _game.World.Users.First(user => user.IsEnemy).Realm.CapitalPosition;
        // Asked twice: Cancel must leave the count at 1, and Ok must raise it to 2.
        Ask(enemy);
        _game.Await<MessageBoxState>().Exit(PopupCommandId.Cancel);
        _game.Await<GameMapController>();
        Assert.Equal(1, attacks);
        Ask(enemy);
        _game.Await<MessageBoxState>().Exit(PopupCommandId.Ok);
        _game.Await<GameMapController>();
        Assert.Equal(2, attacks);

        void Ask(TileId where) => screen.AskForAttack(army, where, () => attacks++);
    }

    [Fact]
    public void A_frame_in_which_nothing_changes_leaves_nothing_behind()
    {
        _player.Tap(Find(TileBuildingId.Farm));
        // Lets the menu come to rest, so that the measured frame has nothing left to change.
        _game.Step(2);
        Assert.Equal(0, Leftovers.Of(() => _game.Stage.Frame(0.001f)));
    }

    /// <summary>
    /// Takes the first building of this kind that the player owns, wherever the camera looks, and
    /// throws if there is none.
    /// </summary>
    private TileInfo Find(TileBuildingId type) => _game.World.Map.First(tile => tile.UserId == _game.World.Player.Id && tile.BuildingType == type);
}
