namespace Brindlemor.GameCommon.Replication;

public interface IUnit : IRemoteObjectInstance
{
    TileId Position { get; }
}

/// <summary>Finds units by the cell they stand on, too.</summary>
public abstract class UnitCollection<T, TData>(TimeProvider clock) : RemoteObjectCollection<T, TData>(256, clock)
    where T : class, IUnit
    where TData : class, IRemoteObjectProxy
{
    // Arrays are replaced, never written to: a caller keeps what it was given while units move.
    private readonly Dictionary<TileId, T[]> _unitTileMap = new(128);

    public ReadOnlyArray<T> Select(TileId position) => new(_unitTileMap.GetValueOrDefault(position, []));

    /// <summary>A unit calls this before its position changes.</summary>
    internal void OnUnitPositionWillChange(T unit, TileId newPosition)
    {
        if (!Contains(unit)) return;

        RemoveFromTile(unit);
        AddToTile(unit, newPosition);
    }

    protected override void OnObjectAdded(T obj)
    {
        AddToTile(obj, obj.Position);
        base.OnObjectAdded(obj);
    }

    protected override void OnObjectRemoved(T obj)
    {
        RemoveFromTile(obj);
        base.OnObjectRemoved(obj);
    }

    protected override void RemoveAllObjects()
    {
        _unitTileMap.Clear();
        base.RemoveAllObjects();
    }

    private void AddToTile(T unit, TileId position) =>
        _unitTileMap[position] = [.. _unitTileMap.GetValueOrDefault(position, []), unit];

    private void RemoveFromTile(T unit)
    {
        T[] rest = [.. _unitTileMap.GetValueOrDefault(unit.Position, []).Where(other => other != unit)];
        if (rest.Length > 0) _unitTileMap[unit.Position] = rest;
        else _unitTileMap.Remove(unit.Position);
    }
}
