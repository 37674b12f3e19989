namespace Brindlemor.GameCommon.Economy;

/// <summary>An offer to exchange resources, once.</summary>
public sealed class MarketOffer(MarketOfferData data, long timestamp) : RecordObject<MarketOfferData>(data, timestamp)
{
    public ResourceTypeId SellResourceType => Data.SellResourceType;
    public int SellResourceAmount => Data.SellResourceAmount;
    public ResourceTypeId PurchaseResourceType => Data.PurchaseResourceType;
    public int PurchaseResourceAmount => Data.PurchaseResourceAmount;
    public bool IsUsed { get; private set; } = data.IsUsed;

    /// <summary>Marks the offer used while the server is asked.</summary>
    public void BeginUse() => IsUsed = true;

    /// <summary>Frees the offer again when the exchange failed; tells whether it is used.</summary>
    public bool EndUse(bool success) => IsUsed &= success;

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);
        IsUsed = Data.IsUsed;
    }
}

public sealed class MarketOfferCollection(TimeProvider clock) : RemoteObjectCollection<MarketOffer, MarketOfferData>(256, clock)
{
    protected override MarketOffer CreateObject(MarketOfferData data, long timestamp) => new(data, timestamp);
}
