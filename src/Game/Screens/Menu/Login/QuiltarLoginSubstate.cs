using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Tutorial;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>
/// The loading screen, and all that happens behind it: login, download, what was missed, and the world that the player is in. Whatever
/// fails ends in one box, and when that closes everything begins anew.
/// </summary>
public sealed partial class QuiltarLoginSubstate : QuiltarSubstate<QuiltarLoginBehaviour>, ISteps
{
    private IGameCommands _gameCommands = null!;
    private IGameSettings _gameSettings = null!;
    private IServerApi _serverApi = null!;
    private IGameHintService _gameHints = null!;
    private IGameResources _gameResources = null!;
    private PushParams? _pushParams;
    private StateQueueManager _dialogs = null!;
    private float _progress;
    private float _seconds;
    private bool _hasOpenedChest;

    /// <summary>Tells by itself how far it is.</summary>
    private IAsyncOperation? _worldLoading;

    public void Step(float seconds)
    {
        // Whoever waits for a download looks at them.
        if (_seconds < 1 && (_seconds += seconds) >= 1) Stage.Window?.PicturesPerSecond = 30;
        if (_worldLoading != null) _progress = _worldLoading.Progress;
        SubstateBehaviour.SetProgress(_progress);
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _gameSettings = RequireDependency<IGameSettings>();
        _serverApi = RequireDependency<IServerApi>();
        _gameHints = RequireDependency<IGameHintService>();
    }

    protected override void OnPush(object?[] args)
    {
        AppRoot.LockReloadOnPause(true);
        // Each picture keeps an answer waiting.
        Stage.Window?.PicturesPerSecond = 10;
        base.OnPush(args);
        _pushParams = args.OfType<PushParams>().LastOrDefault();
        _gameResources = args.OfType<IGameResources>().Last();
        _dialogs = ContentManager.Root.Add(new StateQueueManager());
        _dialogs.Initialize(ParentState!);
        RetryLoginMain();
    }

    protected override void OnPop()
    {
        base.OnPop();
        Stage.Window?.PicturesPerSecond = 0;
        _dialogs.Destroy();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Also after a dialog over it: whoever begins anew while this goes on would get its map, to which no server speaks.
        AppRoot.LockReloadOnPause(true);
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        AppRoot.LockReloadOnPause(false);
    }

    private void RetryLoginMain()
    {
        StopAllRoutines();
        SubstateBehaviour.ResetState();
        StartRoutine(new SafeRun(Load(), ReportError));
    }

    private void ReportError(Exception error)
    {
        if (error is not LoadingException) Console.LogException(this, error);
        var message = error.Message;
        if (message.Length == 0)
        {
            Stage.Log.Error("Something wrong with loading process");
        }
        else if (message.Contains("error.client_outdate", StringComparison.Ordinal))
        {
            ShowUpdateClientWindow();
            return;
        }
        else if (!_gameSettings.IsDebugMode)
        {
            message = "disconnect.no_internet_connection";
        }

        // A chosen world may never let the player in; then he can go where the main server sends him.
        const string Title = "login_email.login_fail_header";
        var box = _pushParams is { ServerUrl.Length: > 0 }
            ? AppTools!.ConfirmationBox(message, Title, PopupMessageTypeId.Error)
            : AppTools!.MessageBox(message, Title, PopupMessageTypeId.Error);
        box.PopupClosed += (_, e) =>
        {
            if (e.Command == PopupCommandId.Cancel) _pushParams = null;
            // A box that goes with the whole menu has not been answered.
            if (e.Command != PopupCommandId.None) RetryLoginMain();
        };
    }

    private void ShowUpdateClientWindow() => NativeAlert.Show(
        Stage.Scenes.Active,
        "client_outdate.header".Localized(),
        "client_outdate.text".Localized(),
        MessageHelpers.GetLocalizedUpdateToVersionButton(),
        OnGoToMarketClicked);

    private void OnGoToMarketClicked()
    {
        Links.Open(RequireDependency<ServerSettings>().StorePage);
        RetryLoginMain();
    }

    public sealed class PushParams
    {
        /// <summary>For developers; players always log in to the same one.</summary>
        public ServerId ServerId { get; set; }

        /// <summary>Of a world that is entered at once, without a login to the main server.</summary>
        public string ServerUrl { get; set; } = "";

        /// <summary>The player takes these heroes along into a new world.</summary>
        public int[]? InitialHeroes { get; set; }
    }
}
