/*
 * Holds two tables that pair a name with an action bringing a running game to one screen of the
 * menu or one dialog. Simple entries push a state straight onto the stack; others go through the
 * helpers below, which open the menu or a profile, wait for it and then set a page or click
 * further. Many read `game.World` or the map, so a world must be loaded before they run. The
 * entries of `Last` belong after those of `All`, because they leave a game in which no other
 * screen can be opened.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.App.Phone;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>The menu with its pages, and the boxes that any screen may open.</summary>
internal static class MenuScreens
{
    private const string Enemy = "Konstantin the Uncommonly Patient";

    /// <summary>
    /// An entry may return as soon as its state is pushed, so whoever runs it has to step the game
    /// before looking at the screen. An entry that changes the servers' world must put it back for
    /// those after it.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("user-agreement", game => OpenInMenu<QuiltarUserAgreementSubstate>(
            game, new QuiltarUserAgreementSubstate.PushParams("Game.ReadEULA", typeof(QuiltarLoginSubstate), [game.Resources]))),
        ("main-menu", game => OpenInMenu<QuiltarStartSubstate>(game, game.Resources)),
        ("main-menu-return", OpenMenu),
        ("main-menu-realm-lost", game =>
        {
            // The realm is lost only on the servers' word, so the dialog and its way to the menu
            // are the real ones.
            Tell(game, UserStateId.WorldRealmDestroyed);
            game.Await<DisconnectDialogState>();
            game.View<DisconnectDialogBehaviour>().Menu.Click();
            game.Await<QuiltarPauseSubstate>();
            // The player is set back to the ordinary state, so the screens opened later do not
            // meet a fallen realm.
            Tell(game, UserStateId.WorldDefault);
        }),
        ("worlds", OpenWorlds),
        ("world-play", game =>
        {
            OpenWorlds(game);
            // The list needs time to fill and settle before one of its worlds can be clicked.
            game.Step(1);
            // Counted from zero, this is the fifth entry, so the servers must offer at least five
            // worlds.
            game.Click(game.View<QuiltarWorldSelectionBehaviour>().GetElementAt(4).ClickArea);
            game.Await<WorldInfoDialogState>();
        }),
        ("world-info", game => game.Screens.PushState<WorldInfoDialogState>(game.World.World)),
        ("world-finish", OpenFinish),
        ("world-finish-reward", game =>
        {
            OpenFinish(game);
            game.Await<WorldFinishDialogState>();
            // The chest is clicked after a short step, as in the tests of the lost session, so
            // that the dialog has had time to appear.
            game.Step(0.5);
            game.Click(game.View<WorldFinishDialogBehaviour>().Open);
        }),
        ("welcome", game => game.Screens.PushState<WelcomeDialogSate>()),
        ("level-up", game => game.Screens.PushState<UserLevelUpDialog>(new UserLevelUpDialog.PushParams { ReachedLevel = 13 })),
        ("profile", game =>
        {
            OpenProfile(game, game.World.Player);
            // Only the field is filled in; nothing is sent, so the player keeps his name.
            game.View<UserProfileBehaviour>().UserNameField.Text = "Alvarin the Bold";
        }),
        ("profile-other", game => OpenProfile(game, game.World.Users.First(user => user.IsEnemy))),
        ("profile-menu", game =>
        {
            // The profile is pushed over the start page and shows the global player, who is there
            // only after a login to the main server.
            OpenInMenu<QuiltarStartSubstate>(game, game.Resources);
            game.Screens.PushState<UserProfileState>(new UserProfileState.PushParams(GameInfo.GlobalPlayer!, null, null, null));
        }),
        ("avatar-picker", game =>
        {
            OpenProfile(game, game.World.Player);
            game.Click(game.View<UserProfileBehaviour>().ChangeAvatar);
        }),
        ("emblem-picker", game =>
        {
            OpenProfile(game, game.World.Player);
            game.Click(game.View<UserProfileBehaviour>().ChangeEmblem);
        }),
        ("account-binding", game =>
        {
            OpenProfile(game, game.World.Player);
            game.Click(game.View<UserProfileBehaviour>().RegisterEmail);
            // The click opens another state, whose view can be filled only once it is there. The
            // form is never sent.
            game.Await<RegisterEmailState>();
            game.View<RegisterEmailBehaviour>().Email.Text = "alvarin@mail.com";
            game.View<RegisterEmailBehaviour>().Password.Text = "123456789";
        }),
        ("rating", game => OpenRating(game, RatingDialogViewModeId.RealmRating)),
        ("rating-global", game => OpenRating(game, RatingDialogViewModeId.GlobalRating)),
        ("feedback", game =>
        {
            game.Open<SendFeedbackState>();
            game.View<SendFeedbackBehaviour>().Feedback.Text =
                "The road upgrade is hard to find: I looked for it in the palace first. Could the button stand in the menu of every cell?";
        }),
        ("maintenance", game => OpenInMenu<QuiltarMaintenanceSubstate>(game)),
        ("message-box", _ => Tools.MessageBox("disconnect.no_internet_connection", "login_email.login_fail_header", PopupMessageTypeId.Error)),
        ("question", _ => Tools.ConfirmationBox("exit.text", "exit.title", PopupMessageTypeId.Warning).LosesSomething = true),
        ("wait-box", _ => Tools.WaitBox(null)),
        ("disconnect", game => game.Screens.PushState<DisconnectDialogState>(new DisconnectDialogState.PushParams(
            DisconnectDialogButtonId.Reload, Text("disconnect.title"), Text("disconnect.reason"), Text("disconnect.no_internet_connection")))),
        ("defeat", game => game.Screens.PushState<DisconnectDialogState>(new DisconnectDialogState.PushParams(
            DisconnectDialogButtonId.Menu | DisconnectDialogButtonId.Reset, Text("defeat_dialog.header"), Enemy, Text("defeat_dialog.defeat_text")))),
        ("settings", game => game.Screens.PushState<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true))),
        ("settings-languages", game =>
        {
            game.Screens.PushState<SettingsState>();
            // The view exists only after the state has been reached, hence the wait between
            // pushing the settings and opening their list.
            game.Await<SettingsState>();
            game.View<SettingsBehaviour>().Host.GetInChildren<Dropdown>()!.Open();
        }),
        ("pause-menu", game => game.Screens.PushState<PauseMenu>(new PauseMenu.PushParams(UserStateId.WorldDefault, null))),
        ("select-server", game => game.Screens.PushState<SelectServerState>()),
    ];

    /// <summary>The message stays until it is answered, and a login ends the world: nothing can follow them.</summary>
    public static readonly (string Name, Action<TestGame> Open)[] Last =
    [
        ("new-version", game => NativeAlert.Show(
            game.Stage.Scenes.Active,
            Text("client_outdate.header"),
            Text("client_outdate.text"),
            MessageHelpers.GetLocalizedUpdateToVersionButton(),
            () => { })),
        ("loading", game =>
        {
            // The stack is emptied first, and the menu gets no parameters, unlike in `OpenMenu`.
            // That starts a login instead of showing the pause page, and ends the loaded world.
            game.Screens.PopAll();
            game.Screens.PushState<MainMenuState>();
        }),
    ];

    /// <summary>
    /// Looked up at each use and not kept, because the tables are static and may serve more than
    /// one game, each with its own root.
    /// </summary>
    private static ITavroAppServices Tools => TavroAppRoot.AppTools!;

    /// <summary>
    /// Called inside the actions, so a text is looked up when its screen opens, in the language
    /// valid then.
    /// </summary>
    private static string Text(string id) => TavroAppRoot.GetLocalizedString(id);

    /// <summary>The server says what has become of the player.</summary>
    private static void Tell(TestGame game, UserStateId state)
    {
        // The state must be set before the push, because the push sends the player as he stands.
        // The step lets the game take it in.
        var world = game.Servers.World;
        world.Player.State = state;
        world.Users.Push(world.Player);
        game.Step();
    }

    private static void OpenMenu(TestGame game) => game.Open<MainMenuState>(new MainMenuState.PushParams());

    private static void OpenWorlds(TestGame game) => OpenInMenu<QuiltarWorldSelectionSubstate>(game, game.Resources);

    /// <summary>
    /// The dialog is pushed with an invented reward, so the world on the servers does not have to
    /// end and stays usable.
    /// </summary>
    private static void OpenFinish(TestGame game) => game.Screens.PushState<WorldFinishDialogState>(new WorldFinishDialogState.PushParams(
        3, new RewardInfo { Resources = new(new(ResourceTypeId.Quilcoins, 5000), new(ResourceTypeId.Quilnite, 60)), Rating = 120, Xp = 800 }, false));

    private static void OpenProfile(TestGame game, IUserInfo user)
    {
        // Goes through the map as a player would, so a map must be open. The step afterwards lets
        // the dialog settle, because several entries click in it at once.
        ScreenTable.MapOf(game).OpenUserInfoDialog(user);
        game.Await<UserProfileState>();
        game.Step(0.5);
    }

    private static void OpenRating(TestGame game, RatingDialogViewModeId mode) =>
        game.Screens.PushState<RatingDialogState>(new RatingDialogState.PushParams { ViewMode = mode });

    private static void OpenInMenu<T>(TestGame game, params object?[] args)
        where T : TavroAppSubstate
    {
        // The menu opens on its pause page by itself. Waiting for that first keeps it from
        // replacing the page set here, and makes sure that the menu is on top, as the cast needs.
        // `args` go on to the new page as they are; without any, it gets an empty array.
        OpenMenu(game);
        game.Await<QuiltarPauseSubstate>();
        ((MainMenuState)game.Screens.TopState!).SubstateManager.SetState<T>(args);
        game.Await<T>();
    }
}
