namespace Brindlemor.GameCommon.Map;

/// <summary>Something that stands on a cell.</summary>
public interface ITileBoundObject : IRemoteObjectInstance
{
    TileId Position { get; }
}

/// <summary>Holds what stands on cells. Payloads tell of it by rectangles: what lies outside stays as it is.</summary>
public abstract class TileBoundCollection<T, TData>(TimeProvider clock) : RemoteObjectCollection<T, TData>(256, clock)
    where T : class, ITileBoundObject
    where TData : class, IRemoteObjectProxy
{
    /// <summary>Merges the records of a rectangle; an empty one means that nothing is missing.</summary>
    internal void Sync(Dictionary<int, TData> data, TileIdRect viewRect, long timestamp)
    {
        if (viewRect.IsEmpty) AddOrUpdate(data.Values, timestamp);
        else Sync(data, timestamp, obj => viewRect.Contains(obj.Position));
    }

    internal void Sync(List<TData> data, TileIdRect viewRect, long timestamp)
    {
        if (viewRect.IsEmpty) AddOrUpdate(data, timestamp);
        else Sync(data, timestamp, obj => viewRect.Contains(obj.Position));
    }
}
