/*
 * Fills a row with a letter and passes its two buttons on as events, which carry the letter or its
 * sender.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A letter.</summary>
public sealed class MessageNotificationBehaviour : NotificationBehaviour
{
    public event Action<ITextNotification>? DeleteClicked;
    public event Action<IUserInfo>? VisitCapitalClicked;

    public required Button DeleteButton { get; init; }
    public required Button VisitCapitalButton { get; init; }

    /// <param name="sender">None when nobody knows him any more.</param>
    public void Initialize(ITextNotification message, IGameResources gameResources, IUserInfo? sender)
    {
        Initialize(message, gameResources, sender, isBandits: false);
        SetMessageText(MessageHelpers.GetLocalizedLetter(message));
        VisitCapitalButton.Text = "buttons.kingdom".Localized();
        VisitCapitalButton.IsVisible = sender != null;
        // An unknown sender has no capital to visit, so the button stays hidden and without a
        // handler. The event is read at the click, so subscribers that come after Initialize are
        // reached too.
        if (sender != null) VisitCapitalButton.Clicked += () => Stage.Log.Raise(VisitCapitalClicked, sender, nameof(VisitCapitalClicked));
        DeleteButton.Clicked += () => Stage.Log.Raise(DeleteClicked, message, nameof(DeleteClicked));
    }
}
