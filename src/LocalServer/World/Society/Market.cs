namespace Brindlemor.LocalServer.World.Society;

/// <summary>Exchange at fixed rates, and a few better offers that can be taken once.</summary>
internal sealed class Market(GameWorld world)
{
    /// <summary>A better market draws more merchants.</summary>
    private const int FewestOffers = 5;

    private const int NewOffersEvery = 4 * 3600;

    /// <summary>Offers give so much more than the fixed rates.</summary>
    private const float Bargain = 1.25f;

    private List<MarketOfferData> All => world.State.MarketOffers;

    public MarketOfferData[] GetOffers()
    {
        RequireMarket();
        return [.. All];
    }

    public MarketOfferData[] Reset()
    {
        RequireMarket();
        world.Treasury.Pay(world.Tables.MarketEstimations!.ResetOffersPrice.BasePrice);
        Renew();
        return [.. All];
    }

    public MarketOfferData Take(int offerId)
    {
        RequireMarket();
        var offer = All.Find(offer => offer.Id == offerId && !offer.IsUsed) ?? throw new Refusal("This offer is gone");
        Exchange(new(offer.SellResourceType, offer.SellResourceAmount), new(offer.PurchaseResourceType, offer.PurchaseResourceAmount));
        offer.IsUsed = true;
        world.Touch(offer);
        return offer;
    }

    public void Trade(ResourceTypeId given, int amount, ResourceTypeId wanted)
    {
        RequireMarket();
        var rate = world.Rules.GetTradeData(given, wanted);
        var parts = amount / Math.Max(rate.Value1, 1);
        if (parts < 1 || given == wanted || given == ResourceTypeId.Quilnite || wanted == ResourceTypeId.Quilnite) throw new Refusal("Nobody trades that");
        Exchange(new(given, parts * rate.Value1), new(wanted, parts * rate.Value2));
    }

    public void PlaySecond()
    {
        if (All.Count == 0 || (world.State.Now - world.State.StartTime) % NewOffersEvery == 0) Renew();
    }

    private void RequireMarket()
    {
        if (world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Market) == 0) throw new Refusal("This needs a market");
    }

    private void Exchange(ResourceValue given, ResourceValue bought)
    {
        // What is given away makes room; crystals need none.
        var room = world.Treasury.Storage.MaxValue - world.Treasury.Storage.Value + (given.IsStorable ? given.Value : 0);
        if (bought.IsStorable && bought.Value > room) throw new Refusal("The storehouses are full");
        world.Treasury.Pay(new ResourceArray(given));
        world.Treasury.Earn(new ResourceArray(bought));
    }

    private void Renew()
    {
        All.Clear();
        var count = FewestOffers + world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Market);
        while (All.Count < count)
        {
            var (given, bought) = (NextResource(), NextResource());
            var rate = world.Rules.GetTradeData(given, bought);
            if (given == bought || given == ResourceTypeId.Quilnite || rate.Value2 == 0) continue;

            var amount = 20 * world.Random.Next(2, 9);
            var price = (int)(amount / Bargain * rate.Value1 / rate.Value2);
            if (price > 0)
            {
                All.Add(new MarketOfferData
                {
                    Id = world.NextId(),
                    Version = 1,
                    SellResourceType = given,
                    SellResourceAmount = price,
                    PurchaseResourceType = bought,
                    PurchaseResourceAmount = amount,
                });
            }
        }
    }

    private ResourceTypeId NextResource() => (ResourceTypeId)world.Random.Next(Enum.GetValues<ResourceTypeId>().Length);
}
