namespace Brindlemor.GameCommon.Economy;

/// <summary>The player's stock, limits and waiting resources in the world being played.</summary>
public sealed class RealmStatistics
{
    private readonly OrderedDictionary<TileId, ResourceArray> _storage = [];
    private RealmLimits _limits = new();

    /// <summary>Raised when any of the figures may have changed.</summary>
    public event EventHandler? Synced;

    public ResourceArray Resources { get; private set; }

    /// <summary>The provisions that the realm can give; <see cref="Count"/> is what its soldiers and heroes eat, some more than others.</summary>
    public int Limit => _limits.UnitLimits.MaxValue;

    public int Count => _limits.UnitLimits.Value;
    public int MaxMapSigns => _limits.MapSignLimits.MaxValue;
    public int MapSignsSent => _limits.MapSignLimits.Value;
    public int TotalBuilders => _limits.BuilderLimits.MaxValue;
    public int AvailableBuilders => _limits.BuilderLimits.MaxValue - _limits.BuilderLimits.Value;
    public int TotalStorageCapacity => _limits.StorageLimits.MaxValue;

    /// <summary>What the stock takes of the storage, counted here so that predictions show at once.</summary>
    public int StorageFilling => Resources.SumOfStorageResources;

    /// <summary>The player's cells, and those being captured.</summary>
    public int RealmSize
    {
        get;
        set
        {
            field = value;
            Synced.RaiseEach(this);
        }
    }

    /// <summary>Counts the server's figures. What was predicted on older ones is void.</summary>
    public int Revision { get; private set; }

    /// <summary>The server's time when it counted them.</summary>
    public long Timestamp { get; private set; }

    /// <summary>The resources that wait in the building on a cell.</summary>
    public ResourceArray GetStorage(TileId position) => _storage.GetValueOrDefault(position);

    public TileId[] GetAllStoragesPositions() => [.. _storage.Keys];

    public bool CanCollectResources(ResourceArray resources) =>
        !resources.IsEmpty && (resources.SumOfStorageResources == 0 || StorageFilling < TotalStorageCapacity);

    /// <summary>What the storehouses would take of it.</summary>
    public ResourceArray GetFitting(ResourceArray resources) => resources.CalculateResourcesExcess(TotalStorageCapacity - StorageFilling);

    /// <summary>Moves what fits from a building into the stock before the server says so; false when nothing is known to wait there.</summary>
    public bool CollectResources(TileId position)
    {
        if (!_storage.TryGetValue(position, out var stored)) return false;

        var collectable = GetFitting(stored);
        Resources += collectable;

        var rest = stored - collectable;
        if (rest.IsEmpty) _storage.Remove(position);
        else _storage[position] = rest;

        return true;
    }

    /// <summary>Takes back a collection that the server refused.</summary>
    public void ReturnResources(BuildingResources collected)
    {
        Resources -= collected.Resources;
        _storage[collected.Position] = GetStorage(collected.Position) + collected.Resources;
    }

    /// <summary>Takes over the server's figures, unless it has told newer ones. Those without a date count as they come.</summary>
    /// <param name="isLatest">The server was asked after it had told the last ones. So these are newer, even if somebody has set its clock.</param>
    public void Sync(RealmStatisticsData data, long timestamp = 0, bool isLatest = false)
    {
        if (!isLatest && timestamp > 0 && timestamp < Timestamp) return;

        Revision++;
        Timestamp = timestamp;
        Resources = data.Resources;
        _limits = data.Limits ?? new();
        _storage.Clear();
        foreach (var storage in data.Storage ?? []) _storage[storage.Position] = storage.Resources;

        Synced.RaiseEach(this);
    }
}
