namespace Brindlemor.Game.GameUi;

public static class NotificationExtensions
{
    /// <summary>Answers what the player has just done, in a line at the lower edge.</summary>
    /// <param name="subject">The cell that it is about.</param>
    public static void Tell(this INotificationService notifications, string textId, TileId? subject = null) =>
        notifications.ShowNotification(new NotificationArgs(textId.Localized()) { Subject = subject }, NotificationScreenPositionId.MiddleBottom);
}
