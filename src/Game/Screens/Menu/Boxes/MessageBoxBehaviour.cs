/*
 * Fills one view that serves as either a dialog or a wait box, as the controller of its state
 * demands. OnStart turns the dialog window on or off, and the other methods go by that: Step
 * brings up the wait window only where there is no dialog, and the animations play only where
 * there is one. Each button closes the state with its command.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class MessageBoxBehaviour : QuiltarBehaviour<MessageBoxState>, ISteps
{
    /// <summary>What takes less than this many seconds needs no box: it would only flicker.</summary>
    private const float Patience = 0.3f;

    /// <summary>
    /// Seconds passed while neither window was shown.
    /// </summary>
    private float _waited;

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

    public void Step(float seconds)
    {
        // Once either window is up, the counting is over. In steps of 0.2 seconds a wait box stays
        // hidden at 0.2 and appears at 0.4.
        if (DialogWindow.Active || WaitWindow.Active) return;
        _waited += seconds;
        WaitWindow.Active = _waited >= Patience;
    }

    /// <summary>Only dialogs move; a wait box is there at once, and gone at once.</summary>
    public override IEnumerator PlayShowAnimation() => DialogWindow.Active ? base.PlayShowAnimation() : Nothing();

    public override IEnumerator PlayHideAnimation() => DialogWindow.Active ? base.PlayHideAnimation() : Nothing();

    protected internal override void OnStart()
    {
        // Without a controller the texts stay unset and no button is connected.
        if (ParentState?.Controller is not { } controller) return;
        Title.Text = controller.TitleText;
        Message.Text = controller.Text;
        WaitMessage.Text = "wait_window.message".Localized();

        DialogWindow.Active = controller.PopupType != PopupTypeId.WaitBox;
        Connect(Cancel, controller.PopupType == PopupTypeId.ConfirmationBox, "buttons.cancel", PopupCommandId.Cancel);
        // Just one of Ok and RedOk is visible, and both send the same command, so whoever asked
        // need not know which was shown.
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
    /// Ends at its first step, so the caller gets a sequence to run and not null.
    /// </summary>
    private static IEnumerator Nothing()
    {
        yield break;
    }

    private void Connect(Button button, bool isVisible, string text, PopupCommandId command)
    {
        button.IsVisible = isVisible;
        button.Text = text.Localized();
        button.Clicked += OnButtonClick;
        button.Clicked += () => ParentState!.Exit(command);
    }
}
