using System.Text.Json.Nodes;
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

        await client.RestartAsync(secondsLater: 0);
        var after = await client.LookAsync(50);
        foreach (var part in new[] { "tiles", "buildings", "bonusChests", "heroes", "constructions" })
            Assert.True(JsonNode.DeepEquals(before[part], after[part]), $"{part} changed");

        await client.RestartAsync(secondsLater: (int)work["totalTime"]!);
        palace = (await client.LookAsync())["buildings"]!.AsArray().First(building => (string?)building!["type"] == "Palace")!;
        Assert.Equal(2, (int)palace["level"]!);
    }

    [Fact]
    public async System.Threading.Tasks.Task Of_a_long_absence_eight_hours_are_played_and_the_rest_is_added_to_what_runs_out()
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        var start = (long)(await client.OrderAsync("/game/world/get-info"))["startTime"]!;
        await client.RestartAsync(secondsLater: 30 * 3600);

        var shift = (long)(await client.OrderAsync("/game/world/get-info"))["startTime"]! - start;
        Assert.InRange(shift, 22 * 3600, (22 * 3600) + 10);
        Assert.Equal(start + shift, (long)client.Login["user"]!["realmInfo"]!["buffs"]![0]!["createTime"]!);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_world_is_played_once_at_a_time()
    {
        await using var client = await ServerClient.StartAsync();
        Assert.Throws<IOException>(client.StartSecond);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"format":1,"users":[""")]
    [InlineData("""{"format":999}""")]
    public async System.Threading.Tasks.Task A_world_that_cannot_be_read_is_put_aside_and_the_player_is_told(string text)
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        await client.RestartAsync(secondsLater: 1, world: text);
        Assert.Equal(text, await File.ReadAllTextAsync(Assert.Single(client.Files("world-unreadable-*"))));
        Assert.Equal("Player", (string?)client.Login["user"]!["relation"]);
        await client.TurnAsync(15);
        Assert.Equal("new_world", (string?)client.Events("MessagesAddedOrUpdated").Single()["messages"]![0]!["text"]);
    }
}
