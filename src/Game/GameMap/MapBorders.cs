using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>
/// The borders of the realms on a map: a piece on every side of a cell that faces another owner, in the colour of its own. Whatever
/// happens, they are looked over once, before the frame is drawn.
/// </summary>
public abstract class MapBorders<T> : TavroScenelet, ILateSteps
    where T : class, ITileView
{
    private readonly Dictionary<BorderId, BorderPiece> _borders = [];

    /// <summary>The cells that were shown last time: what changes there, changes before the player's eyes.</summary>
    private readonly HashSet<TileId> _seen = [];
    private ITileMapView<T> _mapView = null!;
    private bool _needUpdate;

    protected GameInfo GameInfo { get; private set; } = null!;
    protected IGameResources GameResources { get; private set; } = null!;

    /// <summary>What the borders listen to, as long as they live.</summary>
    protected Subscriptions Heard { get; } = new();

    /// <summary>Lies where the root of the map's cells does.</summary>
    protected SceneObject BordersRoot { get; private set; } = null!;

    public virtual void Initialize(GameInfo gameInfo, ITileMapView<T> mapView)
    {
        GameResources = RequireDependency<IGameResources>();
        GameInfo = gameInfo;
        _mapView = mapView;
        BordersRoot = Host.AddChild("Borders");
        Heard.Changed(mapView, OnMapChanged);
        Heard.Changed(gameInfo.Map, _ => UpdateView());
        Heard.Changed(gameInfo.Users, _ => UpdateView());
    }

    public void LateStep(float seconds)
    {
        if (!_needUpdate) return;
        _needUpdate = false;
        RebuildBorders(_mapView);
    }

    protected override void OnDestroyed() => Heard.End();

    protected void UpdateView() => _needUpdate = true;

    protected virtual void RebuildBorders(ITileMapView<T> mapView)
    {
        foreach (var (id, border) in _borders)
        {
            if (mapView.ContainsView(id.TileId) && GameInfo.Map.GetValue(id.TileId) is { } tile && HasBorder(tile, id.SideId)) continue;
            border.Release(mapView.ContainsView(id.TileId) ? BordersRoot : null);
            _borders.Remove(id);
        }
        foreach (var view in mapView)
        {
            if (view.Model is not { } tile) continue;
            for (var side = 0; side < TileInfo.SidesCount; side++)
            {
                if (!HasBorder(tile, side)) continue;
                var id = new BorderId(tile.Position, side);
                if (!_borders.TryGetValue(id, out var border)) _borders.Add(id, border = new BorderPiece());
                ShowBorder(tile, side, border);
            }
        }
        _seen.Clear();
        foreach (var view in mapView)
        {
            if (view.Model is { Type: not TileTypeId.Undefined } tile) _seen.Add(tile.Position);
        }
    }

    /// <summary>What lets a piece on this cell grow and sink; none when it comes into the picture with its cell.</summary>
    private protected SceneObject? SeenOn(TileInfo tile) => _seen.Contains(tile.Position) ? BordersRoot : null;

    /// <summary>Each cell has its own side of a border, so two realms have two pieces side by side.</summary>
    protected virtual bool HasBorder(TileInfo tile, int side) => !tile.IsNeutral && GameInfo.Map.IsBorderTiles(tile, tile.GetNeighbor(side));

    /// <summary>Brings one side in line with the model; it may be in place already.</summary>
    private protected abstract void ShowBorder(TileInfo tile, int side, BorderPiece border);

    /// <summary>Pieces are made to cover the side to which they are turned.</summary>
    private protected static float TurnTo(int side) => side * 60 + 90;

    private void OnMapChanged()
    {
        UpdateView();
        // The first ones come with their land: an object that has just been made steps from the next frame on.
        if (_seen.Count == 0) LateStep(0);
    }

    private readonly record struct BorderId(TileId TileId, int SideId);

    private protected sealed class BorderPiece
    {
        public ModelSlot Wall;
        public ModelSlot Scaffolding;
        public ModelSlot Tower;

        public void Release(SceneObject? seenOn)
        {
            Wall.Release(seenOn);
            Scaffolding.Release(seenOn);
            Tower.Release(seenOn);
        }
    }
}
