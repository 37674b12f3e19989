/*
 * Lets a PlainPlayer act every ten seconds through an hour of game time on a local server, then
 * judges the pace: something finished within the first minute, at least two kinds of building
 * still at a limit of 0, and something still too dear.
 */
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Plays the first hour without imagination: build the cheapest, collect, train.</summary>
public sealed class FirstHourTests
{
    private const int Step = 10;
    private const int Hour = 3600;

    private static readonly string[] Offered =
        ["Farm", "Sawmill", "Barracks", "Blacksmith", "Market", "Embassy", "Mine", "Storage", "Altar", "Garrison", "Watchtower"];

    [Fact]
    public async System.Threading.Tasks.Task An_hour_brings_much_and_leaves_more_to_wish_for()
    {
        await using var client = await ServerClient.StartAsync();
        var rules = await client.OrderAsync("/game/realm/get-game-rules");
        var player = new PlainPlayer(client, rules);
        var firstBuilt = 0;
        for (var second = 0; second <= Hour; second += Step)
        {
            await player.PlayAsync();
            // Taken before the turn, so it is the time already played; 0 means nothing is finished
            // yet, which the range from 1 to 60 refuses.
            if (firstBuilt == 0 && player.Finished > 0) firstBuilt = second;
            if (second % 300 == 0) TestContext.Current.TestOutputHelper!.WriteLine($"{second / 60,2} min: {player}");
            await client.TurnAsync(Step);
        }

        Assert.InRange(firstBuilt, 1, 60);
        Assert.True(Offered.Count(type => player.GetLimit(type) == 0) >= 2, "Nothing is locked any more");
        Assert.True(player.IsSomethingTooDear, "Nothing is too dear any more");
    }
}
