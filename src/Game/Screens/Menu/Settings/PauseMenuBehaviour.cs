/*
 * Draws the pause menu, slides its buttons in and out and turns clicks into events for PauseMenu.
 * OnStart connects the buttons, and Initialize picks those that fit the state of the realm.
 * PlayHideAnimation needs the position that PlayShowAnimation has stored, so the show must come
 * first.
 */
using System.Collections;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class PauseMenuBehaviour : QuiltarBehaviour<PauseMenu>
{
    private const float Gap = 0.25f;

    private float _buttonsStartXPosition;

    /// <summary>
    /// Raised by Reset and ResetOnly alike; the listener decides by the realm, not by the button.
    /// </summary>
    public event Action? ResetButtonClicked;
    public event Action? ExitButtonClicked;
    public event Action? SettingsButtonClicked;
    public event Action? MyCampButtonClicked;

    /// <summary>Each child is a button that can be moved.</summary>
    public required LayoutGroup Buttons { get; init; }
    public required Button Continue { get; init; }
    public required Button Reset { get; init; }

    /// <summary>Stands in the first place when there is no realm to go back to.</summary>
    public required Button ResetOnly { get; init; }
    public required Button Exit { get; init; }
    public required Button Settings { get; init; }
    public required Button MyCamp { get; init; }

    public void Initialize(bool canContinue)
    {
        Continue.IsVisible = Reset.IsVisible = canContinue;
        ResetOnly.IsVisible = !canContinue;
    }

    public override IEnumerator PlayShowAnimation()
    {
        var way = MenuSlide.In(Buttons, Gap);
        // Read after In has been called but before the caller plays the routine it returned. Exit
        // can stand for the whole column, as it is not among the buttons that Initialize hides.
        _buttonsStartXPosition = Exit.Rect.AnchoredPosition.X;
        return way;
    }

    public override IEnumerator PlayHideAnimation() => MenuSlide.To(Buttons, _buttonsStartXPosition, Gap);

    protected internal override void OnStart()
    {
        Connect(Continue, "buttons.continue", OnClose);
        // The event is read inside the lambda at the click, so listeners that join after OnStart
        // are still reached.
        Connect(Reset, "buttons.reset", () => Stage.Log.Raise(ResetButtonClicked, nameof(ResetButtonClicked)));
        Connect(ResetOnly, "buttons.reset", () => Stage.Log.Raise(ResetButtonClicked, nameof(ResetButtonClicked)));
        Connect(Exit, "buttons.exit", () => Stage.Log.Raise(ExitButtonClicked, nameof(ExitButtonClicked)));
        Connect(Settings, "buttons.settings", () => Stage.Log.Raise(SettingsButtonClicked, nameof(SettingsButtonClicked)));
        Connect(MyCamp, "buttons.my_camp", () => Stage.Log.Raise(MyCampButtonClicked, nameof(MyCampButtonClicked)));
    }

    private void Connect(Button button, string text, Action clicked)
    {
        button.Text = text.Localized();
        // Added before the button's own action, which may close the menu.
        button.Clicked += OnButtonClick;
        button.Clicked += clicked;
    }
}
