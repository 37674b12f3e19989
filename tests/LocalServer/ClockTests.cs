/*
 * Checks that a changed clock or time zone neither loses nor repeats anything. The first test
 * turns the clock back and then forth, with the game running or restarted in between, and looks at
 * the saved file, the daily gift and quests, the shield and the chat after each turn. The second
 * builds a world directly and walks through three days in half hours, noting when new quests and
 * gifts come.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Map;
using Brindlemor.LocalServer;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Somebody sets the clock of the computer back, and forth again, or lives where it shows another time.</summary>
public sealed class ClockTests
{
    private const int Hour = 3600;
    private const int Day = 24 * Hour;
    private const int Year = 365 * Day;

    /// <summary>Always there, and no quick writer.</summary>
    private const int Talker = 3;

    [Theory]
    [InlineData(Hour, true)]
    [InlineData(Day, true)]
    [InlineData(Year, true)]
    [InlineData(Hour, false)]
    [InlineData(Day, false)]
    [InlineData(Year, false)]
    public async System.Threading.Tasks.Task Everything_is_kept_nothing_is_given_twice_and_nobody_falls_silent(int seconds, bool isPlaying)
    {
        await using var client = await ServerClient.StartAsync();
        client.Servers.Build(TileBuildingId.Embassy);
        // Half an hour after midnight, so that an hour is enough for another date.
        await client.TurnAsync((12 * Hour) + 1800);
        // Takes today's gift, so that a second one on the same day would show up below as
        // available.
        await client.OrderAsync("/game/realm/collect-daily-bonus");
        var quests = await AskForQuestsAsync();
        await client.TurnAsync(10);
        var shield = GetShield();

        foreach (var turn in new[] { -seconds, seconds })
        {
            // Somebody is writing, and that is kept already.
            await client.ChatAsync("/game/chat/send", turn > 0 ? 1 : 2, $$"""{"userId":{{Talker}},"text":"Hello"}""");
            await client.TurnAsync(10);
            // The answer must still be waiting when the clock changes, or the check that it was
            // given in the end would mean nothing.
            Assert.Contains(client.Servers.World.State.Plans, line => line.UserId == Talker);
            client.Clock.Set(turn);
            // A restarted server meets the new time while loading the saved world, a running one
            // in the middle of its work. Both ways have to hold.
            if (!isPlaying) await client.RestartAsync(secondsLater: 1);
            await client.TurnAsync(30);

            // The file must have been saved since the turn, by the new time: a save that waited
            // for the old time to return would be an hour to a year off.
            var kept = JsonNode.Parse(await File.ReadAllTextAsync(client.Files("brindlemor.json").Single()))!;
            Assert.InRange(client.Clock.UnixNow - (long)kept["now"]!, 0, 10);
            Assert.False(client.Servers.World.Player.RealmInfo!.DailyBonusAvailable);
            Assert.Equal(quests, await AskForQuestsAsync());
            // Stamps are in milliseconds. Nothing that was said may lie in the future, give or
            // take a second for rounding.
            Assert.All(client.Servers.World.State.Talk, line => Assert.InRange(line.Stamp / 1000, 0, client.Clock.UnixNow + 1));
            // After the turn back the shield may lose the seconds that really passed, about 40,
            // but gain nothing.
            if (turn < 0) Assert.InRange(shield - GetShield(), 0, 60);
            // The plan is gone because it was carried out by the new clock.
            Assert.DoesNotContain(client.Servers.World.State.Plans, line => line.UserId == Talker);
            if (!isPlaying) continue;
            var told = client.Events("WorldUpdated").Last()["data"]!;
            Assert.Equal((long)(await client.OrderAsync("/game/world/get-info"))["startTime"]!, (long)told["startTime"]!);
        }

        // A day that really passes still brings a new gift and other quests.
        await client.TurnAsync(Day);
        Assert.True(client.Servers.World.Player.RealmInfo!.DailyBonusAvailable);
        Assert.NotEqual(quests, await AskForQuestsAsync());

        async ValueTask<string> AskForQuestsAsync() => (await client.OrderAsync("/game/daily-quests/get"))["quests"]!.ToJsonString();

        // What is left of all buffs together, in seconds: begin plus duration less the world's own
        // time.
        long GetShield() => client.Servers.World.Player.RealmInfo!.Buffs!.Sum(buff => buff.CreateTime + buff.Timeout - client.Servers.World.State.Now);
    }

    /// <summary>It is noon in Greenwich.</summary>
    [Theory]
    [InlineData(-7d, false, 19d, 43d, 67d)]
    [InlineData(5.5, false, 6.5, 30.5, 54.5)]
    // A world from elsewhere, or from an earlier version: what was begun there has its time.
    [InlineData(-7d, true, 19d, 43d, 67d)]
    [InlineData(5.5, true, 12d, 30.5, 54.5)]
    public void The_tasks_and_the_gift_of_a_day_last_until_midnight(double hoursAhead, bool isFromGreenwich, params double[] expected)
    {
        // At noon in Greenwich it is 5:00 at -7, so midnight is 19 hours away, and 17:30 at +5.5,
        // which leaves 6.5. A world begun in Greenwich keeps its first day until midnight there,
        // 12 hours on, if that is later than midnight at home: 12 instead of 6.5, but still 19 for
        // -7.
        var home = TimeZoneInfo.CreateCustomTimeZone("home", TimeSpan.FromHours(hoursAhead), "home", "home");
        var clock = new TestClock { Zone = isFromGreenwich ? TimeZoneInfo.Utc : home };
        var world = WorldMaker.Make(WorldPlan.All.First(plan => plan.Key == "brindlemor"), new ServerClock(clock), new Random(1));
        // The extra second makes every half-hour step end just after midnight and not exactly on
        // it.
        clock.Advance(1);
        world.CatchUp();
        clock.Zone = home;
        List<double> tasks = [], gifts = [];
        for (var hours = 0.5; hours <= 72; hours += 0.5)
        {
            var old = world.State.Quests.Quests;
            // Taken back before each step, so that a gift is counted when it comes and not for as
            // long as it waits.
            world.Player.RealmInfo!.DailyBonusAvailable = false;
            clock.Advance(Hour / 2);
            world.CatchUp();
            if (world.State.Quests.Quests != old) tasks.Add(hours);
            if (world.Player.RealmInfo.DailyBonusAvailable) gifts.Add(hours);
        }
        Assert.Equal(expected, tasks);
        Assert.Equal(expected, gifts);
    }
}
