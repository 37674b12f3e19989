/*
 * Uses the merchants' offers, trades one resource for another and resets the offers. An offer is
 * marked as in use before the request goes out and settled when it ends. Trade and Reset are
 * coroutines: they wait for their answer and then fetch the stock or the offers again where the
 * model may still be old. The lists of offers from Sync and Reset both arrive through Merge.
 */
using System.Collections;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class MarketCommands : CommandFamily, IGameCommands_Market
{
    public IAsyncWaitHandle UseMarketOffer(MarketOffer marketOffer)
    {
        ArgumentNullException.ThrowIfNull(marketOffer);
        var version = marketOffer.Version;

        return Order(
            begin: () =>
            {
                if (marketOffer.IsUsed) return null;
                marketOffer.BeginUse();
                return marketOffer;
            },
            send: _ => Server.UseMarketOffer(marketOffer.Id),
            end: (_, success) =>
            {
                // Merchants who refuse have gone, and others have come.
                if (!success) Sync();
                // EndUse settles what BeginUse began only while the offer has the version it had
                // at the call. With another version it has been changed meanwhile, and only the
                // outcome of the request is passed on.
                return marketOffer.Version == version ? marketOffer.EndUse(success) : success;
            },
            merge: (_, answer, timestamp) =>
            {
                // Giving Quilcoins counts as a purchase and is reported with what was bought;
                // everything else counts as a sale and is reported with what was given.
                if (marketOffer.SellResourceType == ResourceTypeId.Quilcoins)
                    Events.MarketOfferBuyComplete(marketOffer.PurchaseResourceType, marketOffer.PurchaseResourceAmount);
                else
                    Events.MarketOfferSaleComplete(marketOffer.SellResourceType, marketOffer.SellResourceAmount);
                // Comes after the events, which read the resources of the offer that was used; the
                // answer could overwrite them.
                marketOffer.Sync(answer, timestamp);
            },
            failed: (nameof(UseMarketOffer), marketOffer));
    }

    public IAsyncWaitHandle MakeTradeOffer(ResourceTypeId myResource, int value, ResourceTypeId targetResource)
    {
        // Checked here and not in Trade, because the body of an iterator runs only once it is
        // stepped through, and the caller would not get the exception from this call.
        if (value <= 0 || myResource == targetResource || myResource == ResourceTypeId.Quilnite || targetResource == ResourceTypeId.Quilnite)
            throw new ArgumentException($"Incorect argument myResource={myResource}, targetResource={targetResource}, value={value}");

        return TavroUtility.CreateWaitObject(this, Trade());

        IEnumerator Trade()
        {
            // Stays at -1 when the trade fails, so a stock dated 0 or later is then not asked for
            // again.
            var answeredAt = -1L;
            yield return Ask(
                () => Server.Trade(myResource, value, targetResource),
                (_, timestamp) =>
                {
                    answeredAt = timestamp;
                    if (myResource != ResourceTypeId.Quilcoins)
                    {
                        Events.MarketTradeSaleComplete(myResource, value);
                        return;
                    }
                    var rate = Model.Rules.GetTradeData(myResource, targetResource);
                    // With whole numbers the division drops what does not fill a lot: at 10 for 3,
                    // a value of 25 gives 25 / 10 * 3 = 6. A first value of 0 reports 0 instead of
                    // dividing by it.
                    Events.MarketTradeBuyComplete(targetResource, rate.Value1 == 0 ? 0 : value / rate.Value1 * rate.Value2);
                },
                failed: (nameof(MakeTradeOffer), myResource),
                once: (myResource, value, targetResource));
            // The new stock may be told later than the answer, and whoever still sees the old one trades again. One of the same date may be old.
            if (Model.RealmStats.Timestamp <= answeredAt)
                yield return Ask(Server.GetRealmStatistics, (stock, timestamp) => Model.RealmStats.Sync(stock, timestamp), refusal: Silence);
        }
    }

    public IAsyncWaitHandle ResetOffers() => TavroUtility.CreateWaitObject(this, Reset());

    public IAsyncWaitHandle Sync() => Ask(Server.GetMarketOffers, Merge, once: nameof(Sync), refusal: Silence);

    private IEnumerator Reset()
    {
        // Becomes true only through an answer, since the wait below ends after a failure too.
        var isReset = false;
        yield return Ask(
            Server.ResetMarketOffers,
            (answer, timestamp) =>
            {
                isReset = true;
                Merge(answer, timestamp);
            },
            once: nameof(ResetOffers));
        // They may have been paid all the same, and whoever sees the old ones pays again.
        if (!isReset && Server.IsConnected) yield return Sync();
    }

    private void Merge(DataArray<MarketOfferData> answer, long timestamp)
    {
        if (answer.Objects is { } offers) Model.Market.Sync(offers, timestamp);
    }
}
