namespace Brindlemor.LocalServer.World.Map;

/// <summary>The part of the map that the game shows.</summary>
internal sealed class PlayerView(GameWorld world)
{
    private const int FirstSide = 20;

    private TileIdRect _rect;

    /// <summary>Moves the view and tells all that is in it.</summary>
    public SyncData Show(TileIdRect rect)
    {
        _rect = rect;
        var view = Describe();
        foreach (var cell in world.Land.Within(rect)) view.TileData.Tiles.TryAdd(cell.Id, cell);
        return view;
    }

    /// <summary>
    /// Tells what may have changed since; cells that never did are left out. The player's own come along from everywhere: the game counts them.
    /// </summary>
    public SyncData Describe()
    {
        if (_rect.IsEmpty) _rect = new TileIdRect(world.Player.RealmInfo!.Capital, FirstSide, FirstSide);

        var view = new SyncData { ViewRect = _rect, TileData = GetObjects(IsToldOf), UnitData = world.State.Armies, TaskData = world.State.Tasks };
        foreach (var cell in world.State.Map.Tiles.Values.Where(cell => IsToldOf(cell.Position))) view.TileData.Tiles.Add(cell.Id, cell);
        return view;

        bool IsToldOf(TileId position) => _rect.Contains(position) || world.Land[position].UserId == GameWorld.PlayerId;
    }

    /// <summary>Tells of other parts of the map, for the map of the whole world.</summary>
    public TileMapData Explore(TileIdRect[] rects)
    {
        var map = GetObjects(position => Array.Exists(rects, rect => rect.Contains(position)));
        foreach (var cell in rects.SelectMany(world.Land.Within)) map.Tiles.TryAdd(cell.Id, cell);
        return map;
    }

    private TileMapData GetObjects(Predicate<TileId> isInside)
    {
        var map = new TileMapData();
        var all = world.State.Map;
        foreach (var building in all.Buildings.Values.Where(building => IsInside(building.TileId))) map.Buildings.Add(building.Id, building);
        map.MapSigns.AddRange(all.MapSigns.Where(sign => IsInside(sign.TileId)));
        map.BonusChests.AddRange(all.BonusChests.Where(chest => IsInside(chest.TileId)));
        return map;

        bool IsInside(int cellId) => isInside(world.Land.Find(cellId)!.Position);
    }
}
