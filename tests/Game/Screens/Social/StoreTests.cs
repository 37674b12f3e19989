/*
 * Checks the hiring of builders for crystals, both in the store and through the special offer.
 * OpenBuilders opens the store on its builders' page, the tests click the items there, and the
 * outcome is read from the realm's statistics, the shown items and the server's state. The three
 * items stay 4 hours, 1 day and 3 days and cost 12, 40 and 90 crystals, numbers on which most of
 * the checks rest.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class StoreTests() : DialogFixture(isRuler: true)
{
    /// <summary>
    /// Boosters is the amount of Quilnite: a server stock of 11 Quilnite is read here as 11.
    /// </summary>
    private int Crystals => World.RealmStats.Resources.Boosters;

    [Fact]
    public void A_builder_is_hired_once_works_and_goes()
    {
        var view = OpenBuilders();
        var (builders, crystals, first) = (World.RealmStats.TotalBuilders, Crystals, view.InternalStoreItems[0]);
        Assert.Equal(["4h", "1d", "3d"], view.InternalStoreItems.Select(item => item.Amount.Text));
        // The answer is not even JSON. The purchase must be taken back, with the button shown
        // again and no countdown running.
        Play.Servers.Fault = _ => "no";
        Play.Click(first.PurchaseButtonSmall);
        Play.Step(1);
        Play.Servers.Fault = null;
        Assert.Equal((true, false), (first.PurchaseButtonSmall.IsVisible, first.CountdownTimer.Active));

        // All three are ordered within one frame, but just the first goes through: one builder
        // more and 12 crystals less, not 142.
        foreach (var item in view.InternalStoreItems) item.PurchaseButtonSmall.Click();
        Play.Step(2);
        Assert.Equal((builders + 1, crystals - 12), (World.RealmStats.TotalBuilders, Crystals));
        Assert.Equal(
            (true, "3:59", false), (first.CheckMark.IsVisible, first.CountdownTimerText.Text, view.InternalStoreItems[1].PurchaseButtonSmall.IsVisible));

        // Four hours on, the hired time has run out, so the builder leaves and the item can be
        // bought again.
        Play.Clock.Leap(4 * 3600);
        Play.Step(2);
        Assert.Equal((false, true, builders), (first.CheckMark.IsVisible, first.PurchaseButtonSmall.IsVisible, World.RealmStats.TotalBuilders));
    }

    /// <summary>All stay until the world ends at most, and the one who works is shown whatever he has cost.</summary>
    [Theory]
    [InlineData(48, false, "12", "40", "90")]
    [InlineData(20, false, "12", "40")]
    [InlineData(3, false, "12")]
    [InlineData(3, true, "12", "90")]
    public void Builders_who_stay_no_longer_than_a_cheaper_one_are_left_out(int hours, bool isHired, params string[] prices)
    {
        if (isHired) Play.Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem("3");
        Play.Step(1);
        // Makes the world end the given number of hours from now. With 20 hours left, the 1-day
        // and 3-day builders would both stay 20 hours, so the dearer one is dropped; with 3 hours
        // left, even the 4-hour one lasts to the end, and it alone remains. A hired 3-day builder
        // is shown nevertheless.
        World.World.DurationTime = Play.Clock.UnixNow - World.World.StartTime + (hours * 3600);
        Assert.Equal(prices, OpenBuilders().InternalStoreItems.Where(item => item.Host.Active).Select(item => item.PurchaseButtonSmall.Text));
    }

    [Fact]
    public void Whoever_has_too_few_crystals_is_told_where_they_come_from()
    {
        // One crystal short of the cheapest builder. The click leads to the crystal page, tab 0,
        // and costs nothing.
        Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Quilnite, 11));
        Play.Step(2);
        var view = OpenBuilders();
        Play.Click(view.InternalStoreItems[0].PurchaseButtonSmall);
        Play.Step(1);
        Assert.Equal((0, 11), (view.ActiveTabIndex, Crystals));
    }

    [Theory]
    [InlineData(true, 35)]
    [InlineData(false, 90)]
    public void The_special_price_is_paid_while_it_is_offered(bool isOffered, int price)
    {
        var crystals = Crystals;
        Server.State.IsWorkerOnSale = true;
        Play.Open<AdditionalWorkerState>();
        Play.Step(1);
        var offer = Play.View<AdditionalWorkerBehavior>();
        Assert.Equal(("35", "-62%"), (offer.BuyPrice.Text, offer.DiscountText.Text));
        if (isOffered)
        {
            // Two clicks in one frame must cost 35 once.
            offer.BuyButton.Click();
            offer.BuyButton.Click();
        }
        else
        {
            // Leaving the screen gives up the offer, and the server ends the sale. The same
            // builder then costs the full 90 in the store.
            Play.Screens.TopState!.Exit();
        }
        Play.Step(2);
        Assert.Null(Play.Screens.TopState);
        Assert.False(Server.State.IsWorkerOnSale);
        if (!isOffered) OpenBuilders().InternalStoreItems[2].PurchaseButtonSmall.Click();
        Play.Step(2);
        Assert.Equal(crystals - price, Crystals);
    }

    [Fact]
    public void The_special_offer_stays_while_another_builder_works()
    {
        Server.State.IsWorkerOnSale = true;
        // With a builder already at work the special one can't be hired, so the click must leave
        // the offer open instead of using it up.
        Play.Click(OpenBuilders().InternalStoreItems[0].PurchaseButtonSmall);
        Play.Step(2);
        Play.Open<AdditionalWorkerState>();
        Play.Step(1);
        Play.Click(Play.View<AdditionalWorkerBehavior>().BuyButton);
        Play.Step(2);
        Assert.IsType<AdditionalWorkerState>(Play.Screens.TopState);
    }

    private StoreBehaviour OpenBuilders()
    {
        // The store state wants a place for the crystals in the HUD and a canvas. The test adds a
        // bare object with both to the active scene.
        var hud = Play.Stage.Scenes.Active.Add("hud");
        hud.Add(new UiRect());
        Play.Open<StoreState>(StoreState.StoreType.InternalServerStore, hud, hud.Add(new Canvas()));
        Play.Step(1);
        return Play.View<StoreBehaviour>();
    }
}
