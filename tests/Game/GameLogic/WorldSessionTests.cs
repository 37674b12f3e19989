using System.Runtime.CompilerServices;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon.World;
using Xunit;
using static Brindlemor.Game.ServerApi.ServerApiData;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.Game.GameLogic;

public sealed class WorldSessionTests : LogicFixture
{
    [Fact]
    public void The_server_hears_what_the_player_sees_but_not_of_each_step()
    {
        EnterLoadedWorld();
        // The rectangle is widened to tens before it is sent: 3 and 7 go down to 0, 15 and 12 up
        // to 20. The next one, 5,5 to 18,19, falls in the same square, so nine seconds bring no
        // second request.
        Commands.SetViewRect(new(3, 7, 15, 12));
        Frame();
        Commands.SetViewRect(new(5, 5, 18, 19));
        Seconds(9);
        Assert.Equal("SetViewRect({Min=(0,0), Max=(20,20)})", Server.Asked);

        // A far edge that already lies on a ten moves up to the next, so 21 and 20 both become 30,
        // while the near edge stays at 10.
        Commands.SetViewRect(new(10, 10, 21, 20));
        Frame();
        // A new rectangle has to wait more than four seconds after the last request. The one
        // ending at 31 is overtaken by the one ending at 41, so 50 is asked for and 40 never is.
        Commands.SetViewRect(new(10, 10, 31, 20));
        Seconds(4);
        Commands.SetViewRect(new(10, 10, 41, 20));
        Assert.Equal("SetViewRect({Min=(10,10), Max=(30,30)})", Server.Asked);
        Seconds(2);
        Assert.Equal("SetViewRect({Min=(10,10), Max=(50,30)})", Server.Asked);

        // Land that didn't come is asked for again.
        Server.LoseAll();
        Seconds(6);
        Assert.Equal("SetViewRect({Min=(10,10), Max=(50,30)})", Server.Asked);
        Assert.Empty(World.Map.Buildings);
        Answer("SetViewRect", SampleWorld.Payload());
        Assert.NotEmpty(World.Map.Buildings);
    }

    [Fact]
    public void What_a_server_will_not_tell_it_is_asked_no_sooner_than_what_it_told()
    {
        LoadWorld();
        // Perhaps it only had no time: without its neighbors a world is hardly one.
        for (var i = 0; i < 2; i++)
        {
            Seconds(31);
            Assert.Contains("GetContacts()", Server.Asked);
            Server.RefuseAll();
        }
        // After the first refusal the next request still came within 31 seconds. After the second
        // the pause grows to somewhere between 440 and 500.
        Seconds(440);
        Assert.DoesNotContain("GetContacts()", Server.Asked);
        Seconds(60);
        Assert.Contains("GetContacts()", Server.Asked);
    }

    [Fact]
    public void What_was_missed_while_the_line_was_broken_is_asked_for_until_it_comes()
    {
        LoadWorld();
        Seconds(31);
        Answer("GetContacts", new DataArray<UserInfoData>());
        // The contacts have just come and would not be due for a long while. The reconnection
        // makes them due again, and a lost answer does not settle that: three losses bring three
        // new requests.
        Server.EventHandler!.Connected();
        for (var i = 0; i < 3; i++)
        {
            _ = Server.Asked;
            Seconds(31);
            Assert.Contains("GetContacts()", Server.Asked);
            Server.LoseAll();
        }
        Seconds(31);
        Answer("GetContacts", new DataArray<UserInfoData>());
        _ = Server.Asked;
        Seconds(400);
        Assert.DoesNotContain("GetContacts()", Server.Asked);
    }

    /// <summary>Events and answers go different ways, and some servers date in whole seconds or not at all.</summary>
    [Theory]
    [InlineData(true, 500, 400, 2)]
    [InlineData(true, 400, 500, 3)]
    [InlineData(true, 500, 500, 2, "GetRealmStatistics()")]
    [InlineData(true, 0, 0, 2, "GetRealmStatistics()")]
    [InlineData(false, 500, 400, 2)]
    [InlineData(false, 400, 500, 3)]
    [InlineData(false, 500, 500, 2)]
    [InlineData(false, 0, 500, 2)]
    public void The_latest_stock_stays_however_it_comes(bool isEventFirst, long told, long answered, int wood, string askedAgain = "")
    {
        LoadWorld();
        Server.EventHandler!.RealmStatisticsUpdated(Wooden(1), 300);
        Ask();
        // The later stamp wins in either order: 500 against 400 leaves the event's 2, 400 against
        // 500 the answer's 3. On a tie, or when the event has no date, the event's stock stays. If
        // such an event arrived while the request was still out, the client also asks once more.
        if (isEventFirst) Server.EventHandler.RealmStatisticsUpdated(Wooden(2), told);
        Answer("GetRealmStatistics", Wooden(3), answered);
        if (!isEventFirst) Server.EventHandler.RealmStatisticsUpdated(Wooden(2), told);
        _ = Server.Asked;
        Frame();
        Assert.Equal((wood, askedAgain), (World.RealmStats.Resources[Wood], Server.Asked));

        // Somebody has set the server's clock back.
        if (askedAgain == "") Ask();
        // Stamp 100 is older than those of the dated news before it, yet 4 is taken: no event came
        // while this request was out, so its answer is the latest word. Where a tie has already
        // caused a new request, that one is answered here.
        Answer("GetRealmStatistics", Wooden(4), 100);
        Assert.Equal(4, World.RealmStats.Resources[Wood]);

        void Ask()
        {
            Commands.Sync();
            Frame();
            Assert.Contains("GetRealmStatistics()", Server.Asked);
        }
    }

    [Fact]
    public void A_server_that_also_tells_what_it_is_asked_for_is_not_asked_for_ever()
    {
        LoadWorld();
        Commands.Sync();
        Frame();
        for (var i = 1; i <= 2; i++)
        {
            // Event and answer share one stamp, the tie that can lead to another request. A server
            // that sends both for each request would keep that going, so after two rounds the
            // asking has to stop.
            Server.EventHandler!.RealmStatisticsUpdated(Wooden(i), 500);
            Answer("GetRealmStatistics", Wooden(i), 500);
            Frame();
        }
        _ = Server.Asked;
        Seconds(20);
        Assert.DoesNotContain("GetRealmStatistics()", Server.Asked);
        Assert.Equal(2, World.RealmStats.Resources[Wood]);
    }

    [Fact]
    public void What_was_thrown_away_or_picked_up_comes_back_with_later_news_only()
    {
        LoadWorld();
        var (letters, offers, reports) = (World.NotificationManager.Messages, World.NotificationManager.DiplomacyOffers, World.NotificationManager.BattleResults);
        Tell(500);
        Assert.Equal((1, 4, 1, 1), Count());

        Commands.Messages!.RemoveMessage(letters[1]);
        Commands.BattleResult!.DeleteBattleResult(reports[1]);
        Commands.Diplomacy!.DeleteOffer(offers[1]);
        Commands.Diplomacy.CancelDiplomacyOffer(offers[2]);
        Commands.Diplomacy.ConfirmDiplomacyOffer(offers[3]);
        Commands.Diplomacy.RejectDiplomacyOffer(offers[4]);
        // Six answers stamped 500 settle the six removals: four here, with the offers' order
        // answered twice, and two confirmations below. Later news is measured against that stamp.
        foreach (var order in (string[])["RemoveMessages", "RemoveBattleResults", "RemoveDiplomacyOffers", "RemoveDiplomacyOffers"])
            Answer(order, default(NoData)!, 500);
        for (var i = 0; i < 2; i++) Answer("ConfirmDiplomacyStatus", default(NoData)!, 500);
        Server.EventHandler!.BonusChestsCollected([new() { Id = 1 }], 500);
        Assert.Equal((0, 0, 0, 0), Count());

        // Whole seconds are all that some servers count.
        Tell(500);
        Assert.Equal((0, 0, 0, 0), Count());
        // One more than the removals' 500 is enough to bring the same ids back.
        Tell(501);
        Assert.Equal((1, 4, 1, 1), Count());

        (int Letters, int Offers, int Reports, int Chests) Count() => (letters.Count, offers.Count, reports.Count, World.Map.BonusChests.Count);

        void Tell(long timestamp)
        {
            letters.Sync([new() { Id = 1, SenderUserId = 2 }], timestamp);
            reports.Sync([new() { Id = 1 }], timestamp);
            offers.Sync([.. Enumerable.Range(1, 4).Select(id => new DiplomacyOfferData { Id = id, SenderUserId = 2 })], timestamp);
            World.Sync(SampleWorld.Payload(), timestamp);
        }
    }

    /// <summary>The army is quicker than the answer that shows the land.</summary>
    [Fact]
    public void A_chest_that_nobody_has_seen_yet_is_gone_once_it_was_picked_up()
    {
        LoadWorld();
        // The client doesn't know chest 1 yet, so it has to remember the pick-up and its stamp.
        // The payload that follows does hold the chest, but its 400 lies before 500.
        Server.EventHandler!.BonusChestsCollected([new() { Id = 1 }], 500);
        World.Sync(SampleWorld.Payload(), 400);
        Assert.Empty(World.Map.BonusChests);
    }

    [Fact]
    public void A_server_that_will_not_show_some_land_goes_on_telling_of_the_rest()
    {
        LoadWorld();
        Commands.SetViewRect(new(100, 100, 120, 120));
        Frame();
        Assert.Equal("SetViewRect({Min=(100,100), Max=(130,130)})", Server.Asked);
        Server.RefuseAll();
        Seconds(31);
        // Kept in a variable because a second read of Server.Asked would find it emptied, and the
        // second check would pass for nothing.
        var asked = Server.Asked;
        Assert.Contains("Sync()", asked);
        Assert.DoesNotContain("SetViewRect", asked);
        Answer("Sync", SampleWorld.Payload());

        // Perhaps it only had no time.
        Frame();
        Assert.Equal("SetViewRect({Min=(100,100), Max=(130,130)})", Server.Asked);
        Server.RefuseAll();

        // What it has shown last is what it means, though it doesn't say so.
        Commands.Sync();
        Seconds(11);
        Assert.DoesNotContain("SetViewRect", Server.Asked);
        // This payload has cells but no buildings, and an empty rectangle. Because it is taken to
        // cover the land shown last, the buildings it lacks are removed from there.
        var payload = SampleWorld.Payload(cellsOnly: true);
        payload.ViewRect = TileIdRect.Empty;
        Answer("Sync", payload, 300);
        Assert.Empty(World.Map.Buildings);
    }

    [Fact]
    public void The_realm_stays_current_until_the_world_ends()
    {
        LoadWorld();
        Seconds(31);
        // What the load did not bring is asked for once more, long before it is time for news.
        Assert.Equal("GetContacts(), Sync(), GetDiplomacyOffers(), GetBattleResults(), GetMessages()", Server.Asked);
        Commands.Sync();
        Answer("Sync", SampleWorld.Payload(), 300);
        Assert.NotEmpty(World.Map.Buildings);
        Assert.Equal("GetRealmStatistics()", Server.Asked);
        Answer("GetRealmStatistics", new RealmStatisticsData { Resources = new(new ResourceValue(Wood, 7)) });
        Assert.Equal(7, World.RealmStats.Resources[Wood]);
        Seconds(10);
        Assert.Contains("Sync()", Server.Asked);
        Server.RefuseAll();

        // No screen listens yet: the first that does hears of it.
        Server.EventHandler!.WorldFinished(new() { Rewards = new() { Xp = 9 } }, 400);
        Assert.Equal("", Server.Asked);
        var heard = 0;
        // The kept event is handed over during the subscription itself, so 9 is there without
        // another frame. A second delivery would make it 18.
        Commands.ServerEvents!.WorldFinishedReceived += (_, e) => heard += e.RewardsForPlayer.Xp;
        Assert.Equal(9, heard);
        Commands.Sync();
        Seconds(100);
        Assert.Equal("", Server.Asked);
    }

    [Fact]
    public void A_lost_realm_asks_for_no_more_news()
    {
        LoadWorld();
        // The loss arrives as an ordinary update of the player's own user record, and its state
        // alone has to stop the requests. The session stays open for listeners.
        Server.EventHandler!.UsersAddedOrUpdated(
            [new() { Id = SampleWorld.Player, Version = 2, Relation = UserRelationTypeId.Player, State = UserStateId.WorldRealmDestroyed }], 400);
        Seconds(100);
        Assert.Equal("", Server.Asked);
        Assert.NotNull(Commands.ServerEvents);
    }

    [Theory]
    [InlineData(false, "Disconnect(), LoginWorld(device http://world  ), GetWorldInfo()")]
    [InlineData(true, "DropSocketConnection(), LoginWorld(device http://world  ), GetWorldInfo()")]
    public void Nothing_of_a_world_outlasts_it(bool directly, string asked)
    {
        var first = PlayAndForget();
        _ = Server.Asked;
        if (!directly) Commands.Reset();
        EnterWorld();
        Assert.Equal(asked, Server.Asked);
        Assert.Same(World.Player, GameInfo.GlobalPlayer);
        // A timed operation left behind by the first world could keep it in memory and go on
        // sending its requests.
        Assert.Empty(TavroAppRoot.AppTools!.ThreadManager.TimedOperations);

        Seconds(40);
        Assert.Equal("", Server.Asked);
        GC.Collect();
        Assert.False(first.IsAlive);
    }

    /// <summary>
    /// Keeps strong references to the first world within this method's own stack frame. If it were
    /// inlined, a leftover temporary in the test could keep the world alive through the collection,
    /// and the weak reference would prove nothing.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference PlayAndForget()
    {
        LoadWorld();
        Commands.SetViewRect(new(3, 7, 15, 12));
        Seconds(31);
        return new WeakReference(World);
    }

    /// <summary>
    /// Enters a world and answers two of the load's requests: the rules, and the land as cells
    /// without buildings. The others are lost frame by frame until the load completes without them,
    /// so contacts, offers, reports and letters are still missing afterwards. The last read clears
    /// the log for the test.
    /// </summary>
    private void LoadWorld()
    {
        EnterWorld();
        var load = Commands.LoadGameData(null);
        Answer("GetGameRules", new GameRulesData());
        Answer("SetViewRect", SampleWorld.Payload(cellsOnly: true));
        Frame();
        while (!load.IsCompleted)
        {
            Server.LoseAll();
            Frame();
        }
        _ = Server.Asked;
    }

    private static RealmStatisticsData Wooden(int wood) => new() { Resources = new(new ResourceValue(Wood, wood)) };

    /// <summary>
    /// Takes one-second frames instead of a single long one, so that pauses and repeats fall due
    /// one after another.
    /// </summary>
    private void Seconds(int count)
    {
        for (var i = 0; i < count; i++) Frame(1);
    }
}
