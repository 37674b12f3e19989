namespace Brindlemor.GameCommon.Replication;

/// <summary>One for all events of a collection: read it during the call, keep the object and not this.</summary>
public sealed class RemoteObjectEventArgs<T> : EventArgs
{
    public T Object { get; private set; } = default!;

    internal T SetObject(T obj)
    {
        var previous = Object;
        Object = obj;
        return previous;
    }
}

public interface IRemoteObjectEvents<T>
{
    event EventHandler<RemoteObjectEventArgs<T>>? ObjectAdded;

    /// <summary>The object has left the collection and is disposed after the call.</summary>
    event EventHandler<RemoteObjectEventArgs<T>>? ObjectRemoved;

    event EventHandler<RemoteObjectEventArgs<T>>? ObjectChanged;

    /// <summary>A whole batch has been merged.</summary>
    event EventHandler? CollectionSynced;
}

public abstract class RemoteObjectEvents<T> : Disposable, IRemoteObjectEvents<T>
{
    private readonly RemoteObjectEventArgs<T> _eventArgs = new();

    public event EventHandler<RemoteObjectEventArgs<T>>? ObjectAdded;

    public event EventHandler<RemoteObjectEventArgs<T>>? ObjectRemoved;

    public event EventHandler<RemoteObjectEventArgs<T>>? ObjectChanged;

    public event EventHandler? CollectionSynced;

    protected virtual void OnObjectAdded(T obj) => Raise(ObjectAdded, obj);

    protected virtual void OnObjectRemoved(T obj) => Raise(ObjectRemoved, obj);

    protected virtual void OnObjectChanged(T obj) => Raise(ObjectChanged, obj);

    protected virtual void OnCollectionSynced() => CollectionSynced.RaiseEach(this);

    protected override void Dispose(bool disposing)
    {
        ObjectAdded = null;
        ObjectRemoved = null;
        ObjectChanged = null;
        CollectionSynced = null;
    }

    private void Raise(EventHandler<RemoteObjectEventArgs<T>>? handlers, T obj)
    {
        // A handler may cause another event; the handlers after it must still find their own object.
        var previous = _eventArgs.SetObject(obj);
        handlers.RaiseEach(this, _eventArgs);
        _eventArgs.SetObject(previous);
    }
}
