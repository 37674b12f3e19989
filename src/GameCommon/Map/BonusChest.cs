/*
 * Keeps reward chests and ties each to its cell in both directions. The collection turns a record
 * into a chest by finding the cell from its record id; the chest then enters itself in the cell,
 * and lookup by position reads that entry instead of searching the collection.
 */
namespace Brindlemor.GameCommon.Map;

/// <summary>A reward that lies on a cell.</summary>
public interface IBonusChest : ITileBoundObject;

public sealed class BonusChest : RemoteObject, IBonusChest
{
    private readonly TileInfo _tile;

    internal BonusChest(TileInfo tile, BonusChestData data, long timestamp)
        : base(data, timestamp)
    {
        _tile = tile;
        tile.BonusChest = this;
    }

    public TileId Position => _tile.Position;

    public override string ToString() => $"{{Id={Id}, Version={Version}:{Timestamp}, {Position}}}";

    // What lies in it is told when somebody collects it.
    protected override void SyncState(IRemoteObjectProxy data)
    {
    }

    protected override void Dispose(bool disposing)
    {
        // A newer chest may already have taken the cell, and its entry must survive the disposal
        // of the older one.
        if (_tile.BonusChest == this) _tile.BonusChest = null;
        base.Dispose(disposing);
    }
}

public interface IBonusChestCollection : IRemoteObjectCollection<IBonusChest, BonusChestData>
{
    /// <summary>The chest on a cell.</summary>
    IBonusChest? this[TileId position] { get; }
}

public sealed class BonusChestCollection(TileMap map, TimeProvider clock)
    : TileBoundCollection<IBonusChest, BonusChestData>(clock), IBonusChestCollection
{
    public IBonusChest? this[TileId position] => map.GetValue(position)?.BonusChest;

    /// <summary>
    /// A record whose cell the map cannot find yields null instead of a chest.
    /// </summary>
    protected override IBonusChest? CreateObject(BonusChestData data, long timestamp) =>
        map.Find(data.TileId) is { } tile ? new BonusChest(tile, data, timestamp) : null;
}
