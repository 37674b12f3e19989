namespace Brindlemor.GameCommon.Rules;

/// <summary>The exchange rates, by resource given.</summary>
public sealed class MarketEstimations
{
    public MarketResourceEstimations?[]? Resources { get; set; }
    public PriceInfo ResetOffersPrice { get; set; }
}

public sealed class MarketResourceEstimations
{
    /// <summary>By resource received.</summary>
    public MarketResourceExchangeRate?[]? TradeValues { get; set; }
}

/// <summary>Value1 units given for Value2 units received.</summary>
public sealed class MarketResourceExchangeRate
{
    public int Value1 { get; set; }
    public int Value2 { get; set; }
}

public enum MarketWorkerTypeId
{
    Worker = 0,
}

/// <summary>The additional workers that the store offers.</summary>
public sealed class InternalStoreWorkerEstimations
{
    public InternalStoreWorkerInfo[]? Workers { get; set; }
}

public sealed class InternalStoreWorkerInfo
{
    public string Id { get; set; } = "";
    public MarketWorkerTypeId Type { get; set; }
    public ResourceArray Price { get; set; }
    public ResourceArray SalePrice { get; set; }

    /// <summary>How long the worker stays, in seconds.</summary>
    public int Time { get; set; }

    public bool Enabled { get; set; }
}
