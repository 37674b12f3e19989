namespace Brindlemor.LocalServer.World.Society;

/// <summary>Exchange at fixed rates, and a few better offers that can be taken once.</summary>
internal sealed class Market(GameWorld world)
{
    /// <summary>A better market draws more merchants.</summary>
    private const int FewestOffers = 5;

    private const int NewOffersEvery = 4 * 3600;

    /// <summary>Offers give so much more than the fixed rates, and more with each level of the market.</summary>
    private const float Bargain = 1.2f;

    private const float BargainPerLevel = 0.05f;

    private const int StrangerEvery = 4;
    private const int MostCrystals = 3;

    /// <summary>Whoever has less room than this is offered coins: hardly any goods would fit.</summary>
    private const int LeastRoom = 100;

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
        if (All.Count == 0 || world.Age % NewOffersEvery == 0) Renew();
    }

    /// <summary>Word of a greater market gets round at once. One that only stands again draws nobody new.</summary>
    public void Grow(int level)
    {
        if (All.Count < FewestOffers + level) Renew();
    }

    /// <summary>Merchants come for what there is. Now and then one asks for something else.</summary>
    private void Renew()
    {
        All.Clear();
        var level = world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Market);
        var count = FewestOffers + level;
        ResourceTypeId[] all = Enum.GetValues<ResourceTypeId>(), held = [.. all.Where(type => world.Treasury.Stock[type] >= GetLeast(type))];
        var room = world.Treasury.Storage.MaxValue - world.Treasury.Storage.Value;
        while (All.Count < count)
        {
            var given = Choose(All.Count % StrangerEvery == 0 || held.Length == 0 ? all : held);
            var bought = Choose(all);
            if (room < LeastRoom && GameRules.IsStorageResource(bought)) bought = ResourceTypeId.Quilcoins;
            var rate = world.Rules.GetTradeData(given, bought);
            if (given == bought || rate.Value1 == 0) continue;

            var least = GetLeast(given);
            var gain = (Bargain + (level * BargainPerLevel)) * rate.Value2 / rate.Value1;
            var wish = Math.Max(1, (long)world.Treasury.Stock[given] * world.Random.Next(3, 15) / 100 / least) * least;
            var price = (int)(MathF.Min(wish, GetMost(given, bought, gain, room)) / least) * least;
            // Of a few coins, what is cut off would be more than the bargain.
            var amount = (int)(bought == ResourceTypeId.Quilcoins ? MathF.Round(price * gain) : price * gain);
            // Crystals are sold whole, and nobody pays for a part of one.
            if (bought == ResourceTypeId.Quilnite) price = (int)MathF.Ceiling(amount / gain);
            if (amount > 0)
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

    /// <summary>How much can be given at most: crystals are rare, and the game wants room for all that comes in, whatever goes out for it.</summary>
    private static float GetMost(ResourceTypeId given, ResourceTypeId bought, float gain, int room)
    {
        if (bought == ResourceTypeId.Quilnite) return (MostCrystals + 0.9f) / gain;

        float most = given == ResourceTypeId.Quilnite ? MostCrystals : int.MaxValue;
        return GameRules.IsStorageResource(bought) ? MathF.Min(most, room / gain) : most;
    }

    /// <summary>Below this nobody comes.</summary>
    private static int GetLeast(ResourceTypeId type) => type == ResourceTypeId.Quilnite ? 1 : 20;

    private ResourceTypeId Choose(ResourceTypeId[] types) => types[world.Random.Next(types.Length)];
}
