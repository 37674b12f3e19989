namespace Brindlemor.GameCommon.Tasks;

/// <summary>The tasks of one kind. Finished ones are told of and leave at once.</summary>
public abstract class TaskCollection<T, TData>(TimeProvider clock) : RemoteObjectCollection<T, TData>(256, clock)
    where T : Task
    where TData : TaskData
{
    /// <summary>Advances all clocks; true when a task has come to its end and waits for the server.</summary>
    internal bool Update(float frameTime)
    {
        var suspended = false;
        foreach (var task in this)
            suspended |= task.UpdateProgress(frameTime);
        return suspended;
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
        if (task.IsFinished)
            Remove(task, task.Timestamp + 1);
    }
}
