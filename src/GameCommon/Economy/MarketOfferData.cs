/*
 * Carries both sides of a resource exchange and its used mark, which MarketOffer reads.
 */
namespace Brindlemor.GameCommon.Economy;

public sealed class MarketOfferData : RemoteObjectData
{
    public ResourceTypeId SellResourceType { get; set; }
    public int SellResourceAmount { get; set; }
    public ResourceTypeId PurchaseResourceType { get; set; }
    public int PurchaseResourceAmount { get; set; }
    public bool IsUsed { get; set; }
}
