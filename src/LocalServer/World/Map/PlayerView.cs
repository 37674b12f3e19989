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
        foreach (var cell in world.Land.Within(rect))
            view.TileData.Tiles.TryAdd(cell.Id, cell);
        return view;
    }

    /// <summary>Tells what may have changed since; cells that never did are left out.</summary>
    public SyncData Describe()
    {
        if (_rect.IsEmpty)
            _rect = new TileIdRect(world.Player.RealmInfo!.Capital, FirstSide, FirstSide);

        var view = new SyncData { ViewRect = _rect, TileData = GetMap(_rect), UnitData = world.State.Armies, TaskData = world.State.Tasks };
        foreach (var cell in world.State.Map.Tiles.Values.Where(cell => _rect.Contains(cell.Position)))
            view.TileData.Tiles.Add(cell.Id, cell);
        return view;
    }

    /// <summary>Tells of cells that the game has not shown yet.</summary>
    public TileMapData Explore(TileIdRect[] rects)
    {
        var map = new TileMapData();
        foreach (var rect in rects)
        {
            foreach (var cell in world.Land.Within(rect))
                map.Tiles.TryAdd(cell.Id, cell);
        }
        return map;
    }

    private TileMapData GetMap(TileIdRect rect)
    {
        var map = new TileMapData();
        var all = world.State.Map;
        foreach (var building in all.Buildings.Values.Where(building => IsInside(building.TileId)))
            map.Buildings.Add(building.Id, building);
        map.MapSigns.AddRange(all.MapSigns.Where(sign => IsInside(sign.TileId)));
        map.BonusChests.AddRange(all.BonusChests.Where(chest => IsInside(chest.TileId)));
        return map;

        bool IsInside(int cellId) => rect.Contains(world.Land.Find(cellId)!.Position);
    }
}
