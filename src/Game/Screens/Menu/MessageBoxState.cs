/*
 * Shows one popup, either a dialog or a wait box, and gives back the player's answer.
 * MessageBoxScene builds both windows into one view. MessageBoxBehaviour.OnStart reads the
 * controller of the parent state, turns one window on and wires the buttons, which exit the state
 * with a PopupCommandId. MessageBoxState reports opening, closing and the view's clicks through
 * ClassClicks under its own type, so one static event covers all boxes. It also plays the view's
 * animations, which are empty for a wait box.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Message, confirmation and wait boxes. One may stand over another.</summary>
public sealed class MessageBoxState : TavroPopupState
{
    private MessageBoxBehaviour? _view;

    /// <summary>The clicks of all boxes.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        // Kept by type and not by instance, so a listener can be added while no box is open.
        add => ClassClicks.Subscribe<MessageBoxState>(value);
        remove => ClassClicks.Unsubscribe<MessageBoxState>(value);
    }

    public override string GetLevelName() => "MessageBox";

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Reported at the push and not when the scene has loaded, so that it pairs with
        // WindowClose in OnPop even if the scene never comes.
        OnButtonClick(ButtonClickId.WindowOpen);
    }

    protected override void OnPop()
    {
        base.OnPop();
        OnButtonClick(ButtonClickId.WindowClose);
        // The view is null if the box is popped before its scene has loaded.
        _view?.ButtonClickEvent -= OnButtonClick;
    }

    protected override void OnSceneLoaded(ITavroScene scene)
    {
        base.OnSceneLoaded(scene);
        _view = ContentManager.GetComponent<MessageBoxBehaviour>();
        _view?.ButtonClickEvent += OnButtonClick;
    }

    protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => _view?.PlayShowAnimation();

    protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op) => _view?.PlayHideAnimation();

    private static void OnButtonClick(ButtonClickId click) => ClassClicks.Raise<MessageBoxState>(click);
}

public sealed class MessageBoxBehaviour : QuiltarBehaviour<MessageBoxState>
{
    public required SceneObject DialogWindow { get; init; }
    public required Label Title { get; init; }
    public required Label Message { get; init; }
    public required Picture Icon { get; init; }
    public required Button Cancel { get; init; }
    public required Button Ok { get; init; }

    /// <summary>Takes the place of the other one where agreeing loses something for good.</summary>
    public required Button RedOk { get; init; }

    public required SceneObject WaitWindow { get; init; }
    public required Label WaitMessage { get; init; }

    /// <summary>Only dialogs move; a wait box is there at once, and gone at once.</summary>
    public override IEnumerator PlayShowAnimation() => DialogWindow.Active ? base.PlayShowAnimation() : Nothing();

    /// <summary>
    /// Reads the flag that OnStart sets, so OnStart must have run before either animation is asked
    /// for.
    /// </summary>
    public override IEnumerator PlayHideAnimation() => DialogWindow.Active ? base.PlayHideAnimation() : Nothing();

    protected internal override void OnStart()
    {
        // Without a controller the windows stay as they were built, and no button is wired.
        if (ParentState?.Controller is not { } controller) return;
        Title.Text = controller.TitleText;
        Message.Text = controller.Text;
        WaitMessage.Text = "wait_window.message".Localized();

        WaitWindow.Active = controller.PopupType == PopupTypeId.WaitBox;
        // Whatever isn't a wait box is a dialog, so exactly one of the two windows is active.
        DialogWindow.Active = !WaitWindow.Active;
        Connect(Cancel, controller.PopupType == PopupTypeId.ConfirmationBox, "buttons.cancel", PopupCommandId.Cancel);
        // Ok and RedOk share text and command and exactly one of them is visible, so the caller
        // gets PopupCommandId.Ok whichever was shown.
        Connect(Ok, !controller.LosesSomething, "buttons.ok", PopupCommandId.Ok);
        Connect(RedOk, controller.LosesSomething, "buttons.ok", PopupCommandId.Ok);
        Icon.Sprite = Sprites.BuiltIn[controller.MessageType switch
        {
            PopupMessageTypeId.Warning => "warning",
            PopupMessageTypeId.Error => "error",
            _ => "info",
        }];
    }

    /// <summary>
    /// Ends at its first step, which gives callers a routine that takes no time rather than null.
    /// </summary>
    private static IEnumerator Nothing()
    {
        yield break;
    }

    private void Connect(Button button, bool isVisible, string text, PopupCommandId command)
    {
        button.IsVisible = isVisible;
        button.Text = text.Localized();
        // Handlers run in the order they were added: the click is dealt with first, and then the
        // state begins to exit.
        button.Clicked += OnButtonClick;
        button.Clicked += () => ParentState!.Exit(command);
    }
}

internal static class MessageBoxScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var dialog = ui.Part("dialog");
        var notice = dialog.Notice();
        var wait = ui.Part("wait");
        // Icon, texts and buttons belong to the dialog part, so they vanish with it in a wait box.
        // Both animations are made from the dialog's window, which is why the view skips them
        // there.
        return ui.Scene(new MessageBoxBehaviour
        {
            DialogWindow = dialog.Screen,
            Title = notice.Window.Header(),
            Message = notice.Message,
            Icon = notice.Icon,
            Cancel = notice.Footer.Button(),
            Ok = notice.Footer.Button(ButtonStyle.Primary),
            RedOk = notice.Footer.Button(ButtonStyle.Danger),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
            WaitWindow = wait.Screen,
            WaitMessage = wait.WaitBox().Message,
        });
    }
}
