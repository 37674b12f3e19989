/*
 * Keeps the texts players leave on cells. A sign registers itself in its cell when it is created
 * and withdraws when disposed, so the collection finds the sign at a position through the map,
 * without a search.
 */
namespace Brindlemor.GameCommon.Map;

/// <summary>A short text that a player left on a cell.</summary>
public interface IMapSign : ITileBoundObject
{
    string Text { get; }
    int OwnerUserId { get; }
    UserGroupId Recipient { get; }
}

public sealed class MapSign : RecordObject<MapSignData>, IMapSign
{
    private readonly TileInfo _tile;

    internal MapSign(TileInfo tile, MapSignData data, long timestamp)
        : base(data, timestamp)
    {
        _tile = tile;
        tile.MapSign = this;
    }

    /// <summary>
    /// Text, owner and recipient are read from Data at each call, so this class holds no copies to
    /// bring up to date.
    /// </summary>
    public string Text => Data.Text;
    public int OwnerUserId => Data.OwnerUserId;
    public UserGroupId Recipient => Data.Recipient;
    public TileId Position => _tile.Position;

    public override string ToString() => $"{{Id={Id}, Version={Version}:{Timestamp}, {Position}, Text={Text}}}";

    protected override void Dispose(bool disposing)
    {
        // Clears the cell only while it still points here; otherwise a sign that replaced this one
        // would vanish from lookup by position.
        if (_tile.MapSign == this) _tile.MapSign = null;
        base.Dispose(disposing);
    }
}

public interface IMapSignCollection : IRemoteObjectCollection<IMapSign, MapSignData>
{
    /// <summary>The sign on a cell.</summary>
    IMapSign? SelectOne(TileId position);
}

public sealed class MapSignCollection(TileMap map, TimeProvider clock)
    : TileBoundCollection<IMapSign, MapSignData>(clock), IMapSignCollection
{
    /// <summary>
    /// Null both for a position without a cell and for a cell without a sign.
    /// </summary>
    public IMapSign? SelectOne(TileId position) => map.GetValue(position)?.MapSign;

    protected override IMapSign? CreateObject(MapSignData data, long timestamp) =>
        map.Find(data.TileId) is { } tile ? new MapSign(tile, data, timestamp) : null;
}
