/*
 * Registers the device for remote notifications and gives its token to the server. OnInitialize
 * sets the types and attaches the handlers, so it must run before RegistrationForPushNotification.
 * The result comes back to OnRegistrationFinished, which starts SendToken; arriving messages are
 * logged and passed on through ReceiveRemoteNotification.
 */
using System.Collections;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Game.App.Phone;

/// <summary>Tells the main server where to reach the player while the game is closed.</summary>
public sealed class PushNotificationServiceManager : TavroServiceManager
{
    private const PushNotificationTypes NotificationType = PushNotificationTypes.Badge | PushNotificationTypes.Sound | PushNotificationTypes.Alert;

    public event Action<string>? ReceiveRemoteNotification;

    public override string Name => "PushNotificationServiceManager";

    internal PushNotifications Notifications { get; } = new(TavroUtility.RunOnMainThread);

    /// <summary>To be called after each login to the main server.</summary>
    public void RegistrationForPushNotification() => Notifications.Register();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Notifications.RegisterTypes(NotificationType);
        Notifications.RegistrationFinished += OnRegistrationFinished;
        Notifications.Received += OnReceived;
    }

    protected override void OnDestroyed()
    {
        // Lets go of the listeners, and then of the notifications, so that neither is called
        // through a destroyed manager.
        ReceiveRemoteNotification = null;
        Notifications.RegistrationFinished -= OnRegistrationFinished;
        Notifications.Received -= OnReceived;
    }

    private void OnRegistrationFinished(string token, string error)
    {
        // An empty error means success; only then is there a token to send.
        if (error != "")
        {
            Stage.Log.Write($"Error in registering for remote notifications : {error}");
            return;
        }
        // Whoever has the whole token can write to this device.
        Stage.Log.Write($"Device Token : {token[..Math.Min(4, token.Length)]}...");
        StartRoutine(SendToken(token));
    }

    private IEnumerator SendToken(string token)
    {
        var request = RequireDependency<IServerApi>().InitializePushNotifications(token);
        yield return request;
        // A failure is only logged. The token is sent again when the next registration finishes.
        if (!request.IsCompletedSuccessfully) Stage.Log.Warn("Notifications registration failed.");
    }

    private void OnReceived(string text)
    {
        Stage.Log.Write($"Received DidReceiveRemoteNotificationEvent : {text}");
        Stage.Log.Raise(ReceiveRemoteNotification, text, nameof(ReceiveRemoteNotification));
    }
}
