namespace Brindlemor.LocalServer.World.Society;

/// <summary>Thanks for those who have watched a film to its end.</summary>
internal sealed class Adverts(GameWorld world)
{
    private static readonly ResourceArray Thanks = new(new ResourceValue(ResourceTypeId.Quilnite, 2));

    /// <summary>By order: whether it was thanked for.</summary>
    private readonly Dictionary<string, bool> _orders = [];

    public StoreOrderId Order()
    {
        var order = $"{world.Round}-{world.NextId()}";
        _orders.Add(order, false);
        return new StoreOrderId { Result = order };
    }

    public StoreResult Claim(string order)
    {
        if (!_orders.TryGetValue(order, out var isClaimed)) return new StoreResult { Result = StoreErrorId.ValidationFailed };
        if (isClaimed) return new StoreResult { Result = StoreErrorId.DuplicateTransaction };
        _orders[order] = true;
        world.Treasury.Earn(Thanks);
        return new StoreResult();
    }
}
