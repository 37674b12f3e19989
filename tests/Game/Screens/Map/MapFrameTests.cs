/*
 * Checks what hangs over places of the map: signs of battles, frames of armies, texts and shields.
 * The first test waits for a real battle to raise its sign; the others create a frame through
 * MapFrames at an anchor among the map's objects, then set its values, move the anchor or let time
 * pass, and read the frame's controls. Where UpdateFrame is called by hand, the frame takes its
 * new place without a step of the whole game. Tests that need a battle first call MarchToCamp,
 * which leaves the army beside a camp. Disposal fails a test whose game has gathered errors.
 */
using System.Numerics;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class MapFrameTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;

    public MapFrameTests() => _player = new MapPlayer(_game);

    public void Dispose()
    {
        // The list is taken while the game still lives and judged once it is gone, so a failing
        // assertion cannot keep the disposal from happening.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void A_battle_hangs_over_the_map_until_it_is_decided_and_then_its_gains_fly_home()
    {
        var (army, camp) = MarchToCamp();
        ((GameMapState)_game.Screens.TopState!).MoveCameraOnTile(camp.Position, 0.1f);
        // Longer than the 0.1 seconds of the camera's movement, so the camp is in view before the
        // order is given.
        _game.Step(0.5);
        _game.Commands.Units!.Attack(army, camp.Position, true);
        // The order alone raises no sign; it comes in one of the steps that follow.
        Assert.Null(_player.Ui.FirstBattleFrameButton);
        _game.Until(() => _player.Ui.FirstBattleFrameButton != null, "the fight");

        var frame = _player.Ui.FramesLayerRoot.GetInChildren<GameAutoBattleFrame>()!;
        Assert.Equal((_game.World.Player.Name, "Bandits"), (frame.AttackerName.Text, frame.DefenderName.Text));
        Assert.InRange(frame.Balance.Value, 0.1f, 0.9f);
        var asked = new List<int>();
        _player.Ui.MapViewController.AutoBattleButtonClicked += asked.Add;
        frame.BattleButton.Click();
        // The click does two things: it reports the id of the battle through the event, and it
        // opens the battle state, which has to be left before the map can be watched again.
        Assert.Equal([_game.World.TaskManager.Battles.Single().Id], asked);
        _game.Await<GameAutoBattleState>().Exit();
        _game.Await<GameMapState>();

        // The end in the world is awaited before the gains, so that a wait that runs out tells
        // which of the two did not come.
        _game.Until(() => _game.World.TaskManager.Battles.IsEmpty, "the end");
        _game.Until(() => _player.Ui.FramesLayerRoot.GetInChildren<GameLootFrame>() != null, "the gains");
        Assert.Null(_player.Ui.FirstBattleFrameButton);
        Assert.Equal(NotificationIconId.Battle, _game.View<GameNotificationManagersHolder>().MiddleRight.View.Icon);
    }

    [Fact]
    public void The_frame_of_an_army_says_how_many_they_are_what_they_do_and_what_can_be_done()
    {
        var anchor = _player.Map.ObjectsTransform.AddChild("army");
        var frame = (GameUnitGroupFrame)_player.Ui.MapFrames.CreateUnitGroupFrame(anchor);
        var actions = new List<(int, UnitGroupFrameActionId)>();
        _player.Ui.UnitViewController.GroupFrameAction += args => actions.Add((args.GroupId, args.Action));
        // The 7 comes back as the group id in each of the actions gathered below.
        frame.SetGroupInfo(7, 1);
        Assert.Equal(1.1f, frame.GroupHeight, 0.001f);

        var size = frame.UnitCountFrame.Size;
        // A count of 0 stands for an unknown number and reads "??". 99 and 100 lie on both sides
        // of the step at which the frame grows to one and a half times its size, and the 50 after
        // them proves that it shrinks again.
        foreach (var (count, text, scale) in ((int, string, float)[])[(0, "??", 1), (99, "99", 1), (100, "100", 1.5f), (50, "50", 1)])
        {
            frame.SetUnitCount(count);
            Assert.Equal((text, scale * size), (frame.UnitCountText.Text, frame.UnitCountFrame.Size));
        }

        var army = _game.FindHero();
        frame.SetDebugInfo(army);
        Assert.Equal($"Group: {army.Id} (units: {army.Count}, user: {army.UserId})", frame.DebugInformation.Text);
        _player.Ui.ShowDisappearTextFrame(anchor, "Full", Theme.Bad);
        _player.Ui.ShowDisappearTextFrame(anchor, "Full", Theme.Bad);
        // The same text at the same anchor is not shown twice while the first one is still there.
        Assert.Single(_player.Ui.FramesLayerRoot.GetAllInChildren<GameDisappearTextFrame>());

        frame.SetUserName("Alvarin");
        Assert.Equal((true, false), (frame.UserIdentity.Active, frame.StatusFrame.Active));
        frame.SetUnitTask(UnitTaskTypeId.CaptureTile);
        // Name and status exclude each other: a task puts the status where the name was.
        Assert.Equal((false, true), (frame.UserIdentity.Active, frame.StatusFrame.Active));

        foreach (var mode in Enum.GetValues<UnitGroupFrameModeId>())
        {
            frame.Mode = mode;
            frame.GetButton(mode)?.Click();
            // Each mode shows its own button alone, and Default shows none, which is why the click
            // above allows for null.
            Assert.Equal(mode == UnitGroupFrameModeId.Default ? 0 : 1,
                Enum.GetValues<UnitGroupFrameModeId>().Count(each => frame.GetButton(each) is { IsVisible: true }));
        }
        // The order is that of the enum's values, through which the loop went, so renumbering them
        // changes this list. Attack stands here twice because two modes lead to the same action.
        Assert.Equal(
            [
                (7, UnitGroupFrameActionId.Merge), (7, UnitGroupFrameActionId.Attack), (7, UnitGroupFrameActionId.CaptureTile),
                (7, UnitGroupFrameActionId.ChoosingRealmLocation), (7, UnitGroupFrameActionId.Attack), (7, UnitGroupFrameActionId.Chat),
            ],
            actions);
    }

    [Fact]
    public void Texts_and_shields_follow_their_place_and_a_shield_goes_with_its_protection()
    {
        var anchor = _player.Map.ObjectsTransform.AddChild("way");
        var text = (GameSimpleTextFrame)_player.Ui.MapFrames.CreateSimpleTextFrame(anchor, new Vector3(0, 0.35f, 0));
        text.SetText("12 min");
        text.UpdateFrame();
        var place = text.Text.Rect.AnchoredPosition;
        anchor.Position += Vector3.UnitX;
        text.UpdateFrame();
        Assert.True(text.Text.Rect.AnchoredPosition.X > place.X + 100);

        // In a wider window it is seen elsewhere, though nothing has moved.
        place = text.Text.Rect.AnchoredPosition;
        // The anchor stays where it is, so a frame that recomputed its place only after a movement
        // of the anchor would fail here. This time a step of the game has to do the update, not a
        // call by hand.
        _game.Stage.Screen.Resize(1920, 720);
        _game.Step();
        Assert.True(text.Text.Rect.AnchoredPosition.X > place.X + 100);

        // It lasts three seconds: after the first two the shield is still there, after four it is
        // gone.
        var shield = new RealmBuffInfo { Type = RealmBuffId.Shield, CreateTime = _game.Clock.UnixNow, Timeout = 3 };
        var frame = (GameRealmBuffFrame)_player.Ui.MapFrames.CreateRealmBuffFrame(shield, anchor);
        _game.Step(2);
        Assert.True(frame.RealmShield.Active);
        _game.Step(2);
        Assert.False(frame.RealmShield.Active);
    }

    /// <summary>A text over a cell glides down the window while the map is scrolled, from beyond its upper edge to beyond the lower one.</summary>
    [Fact]
    public void What_hangs_over_the_map_keeps_clear_of_counters_and_dock_as_long_as_its_place_is_seen()
    {
        // The tap brings up the dock, and the second after it lets the dock reach its place before
        // its height is measured.
        _player.Tap(_game.World.Map.CapitalTile!);
        _game.Step(1);
        var anchor = _player.Map.ObjectsTransform.AddChild("place");
        var text = (GameSimpleTextFrame)_player.Ui.MapFrames.CreateSimpleTextFrame(anchor, default);
        text.SetText("Click again to march");
        _game.Step();
        var canvas = text.Text.Rect.Canvas!.Size;
        // The distance from the top of the canvas to the upper edge of the dock, while anchored
        // positions count upwards from the bottom. Hence the canvas.Y - middle below, which turns
        // a position into a distance from the top.
        var dock = canvas.Y - _player.Ui.Dock.Size.Y;
        var capital = _player.Map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(_game.World.Map.CapitalTile!));
        var (last, isHeld, hasLeft) = (float.NaN, false, false);
        for (var z = 12f; z > -5; z -= 0.02f)
        {
            anchor.WorldPosition = capital + new Vector3(0, 0, z);
            text.UpdateFrame();
            var seen = _player.Ui.MainCamera!.WorldToViewport(anchor.WorldPosition).Y * canvas.Y;
            var (middle, half) = (text.Text.Rect.AnchoredPosition.Y, text.Text.Rect.Height / 2);
            if (seen >= 0 && seen <= canvas.Y)
            {
                // Leaves 80 units free at the top for the counters and keeps the whole text above
                // the dock; half its height is counted in because the position is that of its
                // middle.
                Assert.InRange(canvas.Y - middle, 80 + half, dock - half + 0.1f);
                isHeld |= middle != seen;
            }
            else
            {
                // canvas.Y - dock is the height of the dock again, so the text must have sunk more
                // than 50 units below the dock's upper edge.
                hasLeft |= middle < canvas.Y - dock - 50;
            }
            // On the first pass last is NaN, and a comparison with NaN is false, so only real
            // neighbours in the glide are compared.
            Assert.False(MathF.Abs(middle - last) > 30, $"It jumps from {last} to {middle}");
            last = middle;
        }
        // Without this the loop could pass though the text was never held, or never let go.
        Assert.True(isHeld && hasLeft);
    }

    /// <summary>Held at the edge, it would be read as an attack on the land that is seen there.</summary>
    [Fact]
    public void The_sign_of_a_battle_goes_with_it_over_each_edge_of_the_window()
    {
        var (army, camp) = MarchToCamp();
        _game.Commands.Units!.Attack(army, camp.Position, true);
        _game.Until(() => !_game.World.TaskManager.Battles.IsEmpty, "the battle");
        var anchor = _player.Map.ObjectsTransform.AddChild("place");
        var frame = (GameAutoBattleFrame)_player.Ui.MapFrames.CreateAutoBattleUiFrame(_game.World.TaskManager.Battles.Single(), anchor, anchor);
        var middle = _player.Map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(_game.World.Map.CapitalTile!));
        foreach (var way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            for (var distance = 0f; distance < 15; distance += 0.1f)
            {
                var ground = middle + distance * way;
                // The anchor lies one tile height beneath the ground, but whether the sign must be
                // seen is judged by the ground itself.
                anchor.WorldPosition = ground - new Vector3(0, TileInfo.TileHeight, 0);
                frame.UpdateFrame();
                var seen = _player.Ui.MainCamera!.WorldToViewport(ground);
                // Outside the window it must be hidden, and well inside it must be shown; in
                // between, both are allowed. At (1.01, 0.5) it has to be gone, at (0.5, 0.5) it
                // has to be there, and at (0.05, 0.5) nothing is asked.
                if (seen is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 }) Assert.False(frame.MenuFrame.Active, $"It is shown for {seen}");
                // Beneath counters and buttons it may go before.
                else if (seen is { X: > 0.1f, Y: < 0.8f }) Assert.True(frame.MenuFrame.Active, $"It is not shown for {seen}");
            }
            // Proves that 15 units were far enough to cross this edge, so the checks for the
            // hidden sign did run.
            Assert.False(frame.MenuFrame.Active);
        }
    }

    /// <summary>Brings the player's army beside the nearest camp.</summary>
    private (UnitGroup Army, TileInfo Camp) MarchToCamp()
    {
        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id);
        var camp = _game.World.Map.Where(tile => tile.IsNeutralCamp).MinBy(tile => TileHelpers.GetTileDistance(tile.Position, army.Position))!;
        // Goes through the camp's neighbours, passing over missing ones, and takes the first free
        // neutral cell that has a path. The query is lazy, so no path is searched after that one.
        // If no cell can be reached, First throws.
        var path = Enumerable.Range(0, TileInfo.SidesCount)
            .Select(camp.GetNeighbor)
            .Where(tile => tile is { HasBuilding: false, IsNeutral: true })
            .Select(tile => _game.Commands.Pathfinder!.GetPath(army, tile!.Position, default))
            .First(path => path != null)!;
        // An empty path means that the army stands there already, and no order is needed.
        if (path.Length > 0) _game.Commands.Units!.Move(army, path);
        _game.Until(() => army.Task == null && TileHelpers.IsNeighborTiles(army.Position, camp.Position), "the army before the camp");
        return (army, camp);
    }
}
