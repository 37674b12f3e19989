/*
 * Keeps the player's stock in the world's state and reports it together with the realm's limits.
 * Paying lowers the stock and marks it changed; the next PlaySecond then sends the statistics
 * once, however many payments came before it.
 */
namespace Brindlemor.LocalServer.World;

/// <summary>The player's stock and the limits of the realm.</summary>
internal sealed class PlayerRealm(GameWorld world)
{
    public const int PlayerId = 1;

    private const int Builders = 2;
    private const int MapSigns = 5;

    private bool _isChanged;

    public ResourceArray Stock
    {
        get => world.State.Stock;
        private set
        {
            world.State.Stock = value;
            _isChanged = true;
        }
    }

    /// <summary>
    /// A building's owner is read from its cell on each enumeration; one whose cell isn't found is
    /// left out.
    /// </summary>
    public IEnumerable<TileBuildingInfoData> Buildings =>
        world.State.Map.Buildings.Values.Where(building => world.Land.Find(building.TileId)?.UserId == PlayerId);

    /// <summary>
    /// Takes the whole price or nothing: the refusal comes before the stock is touched.
    /// </summary>
    public void Pay(ResourceArray price)
    {
        if (!Stock.IsGreater(price))
            throw new Refusal($"Not enough resources: {price} needed");
        // Goes through the setter, without which PlaySecond would send nothing.
        Stock -= price;
    }

    public RealmStatisticsData GetStatistics() => new()
    {
        Resources = Stock,
        Limits = new RealmLimits
        {
            UnitLimits = new(0, Buildings.Sum(building => world.Rules.GetBuildingEstimations(building.Type, building.Level).Limit)),
            BuilderLimits = new(0, Builders),
            StorageLimits = new(Stock.SumOfStorageResources, 1000),
            MapSignLimits = new(world.State.Map.MapSigns.Count, MapSigns),
        },
        Storage = [],
    };

    public void PlaySecond()
    {
        if (!_isChanged)
            return;
        _isChanged = false;
        world.Push("RealmStatisticsUpdated", EconomyFormats.Statistics, GetStatistics());
    }
}
