/*
 * Checks the market: how many exchanges stock and storage allow, and that impatient or late clicks
 * never pay twice. The first test calls the calculation directly; the others go through
 * OpenMarket, which opens the screen for the player's own market building, and then click on it.
 * Their results are read from the game's stock and offers, or from the server's state where the
 * server has to decide. Some tests change buildings on the server while the screen is open and
 * step the game until the screen has followed.
 */
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Serialization;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class MarketTests() : DialogFixture(isRuler: true)
{
    /// <summary>
    /// The result is the smaller of what the stock pays for and what the storage of 1000 can take.
    /// In the first row 95 / 10 allows 9, and each step frees 6 places, so the 10 free ones don't
    /// limit it. In the second, 12 free places hold two lots of 5. In the third, 100 / 7 gives 14
    /// despite a full storage. An overfull storage gives 0 and not a negative number, and so does a
    /// rate of zero, without a division by it.
    /// </summary>
    [Theory]
    [InlineData(95, ResourceTypeId.Wood, ResourceTypeId.Stone, 10, 4, 990, 9)] // what is given makes room
    [InlineData(100, ResourceTypeId.Quilcoins, ResourceTypeId.Stone, 1, 5, 988, 2)]
    [InlineData(100, ResourceTypeId.Stone, ResourceTypeId.Quilcoins, 7, 90, 1000, 14)] // coins need no room
    [InlineData(100, ResourceTypeId.Quilcoins, ResourceTypeId.Stone, 1, 5, 1200, 0)]
    [InlineData(100, ResourceTypeId.Quilcoins, ResourceTypeId.Stone, 0, 5, 0, 0)]
    public void Goods_are_exchanged_as_often_as_stock_and_room_allow(
        int count, ResourceTypeId from, ResourceTypeId to, int given, int got, int filling, int steps)
    {
        var stats = new RealmStatistics();
        stats.Sync(new RealmStatisticsData
        {
            Resources = new ResourceArray(new ResourceValue(ResourceTypeId.Iron, filling)),
            Limits = new RealmLimits { StorageLimits = new LimitedValue(filling, 1000) },
        });
        var rate = new MarketResourceExchangeRate { Value1 = given, Value2 = got };
        Assert.Equal(steps, MarketDialogExchangeBehaviour.GetMaxExchangeSteps(count, from, to, rate, stats));
    }

    [Fact]
    public void Coins_are_exchanged_for_stone_once_however_often_the_player_clicks()
    {
        var market = OpenMarket().MarketBehaviour;
        Play.Click(market.GetResourceButton(ResourceTypeId.Stone)!);
        // Stocks are noted before anything is traded, since the check at the end compares with
        // them.
        var (coins, stone) = (Stock(ResourceTypeId.Quilcoins), Stock(ResourceTypeId.Stone));
        var rate = World.Rules.GetTradeData(ResourceTypeId.Quilcoins, ResourceTypeId.Stone);
        Assert.False(market.TradeButton.IsInteractable);
        // Three steps up and one down leave 2, so both labels show twice the rate. Before that,
        // with nothing chosen, trading is locked.
        for (var i = 0; i < 3; i++) Play.Click(market.PlusButton);
        Play.Click(market.MinusButton);
        Assert.Equal(($"{2 * rate.Value1}", $"{2 * rate.Value2}"), (market.MyResource.ValueText, market.TargetResource.ValueText));

        // As fast as no hand is: all in one frame.
        for (var i = 0; i < 3; i++) market.TradeButton.Click();
        Play.Click(market.TradeButton);
        Play.Step(3);
        // Four clicks exchange the two steps once. Had each click counted, four times as many
        // coins would be missing.
        Assert.Equal((coins - 2 * rate.Value1, stone + 2 * rate.Value2), (Stock(ResourceTypeId.Quilcoins), Stock(ResourceTypeId.Stone)));
        Assert.IsType<MarketState>(Play.Screens.TopState);
    }

    [Fact]
    public void An_offer_is_taken_once_and_new_ones_cost_crystals()
    {
        var view = OpenMarket();
        Play.Click(view.Menus[1].Tab.Button);
        Play.Step(2);
        var offers = view.OffersBehaviour;
        var cards = Cards(offers);
        Assert.Equal(World.Market.Count, cards.Length);

        var card = cards.First(card => card.Button.IsInteractable);
        Play.Click(card.Button);
        Play.Step(0.5);
        // Closing the question must leave the offer untouched, and the same card must be able to
        // open it again.
        Play.Click(offers.ConfirmDialog.CloseButton);
        Play.Step(0.5);
        Assert.False(offers.ConfirmDialog.Root.Active);
        Assert.DoesNotContain(World.Market, offer => offer.IsUsed);

        Play.Click(card.Button);
        Play.Step(0.5);
        // Both clicks come before the next step, so the second one arrives while the first
        // purchase is still unanswered.
        offers.ConfirmDialog.BuyButton.Click();
        offers.ConfirmDialog.BuyButton.Click();
        Play.Step(3);
        Assert.Single(World.Market, offer => offer.IsUsed);
        Assert.True(card.SoldIcon.IsVisible);
        Assert.False(card.Button.IsInteractable);

        // A second click that comes after the new offers, but before they can have been seen.
        var crystals = Stock(ResourceTypeId.Quilnite);
        Play.Click(view.ResetOffersButton);
        Play.Step(0.6);
        Play.Click(view.ResetOffersButton);
        Play.Step(3);
        // The price is taken once although the button was clicked twice, and the button is free
        // again afterwards.
        Assert.Equal(crystals - World.Rules.GetMarketResetOffersQuilnitePrice(), Stock(ResourceTypeId.Quilnite));
        Assert.DoesNotContain(World.Market, offer => offer.IsUsed);
        Assert.True(view.ResetOffersButton.IsInteractable);
    }

    [Fact]
    public void A_greater_market_draws_new_merchants_at_once_and_the_open_page_follows_them()
    {
        var view = OpenMarket();
        Play.Click(view.Menus[1].Tab.Button);
        Play.Step(1);
        var offers = view.OffersBehaviour;
        var count = Cards(offers).Length;
        // Opens the question for a merchant who will be gone by the time it is answered.
        Ask();
        var market = Server.Buildings.Of(World.Player.Id).First(building => building.Type == TileBuildingId.Market);
        // The lock keeps the server from working on its state while the construction is begun.
        // With one second left, the building is finished within the two seconds that follow.
        lock (Server.Gate) Server.Construction.Begin(market).Task!.TimeLeft = 1;
        Play.Step(2);
        // Whoever asks one who has left pays nothing, and sees who has come.
        Play.Click(offers.ConfirmDialog.BuyButton);
        Play.Step(2);
        Assert.DoesNotContain(Server.State.MarketOffers, offer => offer.IsUsed);
        Assert.Equal(count + 1, Cards(offers).Length);

        // The same steps with a merchant who is still there do use up an offer, which shows that
        // the refusal before came from the change and not from the dialog.
        Ask();
        Play.Click(offers.ConfirmDialog.BuyButton);
        Play.Step(2);
        Assert.Single(Server.State.MarketOffers, offer => offer.IsUsed);

        void Ask()
        {
            Play.Click(Cards(offers).First(card => card.Button.IsInteractable).Button);
            Play.Step(0.5);
        }
    }

    [Fact]
    public void The_market_closes_with_its_building_also_while_an_answer_is_awaited()
    {
        var view = OpenMarket();
        view.MarketBehaviour.Slider.Value = 1;
        // No step follows the click, so the exchange is still unanswered when the building is
        // removed and the game is told of it. The late answer must not fail on a closed screen or
        // keep it open.
        view.MarketBehaviour.TradeButton.Click();
        var building = Server.Buildings.Of(World.Player.Id).First(building => building.Type == TileBuildingId.Market);
        Server.Buildings.Remove(building);
        Server.Push("TileBuildingsRemoved", new JsonBody().Add("buildings", [building.Id]));
        Play.Step(1);
        Assert.Null(Play.Screens.TopState);
    }

    /// <summary>
    /// Looked up anew at each call, because the cards can change while the page stays open.
    /// </summary>
    private static MarketDialogContentBehaviour[] Cards(MarketDialogDropdownBehaviour offers) =>
        [.. offers.OffersContentRoot.Host.GetAllInChildren<MarketDialogContentBehaviour>()];

    private int Stock(ResourceTypeId type) => World.RealmStats.Resources[type];

    /// <summary>
    /// The player must own a market already, since its tile is handed to the state. The step gives
    /// the screen time to build up.
    /// </summary>
    private MarketStateBehaviour OpenMarket()
    {
        Play.Open<MarketState>(Play.Commands, World.Map.Buildings.GetBuilding(TileBuildingId.Market, World.Player.Id)!.Tile);
        Play.Step(1);
        return Play.View<MarketStateBehaviour>();
    }
}
