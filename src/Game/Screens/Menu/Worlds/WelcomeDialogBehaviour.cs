/*
 * Writes the texts of the dialog and passes clicks on its two buttons to the state, which does the
 * work. Initialize fills the message, and OnStart labels and wires the buttons.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class WelcomeDialogBehaviour : QuiltarBehaviour<WelcomeDialogSate>
{
    public required Label Header { get; init; }
    public required Label Message { get; init; }
    public required Button Restart { get; init; }
    public required Button Menu { get; init; }

    public void Initialize(string killerName)
    {
        Header.Text = "welcome_dialog.message_title".Localized();
        Message.Text = "welcome_dialog.message_text".Localized().Fill(killerName);
    }

    public void SetActiveButtons(bool areActive) => Restart.IsInteractable = Menu.IsInteractable = areActive;

    protected internal override void OnStart()
    {
        Restart.Text = "buttons.reset".Localized();
        Menu.Text = "buttons.main_menu".Localized();
        Restart.Clicked += OnButtonClick;
        Restart.Clicked += () => ParentState!.Restart();
        Menu.Clicked += OnButtonClick;
        Menu.Clicked += () =>
        {
            // Both buttons are locked before the menu is pushed, so that a second click cannot
            // push it again. WelcomeDialogSate unlocks them when it is activated.
            SetActiveButtons(false);
            ParentState!.OpenMainMenu();
        };
    }
}
