namespace Brindlemor.LocalServer.World.Realm;

/// <summary>The player's stock, and the limits that buildings set to stock, soldiers and builders.</summary>
internal sealed class Treasury(GameWorld world)
{
    private const int MapSigns = 5;

    /// <summary>Every field beyond those of a new realm feeds somebody.</summary>
    private const int FirstLand = 7;

    private (ResourceArray Stock, LimitedValue Provisions, LimitedValue Builders, LimitedValue Storage, LimitedValue Signs) _told;

    public ResourceArray Stock
    {
        get => world.State.Stock;
        private set => world.State.Stock = value;
    }

    public LimitedValue Provisions => new(
        world.Armies.Appetite + world.Training.Appetite + world.Altar.Appetite,
        Sum(row => row.Limit) + Math.Max(0, world.State.Map.Tiles.Values.Count(cell => cell.UserId == GameWorld.PlayerId) - FirstLand));

    public LimitedValue Builders
    {
        get
        {
            var busy = world.Construction.BusyBuilders + world.Roads.BusyBuilders + world.Research.BusyBuilders;
            // A hired one whose time is up finishes his work.
            return new(busy, Math.Max(busy, world.Workers.Builders));
        }
    }

    /// <summary>What other buildings have room for is their own harvest.</summary>
    public LimitedValue Storage => new(
        Stock.SumOfStorageResources, Sum(row => row.StorageCapacity, building => building.Type is TileBuildingId.Palace or TileBuildingId.Storage));

    public LimitedValue Signs => new(world.State.Map.MapSigns.Count(sign => sign.OwnerUserId == GameWorld.PlayerId), MapSigns);

    /// <summary>The part of the stock that lies in a storehouse. The palace keeps the rest.</summary>
    public ResourceArray GetContent(TileBuildingInfoData building)
    {
        if (building.Type != TileBuildingId.Storage || building.Level == 0) return default;
        long room = world.Rules.GetBuildingStorageCapacity(building.Type, building.Level), all = Storage.MaxValue;
        return new([.. Stock.Where(entry => entry.IsStorable).Select(entry => entry with { Value = (int)(entry.Value * room / all) })]);
    }

    public void Pay(ResourceArray price)
    {
        if (!Stock.IsGreater(price)) throw new Refusal($"This costs {price}, and there is only {Stock}");
        Stock -= price;
    }

    /// <summary>Takes in what the storehouses have room for, and tells what that was.</summary>
    public ResourceArray Earn(ResourceArray resources)
    {
        var taken = resources.CalculateResourcesExcess(Storage.MaxValue - Storage.Value);
        Stock += taken;
        return taken;
    }

    public void Lose(ResourceArray resources) => Stock -= resources;

    public void RequireBuilder()
    {
        if (Builders.Value >= Builders.MaxValue) throw new Refusal("All builders are busy");
    }

    public void RequireProvisions(int appetite)
    {
        if (Provisions.Value + appetite > Provisions.MaxValue) throw new Refusal("The realm can't feed that many");
    }

    public RealmStatisticsData GetStatistics() => new()
    {
        Resources = Stock,
        Limits = new RealmLimits { UnitLimits = Provisions, BuilderLimits = Builders, StorageLimits = Storage, MapSignLimits = Signs },
        Storage =
        [
            .. world.Production.GetStorages(),
            .. world.Buildings.Of(GameWorld.PlayerId)
            .Select(building => new TileBuildingStorageInfo(world.Buildings.GetPosition(building.Id), GetContent(building)))
                .Where(storage => !storage.Resources.IsEmpty),
        ],
    };

    /// <summary>Tells of the figures when one of them has changed.</summary>
    public void PushChanges()
    {
        var figures = (Stock, Provisions, Builders, Storage, Signs);
        if (figures == _told) return;
        _told = figures;
        world.Push("RealmStatisticsUpdated", EconomyFormats.Statistics, GetStatistics());
    }

    private int Sum(Func<TileBuildingLevelEstimations, int> figure, Func<TileBuildingInfoData, bool>? counts = null) =>
        world.Buildings.Of(GameWorld.PlayerId)
            .Where(building => building.Level > 0 && (counts == null || counts(building)))
            .Sum(building => figure(world.Rules.GetBuildingEstimations(building.Type, building.Level)));
}
