/*
 * Runs the whole game on its map screen and checks the frame with name, shield and chat button
 * that hangs at another player's capital. The test moves the camera, changes the neighbour's
 * record or the active view, steps the game and then searches the loaded scenes anew for frames.
 * The steps build on one another, so their order matters.
 */
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

public sealed class CapitalFrameTests
{
    [Fact]
    public void A_neighbours_name_hangs_at_his_gate_while_his_capital_is_in_sight()
    {
        using var game = new TestGame();
        game.EnterWorld();
        game.LoadContent();
        TavroAppRoot.AppTools!.StateManager.PushState<GameMapState>();
        game.Step(1);
        var screen = (GameMapState)TavroAppRoot.AppTools.StateManager.ActiveState!;
        var map = screen.ResolveDependency<IQuiltarMapView>()!;
        var neighbour = game.World.Users[2];
        Assert.Empty(Frames());

        LookAt(neighbour.Realm.CapitalPosition);
        var frame = Assert.Single(Frames());
        Assert.Equal(neighbour.Name, frame.UserName.Text);
        var asked = 0;
        frame.Clicks.CapitalChatButtonClicked += userId => asked = userId;
        frame.ChatButton.Click();
        Assert.Equal(neighbour.Id, asked);

        // His news is seen at once, although nobody moves the map; and a shield ends by itself.
        var now = game.Clock.UnixNow;
        var realm = new UserRealmInfo { UserId = neighbour.Id, Capital = neighbour.Realm.CapitalPosition, Buffs = [new(RealmBuffId.Shield, now, 2)] };
        // Version and timestamp both go one above those the neighbour has, which marks the record
        // as later news.
        game.World.Users.AddOrUpdate(
            new UserInfoData { Id = neighbour.Id, Version = neighbour.Version + 1, Name = "Orsolt", RealmInfo = realm }, neighbour.Timestamp + 1);
        game.Step();
        // This is still the frame found before the update: it has to change in place and not be
        // replaced.
        Assert.Equal(("Orsolt", true), (frame.UserName.Text, frame.RealmShieldIcon.Active));
        game.Step(3);
        Assert.False(frame.RealmShieldIcon.Active);

        // The frame gives way while its own cell is the active view, and returns once no view is
        // active.
        map.ActiveView = map.GetView(neighbour.Realm.CapitalPosition);
        game.Step();
        Assert.Empty(Frames());
        map.ActiveView = null;
        game.Step();
        Assert.Single(Frames());

        // His palace stands only after his name does.
        var next = game.World.Users[3].Realm.CapitalPosition;
        LookAt(next);
        Assert.Equal(map.GetView(next)!.Building.RoofOffset, Assert.Single(Frames()).RoofTopY, 0.01f);

        LookAt(game.World.Map.CapitalTileId);
        Assert.Empty(Frames());
        Assert.Empty(game.Errors);

        // The steps after the move give the camera time to arrive and the frames time to appear or
        // go.
        void LookAt(TileId tileId)
        {
            screen.MoveCameraOnTile(tileId, 0.1f);
            game.Step(2);
        }

        List<GameStrongholdTileFrame> Frames() =>
            [.. game.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<GameStrongholdTileFrame>())];
    }
}
