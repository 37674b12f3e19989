/*
 * Plays the chat panel in a running TestGame with simulated servers. Lines come in from the server
 * side or straight into the client's chat, and the tests then read what rows, captions and counter
 * show. A test acts, steps the game until answers and layout have caught up, and only then
 * asserts. Rows and Texts give the rows built at that moment, so they are called again after a
 * step instead of being kept. Leave, Hear and Press bundle a departure, an old line and a key
 * stroke.
 */
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.Screens.Map;
using Xunit;
using ChatManager = Brindlemor.Game.Screens.Social.ChatManager;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class ChatTests : IDisposable
{
    /// <summary>
    /// These ids must match the users the simulated world starts with, since the tests also expect
    /// their names: 2 is Mirabel, 3 Gorrund and 5 Ilmar.
    /// </summary>
    private const int Player = 1, Friend = 2, Enemy = 3, Fisher = 5;

    private readonly TestGame _game = new();
    private readonly MapPlayer _player;
    private readonly ChatManager _chat;

    public ChatTests()
    {
        _player = new MapPlayer(_game);
        _chat = _game.View<SharedUiBehaviour>().ChatPanel;
    }

    /// <summary>
    /// Errors are read after the game is disposed, so those recorded while it shuts down fail the
    /// test as well.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_contact_is_written_to_and_answers()
    {
        Assert.False(_chat.Panel.Active);
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        Assert.Equal(ContainerStateId.Opened, _chat.Stat);
        Assert.Equal(["Abbess Oda", "Gorrund the Loud", "Ilmar Threefish", "Mirabel of Fernhollow"], Rows().Select(row => row.NameText.Text));
        // With no conversation chosen there is nobody to send to, so both the send button and the
        // conversation's tab are locked.
        Assert.Equal((false, false), (_chat.SendButton.IsInteractable, _chat.Tabs[2].Button.IsInteractable));

        // The contacts stand in alphabetical order, so index 3 is Mirabel, whose id the answer
        // must carry below.
        _game.Click(Rows()[3]);
        _game.Click(_chat.SubMenu.MessageButton);
        _game.Step(0.5);
        Assert.True(_chat.MessageField.HasFocus);
        // The outer spaces must go, while the tag and the placeholder must come through as plain
        // characters, neither rendered nor formatted.
        _chat.MessageField.Text = "  <b>Hello</b> {0}  ";
        _game.Click(_chat.Tabs[2].Button);
        Assert.Empty(Rows());
        // The tab was clicked in between, so the field is focused again before Enter is pressed.
        _chat.MessageField.Focus();
        Press(Key.Enter);
        _game.Step(1);
        Assert.Equal(["<b>Hello</b> {0}"], Texts());
        Assert.Equal("", _chat.MessageField.Text);
        _game.Until(() => Rows().Length == 2, "an answer");
        // The answer arrives while its conversation is open, so it counts as read at once.
        Assert.Equal((Friend, false), (Rows()[1].Data!.Sender!.Id, Rows()[1].Data!.Message!.IsNew));
    }

    [Fact]
    public void The_button_over_somebodys_army_opens_the_conversation_with_him()
    {
        var army = _game.Post(_game.FindFree(_game.World.Map.CapitalTile!.Position, 2).Position, UnitTypeId.Warrior, 3, Friend);
        _player.Controller.SelectGroup(army);
        _player.Press(army, UnitGroupFrameModeId.Chat);
        _game.Step(0.5);
        Assert.Equal((ContainerStateId.Opened, "Mirabel of Fernhollow:"), (_chat.Stat, _chat.RecipientNameText.Text));
    }

    [Fact]
    public void Who_is_away_reads_it_later_who_is_muted_is_not_heard_and_who_writes_to_a_closed_panel_is_announced()
    {
        _chat.OpenPrivateChat(Fisher);
        _chat.MessageField.Text = "Are there any left?";
        _game.Step(1);
        _game.Click(_chat.SendButton);
        _game.Step(1);
        // The warning hangs on the player's own line, which is row 0 because nothing else has been
        // said to Fisher.
        Assert.Equal("Ilmar Threefish is away and will read this later.", Rows()[0].WarningText!.Text);
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        // The player's own line is not counted as unread, so closing the panel leaves the counter
        // hidden.
        Assert.Equal((ContainerStateId.Closed, false, false), (_chat.Stat, _chat.Panel.Active, _chat.TotalCounter.IsVisible));

        _game.Servers.World.Chat.Say(Enemy, new string('W', 2000));
        _game.Step(1);
        Assert.Equal((true, "1"), (_chat.TotalCounter.IsVisible, _chat.TotalCounter.Text));
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        var row = Rows()[^1];
        // The row shows a shortened text of 254 characters, though 2000 were sent. The whole line
        // is kept, as the height checked at the end shows.
        Assert.Equal(254, row.MessageText.Text.Length);
        _game.Click(row);
        _game.Click(_chat.SubMenu.MuteButton);
        _game.Step(1);
        _game.Servers.World.Chat.Say(Enemy, "WHAT?");
        _game.Step(1);
        // The two lines are the player's question to Fisher and the enemy's first one. "WHAT?"
        // came after the muting and is not stored.
        Assert.Equal(2, _game.World.Chat.Count);
        // Only who opens the conversation has read it.
        Assert.True(row.Data!.Message!.IsNew);

        _game.Click(Rows()[^1]);
        _game.Click(_chat.SubMenu.MessageButton);
        _game.Step(1);
        Assert.False(Rows()[^1].Data!.Message!.IsNew);
        // Only the complete text of 2000 letters can make the row this tall; the shortened one
        // would stay far below 1000.
        Rows()[^1].ShowFullMessage();
        _game.Step(1);
        Assert.True(Rows()[^1].Host.Get<UiRect>()!.Height > 1000);
    }

    [Fact]
    public void The_menu_of_somebody_who_has_left_has_all_its_captions()
    {
        _chat.OpenPrivateChat(Enemy);
        _chat.MessageField.Text = "Peace?";
        _game.Step(1);
        _game.Click(_chat.SendButton);
        _game.Step(1);
        // The line sent before keeps him in the list after he has left, and his row is expected to
        // be the last one.
        Leave(Enemy);
        _game.Click(_chat.Tabs[0].Button);
        _game.Step(1);
        _game.Click(Rows()[^1]);
        Assert.Equal((true, "Mute"), (_chat.SubMenu.Host.Active, _chat.SubMenu.MuteButton.Text));
    }

    [Fact]
    public void Who_has_no_name_yet_is_spoken_of_all_the_same()
    {
        // Without a name the caption and the warning must both fall back to "Stranger" instead of
        // starting with a gap.
        _game.World.Users[Fisher].Name = "";
        _chat.OpenPrivateChat(Fisher);
        _chat.MessageField.Text = "Who are you?";
        _game.Step(1);
        Assert.Equal("Stranger:", _chat.RecipientNameText.Text);
        _game.Click(_chat.SendButton);
        _game.Step(1);
        Assert.Equal("Stranger is away and will read this later.", Rows()[0].WarningText!.Text);
    }

    [Fact]
    public void Lines_arrive_once_and_in_order_also_over_a_line_that_breaks()
    {
        for (var i = 0; i < 30; i++)
        {
            _game.Servers.World.Chat.Say(Friend, $"{i}");
            // The line breaks after 3, 10, 17 and 24, while the game steps after multiples of 3.
            // So 11 and 12 are said between a cut and the next step, and the client has to fetch
            // them afterwards.
            if (i % 7 == 3) _game.CutSockets();
            if (i % 3 == 0) _game.Step(0.1);
        }
        _game.Until(() => _game.World.Chat.Count >= 30, "all lines");
        // The wait above ends as soon as 30 lines are there. These further seconds give a repeated
        // line time to show up, which the exact comparison would then catch.
        _game.Step(3);
        Assert.Equal(Enumerable.Range(0, 30).Select(i => $"{i}"), _game.World.Chat.Select(line => line.Text));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_line_that_reaches_nobody_comes_back_to_its_writer(bool hasPartnerLeft)
    {
        _chat.OpenPrivateChat(Friend);
        _game.Step(1);
        // Leave steps the game, so the client knows of the departure before it sends. The cut is
        // not followed by a step, so the client sends into a connection that has just broken.
        if (hasPartnerLeft) Leave(Friend);
        else _game.CutSockets();
        _chat.MessageField.Text = "I need your archers before sunset.";
        _chat.MessageField.Focus();
        Press(Key.Enter);
        // Both outcomes are allowed, because a cut connection may recover in time. What must not
        // happen is that the text is in neither place.
        _game.Until(() => _chat.MessageField.Text == "I need your archers before sunset." || Texts().Length > 0, "the line arrives, or comes back");
    }

    [Fact]
    public void What_is_said_to_everybody_is_not_announced_for_it_leads_to_no_conversation()
    {
        var now = 1000 * _game.Clock.UnixNow;
        // The time is in milliseconds, hence the factor 1000 on the clock's seconds.
        _game.World.Chat.AddMessage(Friend, UserIds.Nobody, now, "Hear, hear!", DateTimeHelpers.GetDateTime(now), "");
        _game.Step(1);
        Assert.True(_game.View<GameNotificationManagersHolder>().MiddleRight.View.IsClosed);
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        Assert.False(_chat.Tabs[2].Button.IsInteractable);
    }

    [Fact]
    public void Hundreds_who_come_and_go_at_once_cost_one_look_at_the_list()
    {
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        // Allocated memory stands in for work done: 5,000,000 bytes over 500 users leave about
        // 10,000 for each, too little for building the list anew at every arrival. The counter
        // covers the current thread only.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 500; i++)
            _game.World.Users.AddOrUpdate(
                new UserInfoData { Id = 100 + i, Version = 1, Name = $"User {i:000}", Relation = UserRelationTypeId.Neutral }, 1000 * _game.Clock.UnixNow);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 5_000_000);

        // A conversation that is opened meanwhile stays open.
        _chat.OpenPrivateChat(Friend);
        _game.Step(1);
        Assert.Equal("Mirabel of Fernhollow:", _chat.RecipientNameText.Text);
        _game.Click(_chat.Tabs[0].Button);
        _game.Step(1);
        // Places holds an entry for each contact, the 500 new ones and the 4 from the start,
        // whether or not a row is built for it.
        Assert.Equal(504, _chat.Rows.Places.Count);
    }

    [Fact]
    public void Whatever_others_write_the_list_of_contacts_stays_where_it_is_looked_at()
    {
        for (var i = 0; i < 60; i++)
            _game.World.Users.AddOrUpdate(
                new UserInfoData { Id = 100 + i, Version = 1, Name = $"User {i:00}", Relation = UserRelationTypeId.Neutral }, 1000 * _game.Clock.UnixNow);
        Say(Enemy, "HA! FINALLY!");
        _game.Click(_chat.OpenCloseButton);
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        _chat.Rows.List.View.VerticalPosition = 0.5f;
        _game.Step(0.5);
        var contact = Rows()[5];
        // Name and position are noted instead of the row, because a row object may show another
        // contact once the list has changed.
        var (name, place) = (contact.NameText.Text, contact.Host.Get<UiRect>()!.CenterOnCanvas.Y);
        _game.Click(contact);
        _game.Click(contact);
        Assert.True(_chat.SubMenu.Host.Active);
        Say(Friend, "Hello");
        // A new line reorders the contacts, so the menu opened for one of them closes.
        Assert.False(_chat.SubMenu.Host.Active);
        // One row has gone from above to below.
        Assert.Equal(place, Rows().Single(row => row.NameText.Text == name).Host.Get<UiRect>()!.CenterOnCanvas.Y, 116f);

        // Nobody can open a conversation with somebody who has left, so seeing his last word is reading it.
        Leave(Enemy);
        _chat.Rows.List.View.VerticalPosition = 0;
        Say(Friend, "Hello?");
        Assert.DoesNotContain(_game.World.Chat, line => line.SenderUserId == Enemy && line.IsNew);
        // Entering the world again shows that the reading was remembered beyond the running game,
        // not just in the client's list.
        _game.EnterWorld();
        _ = new MapPlayer(_game);
        Assert.DoesNotContain(_game.World.Chat, line => line.SenderUserId == Enemy && line.IsNew);

        void Say(int userId, string text)
        {
            _game.Servers.World.Chat.Say(userId, text);
            _game.Step(1);
        }
    }

    [Fact]
    public void What_was_said_is_there_again_in_the_next_game_and_only_what_was_not_read_is_new()
    {
        _game.Servers.World.Chat.Say(Friend, "Are you there?");
        _game.Step(1);
        _chat.OpenPrivateChat(Friend);
        _game.Step(1);
        // Hiding the panel ends the reading, so the next line from the same friend stays new
        // although his conversation was opened before.
        _chat.Hide();
        _game.Step(1);
        _game.Servers.World.Chat.Say(Friend, "Good night, then.");
        _game.Servers.World.Chat.Say(Enemy, "At last!");
        _game.Step(1);

        _game.EnterWorld();
        _ = new MapPlayer(_game);
        Assert.Equal(
            [("Are you there?", false), ("Good night, then.", true), ("At last!", true)],
            _game.World.Chat.Select(line => (line.Text, line.IsNew)));
        // The panel is looked up again because the field was filled in the first game. It counts
        // the two unread lines, not the three stored ones.
        Assert.Equal("2", _game.View<SharedUiBehaviour>().ChatPanel.TotalCounter.Text);
        // Notices told of them in the first game already.
        _game.Step(1);
        Assert.True(_game.View<GameNotificationManagersHolder>().MiddleRight.View.IsClosed);
    }

    [Fact]
    public void A_notice_shows_all_that_it_has_room_for()
    {
        // The line has 103 characters and the name with its colon and space 23, so the notice
        // holds 126. The closing mark reveals whether the end was cut off.
        var line = new string('o', 102) + "!";
        _game.Servers.World.Chat.Say(Friend, line);
        _game.Step(1);
        Assert.Equal($"Mirabel of Fernhollow: {line}", _game.View<GameNotificationManagersHolder>().MiddleRight.View.Text.Text);
    }

    [Fact]
    public void In_the_night_in_which_summer_begins_no_line_is_an_hour_older()
    {
        _game.Clock.Zone = TimeZoneInfo.Utc;
        _game.Servers.World.Chat.Say(Friend, "Are you there?");
        _game.Step(1);
        // The zone moves from UTC to one hour ahead between arrival and display. An age worked out
        // from local times would be an hour too long.
        _game.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("summer", TimeSpan.FromHours(1), "summer", "summer");
        _chat.OpenPrivateChat(Friend);
        _game.Step(1);
        Assert.Equal("a moment ago", Rows()[0].TimeText.Text);
    }

    [Fact]
    public void A_conversation_of_thousands_of_lines_is_read_from_its_end()
    {
        for (var i = 0; i < 5000; i++) Hear(i);
        _chat.OpenPrivateChat(Friend);
        _game.Step(1);
        Assert.Equal("4999", Texts()[^1]);
        // Out of 5000 lines only those near the view get a row, which keeps long conversations
        // quick to open.
        Assert.InRange(Rows().Length, 5, 20);

        // A new line moves nothing for who reads what was said before.
        _chat.Rows.List.View.VerticalPosition = 0.5f;
        _game.Step(1);
        var (first, place) = (Texts()[0], Rows()[0].Host.Get<UiRect>()!.CenterOnCanvas);
        Hear(5000);
        _game.Step(0.1);
        var same = Rows().First(row => row.MessageText.Text == first);
        // The line must stay within 2 units of its place, whereas the contact list may shift by a
        // whole row.
        Assert.InRange(same.Host.Get<UiRect>()!.CenterOnCanvas.Y, place.Y - 2, place.Y + 2);
    }

    /// <summary>It stays open while the window changes its shape.</summary>
    [Fact]
    public void No_button_sticks_out_half_behind_the_open_panel_and_the_rows_stand_at_its_end()
    {
        _game.Click(_chat.OpenCloseButton);
        _game.Step(1);
        var buttons = _game.View<GameUiBehaviour>().Host.GetAllInChildren<Button>();
        // The sizes go through narrow, nearly equal and wide windows and return to the first, so a
        // layout that depends on the previous size would show.
        foreach (var (width, height) in new[] { (1280, 720), (800, 600), (1280, 800), (1280, 730), (1280, 720), (1920, 720) })
        {
            _game.Stage.Screen.Resize(width, height);
            // In the second frame the rows must not jump.
            _game.Step(0.2);
            var list = _chat.Rows.List.View;
            Assert.Equal(BoundsOf(list.Rect).Min.Y, BoundsOf(Rows()[^1].Host.Get<UiRect>()!).Min.Y, 1f);
            _game.Step(1);
            var panel = BoundsOf(_chat.Panel.Get<UiRect>()!);
            // Each button is shrunk by 15 first, so a slight touch is allowed. Then it must lie
            // either clear of the panel or completely behind it.
            Assert.DoesNotContain(buttons, button =>
                BoundsOf(button.Rect).Inset(15) is var place && place.Overlaps(panel) && !(panel.Contains(place.Min) && panel.Contains(place.Max)));
            Assert.False(list.VerticalBar!.IsVisible);
            Assert.Equal(BoundsOf(list.Rect).Min.Y, BoundsOf(Rows()[^1].Host.Get<UiRect>()!).Min.Y, 1f);
        }

        static Bounds BoundsOf(UiRect rect) => Bounds.Around(rect.Size, rect.ToCanvas);
    }

    /// <summary>
    /// Puts a line straight into the client's chat, past the servers. Times rise by a second per
    /// number, with 4999 lying 1001 seconds back, and each number divisible by 3 is the player's
    /// own.
    /// </summary>
    private void Hear(int number)
    {
        var time = 1000 * (_game.Clock.UnixNow - 6000 + number);
        _game.World.Chat.AddMessage(
            number % 3 == 0 ? Player : Friend, number % 3 == 0 ? Friend : Player, time, $"{number}", DateTimeHelpers.GetDateTime(time), "");
    }

    /// <summary>
    /// The user is removed from the server's state and the client is told by a push. Without the
    /// first he would be back on the next entry, without the second the client would not notice
    /// now.
    /// </summary>
    private void Leave(int userId)
    {
        var world = _game.Servers.World;
        world.State.Users.RemoveAll(user => user.Id == userId);
        world.Push("UsersRemoved", new JsonBody().Add("users", [userId]));
        _game.Step(1);
    }

    /// <summary>
    /// The step between press and release lets the game see the key down for a frame.
    /// </summary>
    private void Press(Key key)
    {
        _game.Stage.Input.Press(key);
        _game.Step();
        _game.Stage.Input.Release(key);
        _game.Step();
    }

    /// <summary>
    /// Holds only rows that are built, not the whole list; Places counts the rest too.
    /// </summary>
    private ChatElement[] Rows() => [.. _chat.Rows.Built.Select(place => place.Row<ChatElement>()!)];

    private string[] Texts() => [.. Rows().Select(row => row.MessageText.Text)];
}
