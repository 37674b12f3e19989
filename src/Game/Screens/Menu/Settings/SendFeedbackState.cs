/*
 * Sends the letter that the feedback form hands over. The view's event starts SendInternal, which
 * waits for the server, then either closes the form with a notice or leaves it open with an error.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A letter to those who make the game.</summary>
public sealed class SendFeedbackState : QuiltarState
{
    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<SendFeedbackBehaviour>()!;
        Heard.Add(() => view.OnSendFeedbackButtonClicked += Send, () => view.OnSendFeedbackButtonClicked -= Send);
    }

    private void Send(string email, string feedback) => StartRoutine(SendInternal(email, feedback));

    private IEnumerator SendInternal(string email, string feedback)
    {
        // Outside a world the global player signs. If there is none either, the letter goes out
        // under UserIds.Nobody with an empty name.
        var sender = GameInfo.Instance?.Player ?? GameInfo.GlobalPlayer;
        var request = RequireDependency<IServerApi>().SendFeedback(sender?.Id ?? UserIds.Nobody, sender?.Name ?? "", email, feedback);
        // The box covers only the wait and is gone before the outcome is shown.
        using (AppTools!.WaitBox(null)) yield return request;
        if (request.IsCompletedSuccessfully)
        {
            Exit();
            // With no server the letter counts as kept, not sent, and the notice says so.
            ResolveDependency<INotificationService>()?.Tell(Stage.Device.Server == null ? "feedback.feedback_kept_text" : "feedback.feedback_sent_text");
            yield break;
        }
        // The letter stays as it is, to be sent again.
        Stage.Log.Warn("Send Feedback request is not successful");
        AppTools.MessageBox("errors.sapi_common_failure", "login_email.login_fail_header", PopupMessageTypeId.Error);
    }
}
