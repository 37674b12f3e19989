using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class AbsenceTests
{
    [Fact]
    public async System.Threading.Tasks.Task Buildings_yield_as_much_for_who_was_away_as_for_who_stayed()
    {
        var (stayed, away) = (await GetYieldsAsync(turns: 25, secondsEach: 50), await GetYieldsAsync(turns: 1, secondsEach: 1250));
        Assert.NotEmpty(stayed);
        Assert.Equal(stayed, away);
    }

    [Fact]
    public void Signs_can_be_read_for_a_week()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        world.Wilds.WriteSign(world.Land.Cells.First(world.Wilds.IsFree).Position, UserGroupId.All, "I was here");
        int[] left = [.. Enumerable.Range(0, 8).Select(_ =>
        {
            played.Leave(24 * 3600);
            return world.Treasury.Signs.Value;
        })];
        Assert.Equal([1, 1, 1, 1, 1, 1, 1, 0], left);
    }

    private static async Task<long[]> GetYieldsAsync(int turns, int secondsEach)
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.Build(TileBuildingId.Farm, TileBuildingId.Sawmill);
        for (var i = 0; i < turns; i++) await client.TurnAsync(secondsEach);
        lock (client.Servers.World.Gate)
            return [.. client.Servers.World.State.Yields.Values.OrderBy(waiting => waiting.BuildingId).SelectMany(waiting => waiting.Amounts)];
    }
}
