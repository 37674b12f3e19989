namespace Brindlemor.GameCommon.Units;

/// <summary>A hero that the player may hire at an altar.</summary>
public sealed class HeroStoreItem : RecordObject<HeroStoreItemData>
{
    internal HeroStoreItem(HeroStoreItemData data, long timestamp)
        : base(data, timestamp)
    {
        Stats.Sync(data.Stats);
    }

    public HeroTypeId Type => Data.Type;

    /// <summary>The hero that this offer brings back, if he was with the player before.</summary>
    public int HeroId => Data.HeroId;

    public int Level => Data.Level.Level;
    public bool IsEnabled => Data.Enabled;
    public HeroStoreItemStatusId Status => Data.Status;
    public ResourceArray Price => Data.Price;
    public int CreateTime => Data.CreateTime;
    public BattleStats Stats { get; } = new();

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);
        Stats.Sync(Data.Stats);
    }
}

public sealed class HeroStore(TimeProvider clock) : RemoteObjectCollection<HeroStoreItem, HeroStoreItemData>(256, clock)
{
    protected override HeroStoreItem CreateObject(HeroStoreItemData data, long timestamp) => new(data, timestamp);
}

/// <summary>A piece of equipment for heroes.</summary>
public sealed class HeroItem : RecordObject<HeroItemData>
{
    internal HeroItem(HeroItemData data, long timestamp)
        : base(data, timestamp)
    {
    }

    public int UserId => Data.UserId;

    /// <summary>The item's entry in the catalogue.</summary>
    public int TypeId => Data.CatalogId;

    public HeroItemSlotId Slot => Data.Slot;
    public HeroItemQualityId Quality => Data.Quality;
}

public sealed class HeroItemCollection(TimeProvider clock) : RemoteObjectCollection<HeroItem, HeroItemData>(256, clock)
{
    protected override HeroItem CreateObject(HeroItemData data, long timestamp) => new(data, timestamp);
}
