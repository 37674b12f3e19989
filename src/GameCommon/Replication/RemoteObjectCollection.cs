/*
 * Keeps objects by id in step with server records that may come late or out of order. Single
 * records enter through Add and AddOrUpdate, whole snapshots through Sync, and Reset starts over.
 * An unknown id goes to AddObject, which has the subclass build the object; a known one goes to
 * SyncObject, where the object itself decides whether the record is newer. Removals with a
 * timestamp leave a note in _removedObjects, which AddObject consults before it builds anything.
 * The dictionary is changed before the matching event is raised, so handlers see the new content.
 */
using System.Buffers;
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.GameCommon.Replication;

/// <summary>Holds the objects of one kind, merges the server's records into them and tells what changed.</summary>
public abstract class RemoteObjectCollection<T, TData> : RemoteObjectEvents<T>, IRemoteObjectCollection<T, TData>
    where T : class, IRemoteObjectInstance
    where TData : class, IRemoteObjectProxy
{
    /// <summary>
    /// Measured by the local clock, not by server time; a note older than this stays until the next
    /// Sync clears it.
    /// </summary>
    private static readonly TimeSpan RemovedObjectsLifetime = TimeSpan.FromMinutes(6);

    private readonly Dictionary<int, T> _objects;
    private readonly Dictionary<int, RemovedObjectData> _removedObjects = new(32);

    protected RemoteObjectCollection(int capacity, TimeProvider clock)
    {
        _objects = new Dictionary<int, T>(capacity);
        Clock = clock;
    }

    public int Count => _objects.Count;
    public bool IsEmpty => _objects.Count == 0;
    protected TimeProvider Clock { get; }

    public T this[int id] => _objects[id];

    public T? GetValue(int id) => _objects.GetValueOrDefault(id);

    public bool TryGetValue(int id, [MaybeNullWhen(false)] out T result) => _objects.TryGetValue(id, out result);

    public bool ContainsKey(int id) => _objects.ContainsKey(id);

    /// <summary>
    /// Compares references, so an object whose id has passed to another one does not count as held.
    /// </summary>
    public bool Contains(T value) => GetValue(value.Id) == value;

    public T[] ToArray() => [.. _objects.Values];

    public Dictionary<int, T>.ValueCollection.Enumerator GetEnumerator() => _objects.Values.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public T? Add(TData data, long timestamp)
    {
        CheckNotRemoved(data);
        return GetValue(data.Id) is { } held ? SyncObject(held, data, timestamp) : AddObject(data, timestamp);
    }

    public T? Add(T? obj, TData data, long timestamp)
    {
        if (obj == null) return Add(data, timestamp);

        CheckNotRemoved(data);
        // Only an object still without an id can take the record's; otherwise nothing changes and
        // obj is not disposed.
        if (data.Id == RemoteObject.InvalidId || obj.Id != RemoteObject.InvalidId) return null;

        if (GetValue(data.Id) is { } held)
        {
            // An event told of it before the answer did: that one stays.
            obj.Dispose();
            return SyncObject(held, data, timestamp);
        }

        // Must come before AddObject, which files the object under the id it receives here.
        obj.SyncNoArgCheck(data, timestamp);
        AddObject(obj);
        return obj;
    }

    public T? AddOrUpdate(TData obj, long timestamp)
    {
        ArgumentNullException.ThrowIfNull(obj);
        if (GetValue(obj.Id) is not { } held) return obj.Removed ? null : AddObject(obj, timestamp);
        // The number now means another object, so the record goes the way of a new one and may
        // take over the held one's entry.
        if (!obj.Removed && !IsAbout(held, obj)) return AddObject(obj, timestamp);

        if (obj.Removed) Remove(held, timestamp);
        else SyncObject(held, obj, timestamp);
        // Returned even when the record was too old to change it, or when it has just been removed
        // and disposed.
        return held;
    }

    public void AddOrUpdate(IEnumerable<TData?> data, long timestamp)
    {
        ArgumentNullException.ThrowIfNull(data);
        foreach (var record in data)
        {
            if (record != null) AddOrUpdate(record, timestamp);
        }
    }

    public bool Remove(int id, long timestamp) => Remove(GetValue(id), timestamp);

    public bool Remove(T? obj, long timestamp)
    {
        // An object of time 50 stays for a removal of time 50 or less and goes for one of 51.
        if (obj == null || !RemoteObject.CompareTimestamps(obj.Timestamp, timestamp) || !Contains(obj)) return false;

        // Noted before the handlers run, so an older record that one of them adds is already
        // refused.
        RememberRemoval(obj.Id, timestamp);
        RemoveObject(obj);
        return true;
    }

    public bool Remove(int[] ids, long timestamp)
    {
        ArgumentNullException.ThrowIfNull(ids);
        var removed = false;
        foreach (var id in ids) removed |= Remove(id, timestamp);
        return removed;
    }

    public bool Remove(int id)
    {
        if (GetValue(id) is not { } obj) return false;

        // Leaves no note, so even an older record may add the object again.
        RemoveObject(obj);
        return true;
    }

    public void Discard(int[] ids, long timestamp)
    {
        ArgumentNullException.ThrowIfNull(ids);
        foreach (var id in ids)
        {
            Remove(id);
            // Noted even when the id is not held, so a record still on its way cannot create the
            // object unless it is newer.
            RememberRemoval(id, timestamp);
        }
    }

    public void Sync(IEnumerable<TData?> data, long timestamp, Predicate<T>? removeCondition = null)
    {
        ArgumentNullException.ThrowIfNull(data);
        // Nulls and records without an id are dropped; two records with one id make ToDictionary
        // throw.
        Sync(
            data.OfType<TData>().Where(record => record.Id != RemoteObject.InvalidId).ToDictionary(record => record.Id),
            timestamp,
            removeCondition);
    }

    /// <summary>
    /// With 1, 2 and 3 held and records for 2, 3 (marked removed) and 4, it merges 2, removes 3,
    /// removes 1 if the condition agrees, and adds 4. Keys must equal the ids of their records.
    /// </summary>
    public void Sync(Dictionary<int, TData> data, long timestamp, Predicate<T>? removeCondition = null)
    {
        ArgumentNullException.ThrowIfNull(data);

        // Handlers may add and remove objects, so the walk is over a copy.
        var held = ArrayPool<T>.Shared.Rent(_objects.Count);
        // The rented array may be longer than asked for, so its length cannot bound the walk.
        var heldCount = _objects.Count;
        _objects.Values.CopyTo(held, 0);

        var removedCount = 0;
        for (var i = 0; i < heldCount; i++)
        {
            var obj = held[i];
            if (data.TryGetValue(obj.Id, out var record) && !record.Removed)
            {
                // A handler of an earlier change may have removed this object meanwhile.
                if (Contains(obj)) SyncObject(obj, record, timestamp);
            }
            else if (record != null || removeCondition == null || removeCondition(obj))
            {
                // Reuses the front of the array: removedCount never passes i, so no unread entry
                // is overwritten. A record marked removed gets here without asking the condition.
                held[removedCount++] = obj;
            }
        }

        // Remove still spares objects that are as new as this snapshot or newer.
        for (var i = 0; i < removedCount; i++) Remove(held[i], timestamp);
        ArrayPool<T>.Shared.Return(held, clearArray: true);

        foreach (var record in data.Values)
        {
            if (!record.Removed && !ContainsKey(record.Id)) AddObject(record, timestamp);
        }

        ForgetRemovedObjects();
        OnCollectionSynced();
    }

    /// <summary>Replaces the whole content; no event tells of the objects that go.</summary>
    public void Reset(IEnumerable<TData?> data, long timestamp)
    {
        ArgumentNullException.ThrowIfNull(data);
        RemoveAllObjects();
        foreach (var record in data)
        {
            // Notes of removals outlast a reset, so a record no newer than its removal stays out
            // here too.
            if (record is { Removed: false }) Add(record, timestamp);
        }

        OnCollectionSynced();
    }

    /// <summary>Builds the object of a new record, or none when what it belongs to is not held.</summary>
    protected abstract T? CreateObject(TData data, long timestamp);

    /// <summary>Whether a record of this number is still one of the same object.</summary>
    protected virtual bool IsAbout(T held, TData data) => true;

    /// <summary>Tells whether a record may become a new object.</summary>
    protected virtual bool OnAddObject(TData objData, long timestamp) => true;

    protected T SyncObject(T obj, TData data, long timestamp)
    {
        if (obj.SyncNoArgCheck(data, timestamp)) OnObjectChanged(obj);
        return obj;
    }

    /// <summary>Knows an object by its id of now.</summary>
    protected void Rename(int previousId, T obj)
    {
        // Where all are numbered anew, another may have this one by now.
        if (GetValue(previousId) == obj) _objects.Remove(previousId);
        // If A (5) and B (7) swap numbers, A takes entry 7 first; B then finds 7 is no longer its
        // own, leaves it and takes 5.
        _objects[obj.Id] = obj;
        OnObjectChanged(obj);
    }

    protected virtual void RemoveAllObjects()
    {
        // Copied and cleared first, so the collection is already empty while the objects are
        // disposed.
        var objects = ToArray();
        _objects.Clear();
        foreach (var obj in objects) obj.Dispose();
    }

    protected override void Dispose(bool disposing)
    {
        RemoveAllObjects();
        base.Dispose(disposing);
    }

    private static void CheckNotRemoved(TData data)
    {
        ArgumentNullException.ThrowIfNull(data);
        if (data.Removed) throw new ArgumentException($"Cannot add removed object to the collection: {data}", nameof(data));
    }

    private T? AddObject(TData data, long timestamp)
    {
        if (data.Id == RemoteObject.InvalidId || !OnAddObject(data, timestamp) || IsOlderThanRemoval(data.Id, timestamp)) return null;

        var obj = CreateObject(data, timestamp);
        // None may also mean that the subclass merged the record into an object it already holds,
        // as TileMap does when it renumbers a cell.
        if (obj != null) AddObject(obj);
        return obj;
    }

    private void AddObject(T obj)
    {
        _removedObjects.Remove(obj.Id);
        // Where all are numbered anew, another had this one so far.
        _objects[obj.Id] = obj;
        OnObjectAdded(obj);
    }

    private void RemoveObject(T obj)
    {
        // The entry goes first and Dispose comes last, so handlers find the object gone from here
        // but not yet disposed.
        _objects.Remove(obj.Id);
        OnObjectRemoved(obj);
        obj.Dispose();
    }

    private void RememberRemoval(int id, long timestamp)
    {
        // A note of time 0 would hold nothing back, since CompareTimestamps lets every record pass
        // it.
        if (timestamp > 0) _removedObjects[id] = new RemovedObjectData(timestamp, Clock.GetUtcNow());
    }

    /// <summary>
    /// After a removal at 100, records of 90 or 100 are refused and one of 101 passes; versions
    /// play no part.
    /// </summary>
    private bool IsOlderThanRemoval(int id, long timestamp) =>
        _removedObjects.TryGetValue(id, out var removed) && !RemoteObject.CompareTimestamps(removed.ObjectTimestamp, timestamp);

    private void ForgetRemovedObjects()
    {
        if (_removedObjects.Count == 0) return;

        var now = Clock.GetUtcNow();
        foreach (var (id, removed) in _removedObjects)
        {
            // Dictionary allows Remove during its own enumeration; an added entry would break the
            // loop.
            if (now - removed.RemoveTime >= RemovedObjectsLifetime) _removedObjects.Remove(id);
        }
    }

    /// <summary>Keeps an older record from bringing back what was removed.</summary>
    private readonly record struct RemovedObjectData(long ObjectTimestamp, DateTimeOffset RemoveTime);
}
