/*
 * Stands between the settings screen and IGameSettings: getters read the live value, and setters
 * go through Change, which works only while this screen is active. A new language needs the
 * player's consent and then restarts at the main menu. PushParams has two forms: one names a
 * screen to bring back on Exit, the other brings a Hud to hide and may show the home button.
 */
using System.Collections;
using System.Globalization;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Sound, pictures, controls and language. The settings themselves apply and keep every value; this screen only shows them.</summary>
public sealed class SettingsState : QuiltarState
{
    private IGameSettings _settings = null!;
    /// <summary>
    /// Null when the screen was opened without parameters; no screen is then brought back, no
    /// counters are touched and the home button is hidden.
    /// </summary>
    private PushParams? _pushParams;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public float SoundVolume
    {
        get => _settings.SoundVolume;
        set => Change(() => _settings.SoundVolume = value);
    }

    public float MusicVolume
    {
        get => _settings.MusicVolume;
        set => Change(() => _settings.MusicVolume = value);
    }

    /// <summary>From 1 to 3.</summary>
    public int GraphicsQuality
    {
        get => _settings.GraphicsQualityLevel;
        set => Change(() => _settings.GraphicsQualityLevel = value);
    }

    public int ShadowsQuality
    {
        // The number is both the enum value and the index of the toggle, so the two orders must
        // agree.
        get => (int)_settings.ShadowsQuality;
        set => Change(() => _settings.ShadowsQuality = (ShadowsQualityId)value);
    }

    public bool MapViewRotationEnabled
    {
        get => _settings.MapViewRotationEnabled;
        set => Change(() => _settings.MapViewRotationEnabled = value);
    }

    public IReadOnlyList<CultureInfo> KnownLocalizations => _settings.KnownLocalizations;

    /// <summary>Another one is asked about first, since the game begins anew with it.</summary>
    public CultureInfo CurrentCulture
    {
        get => _settings.CurrentLocalization;
        set
        {
            // Unknown languages and the current one are dropped before the player is asked
            // anything.
            if (!KnownLocalizations.Contains(value) || value.Name == CurrentCulture.Name) return;
            AppTools!.ConfirmationBox("reset_language.text", "reset_language.title", PopupMessageTypeId.Warning).PopupClosed += (_, e) =>
            {
                if (e.Command == PopupCommandId.Cancel) Stage.Log.Write("Decline culture changes");
                // Anything but Ok leaves the language alone; Cancel is merely logged as well.
                if (e.Command != PopupCommandId.Ok) return;
                // Stored before the restart, so that the new main menu already finds it.
                _settings.CurrentLocalization = value;
                StartRoutine(Restart());
            };
        }
    }

    public void OpenFeedbackWindow() => StateManager.PushState<SendFeedbackState>();

    /// <summary>The world waits below it.</summary>
    public void OpenMainMenu() => StateManager.SetState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = false });

    public override void Exit()
    {
        base.Exit();
        // Pushed after base.Exit, so that the screen returns in place of this one and not on top
        // of it.
        if (_pushParams is { SetStateBackType: { } back }) StateManager.PushState(back, _pushParams.SetStateBackParams);
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _settings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Takes exactly one argument of the right type; anything else counts as no parameters and
        // raises no error.
        _pushParams = args is [PushParams pushParams] ? pushParams : null;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<SettingsBehaviour>()!.Home.IsVisible = _pushParams is { HasExtraButtons: true };
        _pushParams?.Hud?.SetHudVisible(false);
    }

    protected override void OnPop()
    {
        base.OnPop();
        // Does nothing when the pause menu opened this screen, as that form of PushParams carries
        // no Hud.
        _pushParams?.Hud?.SetHudVisible(true);
    }

    private void Change(Action change)
    {
        // A change that arrives while the screen is not active is dropped, not kept for later.
        if (IsActive) change();
    }

    private IEnumerator Restart()
    {
        // Waits one turn, so that PopAll runs after the popup's closing handler has returned and
        // not in the middle of it.
        yield return null;
        StateManager.PopAll();
        StateManager.PushState<MainMenuState>();
    }

    public sealed class PushParams
    {
        /// <summary>
        /// Leaves Hud null and HasExtraButtons false.
        /// </summary>
        public PushParams(Type setStateBackType, object?[] setStateBackParams) =>
            (SetStateBackType, SetStateBackParams) = (setStateBackType, setStateBackParams);

        /// <summary>
        /// Leaves SetStateBackType null, so Exit brings nothing back.
        /// </summary>
        public PushParams(IGameUi_Hud hud, bool hasExtraButtons) => (Hud, HasExtraButtons) = (hud, hasExtraButtons);

        /// <summary>The screen that comes back when the player leaves this one.</summary>
        public Type? SetStateBackType { get; }

        public object?[] SetStateBackParams { get; } = [];

        /// <summary>Hidden while the settings are open.</summary>
        public IGameUi_Hud? Hud { get; }

        /// <summary>Shows the way to the main menu.</summary>
        public bool HasExtraButtons { get; }
    }
}
