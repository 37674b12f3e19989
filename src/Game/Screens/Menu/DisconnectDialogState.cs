/*
 * Holds the whole disconnect dialog: its state, its view and the scene that joins the view's
 * parts. OnPush keeps the parameters, and OnLevelLoaded, when the view can be found, copies them
 * into it and begins to listen. A click travels from Connect through DialogButtonClicked to
 * OnDialogButtonClicked, which closes the dialog, goes to the main menu or starts a reset. OnPop
 * ends the listening.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>
/// Each value is a bit of its own, so a caller can offer several buttons at once: Menu with Reset
/// is 6. A click reports a single one.
/// </summary>
[Flags]
public enum DisconnectDialogButtonId
{
    None = 0,
    Ok = 1,

    /// <summary>To the main menu; the world waits.</summary>
    Menu = 2,

    /// <summary>Begins anew in the same world.</summary>
    Reset = 4,

    /// <summary>Back to the login.</summary>
    Reload = 8,
}

/// <summary>Something ended the game in a world against the player's will. Whoever opens it says what, and what can be done.</summary>
public sealed class DisconnectDialogState : QuiltarState
{
    /// <summary>
    /// Set in OnPush, before anything reads it; null until then.
    /// </summary>
    private PushParams _pushParams = null!;
    private DisconnectDialogBehaviour? _view;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // No argument, null, or a first argument of another type all end here, so the dialog never
        // opens without its texts.
        _pushParams = args.FirstOrDefault() as PushParams
            ?? throw new ArgumentException("DisconnectDialogState.PushParams is expected as state argument", nameof(args));
    }

    protected override void OnPop()
    {
        base.OnPop();
        // The view is still null if the state is popped before its level has loaded; then there is
        // nothing to let go.
        _view?.DialogButtonClicked -= OnDialogButtonClicked;
        _view = null;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<DisconnectDialogBehaviour>()!;
        _view.SetCaption(_pushParams.Caption);
        _view.SetMessageCaption(_pushParams.MessageCaption);
        _view.SetMessageDescription(_pushParams.MessageDescription);
        _view.SetButtons(_pushParams.Buttons);
        _view.DialogButtonClicked += OnDialogButtonClicked;
    }

    private void OnDialogButtonClicked(DisconnectDialogButtonId button)
    {
        switch (button)
        {
            // While the state is not active, Ok matches no case and the click is dropped. The
            // other buttons have no such condition.
            case DisconnectDialogButtonId.Ok when IsActive:
                Exit();
                break;
            case DisconnectDialogButtonId.Menu:
                StateManager.SetState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = false });
                break;
            case DisconnectDialogButtonId.Reset:
                // The dialog does not close itself here. GameReset.Run pops all states unless the
                // server refuses; then it shows a message box, and the dialog stays for another
                // choice.
                StartRoutine(GameReset.Run(RequireDependency<IServerApi>(), RequireDependency<IGameSettings>()));
                break;
            case DisconnectDialogButtonId.Reload:
                // Clears the whole stack, this dialog with it, so the menu pushed next has nothing
                // beneath it. It gets no parameters, unlike the one opened by Menu.
                StateManager.PopAll();
                StateManager.PushState<MainMenuState>();
                break;
        }
    }

    /// <summary>All texts are in the player's language already.</summary>
    public sealed record PushParams(DisconnectDialogButtonId Buttons, string Caption, string MessageCaption, string MessageDescription);
}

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
        // Depends on the visibility set above. Reload goes before Reset, and where neither is
        // offered, as with Ok alone, the icon is the plain "info".
        Icon.Sprite = Sprites.BuiltIn[Reload.IsVisible ? "error" : Reset.IsVisible ? "broken_shield" : "info"];
    }

    protected internal override void OnStart()
    {
        // Ok and Reload bear the same caption, so only the id tells the listener which was
        // clicked.
        Connect(Ok, DisconnectDialogButtonId.Ok, "buttons.ok");
        Connect(Menu, DisconnectDialogButtonId.Menu, "buttons.menu");
        Connect(Reset, DisconnectDialogButtonId.Reset, "buttons.continue");
        Connect(Reload, DisconnectDialogButtonId.Reload, "buttons.ok");
    }

    private void Connect(Button button, DisconnectDialogButtonId id, string text)
    {
        button.Text = text.Localized();
        button.Clicked += OnButtonClick;
        // Looks the event up at each click, so it does not matter whether OnStart or the
        // subscription in OnLevelLoaded comes first.
        button.Clicked += () => Stage.Log.Raise(DialogButtonClicked, id, nameof(DialogButtonClicked));
    }
}

internal static class DisconnectDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var notice = ui.Notice(hasHeading: true);
        // The footer's buttons are made in the order of these lines, so moving a line changes that
        // order.
        return ui.Scene(new DisconnectDialogBehaviour
        {
            Header = notice.Window.Header(),
            Icon = notice.Icon,
            MessageCaption = notice.Heading,
            MessageDescription = notice.Message,
            Menu = notice.Footer.Button(),
            Reset = notice.Footer.Button(ButtonStyle.Primary),
            Reload = notice.Footer.Button(ButtonStyle.Primary),
            Ok = notice.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
        });
    }
}
