using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>However a session ends, the player reads why and finds the way back.</summary>
public sealed class LostSessionTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_line_that_breaks_while_the_world_loads_is_told_on_its_map()
    {
        _game.Until(() => GameInfo.Instance != null, "the world begins to load");
        _game.Api.OnTransportError();
        _game.Await<DisconnectDialogState>();
        Assert.IsType<GameMapState>(Assert.Single(_game.Screens.States, state => state is GameMapState));
        _game.Click(_game.View<DisconnectDialogBehaviour>().Reload);
        _game.Await<GameMapState>();
        Assert.True(_game.Api.IsConnected);
    }

    [Fact]
    public void The_end_of_a_session_covers_the_loss_of_the_realm()
    {
        _game.Await<GameMapState>();
        _game.Servers.World.Player.State = UserStateId.WorldRealmDestroyed;
        _game.Servers.World.Users.Push(_game.Servers.World.Player);
        _game.Await<DisconnectDialogState>();
        _game.Api.EventHandler!.Disconnect("disconnect.inactivity", 0);
        _game.Api.EventHandler.Disconnect("disconnect.no_internet_connection", 0);
        _game.Step(1);
        var end = _game.View<DisconnectDialogBehaviour>();
        Assert.Equal(2, _game.Screens.States.Count(state => state is DisconnectDialogState));
        Assert.True(end.Reload.IsVisible);
        _game.Click(end.Reload);
        _game.Await<GameMapState>();
    }

    [Fact]
    public void A_world_that_ends_while_the_line_is_broken_still_hands_out_its_chest()
    {
        _game.Await<GameMapState>();
        _game.CutSockets();
        lock (_game.Servers.World.Gate) _game.Servers.World.Ending.Finish();
        _game.Await<WorldFinishDialogState>();
    }

    /// <summary>However late that is while the player comes, he is not left on a dead map.</summary>
    [Theory]
    [InlineData("assets.json")]
    [InlineData("/game/world/login")]
    [InlineData("/game/realm/get-game-rules")]
    [InlineData("/game/user/contacts")]
    public void A_world_that_ends_during_the_login_still_hands_out_its_chest(string path)
    {
        _game.Servers.Fault = asked =>
        {
            if (asked.Contains(path))
            {
                lock (_game.Servers.World.Gate) _game.Servers.World.Ending.Finish();
            }
            return null;
        };
        _game.Await<WorldFinishDialogState>();
    }

    /// <summary>The servers have done it, but their answer is no answer.</summary>
    [Fact]
    public void A_new_beginning_of_which_nobody_can_read_is_seen_all_the_same()
    {
        _game.Await<GameMapState>();
        _game.Open<MainMenuState>(new MainMenuState.PushParams());
        _game.Await<QuiltarPauseSubstate>();
        _game.Step();
        _game.Servers.Line = async (context, answer) =>
        {
            var line = context.Response.Body;
            var isSpoiled = context.Request.Path.Value!.EndsWith("game-reset", StringComparison.Ordinal);
            if (isSpoiled) context.Response.Body = Stream.Null;
            await answer();
            context.Response.Body = line;
            if (isSpoiled) context.Response.ContentLength = 0;
        };
        _game.View<QuiltarPauseBehaviour>().Reset.Click();
        _game.Await<MessageBoxState>();
        _game.View<MessageBoxBehaviour>().RedOk.Click();
        _game.Await<GameMapState>();
        Assert.Equal(UserStateId.WorldInitRealmLocation, _game.World.Player.State);
    }

    [Fact]
    public void A_map_that_cannot_be_opened_gives_way_to_a_new_try()
    {
        _game.Until(() => GameInfo.Instance != null, "the world begins to load");
        _game.Stage.Scenes.Register("GameMap", SceneObject () => throw new InvalidDataException("the map is broken"));
        _game.Await<MessageBoxState>();
        Assert.IsType<MainMenuState>(_game.Screens.States[0]);
        _game.Stage.Scenes.Register("GameMap", GameMapScene.Build);
        _game.View<MessageBoxBehaviour>().Ok.Click();
        _game.Await<GameMapState>();
        Assert.Contains(_game.Errors, error => error.Contains("the map is broken"));
    }
}
