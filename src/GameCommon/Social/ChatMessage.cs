/*
 * Holds one chat message, of which only the two flags can change after creation, so the timestamp
 * that decided its place in a ChatHistory stays valid.
 */
namespace Brindlemor.GameCommon.Social;

public sealed class ChatMessage(int senderUserId, int recipientUserId, long timestamp, string text, DateTime time) : IChatMessage
{
    public int SenderUserId { get; } = senderUserId;
    public int RecipientUserId { get; } = recipientUserId;
    public long CreateTimestamp { get; } = timestamp;
    public DateTime ReceiveTime { get; } = time;
    public string Text { get; } = text;
    public bool IsNew { get; set; } = true;
    public bool HackOfflineMessage { get; set; }
}
