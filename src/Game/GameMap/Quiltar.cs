/*
 * Builds a cell from model slots and keeps them in step with its tile. OnCreated makes the nodes,
 * the building and the child container on which the rest relies. OnUpdate then goes through the
 * parts in a fixed order: the basement comes before decoration, patches and roads, because these
 * read _ground or _basement. Frame updates watch for a change of task and ask for a full update
 * when there is one. _seenOn is handed to the slots so that changes on land already seen are
 * treated differently from the first build; Dispose clears it along with the slots.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>A cell of the realm map, put together from models: the ground, the coast, what grows there, roads and the building.</summary>
public sealed class Quiltar : QuiltarView, IQuiltarTileView
{
    private const float SelectionTime = 0.18f, DeselectionTime = 0.1f;

    private readonly ModelSlot[] _coasts = new ModelSlot[TileInfo.SidesCount];
    private readonly ModelSlot[] _patches = new ModelSlot[TileInfo.SidesCount];
    private ModelSlot _basement;
    private ModelSlot _decoration;
    private ModelSlot _roads;
    private ModelSlot _roadScaffolding;
    private ModelSlot _ridge;
    private ModelSlot _selection;

    /// <summary>The ground, when something can stand on it.</summary>
    private ITileBasementResource? _ground;

    private SceneObject _data = null!;
    private QuiltarSubtile _building = null!;
    private QuiltarChildContainer _children = null!;
    private IUiBuildingFrame? _progressFrame;
    /// <summary>
    /// The task as of the last update. OnFrameUpdate compares it with CurrentTask, and
    /// UpdateProgressFrame goes by it.
    /// </summary>
    private Task? _task;
    private Color _tint;

    /// <summary>The map, once the player has seen this piece of land: what changes now changes before his eyes.</summary>
    private SceneObject? _seenOn;

    public required QuiltarMap Map { get; init; }
    public required IGameResources GameResources { get; init; }
    public required IGameUi? GameUi { get; init; }

    public SceneObject? BasementPivot => _basement.Model?.RootTransform;
    public bool IsSelected => _selection.Model != null;
    public IQuiltarSubtileView Building => _building;
    public IQuiltarChildViewContainer Children => _children;

    /// <summary>It is the cell that is shown from close up.</summary>
    public bool IsActiveTile { get; private set; }

    // What the cell or its building is doing. The building comes first: a demolition is the work of both.
    private Task? CurrentTask => Model?.Building?.Task ?? (Task?)Model?.Task;

    public override void SetSelection(bool value)
    {
        if (!value) _selection.Release(Map.ObjectsTransform, DeselectionTime);
        else if (_selection.Show(GameResources, GameResources.GetObjectTypeId(ObjectTypeId.TileSelection), _data)) _selection.Grow(SelectionTime);
    }

    public void SetActive(bool active)
    {
        if (IsActiveTile == active) return;
        IsActiveTile = active;
        _children.ResetActive(active);
        // The progress frame depends on IsActiveTile, so it has to be dropped or made again now.
        UpdateView();
    }

    /// <summary>Lets the dust and smoke of a ridge be seen through what stands before them.</summary>
    public void ApplyDiscoverState()
    {
        // Of the cells under a ridge only its pivot cell holds the model; the others leave here.
        if (_ridge.Model?.RootTransform is not { } ridge) return;
        foreach (var smoke in ridge.GetAllInChildren<Particles>(includeInactive: true)) smoke.Host.Layer = Layer.TransparentFX;
    }

    public void ApplyDisplayMode(GameViewModeId displayMode) => _children.ResetDisplayMode(displayMode);

    protected override void OnCreated()
    {
        _data = Host.AddChild("Data");
        _data.Position = new(0, TileInfo.TileHeight, 0);
        var building = Host.AddChild("Building");
        building.Layer = Layer.Subtile;
        _building = building.Add(new QuiltarSubtile { TileView = this, GameResources = GameResources });
        _children = Host.AddChild("Children").Add(new QuiltarChildContainer { Map = Map, Tile = this });
    }

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        // The map tells its existing views when the mode changes; a view that is reset later has
        // to fetch the mode itself.
        ApplyDisplayMode(Map.DisplayMode);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var tile = Model!;
        _tint = RegionTint.At(Position);
        _task = CurrentTask;
        UpdateCoasts(tile);
        UpdateBasement(tile);
        UpdateRidge(tile);
        UpdateDecoration(tile);
        UpdatePatches(tile);
        UpdateRoads(tile);
        _building.UpdateView(tile, _tint);
        UpdateProgressFrame();
        // Set last, so the build that first shows the land still passes null and only later
        // updates count as seen. An Undefined tile leaves it unset, so the update that reveals the
        // land is also a first build.
        if (tile.Type != TileTypeId.Undefined) _seenOn = Map.ObjectsTransform;
    }

    protected override void OnFrameUpdate()
    {
        // Tasks are polled here. The update stores the new task in _task, which ends the
        // difference.
        if (_task != CurrentTask) UpdateView();
        if (_progressFrame == null) return;
        _progressFrame.UpdateFrame(_task);
        _progressFrame.UpdateFrame();
    }

    protected override void Dispose(bool disposing)
    {
        IsActiveTile = false;
        _seenOn = null;
        // The children go first, so ReleaseBasement finds none left to take off its pivot. It also
        // releases the decoration, which therefore has no line of its own here.
        _children.Release();
        ReleaseBasement();
        foreach (ref var coast in _coasts.AsSpan()) coast.Release();
        foreach (ref var patch in _patches.AsSpan()) patch.Release();
        _roads.Release();
        _roadScaffolding.Release();
        _ridge.Release();
        _selection.Release();
        _progressFrame?.Dispose();
        _progressFrame = null;
        _task = null;
        base.Dispose(disposing);
    }

    private static bool IsLand(TileInfo tile) => TileHelpers.IsNotWaterAndUnreachableTile(tile.Type);

    private void UpdateCoasts(TileInfo tile)
    {
        for (var side = 0; side < _coasts.Length; side++)
        {
            // The land cell carries the coast, on sides that face a cell which is not land; at the
            // edge of the map, where there is no neighbour, it has none. Side 2 is turned by 2 *
            // 60 = 120 degrees.
            if (IsLand(tile) && tile.GetNeighbor(side) is { } neighbor && !IsLand(neighbor))
                _coasts[side].Show(GameResources, GameResources.GetTileCoastsTypeId(tile.Type, tile.Seed, side), _data, side * 60, _tint);
            else
                _coasts[side].Release();
        }
    }

    private void UpdateBasement(TileInfo tile)
    {
        // Without a basement _ground is null too, so the decoration, patches and roads of a ridge
        // cell or a water cell are released by the updates that follow.
        if (!IsLand(tile) || tile.RidgeId != 0)
        {
            ReleaseBasement();
            return;
        }
        var typeId = tile.IsStronghold ? GameResources.GetTileStrongholdTypeId(tile.Type, tile.Seed) : GameResources.GetTileTypeId(tile.Type, tile.Seed);
        // With the same type the ground stays, and so do the pivots on which the building and the
        // children stand. Going on would release it and hang them all anew.
        if (_basement.Model?.TypeId == typeId) return;
        ReleaseBasement();
        _basement.Show(GameResources, typeId, _data, tint: _tint);
        // On land that nobody has seen yet there is nothing to show.
        _ground = tile.Type == TileTypeId.Undefined ? null : _basement.Model as ITileBasementResource;
        _building.ResetPivot(_ground?.BuildingPivot);
        _children.ResetPivot(BasementPivot);
    }

    private void ReleaseBasement()
    {
        if (_basement.Model == null) return;
        _ground = null;
        // The building and the children are taken off the pivot before the model that owns it is
        // released.
        _building.ResetPivot(null);
        _children.ResetPivot(null);
        _decoration.Release();
        _basement.Release();
    }

    /// <summary>A ridge stands on several cells; the one from which it is counted has the model of all.</summary>
    private void UpdateRidge(TileInfo tile)
    {
        if (tile.RidgeId != 0 && tile.RidgePivot == tile.Position)
            _ridge.Show(GameResources, GameResources.GetRidgeTypeId(tile.RidgeId, tile.Seed), _data, tint: _tint);
        else
            _ridge.Release();
    }

    private void UpdateDecoration(TileInfo tile)
    {
        // The decoration and the building share a pivot, so one gives way to the other. The seed
        // picks one of six turns: seed 200 gives 200 % 6 = 2, so 120 degrees, and the same at each
        // update.
        if (_ground?.BuildingPivot is { } pivot && !tile.HasBuilding)
            _decoration.Show(GameResources, FindDecoration(tile), pivot, tile.Seed % 6 * 60, _tint, seenOn: _seenOn);
        else _decoration.Release(_seenOn);
    }

    private int FindDecoration(TileInfo tile)
    {
        // A decoration set on the tile wins over a bonus chest, and the chest over the plain
        // placeholder.
        if (tile.DecorationType != TileDecorationTypeId.None) return GameResources.GetTileDecorationTypeId(tile.Type, tile.DecorationType, tile.Seed);
        return tile.BonusChest != null
            ? GameResources.GetTileBuildingBasementTypeId(tile.Type, tile.Seed)
            : GameResources.GetTileBuildingPlaceholderTypeId(tile.Type, tile.Seed, tile.IsNeutral);
    }

    private void UpdatePatches(TileInfo tile)
    {
        // The trees of a meadow would hide a camp's tents.
        var isBare = _ground == null || tile.BuildingType == TileBuildingId.Palace
            || tile is { Type: TileTypeId.FarmingLand, BuildingType: TileBuildingId.NeutralCamp };
        var level = PatchGroups.GetLevel(tile);
        for (var i = 0; i < _patches.Length; i++)
        {
            if (isBare)
            {
                _patches[i].Release(_seenOn);
                continue;
            }
            // The group sets how far this sixth is in use. The seed times the index can vary the
            // model between sixths, yet repeats at each update: with seed 10, sixth 0 passes 0 and
            // sixth 3 passes 30.
            var typeId = GameResources.GetTilePatchTypeId(tile.Type, PatchGroups.Find(level, tile.Seed, i), tile.Seed * i);
            _patches[i].Show(GameResources, typeId, _data, i * 60, _tint, seenOn: _seenOn);
        }
    }

    /// <summary>A road joins two cells when both have roads, whoever owns them.</summary>
    private void UpdateRoads(TileInfo tile)
    {
        // The scaffolding needs just a basement model, while the roads below need _ground, which
        // is null on Undefined land.
        if (_basement.Model != null && tile.Task is TileRoadsConstruction)
            _roadScaffolding.Show(GameResources, GameResources.GetObjectTypeId(ObjectTypeId.TileScaffolding), _data, seenOn: _seenOn);
        else
            _roadScaffolding.Release(_seenOn);

        if (_ground == null || !tile.HasRoads)
        {
            _roads.Release(_seenOn);
            return;
        }
        _roads.Show(GameResources, GameResources.GetTileRoadsTypeId(tile.Type, tile.RoadsLevel, tile.Seed, tile.IsStronghold), _data, seenOn: _seenOn);
        if (_roads.Model is not ITileRoadsResource roads) return;
        // Sides are switched off as well as on, since a neighbour may have lost its roads.
        // QuiltarMap updates the neighbours of a changed tile, so both ends of a road follow.
        for (var side = 0; side < TileInfo.SidesCount; side++) roads.SetSideEnabled(side, tile.GetNeighbor(side) is { HasRoads: true });
    }

    private void UpdateProgressFrame()
    {
        if (_task != null && !IsActiveTile)
        {
            // An existing frame is kept. The roof offset is read when the frame is made, which is
            // why the building is updated first. Without a GameUi there is no frame.
            _progressFrame ??= GameUi?.MapFrames.CreateBuildingTaskProgressFrame(_building.Host, _building.RoofOffset);
            return;
        }
        _progressFrame?.Dispose();
        _progressFrame = null;
    }
}
