/*
 * Shows the texts, icon and buttons of the disconnect dialog and reports which button was clicked.
 * OnStart connects all four buttons once, whether they are seen or not; SetButtons only decides
 * which are visible. What a click leads to is left to whoever listens to DialogButtonClicked.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class DisconnectDialogBehaviour : QuiltarBehaviour<DisconnectDialogState>
{
    public event Action<DisconnectDialogButtonId>? DialogButtonClicked;

    public required Label Header { get; init; }
    public required Picture Icon { get; init; }
    public required Label MessageCaption { get; init; }
    public required Label MessageDescription { get; init; }
    public required Button Ok { get; init; }
    public required Button Menu { get; init; }
    public required Button Reset { get; init; }
    public required Button Reload { get; init; }

    public void SetCaption(string text) => Header.Text = text;

    public void SetMessageCaption(string text) => MessageCaption.Text = text;

    public void SetMessageDescription(string text) => MessageDescription.Text = text;

    public void SetButtons(DisconnectDialogButtonId buttons)
    {
        Ok.IsVisible = buttons.HasFlag(DisconnectDialogButtonId.Ok);
        Menu.IsVisible = buttons.HasFlag(DisconnectDialogButtonId.Menu);
        Reset.IsVisible = buttons.HasFlag(DisconnectDialogButtonId.Reset);
        Reload.IsVisible = buttons.HasFlag(DisconnectDialogButtonId.Reload);
        // Reads the visibility set just above, so it must come last. The gravest choice wins: Menu
        // with Reset gives the broken shield, and Reload gives the error icon whatever else is
        // offered.
        Icon.Sprite = Sprites.BuiltIn[Reload.IsVisible ? "error" : Reset.IsVisible ? "broken_shield" : "info"];
    }

    protected internal override void OnStart()
    {
        Connect(Ok, DisconnectDialogButtonId.Ok, "buttons.ok");
        Connect(Menu, DisconnectDialogButtonId.Menu, "buttons.menu");
        Connect(Reset, DisconnectDialogButtonId.Reset, "buttons.continue");
        Connect(Reload, DisconnectDialogButtonId.Reload, "buttons.ok");
    }

    private void Connect(Button button, DisconnectDialogButtonId id, string text)
    {
        button.Text = text.Localized();
        button.Clicked += OnButtonClick;
        // The event is read at the click and not here, so listeners who subscribe after OnStart
        // are heard too.
        button.Clicked += () => Stage.Log.Raise(DialogButtonClicked, id, nameof(DialogButtonClicked));
    }
}
