namespace Brindlemor.Game.GameViewCommon;

/// <summary>What somebody listens to for a while. Each event stands here with the way out of it, so none is forgotten.</summary>
public sealed class Subscriptions
{
    private readonly List<Action> _unsubscribe = [];

    public void Add(Action subscribe, Action unsubscribe)
    {
        subscribe();
        _unsubscribe.Add(unsubscribe);
    }

    public void Added<T>(IRemoteObjectEvents<T> source, Action<T> handler)
    {
        var listener = Listener(handler);
        Add(() => source.ObjectAdded += listener, () => source.ObjectAdded -= listener);
    }

    public void Changed<T>(IRemoteObjectEvents<T> source, Action<T> handler)
    {
        var listener = Listener(handler);
        Add(() => source.ObjectChanged += listener, () => source.ObjectChanged -= listener);
    }

    /// <summary>What is shown is in line with the model again.</summary>
    public void Changed<T>(IGameViewManagerEvents<T> source, Action handler)
    {
        EventHandler listener = (_, _) => handler();
        Add(() => source.Changed += listener, () => source.Changed -= listener);
    }

    /// <summary>The object has left its collection; it is disposed after the call.</summary>
    public void Removed<T>(IRemoteObjectEvents<T> source, Action<T> handler)
    {
        var listener = Listener(handler);
        Add(() => source.ObjectRemoved += listener, () => source.ObjectRemoved -= listener);
    }

    /// <summary>Whatever happens to an object of a collection.</summary>
    public void Any<T>(IRemoteObjectEvents<T> source, Action<T> handler)
    {
        Added(source, handler);
        Changed(source, handler);
        Removed(source, handler);
    }

    /// <summary>A whole batch of objects has been merged.</summary>
    public void Synced<T>(IRemoteObjectEvents<T> source, Action handler)
    {
        EventHandler listener = (_, _) => handler();
        Add(() => source.CollectionSynced += listener, () => source.CollectionSynced -= listener);
    }

    public void Synced(TaskManager source, Action handler)
    {
        EventHandler listener = (_, _) => handler();
        Add(() => source.CollectionSynced += listener, () => source.CollectionSynced -= listener);
    }

    public void Synced(RealmStatistics source, Action handler)
    {
        EventHandler listener = (_, _) => handler();
        Add(() => source.Synced += listener, () => source.Synced -= listener);
    }

    /// <summary>Listens to nothing any more.</summary>
    public void End()
    {
        foreach (var unsubscribe in _unsubscribe) unsubscribe();
        _unsubscribe.Clear();
    }

    private static EventHandler<RemoteObjectEventArgs<T>> Listener<T>(Action<T> handler) => (_, args) => handler(args.Object);
}
