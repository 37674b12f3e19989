namespace Brindlemor.GameCommon.Replication;

/// <summary>An object that only tells what its last accepted record says.</summary>
public abstract class RecordObject<TData>(TData data, long timestamp) : RemoteObject(data, timestamp)
    where TData : class, IRemoteObjectProxy
{
    protected TData Data { get; private set; } = data;

    protected override void SyncState(IRemoteObjectProxy data) => Data = (TData)data;
}
