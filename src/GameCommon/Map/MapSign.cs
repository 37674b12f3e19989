namespace Brindlemor.GameCommon.Map;

/// <summary>A short text that a player left on a cell.</summary>
public interface IMapSign : ITileBoundObject
{
    string Text { get; }

    int OwnerUserId { get; }

    UserGroupId Recipient { get; }
}

public sealed class MapSign : RemoteObject, IMapSign
{
    private readonly TileInfo _tile;

    internal MapSign(TileInfo tile, MapSignData data, long timestamp)
        : base(data, timestamp)
    {
        _tile = tile;
        tile.MapSign = this;
        SyncSignData(data);
    }

    public string Text { get; private set; } = "";

    public int OwnerUserId { get; private set; }

    public UserGroupId Recipient { get; private set; }

    public TileId Position => _tile.Position;

    public override string ToString() => $"{{Id={Id}, Version={Version}:{Timestamp}, {Position}, Text={Text}}}";

    protected override void SyncState(IRemoteObjectProxy data) => SyncSignData((MapSignData)data);

    protected override void Dispose(bool disposing)
    {
        if (_tile.MapSign == this)
            _tile.MapSign = null;
        base.Dispose(disposing);
    }

    private void SyncSignData(MapSignData data)
    {
        Text = data.Text;
        OwnerUserId = data.OwnerUserId;
        Recipient = data.Recipient;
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
    public IMapSign? SelectOne(TileId position) => map.GetValue(position)?.MapSign;

    protected override IMapSign? CreateObject(MapSignData data, long timestamp) =>
        map.GetValue(data.TileId) is { } tile ? new MapSign(tile, data, timestamp) : null;
}
