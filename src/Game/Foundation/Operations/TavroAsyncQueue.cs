using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Operations;

public interface IAsyncQueueItem
{
    /// <summary>Raised when the item's own operation has ended, well or badly.</summary>
    event EventHandler<EventArgs>? OperationCompleted;

    IAsyncOperation? Operation { get; }
}

public interface IAsyncQueueItemFactory
{
    /// <summary>Adds a step. What it returns is waited for; its own items follow after it.</summary>
    IAsyncQueueItem CreateItem(string itemName, Func<object?>? opFactory);
}

public interface IAsyncQueue : IAsyncOperation, IAsyncQueueItemFactory
{
    /// <summary>The deepest item whose own operation failed.</summary>
    IAsyncQueueItem? FailedItem { get; }
}

/// <summary>
/// A tree of operations: each node does its own work first, then all its items side by side. One failure makes every node above fail,
/// once all others have ended.
/// </summary>
public class TavroAsyncQueue(string name, Component parentBehaviour) : IAsyncQueue, IAsyncQueueItem, INamedContext
{
    private readonly List<TavroAsyncQueue> _children = new(4);
    private object? _op;
    private Routine? _handle;
    private float _progress;

    public event EventHandler<EventArgs>? OperationCompleted;

    public IAsyncQueueItem? FailedItem { get; private set; }
    public AsyncOperationStatusId Status { get; private set; }
    public string StatusText => (_op as IAsyncOperation)?.StatusText ?? (_op as ILoad)?.Error ?? "";
    public bool IsCompletedSuccessfully => Status == AsyncOperationStatusId.Success;
    public bool IsCompleted => Status is AsyncOperationStatusId.Success or AsyncOperationStatusId.Failure;
    public string Name => name;
    public IAsyncOperation? Operation => _op as IAsyncOperation;

    /// <summary>How much of the work above this node it is, beside its siblings.</summary>
    public virtual float Weight => 1;

    /// <summary>Waiting for the queue is what starts it.</summary>
    public object? WaitHandle => Status == AsyncOperationStatusId.Initialized ? Execute() : _handle;

    /// <summary>Never goes back, even when an operation's own progress does.</summary>
    public float Progress => _progress = MathF.Max(_progress, ComputeProgress());

    public IAsyncQueueItem CreateItem(string itemName, Func<object?>? opFactory)
    {
        if (Status != AsyncOperationStatusId.Initialized) throw new InvalidOperationException();
        var item = new TavroAsyncQueueItem(itemName, parentBehaviour, opFactory);
        _children.Add(item);
        return item;
    }

    public Routine Execute()
    {
        if (Status != AsyncOperationStatusId.Initialized) throw new InvalidOperationException();
        Status = AsyncOperationStatusId.Pending;
        return _handle = parentBehaviour.StartRoutine(Run());
    }

    public override string ToString() => name.Length > 0 ? name : (_op as INamedContext)?.Name ?? base.ToString()!;

    protected virtual object? InitOperation() => null;

    private IEnumerator Run()
    {
        try
        {
            _op = InitOperation();
        }
        catch (Exception exception)
        {
            parentBehaviour.Stage.Log.Fault(ToString(), exception);
            Fail(this);
            yield break;
        }

        if (_op != null)
        {
            yield return _op is IAsyncWaitHandle waitable ? waitable.WaitHandle ?? waitable : _op;
            parentBehaviour.Stage.Log.Raise(OperationCompleted, this, EventArgs.Empty, nameof(OperationCompleted));
            if (_op is not (IAsyncOperation { IsCompletedSuccessfully: true } or ILoad { IsDone: true, Error: "" }))
            {
                Fail(this);
                yield break;
            }
        }

        foreach (var child in _children)
        {
            if (child.Status == AsyncOperationStatusId.Initialized) child.Execute();
        }
        foreach (var child in _children) yield return child._handle;

        if (_children.Find(c => !c.IsCompletedSuccessfully) is { } failed) Fail(failed.FailedItem);
        else Status = AsyncOperationStatusId.Success;
    }

    private void Fail(IAsyncQueueItem? item)
    {
        Status = AsyncOperationStatusId.Failure;
        FailedItem = item;
    }

    private float ComputeProgress()
    {
        if (Status == AsyncOperationStatusId.Initialized) return 0;
        var own = (_op as IAsyncOperation)?.Progress ?? (_op as ILoad)?.Progress ?? 0;
        if (_children.Count == 0) return _op == null ? 1 : own;
        var weight = _children.Sum(c => c.Weight);
        var children = weight > 0 ? _children.Sum(c => c.Progress * c.Weight) / weight : 1;
        return _op == null ? children : (own + children) / 2;
    }
}

public sealed class TavroAsyncQueueItem(string name, Component parentBehaviour, Func<object?>? opFactory) : TavroAsyncQueue(name, parentBehaviour)
{
    protected override object? InitOperation() => opFactory?.Invoke();
}
