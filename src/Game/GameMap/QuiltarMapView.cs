using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Shows those cells of a map that a camera sees. The map lies still below the camera's world and is scrolled by moving its root.</summary>
public abstract class QuiltarMapView<T> : GameViewManager<ITileView>, ITileMapView<T>
    where T : class, ITileView
{
    private const float RayLength = 100;

    private readonly Vector3[] _visibleRect = new Vector3[4];
    private Vector2 _minOffset;
    private Vector2 _maxOffset;

    public TileMap Model { get; private set; } = null!;
    public TileId SelectedTileId { get; private set; } = TileId.Invalid;
    public SceneObject ObjectsTransform { get; private set; } = null!;
    public TileIdRect VisibleTileRect { get; private set; }
    public Vector3 TowardsViewer { get; private set; } = -Vector3.UnitZ;
    public float MapPlane => Host.WorldPosition.Y;

    /// <summary>Where the corners of the window met the ground when the camera looked last, in the world: the lower left one first, then clockwise.</summary>
    public IReadOnlyList<Vector3> VisibleRect => _visibleRect;

    public int ViewCount => GetViewsCount();

    /// <summary>Of the ground, as seen from the map's own level.</summary>
    protected virtual float GroundHeight => TavroTileHelpers.BasementHeight;

    public Vector2 Offset
    {
        get => TavroTileHelpers.Tavro2TilePosition(Host.Position);
        set => Host.Position = TavroTileHelpers.Tile2TavroPosition(Vector2.Max(Vector2.Min(value, _maxOffset), _minOffset), Host.Position.Y);
    }

    public T this[TileId tileId] => (T)(object)GetViewUnsafe(tileId.GetHashCode());

    public T? GetView(TileId tileId) => TryGetView(tileId.GetHashCode(), out var view) ? view as T : null;

    public bool ContainsView(TileId tileId) => ContainsView(tileId.GetHashCode());

    public new GameViewEnumerator<T> GetEnumerator() => new(GetViews().GetEnumerator());

    GameViewEnumerator<ITileView> ITileMapView.GetEnumerator() => base.GetEnumerator();

    public void SelectView(TileId tileId)
    {
        if (SelectedTileId == tileId) return;
        GetView(SelectedTileId)?.SetSelection(false);
        SelectedTileId = tileId;
        GetView(tileId)?.SetSelection(true);
    }

    public void UpdateView(Camera mapCamera, bool releaseInvisibleTiles)
    {
        ArgumentNullException.ThrowIfNull(mapCamera);
        if (!IsActive)
        {
            ReleaseAllViews();
            return;
        }
        VisibleTileRect = MapSight.FindTiles(mapCamera, Host, GroundHeight, Model, _visibleRect);
        TowardsViewer = Vector3.Transform(-Vector3.UnitZ, Turn.Yaw(Turn.YawOf(mapCamera.Host.Rotation)));
        if (releaseInvisibleTiles) ReleaseInvisibleViews();
        foreach (var tileId in VisibleTileRect) AddOrUpdateView(tileId);
        OnViewRectChanged(VisibleTileRect);
        OnChanged();
    }

    public bool Raycast(Ray ray, [NotNullWhen(true)] out T? tile)
    {
        tile = null;
        if (!ray.MeetsHeight(MapPlane + GroundHeight, out var point) || Vector3.Distance(ray.Origin, point) > RayLength) return false;
        tile = GetView(MapSight.FindTile(Model, TavroTileHelpers.Tavro2TilePosition(Host.InverseTransformPoint(point))));
        return tile != null;
    }

    protected void Initialize(TileMap map)
    {
        Initialize();
        Model = map;
        // Waves, clouds and fog stay with the land, and scrolling moves nothing but this object.
        Host.IsDrawingRoot = true;
        ObjectsTransform = Host.AddChild("Objects");
        CalculateWorldBorders();
    }

    protected override SceneObject CreateViewsRoot() => Host.AddChild("Tiles");

    protected override SceneObject CreateViewsPool() => Host.AddChild("TilesPool");

    protected override SceneObject CreateViewScenode() => new() { Layer = Layer.Tile };

    protected override bool UpdateViews()
    {
        foreach (var view in GetViews()) view.UpdateView();
        // Only the camera decides which cells are shown.
        return false;
    }

    protected override bool IsViewVisible(GameView view) =>
        view is QuiltarView { Model: { } tile } && (VisibleTileRect.Contains(tile.Position) || CarriesVisibleRidge(tile));

    protected virtual void OnViewRectChanged(TileIdRect visibleRect)
    {
    }

    private void AddOrUpdateView(TileId tileId)
    {
        var tile = Model.GetOrCreate(tileId);
        var view = (QuiltarView)AddOrUpdateView(tileId.GetHashCode(), tile);
        view.SetSelection(tileId == SelectedTileId);
        if (tile.RidgeId != 0 && tile.RidgePivot != tileId) AddView(tile.RidgePivot.GetHashCode(), Model.GetOrCreate(tile.RidgePivot));
    }

    /// <summary>One cell of a ridge has the model of them all, so it stays as long as any of them is seen.</summary>
    private bool CarriesVisibleRidge(TileInfo tile)
    {
        if (tile.RidgeId == 0 || tile.RidgePivot != tile.Position) return false;
        foreach (var tileId in VisibleTileRect)
        {
            if (Model.GetValue(tileId) is { } seen && seen.RidgeId != 0 && seen.RidgePivot == tile.Position) return true;
        }
        return false;
    }

    /// <summary>Every cell of the world can be brought below the camera, and nothing beyond.</summary>
    private void CalculateWorldBorders()
    {
        var world = Model.MaxRect;
        Model.CalcTilePosition(world.Min, out var left, out var top);
        Model.CalcTilePosition(world.Max, out var right, out var bottom);
        // Odd rows are shifted to the right.
        if ((world.Min.Y & 1) != 0) left -= TileInfo.InnerRadius;
        if ((world.Max.Y & 1) == 0) right += TileInfo.InnerRadius;
        _minOffset = new Vector2(-right, -top);
        _maxOffset = new Vector2(-left, -bottom);
    }
}
