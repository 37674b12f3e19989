namespace Brindlemor.Game.GameUi;

/// <summary>What an in-game notice says.</summary>
public class NotificationArgs(string text) : EventArgs
{
    public string Text { get; } = text;
}
