using System.Collections;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Tutorial;

namespace Brindlemor.Game.Screens.Menu;

// The steps of the way, in their order. Each throws when it can't go on.
public sealed partial class QuiltarLoginSubstate
{
    private const float DownloadBegins = 0.1f;
    private const float DownloadEnds = 0.5f;

    private IEnumerator Load()
    {
        _worldLoading = null;
        _progress = DownloadBegins;
        if (_pushParams is { ServerUrl.Length: > 0 })
        {
            yield return EnterWorld(_pushParams.ServerUrl);
            yield break;
        }

        _gameCommands.Reset();
        var login = LogIn();
        yield return login;
        if (!login.IsCompletedSuccessfully && _gameSettings.IsDebugMode)
        {
            AppTools!.StateManager.PushState<SelectServerState>();
            yield break;
        }
        Demand(login);
        yield return Download();
        yield return Finish(_gameResources.LoadAndInitSharedResources());
        yield return ProcessLogin(login.Result!.User!);
    }

    private IAsyncOperation<LoginInfo> LogIn()
    {
        if (!_gameSettings.IsDebugMode) return _gameCommands.Login(ServerId.Production);
        return _pushParams == null ? _gameCommands.Login() : _gameCommands.Login(_pushParams.ServerId);
    }

    private IEnumerator Download()
    {
        // A login that was given up may have left something behind that still runs.
        while (_gameResources is IAsyncOperation { Status: AsyncOperationStatusId.Pending }) yield return null;
        var manifest = _serverApi.LoadAssetsManifest();
        yield return Finish(manifest);
        if (manifest.Result.Objects is not { Length: > 0 } bundles) throw new LoadingException("");

        var loader = new RemoteResourcesLoader(AppTools!, _gameResources, _serverApi, Stage.Web, bundles);
        loader.Initialize();
        SubstateBehaviour.SetProgress(DownloadBegins, immediately: true);
        var download = loader.CreateLoadingOperation(this);
        for (var parts = loader.DownloadPartsCount; !download.IsCompleted;)
        {
            _progress = float.Lerp(DownloadBegins, DownloadEnds, download.Progress);
            if (parts > 0)
            {
                var part = Math.Min((int)(download.Progress * parts), parts - 1);
                SubstateBehaviour.SetDownloadingPart(part + 1, parts, download.Progress * parts - part);
            }
            yield return null;
        }
        SubstateBehaviour.ResetHint();
        _progress = DownloadEnds;
        if (!download.IsCompletedSuccessfully) throw new LoadingException(download.FailedItem?.Operation?.StatusText ?? "");
    }

    private IEnumerator ProcessLogin(UserInfoData user)
    {
        RequireDependency<PushNotificationServiceManager>().RegistrationForPushNotification();
        RequireDependency<IGameEvents>().StartGame(user.Id, user.TestGroupId);
        yield return ProcessNotifications(user);
        if (IsUnderMaintenance(user))
        {
            yield return Rest();
        }
        else if (user.RealmInfo is { WorldUrl.Length: > 0 } realm)
        {
            yield return EnterWorld(realm.WorldUrl);
        }
        else
        {
            _progress = 1;
            yield return BindSocialAccount();
            yield return CloseDialogs();
            if (GameInfo.GlobalPlayer!.TutorialProgress < 2) StateManager.SetState<QuiltarStartSubstate>(_gameResources);
            else StateManager.SetState<QuiltarWorldSelectionSubstate>(_gameResources);
        }
    }

    /// <summary>What happened while the player was away is told over the loading screen, one after the other.</summary>
    private IEnumerator ProcessNotifications(UserInfoData user)
    {
        var (areAnyShown, isChestShown, isEndLost) = (false, false, false);
        foreach (var notification in user.Notifications ?? [])
        {
            switch (notification)
            {
                case UserNotificationId.Disconnected:
                    Tell("disconnect.inctivity_caption", "disconnect.reason".Localized(), "disconnect.inactivity");
                    break;
                case UserNotificationId.RealmDestroyed:
                    var enemy = user.RealmInfo?.EnemyPlayerName;
                    if (string.IsNullOrEmpty(enemy)) enemy = "defeat_dialog.defoult_killer_name".Localized();
                    Tell("defeat_dialog.header", enemy, "defeat_dialog.defeat_text");
                    break;
                case UserNotificationId.WorldFinished:
                    var finish = _serverApi.GetWorldFinishInfo();
                    yield return finish;
                    if (finish is { IsCompletedSuccessfully: true, Result: { Rewards: { } rewards, Player: var player } })
                    {
                        var realm = player?.RealmInfo ?? user.RealmInfo!;
                        _dialogs.AddStateCall<WorldFinishDialogState>(new WorldFinishDialogState.PushParams(realm.Rank, rewards, false));
                        isChestShown = true;
                    }
                    else
                    {
                        // A server that answers and names no reward has told all there is.
                        areAnyShown = true;
                        isEndLost = finish is { IsCompletedSuccessfully: false, IsRefused: false };
                    }
                    break;
            }
        }
        // The server would tell it again at every start, and the world lets nobody in who has something left to hear.
        // A chest says by itself when it is opened.
        if (isChestShown) yield return CloseDialogs();
        else if (areAnyShown && !isEndLost) yield return _serverApi.ClearUserNotifications();
        _hasOpenedChest |= isChestShown;

        void Tell(string caption, string heading, string text)
        {
            _dialogs.AddStateCall<DisconnectDialogState>(
                new DisconnectDialogState.PushParams(DisconnectDialogButtonId.Ok, caption.Localized(), heading, text.Localized()));
            areAnyShown = true;
        }
    }

    private IEnumerator EnterWorld(string address)
    {
        var login = _gameCommands.LoginWorld(DeviceInfoProvider.DeviceUniqueId, address, _pushParams?.InitialHeroes);
        yield return login;
        if (!login.IsCompletedSuccessfully) _progress = 1;
        Demand(login);
        if (IsUnderMaintenance(login.Result!.User))
        {
            yield return Rest();
            yield break;
        }

        _worldLoading = _gameCommands.LoadGameData(LoadWorldData(login.Result.WorldMap));
        yield return Finish(_worldLoading);
        _worldLoading = null;
        _progress = 1;
        yield return null;
        yield return CloseDialogs();
        if (_hasOpenedChest && GameInfo.Instance!.World.IsFinished) new OpenedChest(GameInfo.Instance, AppTools!.UserSettings).Remember();
        ShowMap(GameInfo.Instance!.World.Type);

        // The map takes the place of this screen. If it can't, the player has been told, and everything begins anew.
        do yield return null;
        while (ParentState is IPdaState { IsActive: true });
        yield return CloseDialogs();
        TavroUtility.RunOnMainThread(RetryLoginMain);
    }

    /// <summary>Runs as a part of the world's loading, which fails with it.</summary>
    private IEnumerator LoadWorldData(RemoteResourceInfo? map)
    {
        var world = GameInfo.Instance!;
        if (!_gameResources.IsGameResourcesInited) yield return Finish(_gameResources.LoadAndInitGameResources());

        var isLesson = world.World.IsLesson;
        if (!isLesson && map is { Url.Length: > 0, Hash.Length: > 0 })
        {
            Console.Log(this, "Start load tile map from {0}, with hash = {1}", map.Url, map.Hash);
            var loader = MapFileLoader.DownloadOrGetFromCache(map.Url, map.Hash, world);
            loader.Start(this);
            yield return Finish(loader);
            world.Map.AddLand(loader.Result!.Tiles.Values);
            yield return null;
        }

        if (isLesson) yield return _gameHints.Load();
        else _gameHints.Dispose();
        // Nobody would say what to do.
        if (isLesson && !_gameHints.IsLoaded) throw new LoadingException("");
        yield return BindSocialAccount();
    }

    private void ShowMap(WorldTypeId world)
    {
        var screens = AppTools!.StateManager;
        switch (world)
        {
            case WorldTypeId.Tutorial1:
                screens.SetState<GameMapStateWithTutorialRuravu>();
                break;
            case WorldTypeId.Tutorial2:
                screens.SetState<GameMapStateWithTutorialRovada>();
                break;
            case WorldTypeId.Tutorial3:
                screens.SetState<GameMapStateWithTutorialRudoze>();
                break;
            default:
                screens.SetState<GameMapState>();
                break;
        }
    }

    /// <summary>Whoever is logged in to the social network on his phone keeps his account with it.</summary>
    private IEnumerator BindSocialAccount()
    {
        if (ResolveDependency<FacebookController>() is not { Network.IsSupported: true, IsLogined: true } network) yield break;
        var world = GameInfo.Instance;
        if ((world?.Player ?? GameInfo.GlobalPlayer) is not { FacebookId: "" } player || network.CurrentAccessToken is not { } token) yield break;

        var request = world == null ? _serverApi.RegisterFacebookMain(token.UserId) : _serverApi.RegisterFacebook(token.UserId);
        yield return request;
        if (!request.IsCompletedSuccessfully || AccountBinding.TryKeep(request, player.Id)) yield break;
        // The account belongs to somebody else, and that is who plays from now on. The new login ends all that runs here.
        TavroUtility.RunOnMainThread(RetryLoginMain);
        while (true) yield return null;
    }

    private IEnumerator Rest()
    {
        yield return CloseDialogs();
        StateManager.SetState<QuiltarMaintenanceSubstate>();
    }

    /// <summary>
    /// Waits for the player to do so: whatever comes next would take the place of the one on top, and of those that wait. A screen that is
    /// leaving, because the computer has slept, waits for ever.
    /// </summary>
    private IEnumerator CloseDialogs()
    {
        while (!IsActive || !_dialogs.IsEmpty) yield return null;
    }

    private static bool IsUnderMaintenance(UserInfoData? user) => user?.Notifications?.Contains(UserNotificationId.Maintenance) == true;

    private static IEnumerator Finish(IAsyncOperation operation)
    {
        yield return operation;
        Demand(operation);
    }

    private static void Demand(IAsyncOperation operation)
    {
        if (!operation.IsCompletedSuccessfully) throw new LoadingException(operation.StatusText);
    }

    /// <summary>A server or a file is to blame, and nothing is wrong with the game.</summary>
    private sealed class LoadingException(string message) : IOException(message);
}
