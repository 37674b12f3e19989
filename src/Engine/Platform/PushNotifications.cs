namespace Brindlemor.Engine.Platform;

[Flags]
public enum PushNotificationTypes
{
    Badge = 1,
    Sound = 2,
    Alert = 4,
}

/// <summary>News that reach a phone while the game is closed. Other computers know of none, unless somebody stages it.</summary>
/// <param name="later">Runs something in the next frame.</param>
public sealed class PushNotifications(Action<Action> later)
{
    /// <summary>The token of the device and an error text; one of them is empty.</summary>
    public event Action<string, string>? RegistrationFinished;

    /// <summary>The text that the player sees.</summary>
    public event Action<string>? Received;

    /// <summary>The token that a registration brings, empty for one that fails; none: nobody can be registered here.</summary>
    public string? Staged { get; set; }

    public void RegisterTypes(PushNotificationTypes types)
    {
    }

    public void Register()
    {
        if (Staged is { } token) later(() => RegistrationFinished?.Invoke(token, token == "" ? "The device got no token" : ""));
    }

    public void Receive(string text) => later(() => Received?.Invoke(text));
}
