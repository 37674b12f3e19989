namespace Brindlemor.Game.GameUi;

public static class NotificationExtensions
{
    /// <summary>Answers what the player has just done, in a line at the lower edge.</summary>
    public static void Tell(this INotificationService notifications, string textId) =>
        notifications.ShowNotification(textId.Localized(), NotificationScreenPositionId.MiddleBottom);
}
