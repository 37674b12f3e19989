/*
 * Keeps the cells of the world map in step with a TileMap. Initialize subscribes to tiles,
 * buildings, map signs and bonus chests; news of a single one ends in UpdateCell for its position,
 * while a sync calls UpdateView. CreateView hands the resources and the surface to new cells, so
 * both fields have to be set before a cell is made.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.World;

/// <summary>The map of the whole world: one small model a cell.</summary>
public sealed class WorldQuiltarMap : QuiltarMapView<IQuiltarWorldTileView>, IQuiltarWorldMapView
{
    private readonly Subscriptions _heard = new();
    private IGameResources _gameResources = null!;
    private IWorldMapUi _mapUi = null!;

    protected override float GroundHeight => TavroTileHelpers.RootHeight;

    public void Initialize(TileMap map, IWorldMapUi mapUi)
    {
        Initialize(map);
        _mapUi = mapUi;
        _gameResources = RequireDependency<IGameResources>();
        _heard.Synced(map, UpdateView);
        _heard.Added(map, tile => UpdateCell(tile.Position));
        _heard.Changed(map, tile => UpdateCell(tile.Position));
        Follow(map.Buildings);
        Follow(map.MapSigns);
        Follow(map.BonusChests);
    }

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new WorldQuiltar { Map = this, GameResources = _gameResources, MapUi = _mapUi });

    protected override void OnDestroyed()
    {
        _heard.End();
        base.OnDestroyed();
    }

    private void Follow<T>(IRemoteObjectEvents<T> things)
        where T : ITileBoundObject
    {
        _heard.Added(things, thing => UpdateCell(thing.Position));
        _heard.Removed(things, thing => UpdateCell(thing.Position));
    }

    private void UpdateCell(TileId position)
    {
        // A position without a view is skipped, yet its info is still refreshed while it is
        // selected.
        GetView(position)?.UpdateView();
        if (position == SelectedTileId) _mapUi.ShowTileInfo(position);
    }
}
