namespace Brindlemor.Game.GameLogic;

/// <summary>Mail and chat.</summary>
public interface IGameCommands_Messages
{
    void SendMessage(int userId, string subject, string text);
    void RemoveMessage(ITextNotification message);
    void RemoveMessages(int[] messageIds);

    /// <summary>The line appears in the chat when the server tells of it.</summary>
    /// <param name="refused">Called when it didn't arrive.</param>
    void SendChatMessage(int recipientId, string message, Action? refused = null);
    void SetMuteFlag(int userId, bool value);
}
