/*
 * Shows the feedback form, fills in the player's address where one is known and passes address and
 * text on through an event. OnStart writes the texts, chooses between address field and notice,
 * and connects the button. An empty letter never reaches the event; it brings up a warning
 * instead.
 */
using System.Collections;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class SendFeedbackBehaviour : QuiltarBehaviour<SendFeedbackState>
{
    /// <summary>Tells the address and the text.</summary>
    public event Action<string, string>? OnSendFeedbackButtonClicked;

    public required Label Caption { get; init; }
    public required TextField Email { get; init; }

    /// <summary>Takes the place of the address where nobody would answer.</summary>
    public required Label OwnComputer { get; init; }
    public required TextField Feedback { get; init; }
    public required Label SymbolsCounter { get; init; }
    public required Button Send { get; init; }

    protected internal override void OnStart()
    {
        Caption.Text = "feedback.feedback_label_button".Localized();
        Send.Text = "feedback.send_label_button".Localized();
        Email.Placeholder!.Text = "feedback.email_placeholder".Localized();
        OwnComputer.Text = "feedback.own_computer".Localized();
        // The field and the notice share one place in the window, so exactly one of them may be
        // active.
        Email.Host.Active = Stage.Device.Server != null;
        OwnComputer.Host.Active = Stage.Device.Server == null;
        Feedback.Placeholder!.Text = "feedback.feedback_placeholder".Localized();
        // The player of the world comes first, then the global one. With neither, or without an
        // address, the field starts empty and Facebook is asked.
        Email.Text = (GameInfo.Instance?.Player ?? GameInfo.GlobalPlayer)?.Email ?? "";
        if (Email.Text.Length == 0) StartRoutine(GetUserFacebookEmail());
        Feedback.Changed += _ => SetSymbolsCounterText();
        // Called once by hand, since nothing has been typed yet to raise Changed: an empty letter
        // with a limit of 1000 shows 0/1000.
        SetSymbolsCounterText();
        Send.Clicked += OnButtonClick;
        Send.Clicked += OnSendFeedback;
    }

    private void SetSymbolsCounterText() => SymbolsCounter.Write($"{Feedback.Text.Length}/{Feedback.CharacterLimit}");

    private void OnSendFeedback()
    {
        // Counts characters only, so a letter of blanks passes.
        if (Feedback.Text.Length > 0)
        {
            OnSendFeedbackButtonClicked?.Invoke(Email.Text, Feedback.Text);
            return;
        }
        var notice = new EmptyFeedbackTextNotificationArgs("feedback.empty_text_warning".Localized());
        ResolveDependency<INotificationService>()?.ShowNotification(notice, NotificationScreenPositionId.MiddleBottom);
    }

    private IEnumerator GetUserFacebookEmail()
    {
        // Without a Facebook login the field just stays empty.
        if (ResolveDependency<FacebookController>() is not { IsLogined: true } network) yield break;
        // Asks the network, behind a wait box, only if the address has not been fetched before.
        if (!network.IsEmailAvailable)
        {
            using (TavroAppRoot.AppTools!.WaitBox(null)) yield return network.GetUserEmail();
        }
        Email.Text = network.Email;
    }
}
