namespace Brindlemor.Game.GameLogic;

/// <summary>Each handle completes when the server has answered, whatever it said.</summary>
public interface IGameCommands_Market
{
    IAsyncWaitHandle UseMarketOffer(MarketOffer marketOffer);

    /// <summary>Exchanges so much of one resource for another, at the rate of the rules.</summary>
    IAsyncWaitHandle MakeTradeOffer(ResourceTypeId myResource, int value, ResourceTypeId targetResource);

    /// <summary>Pays for new offers.</summary>
    IAsyncWaitHandle ResetOffers();
    IAsyncWaitHandle Sync();
}
