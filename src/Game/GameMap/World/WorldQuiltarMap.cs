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
        _heard.Added(map.BonusChests, chest => GetView(chest.Position)?.UpdateView());
        _heard.Removed(map.BonusChests, chest => GetView(chest.Position)?.UpdateView());
    }

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new WorldQuiltar { Map = this, GameResources = _gameResources, MapUi = _mapUi });

    protected override void OnDestroyed()
    {
        _heard.End();
        base.OnDestroyed();
    }
}
