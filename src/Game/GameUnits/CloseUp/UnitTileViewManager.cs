using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>The people of the near view. While it is switched on every cell that is shown has a view of those who stand there.</summary>
public interface IUnitTileViewManager : IUnitViewManager, IEnumerable<UnitTileView>;

public sealed class UnitTileViewManager : TavroScenelet, IUnitTileViewManager
{
    private readonly Dictionary<UnitRemoteId, Vector3> _tileUnitsPositions = new(60);
    private readonly Subscriptions _heard = new();
    private GameInfo _gameInfo = null!;
    private IGameResources _gameResources = null!;
    private IQuiltarMapView _mapView = null!;
    private int _turnTakenIn = -1;

    public UnitManager Model => _gameInfo.UnitManager;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            if (value) foreach (var cell in _mapView) AddView(cell);
            else ReleaseViews();
            field = value;
        }
    } = true;

    /// <summary>The ways on a cell.</summary>
    public IUnitBattleUtils UnitTileBattleUtil =>
        field ??= new UnitTileViewBattleUtil(CellWaypoints.Create(), CellWaypoints.CreateWays(), 0.05f, Stage.Random);

    /// <summary>All that stands on the map: its cells hang beside the objects on them.</summary>
    internal IEnumerable<Painted> Scenery => Map.Parent!.GetAllInChildren<Painted>();

    /// <summary>Where those stay for a moment who are leaving.</summary>
    internal SceneObject Map => _mapView.ObjectsTransform;

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        (_gameInfo, _mapView) = (gameInfo, mapView);
        _gameResources = RequireDependency<IGameResources>();
        _heard.Changed(mapView, UpdateView);
        _heard.Add(() => mapView.ViewAdded += OnCellAdded, () => mapView.ViewAdded -= OnCellAdded);
        _heard.Any(Model.Groups, _ => UpdateView());
        _heard.Synced(Model.Groups, UpdateView);
        _heard.Synced(gameInfo.TaskManager, UpdateView);
        _heard.Any(gameInfo.Map.Buildings, _ => UpdateView());
    }

    /// <summary>Looks at all cells anew.</summary>
    public void UpdateView()
    {
        if (!Enabled) return;
        foreach (var view in this) view.UpdateView();
    }

    public void UpdateView(TileId tileId)
    {
        if (_mapView.GetView(tileId) is { } cell) Find(cell)?.UpdateView();
    }

    public IEnumerator<UnitTileView> GetEnumerator()
    {
        foreach (var cell in _mapView)
        {
            if (Find(cell) is { } view) yield return view;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Keeps in mind where a soldier stands on the map, so that he is still there when his cell is shown again.</summary>
    public void SetUnitPosition(UnitRemoteId id, Vector3 position) => _tileUnitsPositions[id] = position;

    public bool TryGetTileUnitPosition(UnitRemoteId id, out Vector3 position) => _tileUnitsPositions.TryGetValue(id, out position);

    public void ResetData() => _tileUnitsPositions.Clear();

    /// <summary>From one cell towards another.</summary>
    public Quaternion NewUnitRotation(TileId currentTile, TileId targetTile) => Turn.Look(
        TavroTileHelpers.CalcTileBasementPosition3d(_gameInfo.Map, targetTile) - TavroTileHelpers.CalcTileBasementPosition3d(_gameInfo.Map, currentTile));

    /// <summary>Only one cell a frame may look at its ground: twenty at once would be felt.</summary>
    internal bool TakeTurn()
    {
        if (_turnTakenIn == Stage.Time.Frame) return false;
        _turnTakenIn = Stage.Time.Frame;
        return true;
    }

    protected override void OnDestroyed() => _heard.End();

    private static UnitTileView? Find(IQuiltarTileView cell)
    {
        foreach (var child in cell.Children)
        {
            if (child is UnitTileView view) return view;
        }
        return null;
    }

    private void AddView(IQuiltarTileView cell)
    {
        if (cell.Model is not { } tile) return;
        var view = new SceneObject("UnitTileView").Add(new UnitTileView { Manager = this, GameInfo = _gameInfo, GameResources = _gameResources, Tile = tile });
        cell.Children.Add(view);
    }

    private void ReleaseViews()
    {
        foreach (var cell in _mapView)
        {
            if (Find(cell) is not { } view) continue;
            cell.Children.Remove(view);
            view.Dispose();
        }
        ResetData();
    }

    private void OnCellAdded(object? sender, GameViewEventArgs<ITileView> args)
    {
        if (Enabled && args.View is IQuiltarTileView cell) AddView(cell);
    }
}
