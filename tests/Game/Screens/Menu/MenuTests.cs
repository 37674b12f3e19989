/*
 * Walks through the menus as a player does, with pointer, wheel and clicks, from the first
 * agreement to leaving a world, and through the failures that can stop him on the way. Each test
 * owns its `TestGame` and disposes of it at the end. `Await` and `Until` run the game until a
 * state or condition is reached, and `Step` gives it time in between, often so that a dialog
 * settles before it is clicked. Simulated servers answer the game; `Fault` replaces chosen answers
 * until it is set to null, which must happen before the click that tries again.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Audio;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>The ways into a world and out of it, as a player goes them with the mouse.</summary>
public sealed class MenuTests
{
    [Fact]
    public void A_new_player_accepts_the_agreement_comes_into_the_world_and_leaves_it_in_every_way()
    {
        using var game = new TestGame(isNew: true);
        game.Await<QuiltarUserAgreementSubstate>();
        game.Step(1);
        var agreement = game.View<QuiltarUserAgreementBehaviour>();
        // The first click comes before the text has been read to its end and must have no effect:
        // there is still no global player afterwards.
        game.Click(agreement.Accept);
        Assert.Null(GameInfo.GlobalPlayer);
        // The wheel turns whatever lies under the pointer, so the pointer has to be over the list
        // first.
        game.Point(agreement.List.View);
        // Forty notches downwards, each with its own step, are enough to reach the end of the
        // agreement; only then does the same button work.
        for (var i = 0; i < 40; i++) Turn(-1);
        game.Step(1);
        game.Click(agreement.Accept);
        game.Await<QuiltarStartSubstate>();
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.ChooseWorld("Brindlemor");
        // Only the map is left in the stack; no menu or dialog of the way in remains beneath or
        // above it.
        Assert.Single(game.Screens.States);

        // Home, and back into the world that waits.
        var world = game.World;
        OpenMenu();
        game.Click(game.View<QuiltarPauseBehaviour>().Continue);
        game.Await<GameMapState>();
        // The very same object shows that the world was waiting and was not loaded a second time.
        Assert.Same(world, game.World);

        // Begin anew.
        OpenMenu();
        game.Click(game.View<QuiltarPauseBehaviour>().Reset);
        // A refused question leads back to the pause page and leaves the realm as it was; the
        // second click on Reset asks again.
        Answer(box => box.Cancel);
        game.Await<QuiltarPauseSubstate>();
        game.Click(game.View<QuiltarPauseBehaviour>().Reset);
        Answer(box => box.RedOk);
        game.Await<GameMapState>();
        // The state shows the new beginning on the servers, the flag that the game itself knows it
        // loaded after a reset.
        Assert.Equal(
            (UserStateId.WorldInitRealmLocation, true), (game.World.Player.State, game.Root.ResolveDependency<IGameSettings>()!.IsWorldLoadedAfterReset));

        // Leave for good, and choose a world again.
        OpenMenu();
        game.Click(game.View<QuiltarPauseBehaviour>().Exit);
        Answer(box => box.RedOk);
        game.Await<QuiltarStartSubstate>();
        // Exit gives the world up entirely, whereas Continue found it still there, so a world has
        // to be chosen again.
        Assert.Null(GameInfo.Instance);
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.ChooseWorld("Brindlemor");
        Assert.Empty(game.Errors);

        void Turn(float notches)
        {
            game.Stage.Input.TurnWheel(notches);
            game.Step();
        }

        void OpenMenu()
        {
            // Goes by way of the settings and their Home button, so it needs a map beneath; the
            // last step lets the page settle before a button is clicked.
            game.Open<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
            game.Click(game.View<SettingsBehaviour>().Home);
            game.Await<QuiltarPauseSubstate>();
            game.Step(0.5);
        }

        // Takes a function instead of a button, because the box and its buttons exist only after
        // the wait.
        void Answer(Func<MessageBoxBehaviour, Button> button)
        {
            game.Await<MessageBoxState>();
            game.Click(button(game.View<MessageBoxBehaviour>()));
        }
    }

    [Fact]
    public void Settings_change_the_music_at_once_and_the_language_after_a_question()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        game.Open<SettingsState>();
        var view = game.View<SettingsBehaviour>();
        var audio = game.Root.ResolveDependency<IAudioManager>()!;
        // These are the values of a fresh game. They must be known first, so that the changes
        // below are seen to come from the clicks.
        Assert.Equal((0.1f, 0.2f, 2), (audio.MusicVolume, audio.SoundVolume, Chosen()));

        // The pointer goes to 80 percent of the slider's width. The value is checked between 0.7
        // and 0.9, since the handle need not match the pixel exactly.
        game.Stage.Input.MovePointer(TestScreen.PixelOf(view.MusicVolume, across: 0.8f));
        Press();
        Assert.InRange(audio.MusicVolume, 0.7f, 0.9f);
        // The preference is compared while the settings are still open, so the volume is stored at
        // once and not on closing.
        Assert.Equal(audio.MusicVolume, game.Stage.Preferences.GetFloat("TavroApp.MusicVolumeLevel"));
        game.Click(view.ShadowsQuality.Toggles[0]);
        Assert.Equal((ShadowsQualityId.None, 0), (game.Root.ResolveDependency<IGameSettings>()!.ShadowsQuality, Chosen()));

        // Refusal comes first, because agreement leaves the settings for a new login and the list
        // could not be used again.
        foreach (var agrees in new[] { false, true })
        {
            game.Click(view.Language);
            // The open list must offer exactly one visible entry; `Assert.Single` both checks this
            // and hands over the entry to click.
            game.Click(Assert.Single(view.Language.Items, item => item.IsVisible).Button);
            // The caption stays on the old language while the question is open, so choosing alone
            // changes nothing.
            Assert.Equal("English", view.Language.Caption.Text);
            game.Await<MessageBoxState>();
            var box = game.View<MessageBoxBehaviour>();
            game.Click(agrees ? box.Ok : box.Cancel);
            if (!agrees) game.Await<SettingsState>();
        }
        game.Await<QuiltarLoginSubstate>();
        // The login page already speaks the new language, before the map has been loaded again.
        Assert.Equal("Загрузка", game.View<QuiltarLoginBehaviour>().Caption.Text);
        game.Await<GameMapState>();
        Assert.Empty(game.Errors);

        // Gives the position of the toggle that is on, or -1 if none is.
        int Chosen() => view.ShadowsQuality.Toggles.ToList().FindIndex(toggle => toggle.IsOn);

        void Press()
        {
            // Moving, pressing and releasing each get a step of their own, so the game sees them
            // one after the other and not as a single change.
            game.Step();
            game.Stage.Input.Press(Brindlemor.Engine.Input.MouseButton.Left);
            game.Step();
            game.Stage.Input.Release(Brindlemor.Engine.Input.MouseButton.Left);
            game.Step();
        }
    }

    /// <summary>
    /// The path is only a part of the address, so one row can strike several requests. The answers
    /// cover silence, refusal and unreadable content, and each of them must lead to the same box.
    /// </summary>
    [Theory]
    [InlineData("/main/main/login", "")]
    [InlineData("/main/main/login", """{"success":false,"message":"You are not welcome here"}""")]
    [InlineData("assets.json", "[]")]
    [InlineData("assetbundles/", "this is no bundle")]
    [InlineData("/game/world/login", """{"success":false,"message":"The world is full"}""")]
    [InlineData("/map/", "1;2;meadow")]
    [InlineData("/map/", "")]
    [InlineData("/game/realm/get-game-rules", "")]
    public void Whatever_fails_on_the_way_ends_in_a_message_and_another_try(string path, string answer)
    {
        using var game = new TestGame();
        game.Servers.Fault = asked => asked.Contains(path) ? answer : null;
        game.Await<MessageBoxState>();
        var box = game.View<MessageBoxBehaviour>();
        Assert.Equal("That didn’t work", box.Title.Text);
        // The servers are healed before Ok is clicked, because the click begins the new try at
        // once.
        game.Servers.Fault = null;
        game.Click(box.Ok);
        game.Await<GameMapState>();
        Assert.Single(game.Screens.States);
    }

    [Fact]
    public void Whoever_is_refused_by_a_chosen_world_can_go_back_to_the_main_server()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        // Collects each path asked from here on, so that the test can tell which servers were
        // spoken to.
        var asked = new List<string>();
        game.Servers.Fault = path =>
        {
            asked.Add(path);
            return path.Contains("/game/world/login") ? """{"success":false,"message":"The world is full"}""" : null;
        };
        game.Screens.PopAll();
        // With a server address given, the menu logs in directly to that world and leaves the main
        // server out.
        game.Screens.PushState<MainMenuState>(new MainMenuState.PushParams { LoginParams = new() { ServerUrl = game.Servers.Site.Address } });
        game.Await<MessageBoxState>();
        game.Click(game.View<MessageBoxBehaviour>().Ok);
        // One request comes from opening the menu, the second from Ok. Waiting for it makes sure
        // that the next box belongs to the second try and is not the first one still closing.
        game.Until(() => asked.Count(path => path.Contains("/game/world/login")) == 2, "a second try");
        game.Step(1);
        game.Await<MessageBoxState>();
        // Must be checked before Cancel, which leads back to the main server.
        Assert.DoesNotContain(asked, path => path.Contains("/main/login"));
        game.Servers.Fault = null;
        game.Click(game.View<MessageBoxBehaviour>().Cancel);
        game.Await<GameMapState>();
        Assert.NotNull(GameInfo.GlobalPlayer);
    }

    [Fact]
    public void The_menu_over_the_map_comes_back_after_the_settings_and_leads_back_into_the_realm()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        game.Open<PauseMenu>(new PauseMenu.PushParams(UserStateId.WorldDefault, null));
        game.Step(0.5);
        game.Click(game.View<PauseMenuBehaviour>().Settings);
        game.Await<SettingsState>();
        game.Step(0.5);
        game.Click(game.View<SettingsBehaviour>().Close);
        game.Await<PauseMenu>();
        game.Step(0.5);
        var menu = game.View<PauseMenuBehaviour>();
        // In the ordinary state of a world the menu offers to continue, and the button that stands
        // for a reset alone stays hidden.
        Assert.Equal((true, false), (menu.Continue.IsVisible, menu.ResetOnly.IsVisible));
        game.Click(menu.Exit);
        game.Await<MessageBoxState>();
        game.Click(game.View<MessageBoxBehaviour>().Cancel);
        game.Await<PauseMenu>();
        // The menu taken before the question is used again: the box lay over it and did not
        // replace it.
        game.Click(menu.Continue);
        game.Await<GameMapState>();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_computer_that_wakes_while_a_realm_is_given_up_leaves_nothing_over_the_menu()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        game.Open<PauseMenu>(new PauseMenu.PushParams(UserStateId.WorldDefault, null));
        game.Step(0.5);
        game.Click(game.View<PauseMenuBehaviour>().Reset);
        var question = game.Await<MessageBoxState>();
        game.Step(0.5);
        // The answer is given directly and not by a click, so no step passes between it and the
        // sleep, and the computer wakes in the middle of giving up the realm.
        question.Exit(PopupCommandId.Ok);
        game.Stage.Pause(true);
        game.Stage.Pause(false);
        game.Await<GameMapState>();
        // A dialog that comes late would appear during this step and take the place of the map on
        // top.
        game.Step(1);
        Assert.IsType<GameMapState>(game.Screens.TopState);
    }

    [Fact]
    public void An_old_game_is_sent_to_the_store_and_tries_again()
    {
        using var game = new TestGame();
        game.Servers.Fault = path => path.Contains("/main/main/login") ? """{"success":false,"message":"error.client_outdate"}""" : null;
        Button? update = null;
        // The notice is looked for by the text of its button in all canvases, not awaited as a
        // state. The assignment inside the condition keeps the button for the click below.
        game.Until(() => (update = Buttons().FirstOrDefault(button => button.Text == "Open the download page")) != null, "the way to the store");
        game.Servers.Fault = null;
        game.Step(0.5);
        game.Click(update!);
        game.Await<GameMapState>();

        // Evaluated anew at each pass of the wait, so buttons that appear later are found too.
        IEnumerable<Button> Buttons() => game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Button>());
    }

    [Fact]
    public void While_the_servers_rest_the_game_waits_and_comes_back_by_itself()
    {
        using var game = new TestGame();
        var player = game.Servers.Player.Account;
        player.Notifications = [UserNotificationId.Maintenance];
        game.Await<QuiltarMaintenanceSubstate>();
        // A long step during which the notice stands. Afterwards it is taken away on the servers
        // only, and nothing is clicked: the game must ask again by itself.
        game.Step(30);
        player.Notifications = null;
        game.Await<GameMapState>();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_happened_meanwhile_is_told_one_after_the_other_before_the_world_opens()
    {
        using var game = new TestGame();
        var player = game.Servers.Player.Account;
        // The order here is the order of the dialogs expected below. No conqueror is named, hence
        // the unknown enemy in the second heading.
        player.Notifications = [UserNotificationId.Disconnected, UserNotificationId.RealmDestroyed];
        foreach (var (caption, heading) in new[] { ("You were away", "What happened"), ("Your realm has fallen", "An unknown enemy") })
        {
            game.Await<DisconnectDialogState>();
            // Even after a long step the dialog must still be the same one: it waits for the
            // player and does not give way to the next.
            game.Step(10);
            var dialog = game.View<DisconnectDialogBehaviour>();
            Assert.Equal((caption, heading), (dialog.Header.Text, dialog.MessageCaption.Text));
            game.Click(dialog.Ok);
            // Gives the closed dialog time to go, so that the next wait does not find it again.
            game.Step(0.5);
        }
        game.Await<GameMapState>();
        Assert.Single(game.Screens.States);
        Assert.Empty(game.Errors);
    }
}
