namespace Brindlemor.GameCommon.Economy;

/// <summary>The device's store.</summary>
public enum StoreId
{
    AppleAppStore = 0,
    GooglePlay = 1,
}

public enum StoreErrorId
{
    None = 0,
    DuplicateTransaction = 1,
    ValidationFailed = 2,
}

/// <summary>The order that a rewarded advert or purchase belongs to.</summary>
public sealed class StoreOrderId
{
    public string Result { get; set; } = "";
}

public sealed class StoreResult
{
    public StoreErrorId Result { get; set; }
}
