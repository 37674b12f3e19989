/*
 * Reads exchange rates and the offers of workers from the market and store data, with a harmless
 * answer for each gap in them.
 */
namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>Offers nothing, however much is given.</summary>
    private static readonly MarketResourceExchangeRate NoExchangeRate = new() { Value1 = int.MaxValue };

    /// <summary>
    /// The resource given picks the row and the one wanted picks the entry, so swapping the
    /// arguments asks for the opposite trade.
    /// </summary>
    public MarketResourceExchangeRate GetTradeData(ResourceTypeId myResource, ResourceTypeId targetResource) =>
        _data.MarketEstimations?.Resources.At((int)myResource)?.TradeValues.At((int)targetResource) ?? NoExchangeRate;

    public int GetMarketResetOffersQuilnitePrice() => _data.MarketEstimations?.ResetOffersPrice.BasePrice.Boosters ?? 0;

    public InternalStoreWorkerInfo? GetInternalWorkerStoreItem(string itemId) => Array.Find(Workers, worker => worker.Id == itemId);

    /// <summary>The offer whose worker stays longest, the last of equal ones.</summary>
    public InternalStoreWorkerInfo? GetInternalWorkerStoreItemWithMaxActiveTime() => Workers.Reverse().MaxBy(worker => worker.Time);

    /// <summary>
    /// Empty without data, so searches find null.
    /// </summary>
    private InternalStoreWorkerInfo[] Workers => _data.InternalStoreEstimations?.Workers ?? [];
}
