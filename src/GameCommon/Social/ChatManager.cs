namespace Brindlemor.GameCommon.Social;

public interface IChatMessageManager : ITextMessageHistory, IReadOnlyCollection<IChatMessage>
{
    event EventHandler<MessageEventArgs>? MessageAdded;

    /// <summary>The newest message.</summary>
    IChatMessage? GetLast();

    IReadOnlyList<int> GetPrivateChatUsers();

    ChatHistory GetPrivateChatHistory(int userId);

    IChatMessage? GetLastMessage(int userId);

    void AddMessage(int senderUserId, int recipientUserId, long timestamp, string text, DateTime time, string subject);
}

/// <summary>The chat of the world being played. A message to recipient 0 is for everybody.</summary>
public sealed class ChatManager(IUserInfoCollection users) : ChatHistory, IChatMessageManager
{
    public event EventHandler<MessageEventArgs>? MessageAdded;

    /// <summary>The users with whom the player exchanged private messages, in the order first met.</summary>
    public IReadOnlyList<int> GetPrivateChatUsers()
    {
        List<int> partners = [];
        foreach (var message in this)
        {
            var partner = message.RecipientUserId == users.Player.Id && message.SenderUserId != 0 ? message.SenderUserId
                : message.SenderUserId == users.Player.Id ? message.RecipientUserId
                : 0;
            if (partner != 0 && !partners.Contains(partner)) partners.Add(partner);
        }

        return partners;
    }

    public ChatHistory GetPrivateChatHistory(int userId)
    {
        ChatHistory history = [];
        foreach (var message in this)
        {
            if (IsBetweenPlayerAnd(userId, message)) history.Add(message);
        }

        return history;
    }

    public IChatMessage? GetLastMessage(int userId) =>
        this.Where(message => IsBetweenPlayerAnd(userId, message)).MaxBy(message => message.CreateTimestamp);

    /// <summary>Keeps the message at its place in time, before those of the same moment. Muted users are not heard.</summary>
    public void AddMessage(int senderUserId, int recipientUserId, long timestamp, string text, DateTime time, string subject)
    {
        if (users.TryGetValue(senderUserId, out var sender) && sender.ChatStatus.MuteState) return;

        var place = Count;
        while (place > 0 && GetAt(place - 1).CreateTimestamp >= timestamp)
        {
            place--;
            // After a broken connection the server may say again what was heard.
            if (GetAt(place) is var other && (other.CreateTimestamp, other.SenderUserId, other.Text) == (timestamp, senderUserId, text)) return;
        }

        var message = new ChatMessage(senderUserId, recipientUserId, timestamp, text, time);
        Add(message, place);
        MessageAdded.RaiseEach(this, new(message));
    }

    private bool IsBetweenPlayerAnd(int userId, IChatMessage message) =>
        (message.SenderUserId == users.Player.Id && message.RecipientUserId == userId)
        || (message.SenderUserId == userId && message.RecipientUserId == users.Player.Id);
}
