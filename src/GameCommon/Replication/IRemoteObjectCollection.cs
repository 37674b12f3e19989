namespace Brindlemor.GameCommon.Replication;

/// <summary>
/// The objects of one kind by their ids. Timestamps are those of the answer or event that brought the records.
/// </summary>
public interface IRemoteObjectCollection<T, TData> : IRemoteObjectEvents<T>, IReadOnlyCollection<int, T>
    where T : class, IRemoteObjectInstance
    where TData : class, IRemoteObjectProxy
{
    /// <summary>Returns the new object, or none when it was not taken.</summary>
    T? Add(TData data, long timestamp);

    /// <summary>Takes an object that was made here before the server knew it, and gives it the id of its record.</summary>
    T? Add(T? obj, TData data, long timestamp);

    /// <summary>Merges one record: adds, changes or removes its object, and returns it.</summary>
    T? AddOrUpdate(TData obj, long timestamp);

    void AddOrUpdate(IEnumerable<TData?> data, long timestamp);

    /// <summary>Removes what the server says is gone, unless a newer record told of it.</summary>
    bool Remove(int id, long timestamp);

    bool Remove(T? obj, long timestamp);

    bool Remove(int[] ids, long timestamp);

    bool Remove(int id);

    /// <summary>Removes what has been thrown away or picked up, however new it is. Only a newer record brings it back.</summary>
    void Discard(int[] ids, long timestamp);

    /// <summary>
    /// Merges records that describe the whole collection: what they do not name is removed, if <paramref name="removeCondition"/> agrees.
    /// </summary>
    void Sync(IEnumerable<TData?> data, long timestamp, Predicate<T>? removeCondition = null);
}
