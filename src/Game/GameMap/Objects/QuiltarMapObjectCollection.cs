using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>The things of one kind that stand on the cells of the realm map, one on a cell at most.</summary>
public abstract class QuiltarMapObjectCollection<T> : GameViewManager<T>, IMapObjectCollection<T>
    where T : class, IMapObject
{
    public required GameInfo GameInfo { get; init; }
    public required IQuiltarMapView MapView { get; init; }
    public required IGameResources GameResources { get; init; }

    /// <exception cref="KeyNotFoundException">Nothing of this kind is shown there.</exception>
    public T this[TileId position] => (T)(object)GetViewUnsafe(position.GetHashCode());

    public T? GetView(TileId position) => TryGetView(position.GetHashCode(), out var view) ? view as T : null;

    protected abstract string GetName();

    protected abstract bool IsObjectVisible(TileInfo tile);

    protected override void OnCreated()
    {
        Host.Name = GetName();
        Initialize();
    }

    // They move with the map.
    protected override SceneObject CreateViewsRoot() => MapView.ObjectsTransform.AddChild(GetName());

    protected abstract override SceneObject CreateViewScenode();

    protected override bool UpdateViews()
    {
        foreach (var view in MapView)
        {
            var tile = view.Model!;
            var id = tile.Position.GetHashCode();
            if (IsObjectVisible(tile)) AddOrUpdateView(id, tile);
            else if (TryGetView(id, out var known) && !known.IsLocked) known.Dispose();
        }
        return true;
    }

    protected override bool IsViewVisible(GameView view) => view is IMapObject thing && MapView.ContainsView(thing.MapPosition);
}

/// <summary>Something that stands on a cell of the realm map. It shows one model.</summary>
public abstract class QuiltarMapObject : GameView<TileInfo>, IMapObject
{
    private ModelSlot _slot;

    public required IQuiltarMapView MapView { get; init; }
    public required IGameResources GameResources { get; init; }

    public TileId MapPosition => Model?.Position ?? TileId.Invalid;

    protected abstract ObjectTypeId ObjectType { get; }

    /// <summary>From the middle of the cell, on the map's plane.</summary>
    protected abstract Vector3 Offset { get; }

    protected ITavroResource? Resource => _slot.Model;

    protected override void OnUpdate()
    {
        _slot.Show(GameResources, GameResources.GetObjectTypeId(ObjectType), Host);
        Model!.CalcPosition(out var x, out var y);
        Position = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), 0) + Offset;
    }

    protected override void Dispose(bool disposing)
    {
        _slot.Release();
        base.Dispose(disposing);
    }
}
