/*
 * Runs the whole game in a TestGame and looks at the screens and the connection after a start, a
 * pause and an end. TavroAppRoot holds the running game in static members, so each test disposes
 * its game before another may start.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.Game.App;
using Brindlemor.Game.App.Phone;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.Screens.Map;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class AppRootTests
{
    private static TavroAppStateManager Screens => (TavroAppStateManager)TavroAppRoot.AppTools!.StateManager;

    [Fact]
    public void The_whole_game_starts_and_ends_twice_in_a_row()
    {
        for (var i = 0; i < 2; i++)
        {
            using var game = new TestGame();
            game.Await<GameMapState>();
            // What the first round leaves behind in static state would show up in the second, as a
            // further screen or an error.
            Assert.Single(Screens.States);
            Assert.Empty(game.Errors);
        }
        Assert.False(TavroAppRoot.IsCreated);
    }

    /// <summary>
    /// Only the first row, with neither a lock nor a login under way, leads back to the menu.
    /// </summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void After_a_sleep_the_player_comes_back_to_the_menu_unless_something_must_go_on(bool isLocked, bool isSharing, bool comesBack)
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        // With a box above the map there are two screens, so the end tells a return to the menu
        // from a stack left as it was.
        TavroAppRoot.AppTools!.MessageBox("text", "title", PopupMessageTypeId.Info);
        game.Step(1);
        Assert.Equal(2, Screens.States.Count);
        Assert.True(game.Api.IsConnected);

        var heard = new List<bool>();
        AppRoot.ApplicationPauseEvent += heard.Add;
        AppRoot.LockReloadOnPause(isLocked);
        var network = Resolve<FacebookController>();
        network.Network.Staged = _ => new SocialAnswer();
        // The login starts right before the pause with no frame in between.
        if (isSharing) network.Login();

        game.Stage.Pause(true);
        // The pause cuts the connection in all three cases. Only where the player stays in the
        // game must it be back after the next step.
        Assert.DoesNotContain(game.Api.Sockets, socket => socket.IsConnected);
        game.Stage.Pause(false);
        game.Step(1);
        Assert.Equal([true, false], heard);
        Assert.Equal(comesBack ? ["MainMenu"] : ["GameMap", "MessageBoxState"], Screens.States.Select(screen => screen.Name));
        Assert.Equal(!comesBack, game.Api.IsConnected);
    }

    private static T Resolve<T>()
        where T : class => TavroAppRoot.RootDependencyResolver!.Resolve<T>()!;
}
