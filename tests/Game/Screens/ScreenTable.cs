using Brindlemor.Engine.Ui;
using Brindlemor.Game.App.Phone;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.Screens.Battle;
using Brindlemor.Tests.Game.Screens.Dialogs;
using Brindlemor.Tests.Game.Screens.Map;
using Brindlemor.Tests.Game.Screens.Social;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>
/// Every screen, and how the game opens it while a world is being played. One that is new gets a line here: it is then tested in both
/// languages, and its pictures are taken.
/// </summary>
internal static class ScreenTable
{
    private const string Enemy = "Konstantin the Uncommonly Patient";

    public static readonly (string Name, Action<TestGame> Open)[] Screens =
    [
        ("realm-map", _ => { }),
        ("realm-map-palace", game => game.Await<GameMapController>().SelectTile(game.World.Map.CapitalTile)),
        ("create-building", game => Map(game).OpenCreateNewBuildingDialog(Own(game, tile => tile is { HasBuilding: false, Type: TileTypeId.FarmingLand }))),
        ("building-info", game => Map(game).OpenBuildingInfoDialog(Farm(game), TileBuildingId.Farm, isInfoOnly: false)),
        ("building-information", game => Map(game).OpenBuildingInfoDialog(Farm(game), TileBuildingId.Farm, isInfoOnly: true)),
        ("palace-upgrade", game => Map(game).OpenBuildingInfoDialog(game.World.Map.CapitalTile!, TileBuildingId.Palace, isInfoOnly: false)),
        ("destroy-building", game => Map(game).OpenDestroyBuildingDialog(Farm(game))),
        ("road-upgrade", game => Map(game).OpenUpgradeRoadsDialog(Farm(game))),
        ("production-choice", game => Map(game).OpenChooseResourceDialog(Farm(game))),
        ("storage", game => game.Screens.PushState<StorageState>(game.World, game.Commands)),
        ("storage-empty", game => Map(game).OpenStorageDialog(game.World.Map.CapitalTile!)),
        .. SocialScreens.All,
        .. BattleScreens.Screens,
        ("user-agreement", game => OpenInMenu<QuiltarUserAgreementSubstate>(
            game, new QuiltarUserAgreementSubstate.PushParams("Game.ReadEULA", typeof(QuiltarLoginSubstate), [Resources(game)]))),
        ("main-menu", game => OpenInMenu<QuiltarStartSubstate>(game, Resources(game))),
        ("main-menu-return", OpenMenu),
        ("main-menu-realm-lost", game =>
        {
            Tell(game, UserStateId.WorldRealmDestroyed);
            game.Await<DisconnectDialogState>();
            game.View<DisconnectDialogBehaviour>().Menu.Click();
            game.Await<QuiltarPauseSubstate>();
            Tell(game, UserStateId.WorldDefault);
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
            game.Await<SettingsState>();
            game.View<SettingsBehaviour>().Host.GetInChildren<Dropdown>()!.Open();
        }),
        ("select-server", game => game.Screens.PushState<SelectServerState>()),

        .. RealmScreens.All,
        .. MapScreens.All,

        // The message stays until it is answered, and a login ends the world, so these come last.
        ("new-version", game => NativeAlert.Show(
            game.Stage.Scenes.Active,
            Text("client_outdate.header"),
            Text("client_outdate.text"),
            MessageHelpers.GetLocalizedUpdateToVersionButton(),
            () => { })),
        ("loading", game =>
        {
            game.Screens.PopAll();
            game.Screens.PushState<MainMenuState>();
        }),
    ];

    private static ITavroAppServices Tools => TavroAppRoot.AppTools!;

    private static string Text(string id) => TavroAppRoot.GetLocalizedString(id);

    private static IGameResources Resources(TestGame game) => game.Root.ResolveDependency<IGameResources>()!;

    private static IGameAppTools Map(TestGame game) => (IGameAppTools)game.Screens.TopState!;

    private static TileInfo Own(TestGame game, Func<TileInfo, bool> isMeant) =>
        game.World.Map.First(tile => tile.UserId == game.World.Player.Id && isMeant(tile));

    private static TileInfo Farm(TestGame game) => Own(game, tile => tile.BuildingType == TileBuildingId.Farm);

    /// <summary>The server says what has become of the player.</summary>
    private static void Tell(TestGame game, UserStateId state)
    {
        var world = game.Servers.World;
        world.Player.State = state;
        world.Users.Push(world.Player);
        game.Step();
    }

    private static void OpenMenu(TestGame game) => game.Open<MainMenuState>(new MainMenuState.PushParams());

    private static void OpenInMenu<T>(TestGame game, params object?[] args)
        where T : TavroAppSubstate
    {
        OpenMenu(game);
        game.Await<QuiltarPauseSubstate>();
        ((MainMenuState)game.Screens.TopState!).SubstateManager.SetState<T>(args);
        game.Await<T>();
    }
}
