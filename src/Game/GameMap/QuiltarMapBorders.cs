using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>
/// The borders of the realms: a wall on every side of a cell that faces another owner, by the level and in the colour of its own, with
/// towers on the corners of those who are that far. Whatever happens, they are looked over once in the next frame.
/// </summary>
public sealed class QuiltarMapBorders : TavroScenelet, ISteps
{
    private const int BuildTowerFromLevel = 3;

    // Just above the ground, with which it would flicker.
    private const float WallHeight = 0.001f;

    private readonly Dictionary<BorderId, BorderInfo> _borders = [];
    private readonly HashSet<TileId> _captured = [];
    private IGameResources _gameResources = null!;
    private GameInfo _gameInfo = null!;
    private IQuiltarMapView _mapView = null!;
    private SceneObject _bordersRoot = null!;
    private bool _areWallsUnderConstruction;
    private bool _needUpdate;

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        _gameResources = RequireDependency<IGameResources>();
        _gameInfo = gameInfo;
        _mapView = mapView;
        _bordersRoot = Host.AddChild("Borders");
        mapView.Changed += OnChanged;
        gameInfo.Map.ObjectChanged += OnChanged;
        gameInfo.Users.ObjectChanged += OnChanged;
        gameInfo.TaskManager.Captures.ObjectAdded += OnChanged;
        gameInfo.TaskManager.Captures.ObjectRemoved += OnChanged;
        gameInfo.TaskManager.RealmUpgrades.ObjectAdded += OnChanged;
        gameInfo.TaskManager.RealmUpgrades.ObjectRemoved += OnChanged;
    }

    public void Step(float seconds)
    {
        if (!_needUpdate) return;
        _needUpdate = false;
        RebuildBorders();
    }

    protected override void OnDestroyed()
    {
        if (_mapView == null) return;
        _mapView.Changed -= OnChanged;
        _gameInfo.Map.ObjectChanged -= OnChanged;
        _gameInfo.Users.ObjectChanged -= OnChanged;
        _gameInfo.TaskManager.Captures.ObjectAdded -= OnChanged;
        _gameInfo.TaskManager.Captures.ObjectRemoved -= OnChanged;
        _gameInfo.TaskManager.RealmUpgrades.ObjectAdded -= OnChanged;
        _gameInfo.TaskManager.RealmUpgrades.ObjectRemoved -= OnChanged;
    }

    private static bool IsSea(TileInfo tile) => !TileHelpers.IsNotWaterAndUnreachableTile(tile.Type);

    private void OnChanged(object? sender, EventArgs args) => _needUpdate = true;

    private void RebuildBorders()
    {
        LookAtTasks();
        foreach (var (id, border) in _borders)
        {
            if (_mapView.ContainsView(id.TileId) && _gameInfo.Map.GetValue(id.TileId) is { } tile && HasBorder(tile, id.SideId)) continue;
            border.Release();
            _borders.Remove(id);
        }
        foreach (var view in _mapView)
        {
            if (view.Model is not { } tile || IsSea(tile) || (tile.IsNeutral && !_captured.Contains(tile.Position))) continue;
            for (var side = 0; side < TileInfo.SidesCount; side++)
            {
                if (HasBorder(tile, side)) ShowBorder(tile, side);
            }
        }
    }

    private void LookAtTasks()
    {
        _captured.Clear();
        foreach (var capture in _gameInfo.TaskManager.Captures) _captured.Add(capture.Position);
        _areWallsUnderConstruction = false;
        foreach (var upgrade in _gameInfo.TaskManager.RealmUpgrades)
        {
            _areWallsUnderConstruction |= upgrade.Type == RealmUpgradeId.Walls && upgrade.Building.UserId == _gameInfo.Player.Id;
        }
    }

    /// <summary>Each cell has its own side of a border, so two realms have two walls side by side.</summary>
    private bool HasBorder(TileInfo tile, int side)
    {
        if (tile.GetNeighbor(side % TileInfo.SidesCount) is not { } neighbor || tile.Type == TileTypeId.Undefined || IsSea(tile) || IsSea(neighbor)) return false;
        return (neighbor.IsNeutral && _captured.Contains(tile.Position)) || _gameInfo.Map.IsBorderTiles(tile, neighbor);
    }

    private bool HasTowers(TileInfo tile) => GameHelpers.GetUserWallLevel(tile.UserId) >= BuildTowerFromLevel;

    /// <summary>The corner after a side belongs to three cells; the first of those that would have a tower there has it.</summary>
    private bool HasTower(TileInfo tile, int side)
    {
        if (!HasTowers(tile) || tile.GetNeighbor(side) is not { } near || tile.GetNeighbor((side + 1) % TileInfo.SidesCount) is not { } next || IsSea(near) || IsSea(next)) return false;
        return !IsBefore(near, side + 2) && !IsBefore(next, side + 4);

        bool IsBefore(TileInfo other, int otherSide) =>
            (other.Position.Y, other.Position.X).CompareTo((tile.Position.Y, tile.Position.X)) < 0 && HasTowers(other) && HasBorder(other, otherSide);
    }

    private void ShowBorder(TileInfo tile, int side)
    {
        var id = new BorderId(tile.Position, side);
        if (!_borders.TryGetValue(id, out var border)) _borders.Add(id, border = new BorderInfo());

        var level = GameHelpers.GetUserWallLevel(tile.UserId);
        var material = _gameResources.GetOwnerMaterial(tile.UserId);
        var ground = TavroTileHelpers.CalcTileBasementPosition3d(tile);
        var place = ground with { Y = ground.Y + WallHeight };
        var turn = side * 60 + 90;
        var wallTypeId = _captured.Contains(tile.Position) ? _gameResources.GetBorderConstructionTypeId() : _gameResources.GetBorderWallTypeId(level);
        border.Wall.Show(_gameResources, wallTypeId, _bordersRoot, turn, place: place);
        Paint(border.Wall, material);

        if (_areWallsUnderConstruction && tile.UserId == _gameInfo.Player.Id)
            border.Scaffolding.Show(_gameResources, _gameResources.GetObjectTypeId(ObjectTypeId.WallsScaffolding), _bordersRoot, turn, place: place);
        else
            border.Scaffolding.Release();

        if (HasTower(tile, side))
        {
            border.Tower.Show(_gameResources, _gameResources.GetBorderTowerTypeId(level), _bordersRoot);
            border.Tower.Model!.Position = ground + FindCorner(side, HasBorder(tile, side + 1));
            Paint(border.Tower, material);
        }
        else
        {
            border.Tower.Release();
        }
    }

    /// <summary>Where two walls of the cell meet, their tower stands a little farther in; else it stands at the end of the one.</summary>
    private static Vector3 FindCorner(int side, bool wallsMeet) =>
        Vector3.Transform(new Vector3(wallsMeet ? 0.97f : 0.99f, 0, 0), Turn.Yaw(side * 60 - 30 + (wallsMeet ? 0 : 1)));

    /// <summary>The parts of a model have the owner's colour, its root is wood and stone.</summary>
    private static void Paint(ModelSlot slot, Material material)
    {
        if (slot.Model?.RootTransform is not { } root) return;
        for (var i = 0; i < root.Children.Count; i++) root.Children[i].Get<MeshPart>()?.Material = material;
    }

    private readonly record struct BorderId(TileId TileId, int SideId);

    private sealed class BorderInfo
    {
        public ModelSlot Wall;
        public ModelSlot Scaffolding;
        public ModelSlot Tower;

        public void Release()
        {
            Wall.Release();
            Scaffolding.Release();
            Tower.Release();
        }
    }
}
