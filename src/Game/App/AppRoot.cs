using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Tutorial;

namespace Brindlemor.Game.App;

/// <summary>
/// The game itself: creates its services in their order and opens the main menu. After the computer slept the player comes back there,
/// for the session is over, unless something is under way that must go on.
/// </summary>
public sealed class AppRoot : TavroAppRoot
{
    private IServerApi? _serverApi;
    private FacebookController? _facebookController;
    private event Action<bool>? Paused;

    /// <summary>How many conversations with the social network are under way.</summary>
    private int _lockRebootCount;

    // A pause during the start and the login changes nothing.
    private bool _isReloadLockedOnPause = true;

    /// <summary>True when the computer goes to sleep, false when it wakes up.</summary>
    public static event Action<bool>? ApplicationPauseEvent
    {
        add => Current?.Paused += value;
        remove => Current?.Paused -= value;
    }

    public override string AppName => "Quiltar";

    /// <summary>Where the servers are.</summary>
    public required ServerSettings Settings { get; init; }

    /// <summary>For developers: the log keeps everything.</summary>
    public bool IsVerbose { get; init; }

    private static AppRoot? Current => RootDependencyResolver?.Resolve<AppRoot>();

    /// <summary>While it is locked, the screens stay as they are when the computer slept. The last call counts.</summary>
    public static void LockReloadOnPause(bool isLocked) => Current?._isReloadLockedOnPause = isLocked;

    protected override IConsole CreateConsole(SceneObject services)
    {
        var console = services.CreateServiceManager<GameConsole>();
        console.IsVerbose = IsVerbose;
        return console;
    }

    protected override void InitializeAppServices(SceneObject services, TavroIocContainer scope)
    {
        scope.Register(this);
        scope.Register(Settings);
        var cryptographicService = new CryptographicService(Settings.ToolsSecretKey);
        scope.Register<ICryptographicService>(cryptographicService);
        scope.Register(_serverApi = ServerApiRoot.InitializeServerApi(services, DeviceInfoProvider.DeviceUniqueId, cryptographicService, Settings));
        _serverApi.LogEnabled = IsVerbose;
        scope.Register<IGameEvents>(services.CreateServiceManager<GameAnalyticServiceManager>());
        scope.Register(GameLogicRoot.InitializeGameCommands(services));
        scope.Register(GameLogicRoot.InitializeGameSettings(services));
        scope.Register(services.CreateServiceManager<DebugStatistics>());
        scope.Register(services.CreateServiceManager<PushNotificationServiceManager>());
        scope.Register<INotificationService>(services.CreateServiceManager<GameNotificationService>());

        var resources = services.CreateServiceManager<GameResources>();
        scope.Register<IGameResources>(resources);
        scope.Register(services.CreateServiceManager<AudioService>());
        scope.Resolve<ITavroResourceManager>()!.ResourceFactory = resources;

        scope.Register<IAdsManager>(services.CreateServiceManager<AdsManager>());
        scope.Register<IGameHintService>(services.CreateServiceManager<GameHintService>());
        StartRoutine(CreateFacebookController(services, scope));
    }

    protected override void OnCreated()
    {
        GameScenes.RegisterAll(Stage.Scenes);
        Stage.Scenes.Register("GameHints", GameHintsScene.Build);
        base.OnCreated();
        InitPopups(typeof(MessageBoxState), typeof(MessageBoxState), typeof(MessageBoxState));
        ((TavroAppStateManager)AppTools!.StateManager).StateFailed += TellOfFailure;
    }

    protected override void OnFirstFrame()
    {
        // Until the menu's first substate has come, and the login with it.
        Stage.Window?.HoldPicture(0.3f);
        AppTools!.StateManager.PushState<MainMenuState>();
    }

    protected override void OnPaused(bool paused)
    {
        Stage.Log.Raise(Paused, paused, nameof(ApplicationPauseEvent));
        var staysHere = _isReloadLockedOnPause || _lockRebootCount != 0;
        if (paused)
        {
            _serverApi?.DropSocketConnection();
            if (staysHere) return;
            AppTools!.StateManager.PopAll();
            AppTools.StateManager.PushState<MainMenuState>();
        }
        else if (staysHere)
        {
            _serverApi?.InitializeSocketConnections();
        }
    }

    protected override void OnDestroyed()
    {
        _facebookController?.FacebookActivation -= OnFacebookActivation;
        base.OnDestroyed();
    }

    // The network's part of a phone is slow to wake, and nobody needs it in the first frame.
    private IEnumerator CreateFacebookController(SceneObject services, TavroIocContainer scope)
    {
        yield return Wait.EndOfFrame;
        _facebookController = services.CreateServiceManager<FacebookController>();
        _facebookController.FacebookActivation += OnFacebookActivation;
        scope.Register(_facebookController);
    }

    // A box that can't be opened could not say so either.
    private static void TellOfFailure(Type screen)
    {
        if (screen != typeof(MessageBoxState)) AppTools!.MessageBox("errors.screen_failed", "errors.screen_failed_title", PopupMessageTypeId.Error);
    }

    private void OnFacebookActivation(bool isActive) => _lockRebootCount = Math.Max(0, _lockRebootCount + (isActive ? 1 : -1));
}
