namespace Brindlemor.GameCommon.Replication;

/// <summary>A held object that records of the server are merged into.</summary>
public interface IRemoteObjectInstance : IRemoteObject, IDisposable
{
    /// <summary>The server time of the last accepted record.</summary>
    long Timestamp { get; }

    bool Sync(IRemoteObjectProxy data, long timestamp);

    bool SyncNoArgCheck(IRemoteObjectProxy data, long timestamp);
}

/// <summary>The client's copy of an object that the server owns. One that was made here has the id 0 until a record gives it its own.</summary>
public abstract class RemoteObject : Disposable, IRemoteObjectInstance
{
    public const int InvalidId = 0;

    protected RemoteObject()
    {
    }

    protected RemoteObject(IRemoteObjectProxy data, long timestamp)
    {
        Id = data.Id;
        Version = data.Version;
        Timestamp = timestamp;
    }

    public int Id { get; private set; }
    public long Version { get; private set; }
    public long Timestamp { get; private set; }

    /// <summary>Merges a record when it is this object's own and newer; tells whether it did.</summary>
    public bool Sync(IRemoteObjectProxy data, long timestamp) =>
        data.Id != InvalidId && (Id == InvalidId || Id == data.Id) && !data.Removed && SyncNoArgCheck(data, timestamp);

    /// <summary>As <see cref="Sync"/>, for a record that is known to be this object's own.</summary>
    public bool SyncNoArgCheck(IRemoteObjectProxy data, long timestamp)
    {
        if (!IsNewer(data, timestamp)) return false;

        Id = data.Id;
        Version = data.Version;
        Timestamp = timestamp;
        SyncState(data);
        return true;
    }

    /// <summary>Takes over the record under which the server knows this object from now on. Versions count anew with it.</summary>
    internal bool Renumber(IRemoteObjectProxy data, long timestamp)
    {
        if (!CompareTimestamps(Timestamp, timestamp)) return false;

        Version = 0;
        return SyncNoArgCheck(data, timestamp);
    }

    public override string ToString() => $"{{Id={Id}, Version={Version}:{Timestamp}, Type={GetType().Name}}}";

    internal static bool CompareTimestamps(long clientTimestamp, long serverTimestamp) =>
        clientTimestamp < Math.Max(serverTimestamp, 1);

    /// <summary>Copies what the record tells about this kind of object.</summary>
    protected abstract void SyncState(IRemoteObjectProxy data);

    protected override void Dispose(bool disposing)
    {
    }

    // A version decides alone; only records without one are compared by the age of their answer.
    private bool IsNewer(IRemoteObjectProxy data, long timestamp) =>
        data.Version > 0 ? Version < data.Version : CompareTimestamps(Timestamp, timestamp);
}
