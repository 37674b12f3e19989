/*
 * Exercises trade, quests, letters, chat, diplomacy and raids, mostly as a game client would. Each
 * test gets a fresh ServerClient with a stocked realm, sends requests, moves the clock with
 * TurnAsync and then reads replies, events or the world's state. Where a test needs a situation
 * that no request brings about, it changes the world directly, often under world.Gate so that the
 * change is one step for the server. A few tests play a PlayedWorld of their own instead, and the
 * helpers at the end make offers and pick answers, chat lines and relations out of the JSON.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>What passes between the player and others: trade, letters, talk, treaties and raids.</summary>
public sealed class NeighborTests : IAsyncLifetime
{
    /// <summary>
    /// These ids must match the rulers of the world that the client starts, and of the "brindlemor"
    /// world that some tests play. The tests also rest on their starting relations and tempers:
    /// Ally is allied from the beginning, for instance, and Fisher is slow to answer.
    /// </summary>
    private const int Player = 1;
    private const int Ally = 2;
    private const int Enemy = 3;
    private const int Abbess = 4;
    private const int Fisher = 5;

    /// <summary>
    /// Set in InitializeAsync, which xUnit awaits before each test, so no test sees the null.
    /// </summary>
    private ServerClient _client = null!;

    public async ValueTask InitializeAsync()
    {
        _client = await ServerClient.StartAsync();
        _client.Servers.MakeRich(100);
        // Offers to other rulers depend on the Embassy: a test below removes it and has its offer
        // refused.
        _client.Servers.Build(TileBuildingId.Market, TileBuildingId.Embassy);
    }

    public ValueTask DisposeAsync() => _client.DisposeAsync();

    [Fact]
    public async System.Threading.Tasks.Task Letters_that_the_player_writes_push_none_out_of_his_mailbox()
    {
        for (var i = 0; i < 60; i++) _client.Servers.World.Letters.Tell(Ally, "raiders_seen", $"{i}");
        for (var i = 0; i < 5; i++) await _client.OrderAsync("/game/message/send", $$"""{"userId":{{Ally}},"subject":"","text":"Help"}""");
        var letters = (await _client.OrderAsync("/game/message/get"))["messages"]!.AsArray();
        // Of the 60 letters received, 0 to 59, the last 50 remain, hence 10 to 59. If the player's
        // five counted towards that limit, the list would begin at 15.
        Assert.Equal(Enumerable.Range(10, 50).Select(i => $"{i}"), letters.Select(letter => (string?)letter!["textArgs"]![0]));
    }

    [Fact]
    public async System.Threading.Tasks.Task The_market_trades_at_its_rates_and_each_offer_once()
    {
        await _client.OrderAsync("/game/market/trade", """{"sellResource":"Quilcoins","sellResourceAmount":100,"purchaseResource":"Iron"}""");
        var rate = (await _client.OrderAsync("/game/realm/get-game-rules"))["marketEstimations"]!["resources"]!["Quilcoins"]!["tradeValues"]!["Iron"]!;
        // Divides before it multiplies, so only whole lots are traded: at a rate of 30 to 2, 100
        // coins would buy 3 lots, or 6 iron.
        var bought = 100 / (int)rate["value1"]! * (int)rate["value2"]!;
        Assert.Equal(100 + bought, (int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Iron"]!);

        await _client.TurnAsync(1);
        var offers = (await _client.OrderAsync("/game/market/offers"))["offers"]!.AsArray();
        // The trade above spent the 100 coins, so the stock is filled again. The offer picked next
        // asks for at most 100, which the stock can pay whatever the resource is.
        _client.Servers.MakeRich(100);
        var offer = offers.First(offer => (int)offer!["sellResourceAmount"]! <= 100)!;
        var take = $$"""{"offerId":{{offer["id"]}}}""";
        Assert.True((bool)(await _client.OrderAsync("/game/market/use-offer", take))["isUsed"]!);
        await _client.GetRefusalAsync("/game/market/use-offer", take);
        // The reset list must not carry over the offer just used.
        Assert.DoesNotContain((await _client.OrderAsync("/game/market/reset"))["offers"]!.AsArray(), offer => (bool)offer!["isUsed"]!);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_day_has_its_quests_its_gift_and_a_builder_for_hire()
    {
        await _client.TurnAsync(1);
        var gift = await _client.OrderAsync("/game/realm/collect-daily-bonus");
        Assert.False((bool)gift["realmInfo"]!["dailyBonusAvailable"]!);
        await _client.GetRefusalAsync("/game/realm/collect-daily-bonus");

        var quests = (await _client.OrderAsync("/game/daily-quests/get"))["quests"]!.AsArray();
        // The quest is not finished yet, so its reward is refused; the same request succeeds once
        // FinishQuests has run.
        await _client.GetRefusalAsync("/game/daily-quests/collect-reward", $$"""{"questId":{{quests[0]!["id"]}}}""");
        _client.Servers.FinishQuests();
        _client.Servers.MakeRich(130);
        foreach (var quest in quests) await _client.OrderAsync("/game/daily-quests/collect-reward", $$"""{"questId":{{quest!["id"]}}}""");
        await _client.OrderAsync("/game/daily-quests/collect-global-reward");
        await _client.GetRefusalAsync("/game/daily-quests/collect-global-reward");

        Assert.Equal(2, await CountBuildersAsync());
        await _client.OrderAsync("/game/internal-store/buy", """{"productId":1}""");
        // Ending the sale must not end the hire: the count afterwards is still 3.
        await _client.OrderAsync("/game/internal-store/sale-disable", """{"type":"Worker"}""");
        Assert.Equal(3, await CountBuildersAsync());
        // The hire lasts no longer than four hours, 14,400 seconds, after which the limit falls
        // from 3 back to 2.
        await _client.TurnAsync(4 * 3600);
        Assert.Equal(2, await CountBuildersAsync());

        async ValueTask<int> CountBuildersAsync() =>
            (int)(await _client.OrderAsync("/game/realm/get-statistics"))["limits"]!["builderLimits"]!["maxValue"]!;
    }

    [Fact]
    public async System.Threading.Tasks.Task A_film_is_thanked_for_once_and_signs_are_left_in_the_country()
    {
        _client.Servers.MakeRich(10);
        var order = (await _client.OrderAsync("/game/store/get-order", """{"store":"GooglePlay","productId":"p"}"""))["result"];
        string[] results = ["None", "DuplicateTransaction", "ValidationFailed"];
        // The same order id is sent twice and then one that was never issued: the first is
        // accepted, the second is a duplicate, the third fails validation.
        foreach (var (result, id) in results.Zip([$"{order}", $"{order}", "invented"]))
            Assert.Equal(result, (string?)(await _client.OrderAsync("/game/store/purchase", $$"""{"transactionId":"{{id}}"}"""))["result"]);
        // The stock held 10, so only one of the three purchases paid out, and it paid 2.
        Assert.Equal(12, (int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Quilnite"]!);

        await _client.TurnAsync(2400);
        var sign = _client.Events("MapSignsAddedOrUpdated").First()["mapSigns"]![0]!;
        Assert.NotEqual(1, (int)sign["ownerUserId"]!);
        // The sign announced in the event must also be found when the map is looked at, matched by
        // its tile.
        Assert.Contains((await _client.LookAsync(12))["mapSigns"]!.AsArray(), other => (int)other!["tileId"]! == (int)sign["tileId"]!);
    }

    [Fact]
    public async System.Threading.Tasks.Task Rulers_answer_letters_talk_and_offers()
    {
        await _client.ChatAsync("/game/chat/send", 1, $$"""{"userId":{{Ally}},"text":"Good \"morning\"\\"}""");
        await _client.TurnAsync(10);
        var talk = _client.Events("ChatMessageReceived").ToArray();
        // The player's own line comes back as an event too, ahead of the answer.
        Assert.Equal([1, Ally], talk.Select(line => (int)line["senderUserId"]!));
        Assert.Equal("Good \"morning\"\\\\", (string?)talk[0]["text"]);
        Assert.True((bool)(await _client.ChatAsync("/game/chat/set-mute", 2, $$"""{"userId":{{Enemy}},"muteState":true}"""))["data"]!["muteState"]!);

        _client.Servers.MakeRich(50);
        var letter = await _client.OrderAsync("/game/message/send", $$"""{"userId":{{Ally}},"subject":"help_request","text":"help_request"}""");
        await _client.TurnAsync(10);
        // The stock was set to 50, so at least 150 bread must have come in.
        Assert.True((int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Bread"]! >= 200);
        // Single also shows that the mailbox leaves out the letter the player sent.
        Assert.Equal("help_sent", (string?)Assert.Single((await _client.OrderAsync("/game/message/get"))["messages"]!.AsArray())!["text"]);
        await _client.OrderAsync("/game/message/remove", $$"""{"messages":[{{letter["id"]}}]}""");

        await OfferAsync(Abbess, "Ally");
        await OfferAsync(Enemy, "Neutral");
        await _client.TurnAsync(30);
        // Answers come in the order of the offers: Abbess accepts the alliance, Enemy turns down
        // the peace.
        Assert.Equal(["Accepted", "Rejected"], GetAnswers());
        Assert.Equal("Ally", await GetRelationAsync(Abbess));

        await OfferAsync(Abbess, "Enemy");
        // No time passes between this declaration and the check: war needs no consent and holds at
        // once, while the offers above had to wait for an answer.
        Assert.Equal("Enemy", await GetRelationAsync(Abbess));
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_is_away_answers_later_and_an_offer_does_not_wait_that_long()
    {
        // Rulers speak the language this function returns, which is why the line expected below is
        // Russian.
        _client.Servers.World.Chat.Language = () => "ru-RU";
        await _client.ChatAsync("/game/chat/send", 1, $$"""{"userId":{{Fisher}},"text":"?"}""");
        await OfferAsync(Fisher, "Ally");
        await _client.TurnAsync(700);
        // After 700 seconds the offer has run out, though Fisher has not said a word; his answer
        // to the chat comes within the next 1000.
        Assert.Equal(["TimedOut"], GetAnswers());
        Assert.DoesNotContain(Fisher, GetLines().Select(line => line.UserId));

        await _client.TurnAsync(1000);
        Assert.Contains((Fisher, "Был на рыбалке. Что я пропустил?"), GetLines());
        var presence = _client.Events("ChatOnlineStatusUpdated").SelectMany(news => news["users"]!.AsArray());
        Assert.Contains(presence, user => (int)user!["userId"]! == Fisher && (string?)user["status"] == "Online");
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_is_left_bears_a_grudge_and_who_is_turned_away_too_often_declares_war()
    {
        await OfferAsync(Ally, "Neutral");
        // Nobody forgets it because the game was closed.
        await _client.TurnAsync(10);
        await _client.RestartAsync(secondsLater: 1);
        await OfferAsync(Ally, "Ally");
        await _client.TurnAsync(20);
        Assert.Equal(["Rejected"], GetAnswers());
        // One line for the broken alliance and one for the refused offer. Distinct keeps a line
        // that is heard twice from counting twice.
        Assert.Equal(2, GetLines().Distinct().Count(line => line.UserId == Ally));

        for (var i = 0; i < 3; i++)
        {
            _client.Servers.World.Diplomacy.OfferFriendship(_client.Servers.World.Users.Find(Abbess)!);
            // Single holds in each round only because an offer that was declined leaves the list
            // before the next one is made.
            var offer = (await _client.OrderAsync("/game/war-peace/get-diplomacy-offers"))["diplomacyOffers"]!.AsArray()
                .Single(offer => (int)offer!["senderUserId"]! == Abbess)!;
            await _client.OrderAsync("/game/war-peace/confirm-diplomacy-status", $$"""{"id":{{offer["id"]}},"status":false}""");
        }
        // The third refusal in a row is enough to turn her into an enemy.
        Assert.Equal("Enemy", await GetRelationAsync(Abbess));
        await _client.TurnAsync(20);
        Assert.Contains(Abbess, GetLines().Select(line => line.UserId));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async System.Threading.Tasks.Task Whoever_is_attacked_is_angry_and_makes_no_peace_for_an_hour(bool isDeclared)
    {
        var world = _client.Servers.World;
        int offer;
        lock (world.Gate)
        {
            world.Diplomacy.OfferFriendship(world.Users.Find(Abbess)!);
            offer = Assert.Single(world.State.Offers).Id;
        }
        // War can begin by declaration or by a plain attack; everything after this must come out
        // the same for both.
        if (isDeclared) await OfferAsync(Abbess, "Enemy");
        else Attack();
        await _client.TurnAsync(60);
        Assert.Contains(Abbess, GetLines().Select(line => line.UserId));
        // The offer she made before the attack can no longer be accepted, and the last news about
        // it marks it as removed.
        await _client.GetRefusalAsync("/game/war-peace/confirm-diplomacy-status", $$"""{"id":{{offer}},"status":true}""");
        var news = _client.Events("DiplomacyOffersAddedOrUpdated").Select(offers => offers["diplomacyOffers"]![0]!).Last();
        Assert.Equal((offer, true), ((int)news["id"]!, (bool)news["removed"]!));

        // The first offer comes about a minute after the attack and is rejected. The second comes
        // 3600 seconds after that answer, some 3690 after the attack, when the hour of anger is
        // over.
        foreach (var (seconds, answer) in new[] { (0, "Rejected"), (3600, "Accepted") })
        {
            await _client.TurnAsync(seconds);
            await OfferAsync(Abbess, "Neutral");
            await _client.TurnAsync(30);
            Assert.Equal(answer, GetAnswers().Last());
        }

        void Attack()
        {
            lock (world.Gate)
            {
                // Pairs each building of hers with the free cells around it and takes the first
                // pair, so the army stands next to its target and the battle starts without a
                // march.
                var (house, camp) = world.Buildings.Of(Abbess).Select(building => world.Buildings.GetPosition(building.Id))
                    .SelectMany(house => world.Land.Neighbors(house).Where(world.Wilds.IsFree).Select(camp => (house, camp.Position))).First();
                world.Battles.Start(world.Armies.Add(Player, camp, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60))), house);
            }
        }
    }

    /// <summary>Before he has thought of a greeting, and while he writes it.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(250)]
    public void Nobody_welcomes_whoever_has_attacked_him(int seconds)
    {
        var played = new PlayedWorld("shortsummer", seed: 1);
        // Found by name, because the ids above belong to another world.
        var osric = played.World.State.Users.Single(user => user.Name == "Osric the Late");
        played.Play(seconds);
        played.World.Diplomacy.BreakPeace(Player, osric.Id);
        played.Play(600);
        // Single over the whole diary proves both halves: the reproach was spoken, and no greeting
        // came before or after it.
        Assert.Equal("“Oh. I had just begun to like you.”", Assert.Single(played.Diary, entry => entry.Speaker == osric.Name).Text);
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_declared_war_offers_peace_when_his_news_is_still_in_the_mail()
    {
        var world = _client.Servers.World;
        var abbess = world.Users.Find(Abbess)!;
        // Three offences bring war, just as three refused offers do in the test above.
        for (var i = 0; i < 3; i++) world.Diplomacy.Offend(abbess);
        Assert.Equal(UserRelationTypeId.Enemy, abbess.Relation);
        world.Diplomacy.OfferFriendship(abbess);
        // The second call must add nothing, or two pending offers would be listed.
        world.Diplomacy.OfferFriendship(abbess);
        var offers = (await _client.OrderAsync("/game/war-peace/get-diplomacy-offers"))["diplomacyOffers"]!.AsArray();
        // Her declaration of war is still listed as accepted, and must not keep the offer of peace
        // from being made.
        Assert.Equal([("Enemy", "Accepted"), ("Neutral", "Pending")], offers.Select(offer => ((string?)offer!["type"], (string?)offer["status"])));
    }

    [Fact]
    public async System.Threading.Tasks.Task Of_a_ruler_who_has_fallen_no_offer_is_left_in_the_game()
    {
        await OfferAsync(Enemy, "Neutral");
        var world = _client.Servers.World;
        int[] offers;
        lock (world.Gate)
        {
            // Now there is one offer in each direction, and the fall has to clear both.
            world.Diplomacy.OfferFriendship(world.Users.Find(Enemy)!);
            // The ids are noted before the fall, since afterwards they can only be read from the
            // events that announce the removal.
            offers = [.. world.State.Offers.Select(offer => offer.Id)];
            world.Neighbors.Fall(Enemy, Player);
        }
        await _client.TurnAsync(1);
        // Only some events carry "removed"; the nullable cast lets the others drop out of the
        // filter.
        var gone = _client.Events("DiplomacyOffersAddedOrUpdated").SelectMany(news => news["diplomacyOffers"]!.AsArray())
            .Where(offer => (bool?)offer!["removed"] == true);
        Assert.Equal(2, offers.Length);
        Assert.Equal(offers, gone.Select(offer => (int)offer!["id"]!));
    }

    [Fact]
    public async System.Threading.Tasks.Task Whoever_asks_to_be_rid_of_bandits_gives_thanks_when_they_are_beaten()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            var abbess = world.Users.Find(Abbess)!;
            // With the old gangs gone, the one found below must be the one that the plea brought.
            // ToArray is needed because the loop removes what it lists.
            foreach (var gang in world.Armies.Of(UserIds.Bandits).ToArray()) world.Armies.Remove(gang);
            // From an empty stock, the 60 coins at the end can only be her thanks.
            world.State.Stock = default;
            world.Pleas.Ask(abbess);
            // Asking again while the first plea is open must bring neither a second gang nor a
            // second letter.
            world.Pleas.Ask(abbess);
            var bandits = world.Armies.Of(UserIds.Bandits).Single();
            // A victory somewhere else does not answer the plea, so the mailbox still holds only
            // the letter that asked.
            world.Pleas.Answer(UserIds.Bandits, world.Player.RealmInfo!.Capital);
            Assert.Single(world.Letters.GetMessages());
            world.Pleas.Answer(UserIds.Bandits, bandits.Position);
            // The same victory told twice is thanked for once: the two letters expected are the
            // plea and one thanks, and the coins stay at 60.
            world.Pleas.Answer(UserIds.Bandits, bandits.Position);
        }
        Assert.Equal([Abbess, Abbess], (await _client.OrderAsync("/game/message/get"))["messages"]!.AsArray().Select(letter => (int)letter!["senderUserId"]!));
        Assert.Equal(60, (int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Quilcoins"]!);
        var offers = (await _client.OrderAsync("/game/war-peace/get-diplomacy-offers"))["diplomacyOffers"]!.AsArray();
        Assert.Equal(Abbess, (int)Assert.Single(offers)!["senderUserId"]!);
    }

    [Fact]
    public void What_somebody_asked_for_earlier_is_worth_a_cart_too()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        var ally = world.Users.Find(Ally)!;
        var coins = world.Treasury.Stock[ResourceTypeId.Quilcoins];
        world.Pleas.Ask(ally);
        played.Leave(8 * 3600);
        world.Pleas.Ask(ally);
        world.Pleas.Answer(UserIds.Bandits, ally.RealmInfo!.Capital);
        world.Pleas.Answer(Enemy, world.Player.RealmInfo!.Capital);
        // Two carts of 60 coins each, so the plea from eight hours earlier still counts beside the
        // new one. The time away itself must add no coins.
        Assert.Equal(coins + 120, world.Treasury.Stock[ResourceTypeId.Quilcoins]);
    }

    [Fact]
    public void An_ally_sends_a_cart_once_an_hour_says_why_none_comes_and_is_never_offended()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        var full = new ResourceArray(new ResourceValue(ResourceTypeId.Stone, world.Treasury.Storage.MaxValue));
        Assert.Equal("help_no_room", Ask(full, after: 0));
        Assert.Equal("help_sent", Ask(default, after: 60));
        // Each Ask also plays 33 seconds, so these five come about 633 to 3165 seconds after the
        // cart, all within the hour. The sixth comes at about 3798 and gets a new one.
        for (var i = 0; i < 5; i++) Assert.Equal("help_too_soon", Ask(default, after: 600));
        Assert.Equal("help_sent", Ask(default, after: 600));
        Assert.Equal(UserRelationTypeId.Ally, world.Users.Find(Ally)!.Relation);

        string Ask(ResourceArray stock, int after)
        {
            // Time passes before the stock is set, so nothing gained while away can change the
            // room that the ally finds.
            played.Leave(after);
            world.State.Stock = stock;
            var known = world.Letters.GetMessages();
            world.Letters.Send(Ally, "", "help_request");
            world.Letters.Send(Ally, "", "help_request");
            played.Play(3);
            // Two requests before he reacts and a third shortly after must still bring a single
            // answer.
            world.Letters.Send(Ally, "", "help_request");
            played.Play(30);
            // The player's own "help_request" would match this prefix as well, so Single holds
            // only because GetMessages leaves out letters he sent.
            return Assert.Single(world.Letters.GetMessages().Except(known), letter => letter.Text.StartsWith("help", StringComparison.Ordinal)).Text;
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task War_ends_the_shield_and_an_offer_that_nobody_hears_is_no_talk()
    {
        await _client.TurnAsync(1);
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            // Turns the first quest into one for diplomacy with no progress, so that an offer
            // wrongly counted would show in ProgressArg1.
            var quest = world.State.Quests.Quests![0];
            (quest.Type, quest.Arg1, quest.ProgressArg1, quest.Arg2) = (DailyQuestTypeId.Diplomacy, 1, 0, "");
            world.Buildings.Remove(world.Buildings.Of(Player).Single(building => building.Type == TileBuildingId.Embassy));
        }
        await _client.GetRefusalAsync("/game/war-peace/offer-diplomacy-status", $$"""{"userId":{{Enemy}},"status":"Neutral"}""");
        Assert.Equal(0, world.State.Quests.Quests![0].ProgressArg1);
        // The refused offer leaves the shield in place. The declaration of war that follows goes
        // through without an embassy and ends it.
        Assert.True(world.Users.IsShielded(Player));
        await OfferAsync(Abbess, "Enemy");
        Assert.False(world.Users.IsShielded(Player));
    }

    [Fact]
    public async System.Threading.Tasks.Task An_enemy_comes_once_the_shield_is_gone_and_takes_some_of_the_stock()
    {
        _client.Servers.MakeRich(1000);
        var world = _client.Servers.World;
        // Raiders leave the palace alone, and whoever waits there.
        lock (world.Gate) world.Armies.Of(Player).Single().Position = world.Player.RealmInfo!.Capital;
        await _client.TurnAsync(2 * 3600);
        var reports = (await _client.OrderAsync("/game/battle-result/get"))["battles"]!.AsArray();
        // Two hours must outlast the shield and leave time for exactly one raid by Enemy.
        var raid = Assert.Single(reports, report => (int)report!["attackerUserId"]! == Enemy)!;
        Assert.Equal("AttackerWins", (string?)raid["result"]!["status"]);
        Assert.True((int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Iron"]! < 1000);

        await _client.TurnAsync(1);
        var groups = (await _client.LookAsync(30))["groups"]!.AsArray();
        // Raiders may still be seen on their way, but none may be left standing idle in the
        // country.
        Assert.DoesNotContain(groups, group => (int)group!["userId"]! == Enemy && (string?)group["status"] == "Idle");
    }

    /// <summary>
    /// Reads only the first offer of each event, in the order the events came.
    /// </summary>
    private IEnumerable<string?> GetAnswers() =>
        _client.Events("DiplomacyOffersAddedOrUpdated").Select(offers => (string?)offers["diplomacyOffers"]![0]!["status"]);

    /// <summary>
    /// Includes the player's own lines, so callers filter by the speaker's id.
    /// </summary>
    private (int UserId, string? Text)[] GetLines() =>
        [.. _client.Events("ChatMessageReceived").Select(line => ((int)line["senderUserId"]!, (string?)line["text"]))];

    /// <summary>
    /// Serves for peace, alliance and war alike; only "Enemy" takes effect without an answer.
    /// </summary>
    private async System.Threading.Tasks.Task OfferAsync(int userId, string relation) =>
        await _client.OrderAsync("/game/war-peace/offer-diplomacy-status", $$"""{"userId":{{userId}},"status":"{{relation}}"}""");

    private async ValueTask<string> GetRelationAsync(int userId) =>
        (string)(await _client.OrderAsync("/game/user/contacts"))["users"]!.AsArray().Single(user => (int)user!["id"]! == userId)!["relation"]!;
}
