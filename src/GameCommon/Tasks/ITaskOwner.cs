namespace Brindlemor.GameCommon.Tasks;

public interface ITaskOwner
{
    bool IsTaskAssigned { get; }

    /// <summary>The owner waits for the server and takes no orders.</summary>
    bool IsSuspended { get; }
}

public interface ITaskOwner<T> : ITaskOwner
    where T : Task
{
    T? Task { get; }

    /// <summary>What waits behind the current task, in the order in which it will run.</summary>
    T[] QueuedTasks { get; }
}
