using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap;

/// <summary>
/// The borders on the realm map: walls by the level of their owner, with towers on the corners of those who are that far, and fences round
/// cells that are being captured.
/// </summary>
public sealed class QuiltarMapBorders : MapBorders<IQuiltarTileView>
{
    private const int BuildTowerFromLevel = 3;

    // Just above the ground, with which it would flicker.
    private const float WallHeight = 0.001f;

    private readonly HashSet<TileId> _captured = [];
    private bool _areWallsUnderConstruction;

    public override void Initialize(GameInfo gameInfo, ITileMapView<IQuiltarTileView> mapView)
    {
        base.Initialize(gameInfo, mapView);
        var tasks = gameInfo.TaskManager;
        Heard.Added(tasks.Captures, _ => UpdateView());
        Heard.Removed(tasks.Captures, _ => UpdateView());
        Heard.Added(tasks.RealmUpgrades, _ => UpdateView());
        Heard.Removed(tasks.RealmUpgrades, _ => UpdateView());
    }

    protected override void RebuildBorders(ITileMapView<IQuiltarTileView> mapView)
    {
        LookAtTasks();
        base.RebuildBorders(mapView);
    }

    /// <summary>Besides the realms, wild cells that are being captured have a fence towards the wild.</summary>
    protected override bool HasBorder(TileInfo tile, int side) => base.HasBorder(tile, side) || (_captured.Contains(tile.Position) && IsFenced(tile, side));

    private protected override void ShowBorder(TileInfo tile, int side, BorderPiece border)
    {
        var level = GameHelpers.GetUserWallLevel(tile.UserId);
        var material = GameResources.GetOwnerMaterial(tile.UserId);
        var ground = TavroTileHelpers.CalcTileBasementPosition3d(tile);
        var place = ground with { Y = ground.Y + WallHeight };
        var wallTypeId = _captured.Contains(tile.Position) ? GameResources.GetBorderConstructionTypeId() : GameResources.GetBorderWallTypeId(level);
        var seenOn = SeenOn(tile);
        border.Wall.Show(GameResources, wallTypeId, BordersRoot, TurnTo(side), place: place, seenOn: seenOn);
        Paint(border.Wall, material);

        if (_areWallsUnderConstruction && tile.UserId == GameInfo.Player.Id)
            border.Scaffolding.Show(
                GameResources, GameResources.GetObjectTypeId(ObjectTypeId.WallsScaffolding), BordersRoot, TurnTo(side), place: place, seenOn: seenOn);
        else
            border.Scaffolding.Release(seenOn);

        if (HasTower(tile, side))
        {
            border.Tower.Show(GameResources, GameResources.GetBorderTowerTypeId(level), BordersRoot, seenOn: seenOn);
            border.Tower.Model!.Position = ground + FindCorner(side, HasBorder(tile, Next(side)));
            Paint(border.Tower, material);
        }
        else
        {
            border.Tower.Release(seenOn);
        }
    }

    private static int Next(int side, int steps = 1) => (side + steps) % TileInfo.SidesCount;

    private static bool IsLand(TileInfo tile) => TileHelpers.IsNotWaterAndUnreachableTile(tile.Type);

    private static bool IsFenced(TileInfo tile, int side) =>
        IsLand(tile) && tile.Type != TileTypeId.Undefined && tile.GetNeighbor(side) is { IsNeutral: true } neighbor && IsLand(neighbor);

    private void LookAtTasks()
    {
        _captured.Clear();
        foreach (var capture in GameInfo.TaskManager.Captures) _captured.Add(capture.Position);
        _areWallsUnderConstruction = false;
        foreach (var upgrade in GameInfo.TaskManager.RealmUpgrades)
        {
            _areWallsUnderConstruction |= upgrade.Type == RealmUpgradeId.Walls && upgrade.Building.UserId == GameInfo.Player.Id;
        }
    }

    private static bool HasTowers(TileInfo tile) => GameHelpers.GetUserWallLevel(tile.UserId) >= BuildTowerFromLevel;

    /// <summary>The corner after a side belongs to three cells; the first of those that would have a tower there has it.</summary>
    private bool HasTower(TileInfo tile, int side)
    {
        if (!HasTowers(tile) || tile.GetNeighbor(side) is not { } near || tile.GetNeighbor(Next(side)) is not { } next || !IsLand(near) || !IsLand(next))
            return false;
        return !IsBefore(near, Next(side, 2)) && !IsBefore(next, Next(side, 4));

        bool IsBefore(TileInfo other, int otherSide) =>
            (other.Position.Y, other.Position.X).CompareTo((tile.Position.Y, tile.Position.X)) < 0 && HasTowers(other) && HasBorder(other, otherSide);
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
}
