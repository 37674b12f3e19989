namespace Brindlemor.GameCommon.Tasks;

internal interface ITaskCollection : IDisposable
{
    /// <summary>Advances all clocks; true when a task has come to its end and waits for the server.</summary>
    bool Update(float frameTime);
}

/// <summary>The tasks of one kind. Finished ones are told of and leave at once.</summary>
public abstract class TaskCollection<T, TData>(TimeProvider clock) : RemoteObjectCollection<T, TData>(256, clock), ITaskCollection
    where T : Task
    where TData : TaskData
{
    bool ITaskCollection.Update(float frameTime)
    {
        var suspended = false;
        foreach (var task in this) suspended |= task.UpdateProgress(frameTime);
        return suspended;
    }

    /// <summary>Makes the task of a new record, or none when nobody is there to do it. The record is merged into it afterwards.</summary>
    protected abstract T? Create(TData data);

    protected sealed override T? CreateObject(TData data, long timestamp)
    {
        var task = Create(data);
        task?.SyncNoArgCheck(data, timestamp);
        return task;
    }

    protected override bool OnAddObject(TData objData, long timestamp) =>
        objData.Status is not (TaskStatusId.Complete or TaskStatusId.Stopped);

    protected override void OnObjectAdded(T obj)
    {
        base.OnObjectAdded(obj);
        RemoveFinished(obj);
    }

    protected override void OnObjectChanged(T obj)
    {
        base.OnObjectChanged(obj);
        RemoveFinished(obj);
    }

    // One later than the record that ended the task, so that the same record cannot bring it back.
    private void RemoveFinished(T task)
    {
        if (task.IsFinished) Remove(task, task.Timestamp + 1);
    }
}
