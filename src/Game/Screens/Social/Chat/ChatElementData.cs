namespace Brindlemor.Game.Screens.Social;

public enum ChatTab
{
    Contacts = 0,
    Guild = 1,
    Private = 2,
}

/// <summary>What a row of the chat shows: a line of a conversation, or somebody to talk to with the last line between them.</summary>
/// <param name="Sender">Who wrote the line; without one, the contact himself. None when nobody knows him any more.</param>
public sealed record ChatElementData(ITextMessage? Message, IUserInfo? Sender, IUserInfo? Recipient, ChatTab ChatTab, string? WarningMessage)
{
    /// <summary>The player wants to read all of a long line.</summary>
    public bool IsFull { get; set; }

    /// <summary>The one who isn't the player.</summary>
    public IUserInfo? Partner => Sender is { IsPlayer: false } ? Sender : Recipient is { IsPlayer: false } ? Recipient : null;

    /// <summary>Who has never written stands first, by name; then the lines, the newest last.</summary>
    public static int Comparer(ChatElementData a, ChatElementData b)
    {
        if (a.Message != null && b.Message != null) return a.Message.CreateTimestamp.CompareTo(b.Message.CreateTimestamp);
        if (a.Message != null || b.Message != null) return a.Message == null ? -1 : 1;
        return string.CompareOrdinal(a.Sender?.Name, b.Sender?.Name);
    }

    /// <summary>Whether both are about the same line or contact, so that one row can show first one and then the other.</summary>
    public bool IsAboutSame(ChatElementData other) => (Message, Partner, ChatTab) == (other.Message, other.Partner, other.ChatTab);
}
