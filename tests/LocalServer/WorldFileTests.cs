/*
 * Checks what servers keep on disk and what a player finds after a restart. A test changes its
 * world through requests, lets time pass so that files get written, and then restarts, often with
 * files replaced by a given text or, for null, taken away. The outcome is read from the new login,
 * the remaining files and the letters told. Those letters arrive some seconds after the login, so
 * a turn has to come before they are counted.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class WorldFileTests
{
    [Fact]
    public async System.Threading.Tasks.Task A_world_that_was_killed_is_there_again_with_all_that_goes_on_in_it()
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.MakeRich(900);
        var palace = (await client.LookAsync())["buildings"]!.AsArray().First(building => (string?)building!["type"] == "Palace")!;
        var work = (await client.OrderAsync("/game/building/upgrade", $$"""{"buildingId":{{palace["id"]}}}"""))["task"]!;
        await client.TurnAsync(20);
        var before = await client.LookAsync(50);

        // No time passes between the two views, so any difference comes from writing and reading
        // the world, not from playing it.
        await client.RestartAsync(secondsLater: 0);
        var after = await client.LookAsync(50);
        foreach (var part in new[] { "tiles", "buildings", "bonusChests", "heroes", "constructions" })
            Assert.True(JsonNode.DeepEquals(before[part], after[part]), $"{part} changed");

        // The absence lasts as long as the whole upgrade, of which 20 seconds were played before,
        // so it must be finished on return. The palace is fetched again because the earlier node
        // is only a snapshot.
        await client.RestartAsync(secondsLater: (int)work["totalTime"]!);
        palace = (await client.LookAsync())["buildings"]!.AsArray().First(building => (string?)building!["type"] == "Palace")!;
        Assert.Equal(2, (int)palace["level"]!);
    }

    [Fact]
    public async System.Threading.Tasks.Task Of_a_long_absence_eight_hours_are_played_and_the_rest_is_added_to_what_runs_out()
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.MakeRich(100);
        await client.OrderAsync("/game/internal-store/buy", """{"productId":2}""");
        await client.TurnAsync(10);
        var start = (long)(await client.OrderAsync("/game/world/get-info"))["startTime"]!;
        await client.RestartAsync(secondsLater: 30 * 3600);

        // Of 30 hours away 8 are played, so the start moves by the other 22, or 79200 seconds. The
        // 10 seconds above that allow for time the restart itself takes.
        var shift = (long)(await client.OrderAsync("/game/world/get-info"))["startTime"]! - start;
        Assert.InRange(shift, 22 * 3600, (22 * 3600) + 10);
        var builder = (await client.OrderAsync("/game/internal-store/products"))["items"]![1]!;
        // The builder's end moves by the same 22 hours, so only the 8 played ones are used up: a
        // term of 24 hours has 16 left. Without the shift it would have run out during the
        // absence. The lower bound leaves room for the 10 seconds played before.
        Assert.InRange((int)builder["timeout"]!, (16 * 3600) - 20, 16 * 3600);
    }

    [Theory]
    [InlineData("world.json")]
    [InlineData("brindlemor.json")]
    public async System.Threading.Tasks.Task Who_has_no_file_is_known_in_the_first_world_as_it_was_once_kept(string world)
    {
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        await client.TurnAsync(10);
        var text = await File.ReadAllTextAsync(Assert.Single(client.Files("brindlemor.json")));

        // The text was read before the files are taken away. In the second case brindlemor.json is
        // named twice, and the later entry has to win, so the order matters.
        await client.RestartAsync(secondsLater: 1, ("player.json", null), ("brindlemor.json", null), (world, text));
        Assert.Equal("Ottilie", (string?)client.Login["user"]!["name"]);
        // Holds for both cases: a world found under the name world.json doesn't stay there.
        Assert.Empty(client.Files("world.json"));
    }

    [Theory]
    [InlineData("Brindlemor")]
    [InlineData("Short Summer")]
    public async System.Threading.Tasks.Task A_player_who_cannot_be_read_is_known_in_the_last_world_and_told_and_learns_when_the_servers_end(string world)
    {
        await using var client = await ServerClient.StartAsync();
        await client.EnterAsync(await client.GetWorldAsync(world));
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        await client.TurnAsync(10);
        // The JSON breaks off inside the bank, so nothing of the player can be read from it. Name
        // and world must then come from the world that was played last, which is why the test runs
        // with two different ones.
        await client.RestartAsync(secondsLater: 1, ("player.json", """{"format":1,"bank":"""));
        Assert.Equal(("Ottilie", world), ((string?)client.Login["user"]!["name"], client.Servers.Site.Describe().Name));
        Assert.Single(client.Files("player-unreadable-*"));
        await client.TurnAsync(15);
        Assert.Equal("new_player", (string?)client.Events("MessagesAddedOrUpdated").Single()["messages"]![0]!["text"]);
        client.Servers.SayGoodbye();
        // The servers don't wait for long at their end.
        await client.TurnAsync(0);
        Assert.Equal("disconnect.no_internet_connection", (string?)client.Events("Disconnect").Single()["reason"]);
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_went_before_the_first_login_has_lost_nothing()
    {
        await using var client = await ServerClient.StartAsync();
        // Without a login the servers run for 30 seconds on no files at all. Whatever they write
        // in that time must be readable at the next start, or it would be put aside under an
        // unreadable name.
        await client.RestartAsync(secondsLater: 1, logsIn: false, ("player.json", null), ("brindlemor.json", null));
        await client.TurnAsync(30);
        await client.RestartAsync(secondsLater: 1, logsIn: false);
        Assert.Empty(client.Files("*-unreadable-*"));
    }

    [Fact]
    public async System.Threading.Tasks.Task Worlds_know_nothing_of_each_other_but_the_player_goes_from_one_to_the_next()
    {
        await using var client = await ServerClient.StartAsync();
        // The iron serves as a mark for the first world: 777 must not show up in the second, and
        // must still be there on the way back.
        client.Servers.MakeRich(777);
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        var second = await client.GetWorldAsync("Saltmarch");

        await client.EnterAsync(second);
        Assert.Equal("Ottilie", (string?)client.Login["user"]!["name"]);
        Assert.NotEqual(777, await CountIronAsync());
        await client.TurnAsync(10);
        await client.RestartAsync(secondsLater: 1);
        // Only the path is compared, so the host and port that the servers have after a restart
        // don't matter.
        Assert.EndsWith(new Uri(second).AbsolutePath, (string?)client.Login["user"]!["realmInfo"]!["worldUrl"], StringComparison.Ordinal);

        await client.EnterAsync(await client.GetWorldAsync("Brindlemor"));
        Assert.Equal(777, await CountIronAsync());

        // A resource missing from the statistics counts as 0.
        async ValueTask<int> CountIronAsync() => (int?)(await client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Iron"] ?? 0;
    }

    [Fact]
    public async System.Threading.Tasks.Task A_world_is_played_once_at_a_time()
    {
        await using var client = await ServerClient.StartAsync();
        // The second start must fail with an exception rather than share the files with the first.
        Assert.Contains("is being played already", Assert.Throws<IOException>(client.StartSecond).Message);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_player_whose_disk_is_full_is_told_once_and_loses_nothing_that_was_kept()
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        var world = Assert.Single(client.Files("brindlemor.json"));
        var kept = await File.ReadAllTextAsync(world);
        // Nothing can be written where a folder is in the way.
        Directory.CreateDirectory($"{world}.new");
        // Forty seconds give several attempts at writing, yet only one letter may come of them,
        // and the file that was kept must stay as it was.
        for (var i = 0; i < 4; i++) await client.TurnAsync(10);
        Assert.Equal(kept, await File.ReadAllTextAsync(world));
        Assert.Single(client.Events("MessagesAddedOrUpdated"), letter => (string?)letter["messages"]![0]!["text"] == "not_kept");

        // Another game hears of it as well, though the disk was full before it began.
        await client.LogInAsync();
        await client.TurnAsync(15);
        // The client's events go on counting across logins, so 2 means one letter for each game.
        Assert.Equal(2, client.Events("MessagesAddedOrUpdated").Count(letter => (string?)letter["messages"]![0]!["text"] == "not_kept"));

        Directory.Delete($"{world}.new");
        // Once the folder is gone, two seconds must be enough for the next attempt to succeed,
        // without a restart.
        await client.TurnAsync(2);
        Assert.NotEqual(kept, await File.ReadAllTextAsync(world));
    }

    /// <summary>
    /// Three kinds of bad file: an empty one, one that breaks off, and one that is sound JSON but
    /// of an unknown format.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""{"format":1,"users":[""")]
    [InlineData("""{"format":999}""")]
    public async System.Threading.Tasks.Task A_world_that_cannot_be_read_is_put_aside_and_the_player_is_told(string text)
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        await client.RestartAsync(secondsLater: 1, ("brindlemor.json", text));
        // The text put aside must be the very same, so nothing of a damaged world is lost. The
        // player then begins again at level 1.
        Assert.Equal(text, await File.ReadAllTextAsync(Assert.Single(client.Files("brindlemor-unreadable-*"))));
        Assert.Equal("Player 1", $"{client.Login["user"]!["relation"]} {client.Login["user"]!["level"]!["level"]}");
        await client.TurnAsync(15);
        Assert.Equal("new_world", (string?)client.Events("MessagesAddedOrUpdated").Single()["messages"]![0]!["text"]);
    }

    /// <summary>The line of news takes its time, more so when it has two such things to tell.</summary>
    [Fact]
    public async System.Threading.Tasks.Task Who_goes_before_a_loss_could_be_read_is_told_of_it_the_next_time()
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        await client.RestartAsync(secondsLater: 1, ("brindlemor.json", "{"));
        // The file is damaged only once, and the counts add up over the restarts. After 30 seconds
        // the letter has been told but not for long enough, so the next game tells it again, which
        // makes 2. There it stays for 45 seconds and counts as read, so the third game adds none.
        foreach (var (seconds, told) in new[] { (30, 1), (45, 2), (45, 2) })
        {
            await client.TurnAsync(seconds);
            Assert.Equal(told, client.Events("MessagesAddedOrUpdated").Count(letter => (string?)letter["messages"]![0]!["text"] == "new_world"));
            await client.RestartAsync(secondsLater: 1);
        }
    }

    [Theory]
    [InlineData("brindlemor.json", "{")]
    [InlineData("player.json", "{")]
    [InlineData("brindlemor.json", null)]
    public async System.Threading.Tasks.Task The_copy_before_serves_when_the_last_one_has_gone_bad(string file, string? text)
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.MakeRich(777);
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        // Long enough for a second writing, which leaves the first one as the copy before.
        await client.TurnAsync(25);
        var earlier = await File.ReadAllTextAsync(Assert.Single(client.Files($"{file}.before")));
        // The copy is put back with the text read earlier, so what the restart itself writes can't
        // decide which copy is found.
        await client.RestartAsync(secondsLater: 1, (file, text), ($"{file}.before", earlier));
        // At least 777 and not exactly, since stone may have been gained in the meantime.
        Assert.Equal(("Ottilie", true), ((string?)client.Login["user"]!["name"], client.Servers.World.State.Stock[ResourceTypeId.Stone] >= 777));
        await client.TurnAsync(15);
        // A missing file is replaced from its copy without a word; only a damaged one is worth a
        // letter.
        Assert.Equal(text == null ? [] : ["earlier_copy"], client.Events("MessagesAddedOrUpdated").Select(letter => (string?)letter["messages"]![0]!["text"]));
    }
}
