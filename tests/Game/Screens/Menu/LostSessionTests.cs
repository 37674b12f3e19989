/*
 * Plays a whole game against simulated servers, breaks its session in one way per test, and checks
 * which screen the player sees and whether he gets back to a map. A test usually waits for a
 * screen, disturbs the servers through `Fault`, `ChangeAnswers`, `CutSockets` or the state of
 * their world, and waits for the screen that must follow. A disturbance has to be in place before
 * the request it concerns is asked, and be taken away before the click that starts a new try.
 * xUnit builds the class anew for each test case, so no case inherits the game, its faults or its
 * stack of screens from another.
 */
using System.Text.Json.Nodes;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Serialization;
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
        // `GameInfo.Instance` is set once the world begins to load, so the error strikes before
        // the test has waited for any map.
        _game.Until(() => GameInfo.Instance != null, "the world begins to load");
        _game.Api.OnTransportError();
        _game.Await<DisconnectDialogState>();
        // `Assert.Single` demands exactly one map in the stack: the dialog lies over a map, and
        // loading has not left a second one behind.
        Assert.IsType<GameMapState>(Assert.Single(_game.Screens.States, state => state is GameMapState));
        _game.Click(_game.View<DisconnectDialogBehaviour>().Reload);
        _game.Await<GameMapState>();
        Assert.True(_game.Api.IsConnected);
    }

    /// <summary>Then everything begins anew, if a dialog was closed before, and what was nearly done must not come in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_computer_that_sleeps_while_the_world_loads_shows_a_map_with_a_line(bool isConnected)
    {
        // A string from `Fault` takes the place of the server's answer, while null lets the
        // request through. Here the rules come back empty, which ends the first try in a message
        // box.
        _game.Servers.Fault = path => path.EndsWith("get-game-rules", StringComparison.Ordinal) ? "" : null;
        _game.Await<MessageBoxState>();
        _game.Step(0.5);
        var isNearlyOver = false;
        // This replaces the first fault, so the rules are answered again, and it also listens for
        // the request for the products. It must stand before the click on Ok, because that click
        // starts the new try.
        _game.Servers.Fault = path =>
        {
            isNearlyOver |= path.EndsWith("/internal-store/products", StringComparison.Ordinal);
            return null;
        };
        _game.Click(_game.View<MessageBoxBehaviour>().Ok);
        // The two cases choose the moment of sleep: false stops at the request for the products,
        // true waits until the line itself stands.
        _game.Until(() => isConnected ? _game.Api.IsConnected : isNearlyOver, "the last question, or the line");
        // No step lies between the two calls, so the game goes to sleep and wakes before it can do
        // anything else.
        _game.Stage.Pause(true);
        _game.Stage.Pause(false);
        // A hundred steps of 0.01 make 1 in all, cut finely so that whatever is left of the
        // interrupted login has many chances to run before the map is checked.
        for (var i = 0; i < 100; i++) _game.Step(0.01);
        _game.Await<GameMapState>();
        Assert.True(_game.Api.IsConnected);
    }

    [Fact]
    public void The_end_of_a_session_covers_the_loss_of_the_realm()
    {
        _game.Await<GameMapState>();
        _game.Servers.World.Player.State = UserStateId.WorldRealmDestroyed;
        // Changing the state alone tells the game nothing; the push carries it to the player.
        _game.Servers.World.Users.Push(_game.Servers.World.Player);
        _game.Await<DisconnectDialogState>();
        // Both calls come without a step between them. The stack then holds two dialogs, the one
        // about the realm and one about the session, so the second reason adds no third.
        _game.Api.EventHandler!.Disconnect("disconnect.inactivity", 0);
        _game.Api.EventHandler.Disconnect("disconnect.no_internet_connection", 0);
        _game.Step(1);
        var end = _game.View<DisconnectDialogBehaviour>();
        Assert.Equal(2, _game.Screens.States.Count(state => state is DisconnectDialogState));
        // The dialog found now offers Reload, which shows that the end of the session lies above
        // the news of the realm.
        Assert.True(end.Reload.IsVisible);
        _game.Click(end.Reload);
        _game.Await<GameMapState>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_that_gives_no_reason_is_told_as_a_failure(bool isEmpty)
    {
        _game.Await<GameMapState>();
        var world = _game.Servers.World;
        // The two cases are a reason that is there but empty, and a body without that key. Both
        // must end in the same general text.
        lock (world.Gate) world.Push("Disconnect", isEmpty ? new JsonBody().Add("reason", "") : new JsonBody());
        _game.Await<DisconnectDialogState>();
        Assert.StartsWith("Something went wrong", _game.View<DisconnectDialogBehaviour>().MessageDescription.Text);
    }

    [Fact]
    public void A_world_that_ends_while_the_line_is_broken_still_hands_out_its_chest()
    {
        _game.Await<GameMapState>();
        // The line is cut before the world ends, so the end falls into the time without a
        // connection and the game has to learn of it afterwards.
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
        // `Fault` serves as a hook here and spoils nothing: it ends the world at the moment the
        // given path is asked for, then returns null, so that very request still gets its ordinary
        // answer. The four paths put the end at four different points of the login.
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

    /// <summary>Some servers leave the player in a world that has ended, so that he can look round there once more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_chest_of_a_world_is_opened_once_however_long_the_servers_name_it(bool isToldAtLogin)
    {
        // When the login is not to tell, the flag starts as true, so the notification is never
        // added and only `isFinished` in the world's info gives the end away.
        var isHeard = !isToldAtLogin;
        _game.ChangeAnswers((path, answer) =>
        {
            // The login names the end until the game asks to clear its notifications, so a later
            // login is silent. Returning null keeps the answer with the changes made to it; a
            // string replaces it whole.
            isHeard |= path.EndsWith("/clear-user-notifications", StringComparison.Ordinal);
            if (path.EndsWith("/login", StringComparison.Ordinal) && !isHeard) answer["data"]!["user"]!["notifications"] = new JsonArray("WorldFinished");
            if (path.EndsWith("/game/world/get-info", StringComparison.Ordinal)) answer["data"]!["isFinished"] = true;
            return path.EndsWith("/get-finish-info", StringComparison.Ordinal) ? """{"success":true,"data":{"rewards":{"xp":5}}}""" : null;
        });
        _game.Await<WorldFinishDialogState>();
        _game.Step(0.5);
        _game.Click(_game.View<WorldFinishDialogBehaviour>().Open);
        _game.Step(1);
        // The reward has a button of its own inside the dialog, and `Single` fails if there is not
        // exactly one such content.
        _game.Click(_game.View<WorldFinishDialogBehaviour>().Host.GetAllInChildren<WorldFinishContentBehaviour>().Single().Button);

        // On the map he reads why nothing goes on there.
        _game.Await<MessageBoxState>();
        Assert.IsType<GameMapState>(_game.Screens.States[0]);
        _game.Click(_game.View<MessageBoxBehaviour>().Ok);
        // The servers still call the world finished when the game connects again. After a step of
        // 30 the map must still be on top, otherwise the chest would have come a second time.
        _game.CutSockets();
        _game.Step(30);
        Assert.IsType<GameMapState>(_game.Screens.TopState);
        Assert.Equal("0s left", _game.View<GameUiBehaviour>().Host.GetInChildren<GameHud>(true)!.RemainingTimeOfWorld.Text);
    }

    /// <summary>
    /// One answer refuses, the other succeeds but holds no rewards. Neither gives the dialog
    /// anything to hand out, so the player must reach the map.
    /// </summary>
    [Theory]
    [InlineData("""{"success":false,"message":"Nobody knows any more"}""")]
    [InlineData("""{"success":true,"data":{"player":{"id":1,"realmInfo":{"rank":30}}}}""")]
    public void An_end_without_a_reward_keeps_nobody_out_of_the_game(string finish)
    {
        var isHeard = false;
        _game.ChangeAnswers((path, answer) =>
        {
            isHeard |= path.EndsWith("/clear-user-notifications", StringComparison.Ordinal);
            if (path.EndsWith("/login", StringComparison.Ordinal) && !isHeard) answer["data"]!["user"]!["notifications"] = new JsonArray("WorldFinished");
            return path.EndsWith("/get-finish-info", StringComparison.Ordinal) ? finish : null;
        });
        _game.Await<GameMapState>();
    }

    [Fact]
    public void Whoever_came_at_the_second_try_is_told_when_the_line_breaks()
    {
        _game.Await<GameMapState>();
        _game.LeaveWorld();
        _game.Click(_game.View<QuiltarStartBehaviour>().World);
        _game.Servers.Fault = path => path.EndsWith("get-game-rules", StringComparison.Ordinal) ? "" : null;
        _game.Click(_game.FindWorld("Brindlemor").ClickArea);
        _game.Await<WorldInfoDialogState>();
        // The button is clicked only after the page has finished its opening animation; the cast
        // holds because the line before waited for that state.
        _game.Until(() => ((WorldInfoDialogState)_game.Screens.TopState!).IsShowAnimationFinished, "the page of the world");
        _game.Click(_game.View<WorldInfoSubstateBehaviour>().PlayButton);
        _game.Await<MessageBoxState>();
        _game.Step(0.5);
        _game.Servers.Fault = null;
        _game.Click(_game.View<MessageBoxBehaviour>().Ok);
        _game.Await<GameMapState>();

        // From here each request is answered with nothing. The dialog must appear although this
        // session began with a failed try.
        _game.Servers.Fault = _ => "";
        _game.Await<DisconnectDialogState>();
    }

    /// <summary>The servers have done it, but their answer is no answer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_beginning_of_which_nobody_can_read_is_seen_all_the_same(bool isHungUp)
    {
        _game.Await<GameMapState>();
        _game.Open<MainMenuState>(new MainMenuState.PushParams());
        _game.Await<QuiltarPauseSubstate>();
        _game.Step();
        _game.ChangeAnswers((path, _) =>
        {
            // Only the reset is spoiled; null leaves the other answers alone. With `isHungUp` the
            // sockets break as well, just before the empty answer goes out.
            if (!path.EndsWith("game-reset", StringComparison.Ordinal)) return null;
            if (isHungUp) _game.Servers.CutSockets();
            return "";
        });
        _game.View<QuiltarPauseBehaviour>().Reset.Click();
        _game.Await<MessageBoxState>();
        _game.View<MessageBoxBehaviour>().RedOk.Click();
        _game.Await<GameMapState>();
        // The state comes from the world loaded afterwards, so it proves that the reset took
        // effect although its answer could not be read.
        Assert.Equal(UserStateId.WorldInitRealmLocation, _game.World.Player.State);
    }

    [Fact]
    public void A_map_that_cannot_be_opened_gives_way_to_a_new_try()
    {
        _game.Until(() => GameInfo.Instance != null, "the world begins to load");
        // The scene is swapped after loading has begun but before the map is built, so the failure
        // comes at the last step of the way in.
        _game.Stage.Scenes.Register("GameMap", SceneObject () => throw new InvalidDataException("the map is broken"));
        _game.Await<MessageBoxState>();
        Assert.IsType<MainMenuState>(_game.Screens.States[0]);
        // The working scene must be back before Ok is clicked, or the new try would throw again.
        _game.Stage.Scenes.Register("GameMap", GameMapScene.Build);
        _game.View<MessageBoxBehaviour>().Ok.Click();
        _game.Await<GameMapState>();
        Assert.Contains(_game.Errors, error => error.Contains("the map is broken"));
    }
}
