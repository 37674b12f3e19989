/*
 * Checks how news pushed by the game's world server turns into notices, counts and stored
 * messages. A test stamps its data with Sent, hands it to Push, which sends it as JSON and steps
 * the game, and then reads the notice on the right with ReadAll or looks at the line at the top.
 * The data carries the neighbor as sender and the player as recipient unless the test changes that
 * after Sent. xUnit builds a new instance for each test, so game, places and ids are not shared
 * between them.
 */
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>What the servers tell while the player looks at the map.</summary>
public sealed class NewsTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly MapPlayer _player;
    private readonly GameNotificationManagersHolder _places;
    private readonly IUserInfo _neighbor;
    /// <summary>
    /// Raised before use, so the first item gets 9001. Letters, offers and reports draw from the
    /// same row of numbers.
    /// </summary>
    private int _lastId = 9000;

    public NewsTests()
    {
        _player = new MapPlayer(_game);
        _places = _game.View<GameNotificationManagersHolder>();
        // Notices left from the start of the game would otherwise be read as the first news of a
        // test.
        _places.Clear();
        _neighbor = _game.World.Users.First();
    }

    private GameNotificationView Right => _places.MiddleRight.View;

    public void Dispose()
    {
        // The errors are copied while the game still lives and asserted only after it is disposed,
        // so a failing assertion can't keep the game from being closed.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void Letters_offers_and_stopped_marches_are_told_in_their_order_and_counted()
    {
        // All three items are pushed before the first is read, so they have to wait in line. The
        // first text is a key that becomes a sentence with the sender's name, while the second is
        // no key and must come through with its tag and its {0} untouched.
        Push("MessagesAddedOrUpdated", "messages", SocialFormats.Message, Sent(new MessageInfoData { Text = "help_request" }));
        Push("MessagesAddedOrUpdated", "messages", SocialFormats.Message, Sent(new MessageInfoData { Text = "A <b>cake {0} for you" }));
        Push("DiplomacyOffersAddedOrUpdated", "diplomacyOffers", SocialFormats.DiplomacyOffer,
            Sent(new DiplomacyOfferData { Type = UserRelationTypeId.Ally, PrevType = UserRelationTypeId.Neutral, Status = OfferStatusId.Pending }));
        var name = _neighbor.Name;
        Assert.Equal([$"{name} asks for your help.", "A <b>cake {0} for you", $"{name} offers you an alliance."], ReadAll(3));
        Assert.Equal("3", _player.Ui.GameHud.UnreadMessageCount.Text);

        // The offer leads to the letters.
        Push("DiplomacyOffersAddedOrUpdated", "diplomacyOffers", SocialFormats.DiplomacyOffer,
            Sent(new DiplomacyOfferData { Type = UserRelationTypeId.Neutral, PrevType = UserRelationTypeId.Enemy, Status = OfferStatusId.Pending }));
        _game.Step(0.5);
        _game.Click(Right.Buttons[1]);
        _game.Await<MailboxState>();
    }

    [Fact]
    public void Whoever_reads_which_house_has_lost_a_level_is_led_there_and_not_to_the_raiders()
    {
        // The house must not be in the middle yet, or the last assertion would hold without any
        // click.
        var house = _game.World.Map.First(tile => tile.IsNeutralCamp && !_player.IsInMiddle(tile));
        var report = Sent(new BattleResultInfoData { AttackerUserId = _neighbor.Id, DefenderUserId = _game.World.Player.Id, Position = house.Position, Result = new() });
        var letter = Sent(new MessageInfoData { Text = "house_lost_level", TextArgs = [_neighbor.Name, "game.farm", "3"] });
        // The letter holds no position; only the report knows where the house is. Both get the
        // same time, so that they belong to the same moment even if the clock moved between the
        // two calls of Sent.
        letter.CreateTime = report.CreateTime;
        Push("BattleResultsAddedOrUpdated", "battles", SocialFormats.BattleReport, report);
        Push("MessagesAddedOrUpdated", "messages", SocialFormats.Message, letter);
        ReadAll(1);
        // The first notice may still be on view after ReadAll has clicked it, so the wait looks
        // for the letter's own text, in which "game.farm" has become "Farm".
        _game.Until(() => !Right.IsClosed && Right.Text.Text.Contains("Farm", StringComparison.Ordinal), "the letter");
        _game.Step(0.5);
        _game.Click(Right.Buttons[1]);
        _game.Step(1);
        Assert.True(_player.IsInMiddle(house));
    }

    /// <summary>Notices wait for each other, and the player may read his mail meanwhile.</summary>
    [Fact]
    public void What_was_offered_and_answered_is_news_no_longer_but_a_war_and_an_answer_are()
    {
        var shown = 0;
        // ReadAll(2) stops after two notices and would miss a third. This count catches it.
        GameNotificationManager.ShowNotificationEvent += _ => shown++;
        // Some servers let the offer of a war stand open for a while.
        var war = Offer(UserRelationTypeId.Enemy, OfferStatusId.Pending);
        (war.Status, war.Version) = (OfferStatusId.Accepted, 2);
        // The same offer goes out again under its old id, now accepted and with version 2. The two
        // pushes must lead to one notice of war, not two.
        Tell(war);
        var offer = Offer(UserRelationTypeId.Ally, OfferStatusId.Pending);
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Rejected, isPlayers: true);
        // The server's state is changed under its gate, and before the command, so the offer is
        // there when the answer arrives.
        lock (_game.Servers.World.Gate) _game.Servers.World.State.Offers.Add(offer);
        // The answer takes the offer from the client's own list, which works because Push has
        // already stepped the game. The notice of war is still unread then, so the alliance is
        // settled while its own notice waits.
        _game.Commands.Diplomacy!.ConfirmDiplomacyOffer(_game.World.NotificationManager.DiplomacyOffers[offer.Id]);
        Assert.Equal([$"{_neighbor.Name} has declared war on you!", $"{_neighbor.Name} has not agreed to peace."], ReadAll(2));
        Assert.Equal(2, shown);

        // Pushes the offer at once and returns the same object, so a test can alter it and tell it
        // again. With isPlayers the two sides are swapped, and the status is then the neighbor's
        // reply to the player.
        DiplomacyOfferData Offer(UserRelationTypeId relation, OfferStatusId status, bool isPlayers = false)
        {
            var offer = Sent(new DiplomacyOfferData { Version = 1, Type = relation, PrevType = UserRelationTypeId.Neutral, Status = status });
            if (isPlayers) (offer.SenderUserId, offer.RecipientUserId) = (offer.RecipientUserId, offer.SenderUserId);
            Tell(offer);
            return offer;
        }

        void Tell(DiplomacyOfferData offer) => Push("DiplomacyOffersAddedOrUpdated", "diplomacyOffers", SocialFormats.DiplomacyOffer, offer);
    }

    [Fact]
    public void Nobody_is_told_of_a_war_that_he_has_declared_himself()
    {
        foreach (var relation in new[] { UserRelationTypeId.Enemy, UserRelationTypeId.Neutral })
        {
            var offer = Sent(new DiplomacyOfferData { Type = relation, PrevType = UserRelationTypeId.Ally, Status = OfferStatusId.Accepted });
            (offer.SenderUserId, offer.RecipientUserId) = (offer.RecipientUserId, offer.SenderUserId);
            Push("DiplomacyOffersAddedOrUpdated", "diplomacyOffers", SocialFormats.DiplomacyOffer, offer);
        }
        _game.Step(1);
        // The count of 2 shows that both offers did arrive, so the closed notice means silence and
        // not news that got lost.
        Assert.Equal((2, true), (_game.World.NotificationManager.DiplomacyOffers.Count, Right.IsClosed));
        Assert.False(_player.Ui.GameHud.UnreadMessageCount.IsVisible);
    }

    [Fact]
    public void The_system_speaks_in_the_line_of_news_and_leaves_no_letter()
    {
        var letter = Sent(new MessageInfoData { Text = "server_maintenance" });
        // Has to follow Sent, which writes the neighbor in as sender.
        letter.SenderUserId = UserIds.Nobody;
        Push("MessagesAddedOrUpdated", "messages", SocialFormats.Message, letter);
        _game.Until(() => _places.MiddleTop.Panel.Host.Active, "the news");
        Assert.StartsWith("The server will close", _places.MiddleTop.Text.Text, StringComparison.Ordinal);
        Assert.Empty(_game.World.NotificationManager.Messages);
        Assert.True(Right.IsClosed);
    }

    [Fact]
    public void That_a_world_was_lost_is_told_before_all_that_waits()
    {
        var service = _game.Root.ResolveDependency<INotificationService>()!;
        foreach (var text in new[] { "First", "Second" }) service.ShowNotification(text, NotificationScreenPositionId.MiddleTop);
        var letter = Sent(new MessageInfoData { Text = "new_world" });
        letter.SenderUserId = UserIds.Nobody;
        Push("MessagesAddedOrUpdated", "messages", SocialFormats.Message, letter);
        // The wait ends at whatever follows "First". Had "Second" kept its turn, the assertion
        // below would meet it and fail.
        _game.Until(() => _places.MiddleTop.Text.Text != "First", "the next news");
        Assert.StartsWith("The old world could not be read.", _places.MiddleTop.Text.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// Overwrites id, sender, recipient and time, whatever the caller had set, and returns the same
    /// object. Other values must be assigned afterwards.
    /// </summary>
    private T Sent<T>(T news)
        where T : NotificationData
    {
        (news.Id, news.SenderUserId, news.RecipientUserId, news.CreateTime) = (++_lastId, _neighbor.Id, _game.World.Player.Id, _game.Clock.UnixNow);
        return news;
    }

    private void Push<T>(string name, string list, RecordFormat<T> format, T news)
        where T : class
    {
        _game.Servers.World.Push(name, new JsonBody().Add(list, format.List(), [news]));
        _game.Step();
    }

    /// <summary>
    /// Reads and clicks away the given number of notices, oldest first. Two equal texts in a row
    /// can't be told apart, and the wait for the second would not be met.
    /// </summary>
    private List<string> ReadAll(int count)
    {
        var texts = new List<string>();
        while (texts.Count < count)
        {
            // A clicked notice may linger, so a text counts as new only when it differs from the
            // last one read. The check for an empty list comes first because texts[^1] would throw
            // there.
            _game.Until(() => !Right.IsClosed && (texts.Count == 0 || Read() != texts[^1]), "the next notice");
            texts.Add(Read());
            _game.Step(0.5);
            _game.Click(Right.Buttons[2]);
        }
        return texts;

        // Without the marks that keep tags from being understood.
        string Read() => Right.Text.Text.Replace("\u200b", "", StringComparison.Ordinal);
    }
}
