namespace Brindlemor.GameCommon.Map;

/// <summary>A cell of the map with what stands on it. It does the work on its roads.</summary>
public sealed partial class TileInfo : TaskOwner<TileTask>
{
    public const int MinLevel = 0;
    public const int MaxLevel = 10;
    public const int MinRoadsLevel = 0;
    public const int MaxRoadsLevel = 10;
    public const int MaxSeed = 100;

    private readonly TileMap _map;
    private TileBuildingInfo? _building;

    /// <summary>Makes a cell of which the server has not told yet.</summary>
    internal TileInfo(TileMap map, TileId position, TileTypeId type)
    {
        _map = map;
        Position = position;
        Type = type;
        IsStronghold = IsCapital;
    }

    internal TileInfo(TileMap map, TileInfoData data, long timestamp)
        : base(data, timestamp)
    {
        _map = map;
        Position = data.Position;
        SyncData(data);
    }

    public TileId Position { get; }
    public TileTypeId Type { get; private set; }
    public TileDecorationTypeId DecorationType { get; private set; }

    /// <summary>The owner: 0 for nobody, -1 for a bandit camp.</summary>
    public int UserId { get; private set; }

    public byte Seed { get; private set; }
    public byte RoadsLevel { get; private set; }

    /// <summary>The cell is the capital of some realm.</summary>
    public bool IsStronghold { get; private set; }

    /// <summary>The shape of the ridge that the cell belongs to, 0 for none.</summary>
    public int RidgeId { get; private set; }

    /// <summary>The cell from which the shape of the ridge is counted.</summary>
    public TileId RidgePivot { get; private set; }

    /// <summary>The cell is the player's own capital.</summary>
    public bool IsCapital => Position == _map.CapitalTileId;

    public bool IsEnabled => RidgeId == 0;
    public bool IsNeutral => UserId == UserIds.Nobody;
    public bool IsNeutralCamp => UserId == UserIds.Bandits;
    public bool IsPassable => Type != TileTypeId.Undefined && TileHelpers.IsNotWaterAndUnreachableTile(Type) && IsEnabled;
    public bool HasRoads => RoadsLevel != 0;
    public ITileBuilding? Building => _building;

    /// <summary>False while a building that was ordered here waits for the server.</summary>
    public bool HasBuilding => BuildingType != TileBuildingId.None;

    public TileBuildingId BuildingType => _building?.Type ?? TileBuildingId.None;
    public IMapSign? MapSign { get; internal set; }
    public IBonusChest? BonusChest { get; internal set; }
    internal TileMap Map => _map;

    /// <summary>The cell across a side, or none when the map does not hold it.</summary>
    public TileInfo? GetNeighbor(int sideId) => _map.GetNeighbor(Position, sideId);

    /// <summary>Tells the map's listeners that the building of this cell looks different.</summary>
    public void NotifyBuildingChanged() => _map.OnTileChanged(this);

    /// <summary>Tells the map's listeners that the roads of this cell look different.</summary>
    public void NotifyRoadsChanged() => _map.OnTileChanged(this);

    public override string ToString() =>
        $"{{Id={Id}, Position={Position}, Type={Type}, UserId={UserId}, Roads={RoadsLevel}, IsStronghold={IsStronghold}}}";

    /// <summary>An older record that comes late does not take the place of what was built since.</summary>
    internal void SetBuilding(TileBuildingInfo building)
    {
        if (building.Id == InvalidId || _building == null || _building.Timestamp <= building.Timestamp) _building = building;
    }

    internal void RemoveBuilding(TileBuildingInfo building)
    {
        if (_building != building) return;

        _building = null;
        if (building.Id != InvalidId) NotifyBuildingChanged();
    }

    protected override void SyncState(IRemoteObjectProxy data) => SyncData((TileInfoData)data);

    private void SyncData(TileInfoData data)
    {
        Type = data.Type;
        DecorationType = data.Decoration;
        UserId = data.UserId;
        Seed = (byte)data.Seed;
        RoadsLevel = (byte)data.RoadLevel;
        IsStronghold = data.IsCapital;
        RidgeId = data.RidgeId;
        RidgePivot = data.RidgePivot;
    }
}
