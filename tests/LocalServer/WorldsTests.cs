/*
 * Follows one player through the worlds' beginnings and ends: the list of worlds, prizes, leaving,
 * a fallen realm, his account and the ranking. Most tests speak to running servers through
 * _client, under /main for what lies outside a world and under /game for what lies within one.
 * Some change the world's state directly to get there sooner, and SufferSiegeAsync does so for
 * both tests of a lost realm. What outlives a world is then looked for in the bank, the
 * notifications or the next login.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.Rules;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>How worlds begin and end for a player who outlives them.</summary>
public sealed class WorldsTests : IAsyncLifetime
{
    private const int Player = 1;

    /// <summary>
    /// xUnit makes a new instance for each test case and awaits InitializeAsync before it, so no
    /// test sees null here or another test's servers.
    /// </summary>
    private ServerClient _client = null!;

    public async ValueTask InitializeAsync() => _client = await ServerClient.StartAsync();

    public ValueTask DisposeAsync() => _client.DisposeAsync();

    [Fact]
    public async System.Threading.Tasks.Task Nobody_outgrows_a_world()
    {
        // The servers may be playing this world on another thread, so its state is changed only
        // while the gate is held.
        lock (_client.Servers.World.Gate) _client.Servers.World.Player.Level = _client.Servers.World.Player.Level with { Level = 120 };
        await _client.LogInToMainAsync();
        var worlds = (await _client.OrderAsync("/main/world/get-worlds"))["worlds"]!.AsArray();
        Assert.All(worlds, world => Assert.InRange(120, (int)world!["minPlayerLevel"]!, (int)world["maxPlayerLevel"]!));
    }

    [Fact]
    public async System.Threading.Tasks.Task The_list_shows_a_beginner_the_lessons_first()
    {
        var worlds = (await _client.OrderAsync("/main/world/get-worlds"))["worlds"]!.AsArray();
        var types = worlds.Select(world => (string?)world!["type"] ?? "Game").ToArray();
        Assert.Equal(["Tutorial1", "Tutorial2", "Tutorial3"], types[..WorldPlan.LastLesson]);
        // An absent type was read as "Game" above, so a plain world needn't name its type.
        Assert.All(types[WorldPlan.LastLesson..], type => Assert.Equal("Game", type));
        // Where nobody can ever win, nothing is promised.
        var endless = WorldPlan.All.Where(plan => plan is { IsLesson: false, Minutes: 0 }).Select(plan => plan.Id);
        // Missing and empty rewards both count as no promise. Only the ids from the answer are
        // sorted, so WorldPlan.All has to list its endless plans by rising id for the two to
        // match.
        Assert.Equal(endless, worlds.Where(world => world!["rewards"] is not JsonArray { Count: > 0 }).Select(world => (int)world!["id"]!).Order());
    }

    /// <summary>
    /// The end comes once while the player is in the world and once while the servers are down.
    /// Both ways must lead to the same reward and a new round.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async System.Threading.Tasks.Task A_world_that_ends_rewards_the_player_once_and_begins_anew(bool isPlayed)
    {
        var address = await _client.GetWorldAsync("Short Summer");
        await _client.OrderAsync("/game/world/exit");
        await _client.EnterAsync(address);
        await _client.TurnAsync(10);
        var round = _client.Servers.World.Round;
        if (isPlayed)
        {
            // The world lasts 50 minutes and 10 seconds are already played, so its end falls
            // within this turn.
            await _client.TurnAsync(50 * 60);
            var finish = _client.Events("WorldFinished").Single()["data"]!;
            // A player who does nothing must not win, so rank 1 is outside the range.
            Assert.InRange((int)finish["player"]!["realmInfo"]!["rank"]!, 2, 28);
            var first = (await _client.OrderAsync("/game/realm/get-rating-info", """{"startIndex":0,"count":1}"""))[0]!;
            Assert.Equal(((string?)first["name"], 1), ((string?)finish["winner"]!["name"], (int)finish["winner"]!["rank"]!));
            // This is why the played case expects no notification at the next login, while the one
            // who was away still finds "WorldFinished".
            await _client.OrderAsync("/main/main/clear-user-notifications");
            Assert.True((bool)_client.Events("WorldUpdated").Single()["data"]!["isFinished"]!);
        }
        else
        {
            await _client.RestartAsync(50 * 60, logsIn: false);
        }

        var main = await _client.LogInToMainAsync();
        Assert.Equal("", (string?)main["user"]!["realmInfo"]!["worldUrl"]);
        Assert.Equal(isPlayed ? null : "WorldFinished", (string?)main["user"]!["notifications"]?[0]);
        var reward = (await _client.OrderAsync("/main/world/get-finish-info"))["rewards"]!["resources"]!;
        // The bank holds exactly the reward; had it been paid twice, the two would differ.
        Assert.True(JsonNode.DeepEquals(reward, (await _client.OrderAsync("/main/world/get-bank"))["resources"]));

        await _client.LogInAsync();
        Assert.NotEqual(round, _client.Servers.World.Round);
        // The new realm has the bank's Quilnite on top of the 40 it begins with: a reward of 100
        // would make 140.
        Assert.Equal((int)reward["Quilnite"]! + 40, (int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Quilnite"]!);
    }

    [Theory]
    [InlineData(1, "first")]
    [InlineData(-1, "best")]
    public void Who_has_the_highest_rating_gets_the_first_prize_and_who_comes_after_him_another_one(int ahead, string prize)
    {
        var world = new PlayedWorld("shortsummer", seed: 1).World;
        // The rating is set next to the leader's. If he has 500, the player gets 501 and the first
        // prize, or 499 and the one named "best".
        world.Player.RealmInfo!.Rating = world.Users.GetRating(0, 1)[0].Rating + ahead;
        world.Ending.Finish();
        Assert.Same(world.Plan.Rewards!.Single(reward => reward.Name == prize).Rewards, world.Ending.Describe().Rewards);
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_leaves_for_good_loses_the_realm_and_comes_back_as_a_founder_with_a_hero_from_the_bank()
    {
        var bank = (await _client.OrderAsync("/main/world/get-bank"))["heroes"]!.AsArray();
        var home = await _client.GetWorldAsync("Brindlemor");
        await _client.OrderAsync("/game/world/exit");
        Assert.Equal("", (string?)(await _client.LogInToMainAsync())["user"]!["realmInfo"]!["worldUrl"]);

        await _client.EnterAsync(home, $"{bank[0]!["id"]}");
        Assert.Equal("WorldInitRealmLocation", (string?)_client.Login["user"]!["state"]);
        var view = await _client.LookAsync();
        // Coming back gives him no land yet, only one group of founders. The hero is known by his
        // type and by belonging to that group.
        Assert.DoesNotContain(view["tiles"]!.AsArray(), cell => (int)cell!["userId"]! == Player);
        var founders = view["groups"]!.AsArray().Single(group => (int)group!["userId"]! == Player)!;
        Assert.Contains(
            view["heroes"]!.AsArray(), hero => (int)hero!["groupId"]! == (int)founders["id"]! && (string?)hero["type"] == (string?)bank[0]!["type"]);
    }

    /// <summary>
    /// Each absence is 3 hours. With 2 hours left the world ends during the first one, with 24 it
    /// outlasts both.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async System.Threading.Tasks.Task Whose_realm_falls_while_he_is_away_hears_who_took_it_even_when_its_world_has_ended_since(bool ends)
    {
        await SufferSiegeAsync(secondsBeforeEnd: ends ? 2 * 3600 : 24 * 3600);
        await _client.TurnAsync(10);
        // The second round shows that the news is kept until it is cleared: the same list in the
        // same order, neither lost nor doubled by another restart.
        for (var start = 0; start < 2; start++)
        {
            await _client.RestartAsync(3 * 3600, logsIn: false);
            var user = (await _client.LogInToMainAsync())["user"]!;
            Assert.Equal(ends ? ["RealmDestroyed", "WorldFinished"] : ["RealmDestroyed"], user["notifications"]!.AsArray().Select(notice => (string)notice!));
            Assert.Equal("Tilda Ironpan", (string?)user["realmInfo"]!["enemyPlayerName"]);
            await _client.TurnAsync(10);
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task A_realm_whose_palace_falls_is_lost_and_its_player_hears_who_took_it()
    {
        await SufferSiegeAsync(secondsBeforeEnd: 24 * 3600);
        var world = _client.Servers.World;

        // Waits at most 60 times 30 seconds, half an hour of the world's time. If the realm still
        // stands then, the search for the news below fails.
        for (var i = 0; i < 60 && world.Player.State == UserStateId.WorldDefault; i++) await _client.TurnAsync(30);
        var fallen = _client.Events("UsersAddedOrUpdated").SelectMany(news => news["users"]!.AsArray())
            .First(user => (int)user!["id"]! == Player && (string?)user["state"] == "WorldRealmDestroyed")!;
        Assert.Equal("Tilda Ironpan", (string?)fallen["realmInfo"]!["enemyPlayerName"]);
        Assert.Equal(0, world.Buildings.GetLevel(Player, TileBuildingId.Palace));

        await _client.OrderAsync("/game/user/game-reset");
        await _client.LogInAsync();
        Assert.Equal("WorldInitRealmLocation", (string?)_client.Login["user"]!["state"]);
    }

    /// <summary>An army that no palace can withstand sets out for the player's.</summary>
    private async System.Threading.Tasks.Task SufferSiegeAsync(int secondsBeforeEnd)
    {
        await _client.EnterAsync(await _client.GetWorldAsync("Saltmarch"));
        var world = _client.Servers.World;
        // The gate is held for all four changes, so the world can't play on with the raid begun
        // but its army not yet replaced.
        lock (world.Gate)
        {
            // Moves the start back so that about the wanted time is left: for 7200 seconds, a new
            // world's start goes back by its duration less 7200.
            world.State.StartTime -= world.Ending.Duration - secondsBeforeEnd;
            world.Player.RealmInfo!.Buffs = [];
            world.Raids.Start(world.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy));
            // Single demands that this raid is the only one under way; with another, the wrong
            // army might be made strong.
            world.State.Armies.Groups[world.State.RaidOrders.Keys.Single()].Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 400));
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task An_account_is_bound_to_an_address_that_nobody_else_can_take()
    {
        const string Path = "/game/auth/auth-by-email";
        // Each pair breaks one rule and must be refused for that reason.
        foreach (var (email, password, reason) in new[]
        {
            ("", "secret", "empty_email_or_password"), ("ottilie", "secret", "invalid_email_format"), ("o@example.org", "abc", "invalid_password_format"),
        })
        {
            Assert.Contains(reason, await _client.GetRefusalAsync(Path, Arguments(email, password)), StringComparison.Ordinal);
        }

        Assert.Equal("o@example.org", (string?)(await _client.OrderAsync(Path, Arguments("o@example.org", "secret")))["email"]);
        await _client.TurnAsync(10);
        // The password must not stand in the player's file as it was typed.
        Assert.DoesNotContain("secret", await File.ReadAllTextAsync(_client.Files("player.json").Single()), StringComparison.Ordinal);
        await _client.RestartAsync(secondsLater: 1);
        // The address differs only in its capital letter, so it must count as the same one. With a
        // wrong password it is taken; with the right one, below, it lets the player in.
        Assert.Contains(
            "already_used", await _client.GetRefusalAsync("/main/auth/auth-by-email", Arguments("O@example.org", "guess")), StringComparison.Ordinal);
        await _client.OrderAsync("/main/auth/auth-by-email", Arguments("o@example.org", "secret"));
        Assert.Equal("f1", (string?)(await _client.OrderAsync("/game/auth/auth-by-fb", """{"facebookId":"f1"}"""))["facebookId"]);

        static string Arguments(string email, string password) => $$"""{"email":"{{email}}","password":"{{password}}"}""";
    }

    [Fact]
    public async System.Threading.Tasks.Task The_ranking_has_several_pages_on_which_the_player_has_one_place()
    {
        List<JsonNode> rows = [];
        // The next page starts at the number of rows read so far, 0, 32, 64 and so on, until an
        // empty one comes.
        while (await _client.OrderAsync("/game/realm/get-rating-info", $$"""{"startIndex":{{rows.Count}},"count":32}""") is JsonArray { Count: > 0 } page)
            rows.AddRange(page!);
        // More than 64 rows take at least three pages, so the check of ranks from 1 upwards also
        // finds a gap or a repeated row where two pages meet.
        Assert.True(rows.Count > 64);
        Assert.Equal(Enumerable.Range(1, rows.Count), rows.Select(row => (int)row["rank"]!));
        Assert.Single(rows, row => (int)row["userId"]! == Player);
    }
}
