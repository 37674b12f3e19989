using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.LocalServer.World;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class MarketTests
{
    private readonly PlayedWorld _played = new("brindlemor", seed: 1);
    private readonly TileInfoData _cell;

    public MarketTests()
    {
        _cell = World.Land.Cells.First(cell => cell.UserId == GameWorld.PlayerId && World.Buildings.At(cell) == null);
        Build();
    }

    private GameWorld World => _played.World;
    private int[] Merchants => [.. World.State.MarketOffers.Select(offer => offer.Id)];

    /// <summary>The game locks what finds no room, also where something is given away for it.</summary>
    /// <param name="percent">How full the storehouses are. Raiders who tear one down leave more in the others than there is room for.</param>
    [Theory]
    [InlineData(50)]
    [InlineData(90)]
    [InlineData(100)]
    [InlineData(150)]
    public void Merchants_offer_what_there_is_room_for_and_few_crystals(int percent)
    {
        ResourceTypeId[] types = [ResourceTypeId.Wood, ResourceTypeId.Stone, ResourceTypeId.Meat, ResourceTypeId.Fur];
        var goods = new ResourceArray([.. types.Select(type => new ResourceValue(type, World.Treasury.Storage.MaxValue * percent / 400))]);
        for (var i = 0; i < 40; i++)
        {
            World.State.Stock = goods + new ResourceArray(new(ResourceTypeId.Quilcoins, 1_000_000), new(ResourceTypeId.Quilnite, 1000));
            foreach (var offer in World.Market.Reset())
            {
                var (given, bought) = (offer.SellResourceType, offer.PurchaseResourceType);
                Assert.InRange(offer.SellResourceAmount, 1, given == ResourceTypeId.Quilnite ? 3 : int.MaxValue);
                var room = GameRules.IsStorageResource(bought) ? World.Treasury.Storage.MaxValue - World.Treasury.Storage.Value : int.MaxValue;
                Assert.InRange(offer.PurchaseResourceAmount, 1, bought == ResourceTypeId.Quilnite ? 3 : room);
                // Crystals and coins are whole, and still cost no more than at the fixed rate.
                var rate = World.Rules.GetTradeData(given, bought);
                if (!GameRules.IsStorageResource(bought))
                    Assert.InRange((long)offer.SellResourceAmount * rate.Value2, 1, (long)offer.PurchaseResourceAmount * rate.Value1);
                if (bought != ResourceTypeId.Quilnite && given != ResourceTypeId.Quilnite) Assert.Equal(0, offer.SellResourceAmount % 20);
            }
        }
    }

    /// <summary>Else new ones cost less that way than at the market.</summary>
    [Fact]
    public void A_market_that_is_built_again_draws_nobody_new()
    {
        var merchants = Merchants;
        World.Construction.Remove(World.Buildings.At(_cell)!.Id);
        Build();
        Assert.Equal(merchants, Merchants);
    }

    [Fact]
    public void A_new_realm_has_merchants_of_its_own()
    {
        var merchants = Merchants;
        World.Founding.Restart();
        _played.Play(1);
        Assert.Empty(merchants.Intersect(Merchants));
    }

    private void Build()
    {
        World.Construction.Create(_cell.Id, TileBuildingId.Market);
        _played.Play(61);
    }
}
