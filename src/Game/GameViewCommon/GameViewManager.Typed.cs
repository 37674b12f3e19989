using System.Collections;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Tells which view came or went. One object serves all calls, so what it holds counts during the call only.</summary>
public sealed class GameViewEventArgs<T> : EventArgs
{
    public GameViewEventArgs()
    {
    }

    public GameViewEventArgs(T view) => View = view;

    public T View { get; internal set; } = default!;
}

public interface IGameViewManagerEvents<T>
{
    /// <summary>The views are in line with the model again.</summary>
    event EventHandler? Changed;

    event EventHandler<GameViewEventArgs<T>>? ViewAdded;
    event EventHandler<GameViewEventArgs<T>>? ViewRemoved;
}

public interface IGameViewManager<T> : IGameViewManagerEvents<T>, IReadOnlyCollection<T>;

/// <summary>A manager whose views all are of one kind, and that tells of their coming and going.</summary>
public abstract class GameViewManager<T> : GameViewManager, IGameViewManager<T>
    where T : class
{
    private readonly GameViewEventArgs<T> _eventArgs = new();

    public event EventHandler? Changed;
    public event EventHandler<GameViewEventArgs<T>>? ViewAdded;
    public event EventHandler<GameViewEventArgs<T>>? ViewRemoved;

    public int Count => GetViewsCount();
    public bool IsEmpty => Count == 0;

    public bool Contains(T item) => ContainsView(item);

    public T[] ToArray()
    {
        var views = new T[Count];
        var next = 0;
        foreach (var view in this) views[next++] = view;
        return views;
    }

    public GameViewEnumerator<T> GetEnumerator() => new(GetViews().GetEnumerator());

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void OnChanged() => Stage.Log.Raise(Changed, this, GetType().Name);

    protected override void OnViewAdded(GameView view) => Tell(ViewAdded, view);

    protected override void OnViewRemoved(GameView view) => Tell(ViewRemoved, view);

    protected override void Dispose(bool disposing)
    {
        Changed = null;
        ViewAdded = ViewRemoved = null;
        base.Dispose(disposing);
    }

    private void Tell(EventHandler<GameViewEventArgs<T>>? handlers, GameView view)
    {
        if (handlers == null) return;
        _eventArgs.View = (T)(object)view;
        Stage.Log.Raise(handlers, this, _eventArgs, GetType().Name);
    }
}
