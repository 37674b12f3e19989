/*
 * Labels the buttons of the pause menu and turns clicks on Continue and Exit into events for the
 * substate that owns the view; Initialize decides which buttons show.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class QuiltarPauseBehaviour : MainMenuSubstateBehaviourBase
{
    public event Action? ContinueButtonClicked;
    public event Action? ExitWorldButtonClicked;

    public required Button Continue { get; init; }
    public required Button Reset { get; init; }

    /// <summary>Stands in the place of the first button when there is no realm to go back to.</summary>
    public required Button ResetOnly { get; init; }
    public required Button Exit { get; init; }

    public void Initialize(bool canContinue)
    {
        // Continue and Reset show together, and ResetOnly in the opposite case; Exit is left as it
        // is.
        Continue.IsVisible = Reset.IsVisible = canContinue;
        ResetOnly.IsVisible = !canContinue;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Continue.Text = "buttons.continue".Localized();
        Reset.Text = ResetOnly.Text = "buttons.reset".Localized();
        Exit.Text = "buttons.exit".Localized();
        // The lambda reads the event at the click, so handlers added after OnCreated are called
        // too.
        Connect(Continue, () => Stage.Log.Raise(ContinueButtonClicked, nameof(ContinueButtonClicked)));
        Connect(Exit, () => Stage.Log.Raise(ExitWorldButtonClicked, nameof(ExitWorldButtonClicked)));
    }
}
