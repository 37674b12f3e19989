using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.GameCommon.Map;

/// <summary>The part of the world's map that the client has seen: its cells by record id and by position, and what stands on them.</summary>
public sealed class TileMap : RemoteObjectCollection<TileInfo, TileInfoData>, IReadOnlyCollection<TileId, TileInfo>
{
    private const int Capacity = 4096;

    private readonly IUserInfo _player;

    // Cells asked for before the server told of them are found here only.
    private readonly Dictionary<TileId, TileInfo> _tileMap = new(Capacity, TileId.EqualityComparer);
    private readonly HashSet<TileInfo> _kingdomTiles = new(128);
    private readonly TileBuildingCollection _buildings;
    private readonly MapSignCollection _mapSigns;
    private readonly BonusChestCollection _bonusChests;
    private bool _isCountedByLines = true;

    public TileMap(IUserInfo player, TileIdRect maxRect, TimeProvider clock)
        : base(Capacity, clock)
    {
        _player = player;
        MaxRect = maxRect;
        PivotTileId = CapitalTileId;
        _buildings = new TileBuildingCollection(this, clock);
        _mapSigns = new MapSignCollection(this, clock);
        _bonusChests = new BonusChestCollection(this, clock);
    }

    /// <summary>All cells of the world.</summary>
    public TileIdRect MaxRect { get; }

    public TileBuildingCollection Buildings => _buildings;
    public MapSignCollection MapSigns => _mapSigns;
    public BonusChestCollection BonusChests => _bonusChests;
    public TileId CapitalTileId => _player.Realm.CapitalPosition;
    public TileInfo? CapitalTile => GetValue(CapitalTileId);

    /// <summary>The cell at the origin of the plane: the capital when the map was made.</summary>
    public TileId PivotTileId { get; }

    /// <summary>How many cells the player owns.</summary>
    public int RealmSize => _kingdomTiles.Count;

    public TileInfo this[TileId position] => _tileMap[position];

    public TileInfo? GetValue(TileId position) => _tileMap.GetValueOrDefault(position);

    public bool TryGetValue(TileId position, [MaybeNullWhen(false)] out TileInfo tile) => _tileMap.TryGetValue(position, out tile);

    public bool ContainsKey(TileId position) => _tileMap.ContainsKey(position);

    public bool Contains(TileId position) => _tileMap.ContainsKey(position);

    /// <summary>The cell at a position. Until the server tells of it, it is nothing but a place.</summary>
    public TileInfo GetOrCreate(TileId position)
    {
        if (_tileMap.TryGetValue(position, out var tile)) return tile;

        tile = new TileInfo(this, position, MaxRect.Contains(position) ? TileTypeId.Undefined : TileTypeId.Unreachable);
        _tileMap.Add(position, tile);
        return tile;
    }

    public TileInfo? GetNeighbor(TileId tileId, int sideId) => GetValue(TileHelpers.GetTileNeighborId(tileId, sideId));

    public void CalcTilePosition(TileId tileId, out float x, out float y) =>
        TileHelpers.GetTilePosition2d(tileId, PivotTileId, out x, out y);

    public TileId CalcTileId(float x, float y) => TileHelpers.GetTileId(PivotTileId, x, y);

    public int CalcTileDistance(TileId a, TileId b) => TileHelpers.GetTileDistance(a, b);

    /// <summary>Tells whether a border line runs between two cells.</summary>
    public bool IsBorderTiles(TileInfo tile, TileInfo? neighborTile) =>
        neighborTile != null && IsLand(tile) && IsLand(neighborTile) && !tile.IsNeutral && tile.UserId != neighborTile.UserId;

    /// <summary>Tells whether a user may take a cell next to his own without touching anybody else's.</summary>
    public bool IsFrontierTile(TileId tileId, int userId)
    {
        if (GetValue(tileId) is not { } tile || tile.UserId == userId) return false;

        var touchesOwn = false;
        for (var sideId = 0; sideId < TileInfo.SidesCount; sideId++)
        {
            if (GetNeighbor(tileId, sideId) is not { IsNeutral: false } neighbor) continue;

            if (neighbor.UserId != userId) return false;
            touchesOwn = true;
        }

        return touchesOwn;
    }

    /// <summary>
    /// Enters the land that the map file tells of. Until a server does so, too, its cells go by the numbers of their lines, but below 0,
    /// where no server counts.
    /// </summary>
    public void AddLand(IEnumerable<TileInfoData> lines)
    {
        foreach (var line in lines) AddOrUpdate(new TileInfoData { Id = -line.Id, Position = line.Position, Type = line.Type }, 0);
    }

    /// <summary>The cell that a server means by a number. Those that count like the file need not tell of plain land.</summary>
    internal TileInfo? Find(int number) => GetValue(number) ?? (_isCountedByLines ? GetValue(-number) : null);

    public void Sync(TileMapData data, TileIdRect viewRect, long timestamp)
    {
        foreach (var tile in data.Tiles.Values)
        {
            // A ridge that is counted from outside the world cannot be shown.
            if (tile.RidgeId > 0 && !MaxRect.Contains(tile.RidgePivot))
            {
                tile.Type = TileTypeId.Water;
                tile.RidgeId = 0;
            }
        }

        AddOrUpdate(data.Tiles.Values, timestamp);
        _buildings.Sync(data.Buildings, viewRect, timestamp);
        _mapSigns.Sync(data.MapSigns, viewRect, timestamp);
        _bonusChests.Sync(data.BonusChests, viewRect, timestamp);
        OnCollectionSynced();
    }

    internal void OnTileChanged(TileInfo tile)
    {
        if (Contains(tile)) OnObjectChanged(tile);
    }

    protected override bool IsAbout(TileInfo held, TileInfoData data) => held.Position == data.Position;

    protected override TileInfo? CreateObject(TileInfoData data, long timestamp)
    {
        if (GetValue(data.Position) is { } known)
        {
            if (known.Sync(data, timestamp)) return known;

            // The server tells of land from the file, or has numbered the cell anew. Whoever holds the cell keeps it.
            var number = known.Id;
            if (!known.Renumber(data, timestamp)) return null;
            _isCountedByLines &= number == -data.Id;
            Rename(number, known);
            return null;
        }

        var tile = new TileInfo(this, data, timestamp);
        _tileMap.Add(tile.Position, tile);
        return tile;
    }

    protected override void OnObjectAdded(TileInfo obj)
    {
        UpdateKingdom(obj);
        base.OnObjectAdded(obj);
    }

    protected override void OnObjectChanged(TileInfo obj)
    {
        UpdateKingdom(obj);
        base.OnObjectChanged(obj);
    }

    protected override void OnObjectRemoved(TileInfo obj)
    {
        _tileMap.Remove(obj.Position);
        _kingdomTiles.Remove(obj);
        RemoveFrom(_buildings, obj.Building);
        RemoveFrom(_mapSigns, obj.MapSign);
        RemoveFrom(_bonusChests, obj.BonusChest);
        base.OnObjectRemoved(obj);
    }

    protected override void RemoveAllObjects()
    {
        _tileMap.Clear();
        _kingdomTiles.Clear();
        base.RemoveAllObjects();

        // What stood on them would never find the cells that take their places.
        _buildings.Reset([], 0);
        _mapSigns.Reset([], 0);
        _bonusChests.Reset([], 0);
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        _buildings.Dispose();
        _mapSigns.Dispose();
        _bonusChests.Dispose();
    }

    private static bool IsLand(TileInfo tile) =>
        tile.Type != TileTypeId.Undefined && TileHelpers.IsNotWaterAndUnreachableTile(tile.Type);

    private static void RemoveFrom<T, TData>(RemoteObjectCollection<T, TData> collection, T? obj)
        where T : class, IRemoteObjectInstance
        where TData : class, IRemoteObjectProxy
    {
        if (obj != null) collection.Remove(obj.Id);
    }

    private void UpdateKingdom(TileInfo tile)
    {
        if (tile.UserId == _player.Id) _kingdomTiles.Add(tile);
        else _kingdomTiles.Remove(tile);
    }
}
