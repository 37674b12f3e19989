/*
 * Checks how ChatManager sorts, filters and groups messages. The constructor prepares a user
 * collection with the player 1 and a muted user, then builds the manager on it. The tests feed
 * messages through Say and read them back by enumeration, by event and by conversation partner.
 */
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Social;

public sealed class ChatManagerTests : IDisposable
{
    private const int Player = 1;
    private const int Muted = 5;

    private readonly UserInfoCollection _users = new(new UserInfoData { Id = Player, Relation = UserRelationTypeId.Player }, 1, new TestClock());
    private readonly ChatManager _chat;

    public ChatManagerTests()
    {
        _users.AddOrUpdate(new UserInfoData { Id = Muted, Relation = UserRelationTypeId.Neutral }, 1);
        // The user has to be in the collection before the online status can mark it as muted.
        _users.UpdateChatOnlineStatus(new UserOnlineStatusInfo { UserId = Muted, MuteState = true }, 1);
        _chat = new ChatManager(_users);
    }

    public void Dispose() => _users.Dispose();

    /// <summary>
    /// The time decides, not the order of arrival: "five" comes first but ends last. At the equal
    /// time 4 the later arrival, an empty text, stands before "four".
    /// </summary>
    [Fact]
    public void Messages_stand_in_the_order_of_their_times_the_latest_of_equal_ones_first()
    {
        Say(7, 0, 5, "five");
        Say(7, 0, 3, "three");
        Say(7, 0, 4, "four");
        Say(7, 0, 4, "");

        Assert.Equal(["three", "", "four", "five"], _chat.Select(message => message.Text));
        Assert.Equal("five", _chat.GetLast()?.Text);
    }

    [Fact]
    public void Muted_users_are_not_heard()
    {
        List<ITextMessage> told = [];
        _chat.MessageAdded += (_, args) => told.Add(args.Message);

        // Only a known mute silences a sender: user 99 is not in the collection and is still
        // heard.
        Say(Muted, 0, 1, "muted");
        Say(Player, 0, 2, "mine");
        Say(99, 0, 3, "unknown");

        Assert.Equal(["mine", "unknown"], _chat.Select(message => message.Text));
        // The event fires for just the messages that are kept, so the muted one must not show up
        // here either.
        Assert.Equal(_chat, told);
    }

    [Fact]
    public void Private_conversations_are_found_by_the_other_side()
    {
        // Id 0 on either side makes no private conversation, and neither does a message between 7
        // and 9. A partner counts whether the player wrote or received.
        Say(Player, 7, 1, "to 7");
        Say(9, Player, 2, "from 9");
        Say(0, Player, 3, "from the system");
        Say(Player, 0, 4, "to all");
        Say(7, Player, 5, "from 7");
        Say(7, 9, 6, "between others");

        Assert.Equal([7, 9], _chat.GetPrivateChatUsers());
        Assert.Equal(["to 7", "from 7"], _chat.GetPrivateChatHistory(7).Select(message => message.Text));
        Assert.Equal("from 7", _chat.GetLastMessage(7)?.Text);
        Assert.Null(_chat.GetLastMessage(8));
    }

    /// <summary>
    /// Date and last text are the same for each message, so only the timestamp can set the order.
    /// </summary>
    private void Say(int sender, int recipient, long timestamp, string text) =>
        _chat.AddMessage(sender, recipient, timestamp, text, DateTime.UnixEpoch, "");
}
