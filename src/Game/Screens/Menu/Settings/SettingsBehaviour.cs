/*
 * Puts the settings on screen and writes each change straight into SettingsState, which passes it
 * on. OnStart first shows the present values and texts and only then listens to the controls. The
 * language is the exception: the state asks the player before it takes a new one, so the dropdown
 * returns to the old one at once.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Menu;

public sealed class SettingsBehaviour : QuiltarBehaviour<SettingsState>
{
    public required Label Caption { get; init; }
    public required Button Close { get; init; }
    public required Button Home { get; init; }

    public required Label SoundCaption { get; init; }
    public required Slider SoundVolume { get; init; }
    public required Label MusicCaption { get; init; }
    public required Slider MusicVolume { get; init; }
    public required Label GraphicsCaption { get; init; }
    public required Slider GraphicsQuality { get; init; }

    public required Label ShadowsCaption { get; init; }
    public required ToggleTab ShadowsQuality { get; init; }

    /// <summary>On all toggles but the first, which means no shadows.</summary>
    public required IReadOnlyList<Label> ShadowsTexts { get; init; }

    public required Label ControlsCaption { get; init; }
    public required Label MapRotationCaption { get; init; }
    public required Toggle MapRotation { get; init; }

    public required Label LanguageCaption { get; init; }
    public required Dropdown Language { get; init; }

    /// <summary>In the order of the known languages.</summary>
    public required IReadOnlyList<DropdownOption> Languages { get; init; }
    public required Button Feedback { get; init; }

    protected internal override void OnStart()
    {
        // Without a state there is nothing to show or to change, so the controls stay unconnected.
        if (ParentState is not { } state) return;
        ShowLanguages(state);
        // The values are set before the Changed handlers are added below; the other way round,
        // filling the screen could write back into the settings.
        MusicVolume.Value = state.MusicVolume;
        SoundVolume.Value = state.SoundVolume;
        GraphicsQuality.Value = state.GraphicsQuality;
        ShadowsQuality.ResetTab(state.ShadowsQuality);
        MapRotation.IsOn = state.MapViewRotationEnabled;
        WriteTexts();

        SoundVolume.Changed += value => state.SoundVolume = value;
        // Clicks when the slider is let go, not at each of the many changes while it is dragged.
        SoundVolume.Released += OnButtonClick;
        MusicVolume.Changed += value => state.MusicVolume = value;
        // The slider gives a float and the state wants a whole level: 1.9 becomes 2, where a bare
        // cast would make it 1.
        GraphicsQuality.Changed += value => state.GraphicsQuality = (int)MathF.Round(value);
        MapRotation.Changed += isOn => state.MapViewRotationEnabled = isOn;
        MapRotation.Changed += _ => OnButtonClick();
        ShadowsQuality.SubscribeOnToggleClick((isOther, index) =>
        {
            OnButtonClick();
            // A click on the toggle that is chosen already still counts as a button click but
            // writes nothing.
            if (isOther) state.ShadowsQuality = index;
        });
        Close.Clicked += OnClose;
        Home.Clicked += OnButtonClick;
        Home.Clicked += state.OpenMainMenu;
        Feedback.Clicked += OnButtonClick;
        Feedback.Clicked += state.OpenFeedbackWindow;
    }

    private void ShowLanguages(SettingsState state)
    {
        var known = state.KnownLocalizations.ToList();
        // Compared by name, so another CultureInfo object for the same language is found too.
        var current = known.FindIndex(culture => culture.Name == state.CurrentCulture.Name);
        // With an unknown current language the dropdown gets neither options nor handlers.
        if (current < 0) return;
        // Languages must match the order of known, as one index serves both: option 1 on screen
        // becomes known[1] in the handler.
        Language.Options = Languages;
        Language.SetSilently(current);
        // The current language is left out of the open list, since choosing it would change
        // nothing.
        Language.Opened += () => Language.Items[current].IsVisible = false;
        Language.Changed += chosen =>
        {
            // Until the player has agreed and the game begins anew, nothing changes.
            Language.SetSilently(current);
            // The setter only opens the question here; the handler doesn't learn the answer.
            state.CurrentCulture = known[chosen];
        };
    }

    private void WriteTexts()
    {
        Caption.Text = "buttons.settings".Localized();
        SoundCaption.Text = "settings.sound_volume".Localized();
        MusicCaption.Text = "settings.music_volume".Localized();
        GraphicsCaption.Text = "settings.graphics_quality".Localized();
        ShadowsCaption.Text = "settings.shadows".Localized();
        ControlsCaption.Text = "settings.game_controls".Localized();
        MapRotationCaption.Text = "settings.map_rotate".Localized();
        LanguageCaption.Text = "settings.language".Localized();
        Feedback.Text = "feedback.feedback_label_button".Localized();
        // The texts start at the second toggle: entry 0, the low one, belongs to toggle 1.
        string[] shadows = ["settings.low", "settings.mid", "settings.high"];
        for (var i = 0; i < shadows.Length; i++) ShadowsTexts[i].Text = shadows[i].Localized();
    }
}
