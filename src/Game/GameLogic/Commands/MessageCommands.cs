/*
 * Fetches the letters every 300 seconds, with more than 30 seconds between two requests, sends and
 * removes letters, sends chat lines and mutes users. Letters are removed locally only after the
 * server has answered. Whether a chat line was sent is judged by the answer and by the chat
 * itself, so a lost answer does no harm once the line has appeared.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>Mail and chat. What was written appears when the server tells of it.</summary>
internal sealed class MessageCommands() : SyncedCommandFamily<DataArray<MessageInfoData>>(300, 30), IGameCommands_Messages
{
    private ITextNotificationCollection Messages => Model.NotificationManager.Messages;

    public void SendMessage(int userId, string subject, string text) =>
        Ask(() => Server.CreateMessage(userId, subject, text), once: (userId, subject, text));

    public void RemoveMessage(ITextNotification message)
    {
        ArgumentNullException.ThrowIfNull(message);

        // The server knows nothing of armies that could not go on.
        if (message is IStoppedRouteInfo) Model.NotificationManager.StoppedRoutes.Remove(message.Id);
        else RemoveMessages([message.Id]);
    }

    public void RemoveMessages(int[] messageIds)
    {
        // An empty array asks nothing. The key is text because two arrays with the same ids are
        // not equal.
        if (messageIds.Length > 0)
            Ask(() => Server.RemoveMessages(messageIds), (_, timestamp) => Messages.Discard(messageIds, timestamp), once: string.Join(' ', messageIds));
    }

    /// <summary>Takes back a letter.</summary>
    public void CancelMessage(ITextNotification message) =>
        Ask(() => Server.CancelMessages([message.Id]), (_, timestamp) => Messages.Remove(message, timestamp), once: message);

    public void SendChatMessage(int recipientId, string message, Action? refused = null)
    {
        // Counted before sending, because the same text may stand in the chat already. With two
        // equal lines there, only a third one shows that this one has arrived.
        var earlier = Count();
        // Nothing in the model changes beforehand, so begin gives the family itself, merely in
        // order not to give null.
        Order(
            begin: () => this,
            send: _ => Server.SendMessage(recipientId, message),
            end: (_, success) =>
            {
                // What stands in the chat has arrived, whatever became of the answer.
                success = success || Count() > earlier;
                if (!success) refused?.Invoke();
                return success;
            },
            refusal: "chat.not_sent");

        // Only lines from the player to this recipient with exactly this text count.
        int Count() => Model.Chat.Count(line => line.SenderUserId == Model.Player.Id && line.RecipientUserId == recipientId && line.Text == message);
    }

    public void SetMuteFlag(int userId, bool value) =>
        Ask(() => Server.MuteUsers(userId, value), Model.Users.UpdateChatOnlineStatus, once: (userId, value));

    protected override IServerRequest<DataArray<MessageInfoData>> AskForNews() => Server.GetMessages();

    protected override void Merge(DataArray<MessageInfoData> answer, long timestamp)
    {
        if (answer.Objects is { } messages) Messages.Sync(messages, timestamp);
    }
}
