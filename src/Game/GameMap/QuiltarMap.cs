/*
 * Makes the cells of the realm map, lays blocks of sea under the part in view, and turns changes
 * in the game's data into updates of the cells they touch. Initialize has to run first: it fetches
 * the resources that CreateView and TakeWater use, makes the root of the sea and subscribes to
 * tiles, buildings, chests and users. When the visible rectangle changes, OnViewRectChanged
 * compares the blocks needed with those in _waterTiles, and takes or disposes of the difference.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>The map of the realm and the land around it, with the sea below.</summary>
public sealed class QuiltarMap : QuiltarMapView<IQuiltarTileView>, IQuiltarMapView
{
    private const int WaterTileSize = 10;
    private const float WaterHeight = 0.13f;

    private readonly Dictionary<TileId, ITavroResource> _waterTiles = new(8);
    /// <summary>
    /// Filled anew at each change of the visible rectangle; it holds nothing of use between calls.
    /// </summary>
    private readonly List<TileId> _unusedWaterTiles = new(8);
    private readonly Subscriptions _heard = new();
    private IGameResources _gameResources = null!;
    private IGameUi? _gameUi;
    private SceneObject _waterRoot = null!;

    public GameViewModeId DisplayMode
    {
        get;
        set
        {
            if (field == value) return;
            // Stored before the views are told, because a child container that gains a view reads
            // the mode from the map.
            field = value;
            foreach (var view in GetViews()) ((Quiltar)view).ApplyDisplayMode(value);
        }
    } = GameViewModeId.MapView;

    public IQuiltarTileView? ActiveView
    {
        get;
        set
        {
            // The old cell is switched off before the new one is switched on, so two are not
            // active at once. Setting null just switches off the old one.
            if (field == value) return;
            (field as Quiltar)?.SetActive(false);
            field = value;
            (field as Quiltar)?.SetActive(true);
        }
    }

    public void Initialize(GameInfo gameInfo)
    {
        var map = gameInfo.Map;
        Initialize(map);
        _gameResources = RequireDependency<IGameResources>();
        // The UI may be missing, and cells then show no progress frames; the resources above are
        // required.
        _gameUi = ResolveDependency<IGameUi>();
        _waterRoot = ObjectsTransform.AddChild("Water");
        _waterRoot.Add(new Animate
        {
            Texture1Speed = new(4, 1),
            Texture2Speed = new(-2, 5),
            BumpMap1Speed = new(28, 12),
            BumpMap2Speed = new(-8, 22),
            Distort1Speed = new(9, 5),
        });
        _heard.Added(map, OnTileChanged);
        _heard.Changed(map, OnTileChanged);
        _heard.Synced(map, UpdateView);
        _heard.Added(map.Buildings, OnObjectChanged);
        _heard.Changed(map.Buildings, OnObjectChanged);
        _heard.Added(map.BonusChests, OnObjectChanged);
        _heard.Removed(map.BonusChests, OnObjectChanged);
        // Relations between users can change how any cell looks, so the whole view is updated.
        _heard.Changed(gameInfo.Users, _ => UpdateView());
    }

    /// <summary>The sea is laid in blocks, counted from the middle of the plane: the one in which this place lies.</summary>
    public static TileId GetWaterTileId(Vector2 place) => new((int)MathF.Floor(place.X / WaterTileSize), (int)MathF.Floor(place.Y / WaterTileSize));

    /// <summary>The middle of a block of the sea, on the map.</summary>
    public static Vector3 GetWaterTilePosition(TileId tile) => new((tile.X + 0.5f) * WaterTileSize, WaterHeight, (tile.Y + 0.5f) * WaterTileSize);

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new Quiltar { Map = this, GameResources = _gameResources, GameUi = _gameUi });

    // A screen that covers the map switches it off, and finds it as it was.
    protected override bool CanReleaseViewsIfDisabled() => false;

    protected override void OnViewRectChanged(TileIdRect visibleRect)
    {
        var waterRect = FindWater(visibleRect);
        _unusedWaterTiles.Clear();
        // Blocks out of view are noted here and removed below, once the enumeration of the keys is
        // over.
        foreach (var known in _waterTiles.Keys)
        {
            if (!waterRect.Contains(known)) _unusedWaterTiles.Add(known);
        }
        foreach (var waterId in waterRect)
        {
            if (!_waterTiles.ContainsKey(waterId)) _waterTiles.Add(waterId, TakeWater(waterId));
        }
        foreach (var waterId in _unusedWaterTiles)
        {
            // The id came from the dictionary's own keys, so the block is there.
            _waterTiles.Remove(waterId, out var water);
            water!.Dispose();
        }
    }

    protected override void OnDestroyed()
    {
        _heard.End();
        base.OnDestroyed();
    }

    /// <summary>Coasts and roads lead on into the next cells.</summary>
    private void OnTileChanged(TileInfo tile)
    {
        var position = tile.Position;
        // Cells that have no view at the moment are skipped.
        GetView(position)?.UpdateView();
        for (var side = 0; side < TileInfo.SidesCount; side++) GetView(TileHelpers.GetTileNeighborId(position, side))?.UpdateView();
    }

    /// <summary>
    /// The neighbours are left alone: a cell reads their land type and roads, not their buildings
    /// or chests.
    /// </summary>
    private void OnObjectChanged(ITileBoundObject thing) => GetView(thing.Position)?.UpdateView();

    /// <summary>The blocks of the sea that lie under these cells.</summary>
    private TileIdRect FindWater(TileIdRect tiles)
    {
        // An empty rectangle needs no water, so the caller drops every block it holds.
        if (tiles.IsEmpty) return tiles;
        Model.CalcTilePosition(tiles.Min, out var left, out var top);
        Model.CalcTilePosition(tiles.Max, out var right, out var bottom);
        // The y values are crossed over, since the plane's y falls as the rows rise. With left -3,
        // bottom -12, right 14 and top 6, the blocks run from (-1, -2) to (1, 0); flooring keeps
        // -3 in block -1 instead of 0.
        return new TileIdRect(GetWaterTileId(new(left, bottom)), GetWaterTileId(new(right, top)));
    }

    private ITavroResource TakeWater(TileId waterId)
    {
        var water = _gameResources.GetResource(_gameResources.GetObjectTypeId(ObjectTypeId.MapWater));
        water.Position = GetWaterTilePosition(waterId);
        water.ParentTransform = _waterRoot;
        return water;
    }
}
