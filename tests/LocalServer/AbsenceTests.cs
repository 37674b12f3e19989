/*
 * Checks that a player who was away finds the same as one who stayed: yields, experience, signs
 * and the neighbors' welcome. The first tests run the same stretch of time twice on servers of
 * their own, once with the player there and once without, and compare the results. The others let
 * a PlayedWorld pass time by Play and Leave.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.Rules;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class AbsenceTests
{
    [Fact]
    public async System.Threading.Tasks.Task Buildings_yield_as_much_for_who_was_away_as_for_who_stayed()
    {
        // Both spend 1250 seconds, the one in 25 turns of 50 and the other in a single turn.
        var (stayed, away) = (await GetYieldsAsync(turns: 25, secondsEach: 50), await GetYieldsAsync(turns: 1, secondsEach: 1250));
        // Two empty lists would be equal as well and prove nothing.
        Assert.NotEmpty(stayed);
        Assert.Equal(stayed, away);
    }

    [Theory]
    [InlineData("Brindlemor", false)]
    [InlineData("Bad neighbors", false)]
    [InlineData("Bad neighbors", true)]
    public async System.Threading.Tasks.Task Work_that_goes_on_without_the_player_teaches_him_as_much(string world, bool isLeft)
    {
        var stayed = await LearnAsync(world, _ => ValueTask.CompletedTask);
        Assert.True(stayed.Xp > 0);
        Assert.Equal(stayed, await LearnAsync(world, async client =>
        {
            if (isLeft) await client.OrderAsync("/game/world/exit");
            else await client.RestartAsync(secondsLater: 50);
        }));
    }

    [Fact]
    public void Signs_can_be_read_for_a_week()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        world.Wilds.WriteSign(world.Land.Cells.First(world.Wilds.IsFree).Position, UserGroupId.All, "I was here");
        // One count after each day away: the sign outlasts seven days and is gone after the
        // eighth.
        int[] left = [.. Enumerable.Range(0, 8).Select(_ =>
        {
            played.Leave(24 * 3600);
            return world.Treasury.Signs.Value;
        })];
        Assert.Equal([1, 1, 1, 1, 1, 1, 1, 0], left);
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public void Who_has_greeted_the_player_welcomes_him_back_whatever_language_he_has_chosen_since(string language)
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var mirabel = Neighbor.Find(["Mirabel of Fernhollow"]).Single();
        played.Play(300);
        // Only somebody who has greeted the player can welcome him back, so this has to be certain
        // before he leaves.
        Assert.Contains(played.Diary, entry => entry.Speaker == mirabel.Name);
        played.World.Chat.Language = () => language;
        // Without this, the search below would find what she said before he left.
        played.Diary.Clear();
        played.Leave(3 * 3600);
        played.Play(100);
        // Spoken lines begin with a quotation mark, which sets them apart from her other entries.
        // The marks are taken off, as the text of the translation is compared without them.
        var line = played.Diary.First(entry => entry.Speaker == mirabel.Name && entry.Text.StartsWith('“')).Text.Trim('“', '”');
        Assert.Contains(line, Translation.Of(language).Find(mirabel).Welcome!);
    }

    /// <summary>Lets the palace grow, and tells how far the player has come by that.</summary>
    private static async Task<LevelInfo> LearnAsync(string name, Func<ServerClient, ValueTask> leave)
    {
        await using var client = await ServerClient.StartAsync();
        await client.EnterAsync(await client.GetWorldAsync(name));
        var world = client.Servers.World;
        // The server works on the same world, hence the lock. With 40 seconds left and 12 played,
        // 28 remain when the player leaves, so the 50 seconds that follow see the palace finished
        // in every case.
        lock (world.Gate) world.Construction.Begin(world.Buildings.Of(1).First(building => building.Type == TileBuildingId.Palace)).Task!.TimeLeft = 40;
        await client.TurnAsync(12);
        await leave(client);
        await client.TurnAsync(50);
        await client.LogInAsync();
        await client.TurnAsync(50);
        // Asks the servers again instead of using the variable above, since leave may have
        // restarted them.
        return client.Servers.World.Player.Level;
    }

    private static async Task<long[]> GetYieldsAsync(int turns, int secondsEach)
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.Build(TileBuildingId.Farm, TileBuildingId.Sawmill);
        for (var i = 0; i < turns; i++) await client.TurnAsync(secondsEach);
        // Sorted by building, so that both runs list their amounts in the same order.
        lock (client.Servers.World.Gate)
            return [.. client.Servers.World.State.Yields.Values.OrderBy(waiting => waiting.BuildingId).SelectMany(waiting => waiting.Amounts)];
    }
}
