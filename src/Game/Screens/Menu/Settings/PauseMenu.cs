/*
 * Runs the pause menu of a world: reset, exit, settings and the way to the main menu. OnPush must
 * bring the parameters before OnLevelLoaded, which sets up the view by them, listens to its
 * buttons and hides the counters. OnPop shows the counters again unless _needEnableHudBack was
 * cleared.
 */
namespace Brindlemor.Game.Screens.Menu;

/// <summary>A menu over the map of a world.</summary>
public sealed class PauseMenu : QuiltarState
{
    private IServerApi _serverApi = null!;
    private IGameSettings _gameSettings = null!;
    private PushParams _pushParams = null!;

    /// <summary>False when something follows that needs no counters either.</summary>
    private bool _needEnableHudBack = true;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>
    /// Decides both which reset button the view shows and whether a reset is asked about first.
    /// </summary>
    private bool HasRealm => _pushParams.PlayerState != UserStateId.WorldRealmDestroyed;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
        _gameSettings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>("PauseMenu.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<PauseMenuBehaviour>()!;
        view.Initialize(HasRealm);
        // Each subscription is handed over together with its undoing, so the two must name the
        // same event and handler.
        Heard.Add(() => view.ResetButtonClicked += OnResetButtonClicked, () => view.ResetButtonClicked -= OnResetButtonClicked);
        Heard.Add(() => view.ExitButtonClicked += OnExitButtonClicked, () => view.ExitButtonClicked -= OnExitButtonClicked);
        Heard.Add(() => view.SettingsButtonClicked += OpenSettings, () => view.SettingsButtonClicked -= OpenSettings);
        Heard.Add(() => view.MyCampButtonClicked += OpenMainMenu, () => view.MyCampButtonClicked -= OpenMainMenu);
        _pushParams.GameUi?.Hud.SetHudVisible(false);
    }

    protected override void OnPop()
    {
        base.OnPop();
        if (_needEnableHudBack) _pushParams.GameUi?.Hud.SetHudVisible(true);
    }

    private void OnResetButtonClicked()
    {
        // With the realm destroyed, the reset runs at once, without a question.
        if (HasRealm) GameReset.Ask(Reset);
        else Reset();
    }

    private void Reset() => StartRoutine(GameReset.Run(_serverApi, _gameSettings, RequireDependency<IGameEvents>()));

    private void OnExitButtonClicked() => WorldExit.Ask(this, _serverApi, RequireDependency<IGameEvents>());

    private void OpenSettings()
    {
        // Must come before SetState, because OnPop reads it when this menu goes. The counters then
        // stay hidden under the settings, which get no Hud from here and so don't touch them.
        _needEnableHudBack = false;
        // Tells the settings to push a new PauseMenu with these same parameters when the player
        // leaves them.
        StateManager.SetState<SettingsState>(new SettingsState.PushParams(typeof(PauseMenu), [_pushParams]));
    }

    /// <summary>The world waits below it.</summary>
    private void OpenMainMenu() => StateManager.SetState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = false });

    /// <param name="GameUi">Its counters are hidden while the menu is open.</param>
    public sealed record PushParams(UserStateId PlayerState, IGameUi? GameUi);
}
