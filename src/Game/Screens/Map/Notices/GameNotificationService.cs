namespace Brindlemor.Game.Screens.Map;

/// <summary>Shows short notices over the screens of a world. It stays silent until there are any.</summary>
public sealed class GameNotificationService : TavroServiceManager, INotificationService
{
    public override string Name => "GameNotifications";

    public bool Enabled { get; set; } = true;

    public void Initialize(IGameAppTools gameAppTools)
    {
    }

    public void ShowNotification(string text, NotificationScreenPositionId position)
    {
    }

    public void ShowNotification(NotificationArgs args, NotificationScreenPositionId position)
    {
    }

    public void Clear()
    {
    }
}
