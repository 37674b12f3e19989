namespace Brindlemor.GameCommon.Tasks;

public interface ITaskOwner
{
    bool IsTaskAssigned { get; }

    /// <summary>The owner waits for the server: for its answer to an order, or for news of the current task.</summary>
    bool IsSuspended { get; }
}

public interface ITaskOwner<T> : ITaskOwner
    where T : Task
{
    T? Task { get; }

    /// <summary>What waits behind the current task, in the order in which it will run.</summary>
    T[] QueuedTasks { get; }
}

/// <summary>Does one task at a time. Only buildings let others wait behind it.</summary>
public abstract class TaskOwner<T> : RemoteObject, ITaskOwner<T>
    where T : Task
{
    private T? _orderedTask;

    protected TaskOwner()
    {
    }

    protected TaskOwner(IRemoteObjectProxy data, long timestamp)
        : base(data, timestamp)
    {
    }

    public T? Task { get; private set; }

    /// <summary>Replaced, never written to: a caller may walk it while tasks come and go.</summary>
    public T[] QueuedTasks { get; private set; } = [];

    public bool IsTaskAssigned => Task != null;
    public bool IsSuspended => IsLocked || Task is { IsSuspended: true };
    internal bool IsLocked => _orderedTask != null;

    public void CancelTask() => CancelTask(Task);

    public void CancelTask(T? task) => task?.LeaveOwner();

    /// <summary>Begins an order about a task. The owner takes no other one until the server has answered.</summary>
    internal bool TryLock(T task)
    {
        if (IsLocked) return false;

        _orderedTask = task;
        return true;
    }

    /// <summary>Begins the order that a task was made for.</summary>
    internal TTask BeginOrder<TTask>(TTask task)
        where TTask : T
    {
        _orderedTask = task;
        return task;
    }

    /// <summary>Takes orders again, and gives up the task of the answered one unless it stays.</summary>
    internal bool EndOrder(bool success, bool keepTask)
    {
        var task = _orderedTask;
        _orderedTask = null;
        if (!keepTask) CancelTask(task);
        return success;
    }

    internal bool IsOrdered(T task) => _orderedTask == task;

    internal bool Holds(T task) => Task == task || QueuedTasks.Contains(task);

    /// <summary>For owners without a queue: the task takes the place of what was there.</summary>
    internal void ResetTaskReference(T? task)
    {
        Task = task;
        QueuedTasks = [];
    }

    /// <summary>For owners with a queue: the task runs when all before it are done. One that is held already only finds its place anew.</summary>
    internal void AddTaskToQueue(T task)
    {
        if (Task == null) Task = task;
        else if (Task != task) SetQueue(QueuedTasks.Except([task]).Append(task));
    }

    internal void RemoveTaskFromQueue(T task)
    {
        if (Task == task)
        {
            Task = QueuedTasks.FirstOrDefault();
            SetQueue(QueuedTasks.Skip(1));
        }
        else if (QueuedTasks.Contains(task))
        {
            SetQueue(QueuedTasks.Except([task]));
        }
    }

    /// <summary>Puts a task before all others.</summary>
    internal void MakeCurrent(T task)
    {
        if (Task != null && Task != task) SetQueue(QueuedTasks.Except([task]).Prepend(Task));
        Task = task;
    }

    protected override void Dispose(bool disposing)
    {
        // Whoever was to be merged with or attacked is free again.
        if (_orderedTask is { Id: InvalidId } ordered) ordered.LeaveOwner();
        _orderedTask = null;
        ResetTaskReference(null);
        base.Dispose(disposing);
    }

    // By id, as the server runs them; those that it has not answered yet come last, as they were ordered.
    private void SetQueue(IEnumerable<T> tasks) =>
        QueuedTasks = [.. tasks.OrderBy(task => task.Id == InvalidId ? int.MaxValue : task.Id)];
}
