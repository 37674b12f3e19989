using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Map;

namespace Brindlemor.Tests.Game.Screens.Social;

/// <summary>The screens on which players meet.</summary>
internal static class SocialScreens
{
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("market", OpenMarket),
        ("market-offers", OpenOffers),
        ("market-confirm", game =>
        {
            OpenOffers(game);
            var offers = game.View<MarketStateBehaviour>().OffersBehaviour;
            offers.ConfirmDialog.Show(game.World.RealmStats, game.World.Market.First());
        }),
    ];

    private static void OpenMarket(TestGame game)
    {
        // The player has none yet; the server would send no offers.
        var server = game.Servers.World;
        if (server.Buildings.GetLevel(1, TileBuildingId.Market) == 0)
            server.Buildings.Add(server.Land.Cells.First(cell => cell.UserId == 1 && server.Buildings.At(cell) == null), TileBuildingId.Market, 1);
        game.Open<MarketState>(game.Commands);
        game.Until(() => game.World.Market.Count > 0, "offers");
        game.Step(1);
        game.View<MarketStateBehaviour>().MarketBehaviour.Slider.Value = 3;
    }

    private static void OpenOffers(TestGame game)
    {
        OpenMarket(game);
        game.View<MarketStateBehaviour>().OnClickChangeMenu(1);
    }
}
