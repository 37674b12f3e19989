using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Whether there is something to hear and to do, on the first evening and on those after it. The diaries are there to be read.</summary>
public sealed class EveningTests(ITestOutputHelper output)
{
    private const int Minute = 60;
    private const int Hour = 3600;

    [Theory]
    [InlineData("brindlemor", "en-US")]
    [InlineData("saltmarch", "ru-RU")]
    public void Who_only_watches_hears_something_new_for_eight_hours(string world, string language)
    {
        var played = new PlayedWorld(world, seed: 1, language);
        played.Play(8 * Hour);
        Read(played);
        Assert.True(played.Diary.Count(entry => entry.Speaker.Length > 0 && entry.Time > 4 * Hour) > 5);
    }

    [Theory]
    [InlineData(Taste.Peace)]
    [InlineData(Taste.Splendor)]
    [InlineData(Taste.War)]
    public void Three_evenings_have_little_waiting_and_much_news(Taste taste)
    {
        var played = new PlayedWorld("brindlemor", seed: (int)taste);
        var player = new EveningPlayer(played, taste);
        player.Play(Hour);
        int[] news = [0, .. played.Diary.Where(entry => !entry.IsOrder).Select(entry => entry.Time)];
        Assert.InRange(news.Zip(news.Skip(1), (from, to) => to - from).Max(), 1, 4 * Minute);

        player.Play(Hour);
        for (var evening = 2; evening <= 3; evening++)
        {
            played.Leave(22 * Hour);
            Assert.InRange(player.Play(2 * Hour), 0, 15 * Minute);
        }
        Read(played);
    }

    /// <summary>Neither a sack nor a refund finds room there, and the palace asks for what is missing: only a market helps.</summary>
    [Theory]
    [InlineData("brindlemor")]
    [InlineData("saltmarch")]
    [InlineData("shortsummer")]
    public void Whose_storehouses_are_full_of_what_nobody_takes_yet_goes_on(string world)
    {
        var played = new PlayedWorld(world, seed: 1);
        var room = played.World.Treasury.Storage.MaxValue;
        played.World.State.Stock = new(new(ResourceTypeId.Ore, room / 2), new(ResourceTypeId.Board, room / 2));
        new EveningPlayer(played, Taste.Peace).Play(45 * Minute);
        Assert.InRange(played.World.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace), 3, TileInfo.MaxLevel);
    }

    [Fact]
    public void Nobody_is_asked_for_war_on_the_first_evening_or_for_soldiers_whom_he_cannot_feed()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        Assert.DoesNotContain(DailyQuestTypeId.AttackEnemy, Draw().Select(quest => quest.Type));
        played.Leave(6 * Hour);
        Assert.Contains(DailyQuestTypeId.AttackEnemy, Draw().Select(quest => quest.Type));

        // A young realm that is full in the morning feeds more by the evening.
        var army = world.Armies.Add(GameWorld.PlayerId, world.Player.RealmInfo!.Capital, default);
        Assert.Equal([15, 40], DrawTraining(room: 0));
        world.Buildings.Of(GameWorld.PlayerId).First(house => house.Type == TileBuildingId.Palace).Level = 7;
        Assert.Equal([15, 40], DrawTraining(room: 40));
        Assert.Equal([15], DrawTraining(room: 39));
        Assert.Equal([], DrawTraining(room: 14));

        IEnumerable<int> DrawTraining(int room)
        {
            army.Units = default;
            var provisions = world.Treasury.Provisions;
            army.Units = new(new UnitTypeCountPair(UnitTypeId.Warrior, provisions.MaxValue - provisions.Value - room));
            return Draw().Where(quest => quest.Type == DailyQuestTypeId.BuildUnits).Select(quest => quest.Arg1).Distinct().Order();
        }

        List<DailyQuestInstanceData> Draw()
        {
            List<DailyQuestInstanceData> all = [];
            for (var day = 0; day < 20; day++)
            {
                world.State.QuestDay = 0;
                world.Quests.PlaySecond();
                Assert.Equal(5, world.State.Quests.Quests!.Length);
                all.AddRange(world.State.Quests.Quests);
            }
            return all;
        }
    }

    [Theory]
    [InlineData("brindlemor", 90)]
    [InlineData("saltmarch", 30)]
    public void Among_the_first_ten_somebody_overtakes_somebody_every_day(string world, int days)
    {
        var plan = WorldPlan.All.First(plan => plan.Key == world);
        var before = GetBest(0);
        for (var day = 1; day <= days; day++)
        {
            var best = GetBest(day);
            Assert.False(best.SequenceEqual(before), $"Nothing has happened on day {day}");
            before = best;
        }

        int[] GetBest(float day) =>
            [.. Strangers.Of(plan, (plan.Minutes > 0 ? 0 : 1) + (day / days)).OrderByDescending(row => row.Rating).Take(10).Select(row => row.UserId)];
    }

    /// <summary>Shows the diary, in which nobody may repeat himself.</summary>
    private void Read(PlayedWorld played)
    {
        output.WriteLine(string.Join('\n', played.Diary));
        foreach (var line in played.Diary.Where(entry => entry.Speaker.Length > 0).GroupBy(entry => (entry.Speaker, entry.Text)))
        {
            int[] times = [.. line.Select(entry => entry.Time)];
            Assert.True(times.Length <= 3, $"{line.Key} comes {times.Length} times");
            Assert.True(times.Zip(times.Skip(1), (from, to) => to - from).All(pause => pause >= Hour), $"{line.Key} comes twice in an hour");
        }
    }
}
