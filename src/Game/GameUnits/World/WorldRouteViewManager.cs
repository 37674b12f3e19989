using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.World;

/// <summary>The ways of the player's armies over the map of the world.</summary>
public sealed class WorldRouteViewManager : GameViewManager<WorldRouteView>
{
    private readonly Subscriptions _heard = new();
    private GameInfo _gameInfo = null!;
    private IGameResources _gameResources = null!;
    private IQuiltarWorldMapView _mapView = null!;

    public void Initialize(GameInfo gameInfo, IQuiltarWorldMapView mapView)
    {
        (_gameInfo, _mapView) = (gameInfo, mapView);
        _gameResources = RequireDependency<IGameResources>();
        Initialize();
        _heard.Any(gameInfo.TaskManager.Routes, _ => UpdateView());
        _heard.Synced(gameInfo.TaskManager.Routes, UpdateView);
        UpdateView();
    }

    protected override SceneObject CreateViewsRoot()
    {
        var root = _mapView.ObjectsTransform.AddChild("Routs");
        // The pieces are counted from the first cell of the world, the map from the player's own.
        TileHelpers.GetTilePosition2d(new TileId(0, 0), _gameInfo.Map.PivotTileId, out var x, out var y);
        root.Position = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), 0);
        return root;
    }

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new WorldRouteView { GameResources = _gameResources });

    protected override bool UpdateViews()
    {
        foreach (var route in _gameInfo.TaskManager.Routes)
        {
            if (IsRouteVisible(route)) AddOrUpdateView(route.Id, route);
        }
        return true;
    }

    protected override bool IsViewVisible(GameView view) => view is WorldRouteView { Model: { } route } && IsRouteVisible(route);

    protected override void OnDestroyed()
    {
        _heard.End();
        base.OnDestroyed();
    }

    private bool IsRouteVisible(UnitRoute route) =>
        route is { IsDisposed: false, IsFinished: false, Group: { } group } && group.UserId == _gameInfo.Player.Id;
}

/// <summary>What is left of the way of an army: a piece on each of its cells.</summary>
public sealed class WorldRouteView : GameView<UnitRoute>
{
    private WorldRouteWaypoint[] _waypoints = [];

    public required IGameResources GameResources { get; init; }

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        Clear();
        _waypoints = new WorldRouteWaypoint[Model!.Count];
    }

    protected override void OnUpdate()
    {
        var route = Model!;
        // The server may have led the army another way.
        if (_waypoints.Length != route.Count)
        {
            Clear();
            _waypoints = new WorldRouteWaypoint[route.Count];
        }
        for (var i = 0; i < _waypoints.Length; i++) _waypoints[i].Update(GameResources, route, i, Host);
    }

    protected override void Dispose(bool disposing)
    {
        Clear();
        base.Dispose(disposing);
    }

    private void Clear()
    {
        for (var i = 0; i < _waypoints.Length; i++) _waypoints[i].Release();
    }
}

/// <summary>The piece of a way on one cell. It leads from side to side, or from the middle to a side where the way begins or ends.</summary>
internal struct WorldRouteWaypoint
{
    private ModelSlot _model;
    private int _turn;

    public void Update(IGameResources resources, UnitRoute route, int index, SceneObject parent)
    {
        if (index < route.CurrentWaypointIndex || route.Count - route.CurrentWaypointIndex < 2)
        {
            Release();
            return;
        }
        var (shape, side) = FindShape(route, index);
        // A piece of the same shape may have to lie another way now.
        if (_turn != side) Release();
        _turn = side;
        TileHelpers.GetTilePosition2d(route[index].Position, new TileId(0, 0), out var x, out var y);
        var place = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), TavroTileHelpers.RootHeight);
        _model.Show(resources, resources.GetWorldMapRouteTypeId(shape), parent, turn: side * 60 - 90, place: place);
    }

    public void Release() => _model.Release();

    /// <param name="previous">The side from which the way comes.</param>
    /// <param name="next">The side to which it goes on.</param>
    /// <returns>1 for the sharpest turn to 3 for straight on, and the side from which the piece is laid.</returns>
    public static (int Shape, int Side) FindPassage(int previous, int next)
    {
        var between = (next - previous + TileInfo.SidesCount) % TileInfo.SidesCount;
        var shape = 3 - Math.Abs(between - 3);
        return (shape, shape == between ? previous : next);
    }

    private static (int Shape, int Side) FindShape(UnitRoute route, int index)
    {
        if (index == route.CurrentWaypointIndex) return (0, SideTo(index + 1));
        if (index == route.Count - 1) return (0, SideTo(index - 1));
        return FindPassage(SideTo(index - 1), SideTo(index + 1));

        int SideTo(int neighbor) => TileHelpers.GetTileNeighborSideId(route[index].Position, route[neighbor].Position);
    }
}
