/*
 * Runs the daily quests, the market offers and the worker store through updates and checks what
 * each reports afterwards. Every test builds its collection on a TestClock and passes a growing
 * stamp with each update. Objects are kept across updates, so the tests also show what a later
 * update changes in them.
 */
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Economy;

public class OffersTests
{
    private static readonly ResourceArray Coins = new(new ResourceValue(ResourceTypeId.Quilcoins, 100));

    [Fact]
    public void Quests_count_what_is_done_and_what_waits()
    {
        using var quests = new DailyQuestInstanceCollection(new TestClock());
        // Quests 1 and 2 are completed, quest 3 stands at 5 of 5 and waits, and quest 4 has only 2
        // of 5.
        quests.Sync(new DailyQuestsInfo { Quests = [Quest(1, 5, true), Quest(2, 5, true), Quest(3, 5), Quest(4, 2)], Reward = Coins }, 10);
        Assert.Equal((2, 1), (quests.CompletedQuests, quests.ReadyToCollectCount));

        // The new list replaces the old one. With nothing but completed quests left, the common
        // reward is what waits, until it is cleared below.
        quests.Sync(new DailyQuestsInfo { Quests = [Quest(1, 5, true)], Reward = Coins }, 11);
        Assert.Equal((1, 1), (quests.CompletedQuests, quests.ReadyToCollectCount));

        quests.Rewards = default;
        Assert.Equal((1, 0), (quests.CompletedQuests, quests.ReadyToCollectCount));
    }

    [Fact]
    public void A_failed_exchange_frees_the_offer_again()
    {
        using var market = new MarketOfferCollection(new TestClock());
        var offer = market.AddOrUpdate(new MarketOfferData { Id = 1 }, 10)!;

        offer.BeginUse();
        Assert.False(offer.EndUse(false));
        // The refusal already closed the use, so a success without a new BeginUse counts for
        // nothing.
        Assert.False(offer.EndUse(true));
        offer.BeginUse();
        Assert.True(offer.EndUse(true));

        market.AddOrUpdate(new MarketOfferData { Id = 1 }, 11);
        Assert.False(offer.IsUsed);
    }

    [Fact]
    public void Bought_workers_leave_when_their_time_is_up()
    {
        var clock = new TestClock();
        var store = new InternalWorkerStoreItemCollection(clock);
        store.Create(new WorkerStoreInfo { Items = [new() { Id = "w10" }, new() { Id = "w2", Timeout = 3 }, new() { Id = "w1" }] }, 10);
        // Ids sort as text, which puts w2 last, where the loop reads it.
        Assert.Equal(["w1", "w10", "w2"], store.Select(item => item.Id));

        List<int> left = [];
        for (var i = 0; i < 5; i++)
        {
            left.Add(store.Last().Timeout);
            Assert.Equal(left[i] > 0 ? "w2" : null, store.GetPurchasedWorkerId());
            clock.Advance(1);
        }

        Assert.Equal([3, 2, 1, 0, 0], left);

        // The count stays 3, and w1 is reported although w3 comes first.
        store.Sync(new WorkerStoreInfo { Items = [new() { Id = "w3", Timeout = 9 }, new() { Id = "w1", Timeout = 9 }] }, 11);
        Assert.Equal(("w1", 3), (store.GetPurchasedWorkerId(), store.Count()));
    }

    private static DailyQuestInstanceData Quest(int id, int progress, bool completed = false) =>
        new() { Id = id, Arg1 = 5, ProgressArg1 = progress, Completed = completed };
}
