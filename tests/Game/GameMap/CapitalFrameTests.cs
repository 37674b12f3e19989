using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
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

        map.ActiveView = map.GetView(neighbour.Realm.CapitalPosition);
        game.Step();
        Assert.Empty(Frames());
        map.ActiveView = null;
        game.Step();
        Assert.Single(Frames());

        LookAt(game.World.Map.CapitalTileId);
        Assert.Empty(Frames());
        Assert.Empty(game.Errors);

        void LookAt(TileId tileId)
        {
            screen.MoveCameraOnTile(tileId, 0.1f);
            game.Step(2);
        }

        List<GameStrongholdTileFrame> Frames() =>
            [.. game.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<GameStrongholdTileFrame>())];
    }
}
