namespace Brindlemor.GameCommon.Units;

/// <summary>A hero that the player may hire at an altar.</summary>
public sealed class HeroStoreItem : RemoteObject
{
    private LevelInfo _level;

    internal HeroStoreItem(HeroStoreItemData data, long timestamp)
        : base(data, timestamp)
    {
        SyncItemData(data);
    }

    public HeroTypeId Type { get; private set; }

    /// <summary>The hero that this offer brings back, if he was with the player before.</summary>
    public int HeroId { get; private set; }

    public int Level => _level.Level;

    public bool IsEnabled { get; private set; }

    public HeroStoreItemStatusId Status { get; private set; }

    public ResourceArray Price { get; private set; }

    public int CreateTime { get; private set; }

    public BattleStats Stats { get; } = new();

    protected override void SyncState(IRemoteObjectProxy data) => SyncItemData((HeroStoreItemData)data);

    private void SyncItemData(HeroStoreItemData data)
    {
        Stats.Sync(data.Stats);
        Type = data.Type;
        _level = data.Level;
        CreateTime = data.CreateTime;
        IsEnabled = data.Enabled;
        Status = data.Status;
        Price = data.Price;
        HeroId = data.HeroId;
    }
}

public sealed class HeroStore(TimeProvider clock) : RemoteObjectCollection<HeroStoreItem, HeroStoreItemData>(256, clock)
{
    protected override HeroStoreItem CreateObject(HeroStoreItemData data, long timestamp) => new(data, timestamp);
}

/// <summary>A piece of equipment for heroes.</summary>
public sealed class HeroItem : RemoteObject
{
    internal HeroItem(HeroItemData data, long timestamp)
        : base(data, timestamp)
    {
        SyncItemData(data);
    }

    public int UserId { get; private set; }

    /// <summary>The item's entry in the catalogue.</summary>
    public int TypeId { get; private set; }

    public HeroItemSlotId Slot { get; private set; }

    public HeroItemQualityId Quality { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data) => SyncItemData((HeroItemData)data);

    private void SyncItemData(HeroItemData data)
    {
        UserId = data.UserId;
        TypeId = data.CatalogId;
        Slot = data.Slot;
        Quality = data.Quality;
    }
}

public sealed class HeroItemCollection(TimeProvider clock) : RemoteObjectCollection<HeroItem, HeroItemData>(256, clock)
{
    protected override HeroItem CreateObject(HeroItemData data, long timestamp) => new(data, timestamp);
}
