/*
 * Checks the dialogs for daily gifts and daily tasks against the simulated servers, from the
 * button to the resources that arrive. A GiftDay or QuestDay of 0 makes the server start a new day
 * on the following steps, and the constructor uses this so that a first gift is ready. OpenGifts
 * opens the gift dialog and Take collects one and checks the stock. Refused, lost and repeated
 * requests are tried too, as a reward must be credited once or stay available.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class GiftTests : DialogFixture
{
    public GiftTests()
        : base(isRuler: true)
    {
        Server.State.GiftDay = 0;
        Play.Step(2);
    }

    [Fact]
    public void Each_day_has_its_gift_and_after_four_weeks_the_series_begins_again()
    {
        Assert.Equal(1, World.Player.DailyBonus.Day);
        var view = OpenGifts();
        Assert.Equal([1], Ready(view));
        Take(view, 1);
        Assert.Empty(Ready(view));
        Assert.True(view.DailyBonuses[0].Checkmark.IsVisible);

        // The day offered is the multiplier plus one, so 27 leads to day 28. Taking that one ends
        // the series, and the next day is 1 again.
        Server.Player.RealmInfo!.DailyBonusMultiplier = 27;
        foreach (var day in new[] { 28, 1 })
        {
            // The dialog is closed before the new day starts and opened afresh, so this covers
            // opening on a given day. The change under an open dialog has its own test.
            Play.Screens.TopState!.Exit();
            Play.Step(1);
            Server.State.GiftDay = 0;
            Play.Step(2);
            Assert.Equal((day, true), (World.Player.DailyBonus.Day, World.Player.DailyBonus.IsAvailable));
            view = OpenGifts();
            Assert.Equal([day], Ready(view));
            Take(view, day);
        }
    }

    [Fact]
    public void A_gift_stays_when_it_finds_no_room_or_the_servers_refuse()
    {
        var view = OpenGifts();
        // Every request is refused here. The gift must stay ready and the dialog open, so that the
        // player can try again.
        Play.Servers.Fault = _ => "no";
        view.DailyBonuses[0].Button.Click();
        Play.Step(2);
        Play.Servers.Fault = null;
        Assert.Equal([1], Ready(view));
        Assert.IsType<DailyBonusDialog>(Play.Screens.TopState);

        // The stock lies far above what the storehouse holds, so nothing of the gift fits and it
        // is kept for later.
        Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Wood, 10_000_000));
        Play.Step(2);
        view.DailyBonuses[0].Button.Click();
        Play.Step(2);
        Assert.Equal([1], Ready(view));
        Assert.True(World.Player.DailyBonus.IsAvailable);
    }

    [Fact]
    public void A_gift_whose_answer_was_lost_is_not_offered_again()
    {
        var view = OpenGifts();
        // Only the answer is emptied; the server has handled the request by then. The client
        // therefore must not go by the missing answer and offer the gift again.
        Play.ChangeAnswers((path, _) => path.EndsWith("collect-daily-bonus", StringComparison.Ordinal) ? "" : null);
        view.DailyBonuses[0].Button.Click();
        Play.Step(2);
        Assert.Equal((false, true), (Server.Player.RealmInfo!.DailyBonusAvailable, Play.Api.IsConnected));
        Assert.Empty(Ready(view));
    }

    /// <summary>What finds no room is lost, and nothing else is said to have come.</summary>
    [Fact]
    public void Only_what_arrives_of_a_gift_flies_to_the_storehouse()
    {
        (Server.Player.RealmInfo!.DailyBonusAvailable, Server.Player.RealmInfo.DailyBonusMultiplier, Server.State.GiftDay) = (false, 2, 0);
        // This leaves room for exactly one loaf. The multiplier of 2 set above makes day 3 the
        // next gift, hence index 2 below.
        var bread = new ResourceValue(ResourceTypeId.Bread, World.RealmStats.TotalStorageCapacity - 1);
        Server.State.Stock = new ResourceArray(bread);
        Play.Step(2);
        var view = OpenGifts();
        view.DailyBonuses[2].Button.Click();
        Play.Until(() => view.Host.GetAllInChildren<RewardFlight>().Any(), "the gift flies");
        // The flight shows the one unit that fits, not the size of the gift. Unlike with a full
        // storehouse, the gift counts as taken and the rest is lost.
        Assert.Equal("+1", view.Host.GetAllInChildren<RewardFlight>().Single().Amount.Text);
        Assert.Equal(bread.Value + 1, World.RealmStats.Resources[ResourceTypeId.Bread]);
    }

    [Fact]
    public void A_task_goes_from_its_first_step_to_its_reward_and_all_of_them_bring_another_one()
    {
        var today = Server.State.Quests;
        var quest = today.Quests![0];
        (quest.Type, quest.Arg1, quest.Arg2, quest.ProgressArg1) = (DailyQuestTypeId.Diplomacy, 2, "", 0);
        (quest.Reward, today.Reward) =
            (new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 70)), new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 500)));
        // The other tasks are marked as done, so the reward for the whole day depends on this one
        // alone. Versions are raised along with the changes so that the client takes them as
        // newer.
        foreach (var other in today.Quests[1..]) (other.Completed, other.Version) = (true, other.Version + 1);
        quest.Version++;
        World.DailyQuests.Sync(today, 1000 * Play.Clock.UnixNow);
        Play.Open<DailyQuestDialog>(new DailyQuestDialog.PushParams(World.DailyQuests, new Counters(Play)));
        Play.Step(1);
        var view = Play.View<DailyQuestDialogBehaviour>();
        var row = view.Views.First();
        Assert.Equal(("0/2", false), (row.ProgressText.Text, row.TakeButton.IsInteractable));

        Server.Quests.Count(DailyQuestTypeId.Diplomacy);
        Play.Step(1);
        Assert.Equal("1/2", row.ProgressText.Text);
        Server.Quests.Count(DailyQuestTypeId.Diplomacy);
        Play.Step(1);
        // The task has reached 2/2, but its own reward is not taken yet, and until then the day's
        // reward stays locked.
        Assert.False(view.TotalProgressView.TakeButton.IsInteractable);

        var coins = Coins;
        Play.Servers.Fault = _ => "no";
        Play.Click(row.TakeButton);
        Play.Step(1);
        Play.Servers.Fault = null;
        // A refusal must leave no trace: no coins, no mark of completion and no flight.
        Assert.Equal((coins, false, 0), (Coins, row.Complete.Active, Flights(view)));
        // Three clicks in a row, without a step between them, must still bring one flight and 70
        // coins.
        for (var i = 0; i < 3; i++) row.TakeButton.Click();
        Play.Until(() => row.Complete.Active, "the servers agree");
        Assert.Equal(1, Flights(view));
        Play.Step(2);
        Assert.Equal((coins + 70, 0), (Coins, Flights(view)));

        Play.Click(view.TotalProgressView.TakeButton);
        Play.Step(2);
        // The sum is 70 for the task and 500 for the day, counted from before either was taken.
        Assert.Equal((coins + 570, true), (Coins, view.TotalProgressView.CompleteText.IsVisible));
    }

    [Fact]
    public void Whoever_looks_at_gifts_or_tasks_at_midnight_sees_those_of_the_new_day()
    {
        var gifts = OpenGifts();
        Take(gifts, 1);
        // Both days are reset while the gift dialog is open, which must move on to gift 2 by
        // itself.
        Server.State.GiftDay = Server.State.QuestDay = 0;
        Play.Step(2);
        Assert.Equal([2], Ready(gifts));

        Play.Screens.TopState!.Exit();
        Play.Step(1);
        Play.Open<DailyQuestDialog>(new DailyQuestDialog.PushParams(World.DailyQuests, new Counters(Play)));
        Play.Step(1);
        var tasks = Play.View<DailyQuestDialogBehaviour>();
        // A copy is needed, as Views changes with the new day. Afterwards there must be as many
        // rows as before, but none of the old ones.
        var old = tasks.Views.ToArray();
        Server.State.QuestDay = 0;
        Play.Step(2);
        Assert.Equal((old.Length, false), (tasks.Views.Count, tasks.Views.Intersect(old).Any()));
        Assert.False(tasks.NoQuestsText.IsVisible);
    }

    [Fact]
    public void Where_there_are_no_tasks_the_empty_list_says_so()
    {
        // A collection that was never synced holds no tasks, so the hint is shown and the day's
        // reward is hidden.
        Play.Open<DailyQuestDialog>(new DailyQuestDialog.PushParams(new DailyQuestInstanceCollection(Play.Clock), new Counters(Play)));
        Play.Step(1);
        var tasks = Play.View<DailyQuestDialogBehaviour>();
        Assert.Equal((true, false), (tasks.NoQuestsText.IsVisible, tasks.TotalProgressView.Host.Active));
    }

    private static int[] Ready(DailyBonusDialogBehaviour view) => [.. view.DailyBonuses.Where(day => day.Button.IsInteractable).Select(day => day.Day)];

    private static int Flights(DailyQuestDialogBehaviour view) => view.Host.GetAllInChildren<RewardFlight>().Count();

    /// <summary>
    /// Read anew on each use, so tests keep the earlier amount in a local variable to compare with.
    /// </summary>
    private int Coins => World.RealmStats.Resources[ResourceTypeId.Quilcoins];

    private DailyBonusDialogBehaviour OpenGifts()
    {
        Play.Open<DailyBonusDialog>(new DailyBonusDialog.PushParams(World.Player.DailyBonus, new Counters(Play)));
        Play.Step(1);
        return Play.View<DailyBonusDialogBehaviour>();
    }

    /// <summary>As fast as no hand is.</summary>
    private void Take(DailyBonusDialogBehaviour view, int day)
    {
        // Days count from 1 and the lists from 0, so day 28 is index 27.
        var gift = World.Player.DailyBonus.Resources[day - 1];
        var stock = World.RealmStats.Resources;
        for (var i = 0; i < 3; i++) view.DailyBonuses[day - 1].Button.Click();
        Play.Step(3);
        // Only the first kind of resource in the gift is compared. Crediting the three clicks more
        // than once would make the amount too high.
        Assert.Equal(stock[gift[0].Type] + gift[0].Value, World.RealmStats.Resources[gift[0].Type]);
        Assert.False(World.Player.DailyBonus.IsAvailable);
    }

    /// <summary>Over the map, which isn't there.</summary>
    private sealed class Counters(TestGame game) : IHudCounters
    {
        /// <summary>
        /// One rectangle serves as the target for all counters, since the flights need somewhere to
        /// go while no map is open.
        /// </summary>
        private readonly UiRect _place = game.Stage.Scenes.Active.Add("counter").Add(new UiRect());

        public UiRect QuilcoinsCounter => _place;
        public UiRect QuilniteCounter => _place;
        public UiRect StorageCounter => _place;

        public LootCounter Find(ResourceTypeId resourceType) => new(_place);
    }
}
