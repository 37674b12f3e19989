namespace Brindlemor.Game.Screens.Menu;

/// <summary>
/// The first screen, and the one that every way out of a world leads back to. It only chooses what is shown first; the rest is up to its
/// substates, which hand over to each other.
/// </summary>
public sealed class MainMenuState : QuiltarFullscreenState
{
    /// <summary>Its presence says that the player has accepted the agreement, whatever its value.</summary>
    public const string UserAgreementSettingKey = "Game.ReadEULA";

    private IGameSettings _gameSettings = null!;
    private MainMenuBehaviour _view = null!;
    private PushParams? _pushParams;

    public bool IsDebugMode => _gameSettings.IsDebugMode;

    public void OpenSettingsDialog() => StateManager.PushState<SettingsState>();

    public void OpenRatingDialog() =>
        StateManager.PushState<RatingDialogState>(new RatingDialogState.PushParams { ViewMode = RatingDialogViewModeId.GlobalRating });

    public void ShowSelectServerDialog() => StateManager.PushState<SelectServerState>();

    public void CloseSubstate() => SubstateManager.PopState();

    /// <summary>Begins anew in the same world, after a question if there is something to lose.</summary>
    public void ResetGame()
    {
        if (GameInfo.Instance is null or { Player.State: UserStateId.WorldRealmDestroyed })
        {
            Reset();
            return;
        }
        GameReset.Ask(Reset);
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameSettings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.OfType<PushParams>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<MainMenuBehaviour>()!;
        _view.Initialize();
        ShowFirstSubstate();
    }

    private void ShowFirstSubstate()
    {
        if (!AppTools!.UserSettings.GetValue(UserAgreementSettingKey, out bool _))
        {
            _view.HideLoadingPanel();
            SubstateManager.PushState<QuiltarUserAgreementSubstate>(
                new QuiltarUserAgreementSubstate.PushParams(UserAgreementSettingKey, typeof(QuiltarLoginSubstate), [GameResources]));
            return;
        }
        switch (_pushParams)
        {
            case null:
                SubstateManager.PushState<QuiltarLoginSubstate>(GameResources);
                break;
            case { LoginParams: { } login }:
                SubstateManager.PushState<QuiltarLoginSubstate>(login, GameResources);
                break;
            case { IsLoginRequired: false } when GameInfo.Instance != null:
                _view.HideLoadingPanel();
                SubstateManager.PushState<QuiltarPauseSubstate>(GameResources);
                break;
            default:
                SubstateManager.PushState<QuiltarLoginSubstate>(new QuiltarLoginSubstate.PushParams { ServerId = _pushParams.ServerId }, GameResources);
                break;
        }
    }

    private void Reset() => StartRoutine(GameReset.Run(RequireDependency<IServerApi>(), _gameSettings, RequireDependency<IGameEvents>()));

    /// <summary>Without them the player logs in.</summary>
    public sealed class PushParams
    {
        public ServerId ServerId { get; set; }

        /// <summary>Otherwise the player comes from a world that waits below the menu.</summary>
        public bool IsLoginRequired { get; set; }

        /// <summary>Leads into a certain world at once.</summary>
        public QuiltarLoginSubstate.PushParams? LoginParams { get; set; }
    }
}
