namespace Brindlemor.GameCommon.Tasks;

/// <summary>
/// Work that takes time on the server. Its clock runs on between answers and stops where only the server knows what happens next.
/// </summary>
public abstract class Task : RemoteObject
{
    private float _timeAccumulator;

    protected Task(TileId position)
    {
        Position = position;
    }

    /// <summary>Who does the work: a cell, a building or an army.</summary>
    public virtual ITaskOwner? Owner => null;

    public TileId Position { get; private set; }
    public TaskStatusId Status { get; private set; }

    /// <summary>Whole seconds.</summary>
    public int ElapsedTime { get; protected set; }

    /// <summary>Whole seconds that the task lasts.</summary>
    public int EstimatedTime { get; protected set; }

    /// <summary>Seconds until the server has something new to tell.</summary>
    public virtual int TimeToNextEvent => EstimatedTime < 1 ? int.MaxValue : EstimatedTime - ElapsedTime;

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get
        {
            if (Status == TaskStatusId.Complete) return 1;

            return EstimatedTime < 1 ? 0 : Math.Clamp((ElapsedTime + _timeAccumulator) / EstimatedTime, 0, 1);
        }
    }

    public bool IsFinished => Status is TaskStatusId.Complete or TaskStatusId.Stopped;
    public bool IsSuspended => Status is TaskStatusId.Inactive or TaskStatusId.Suspended;
    public bool IsFinishedOrSuspended => IsFinished || (Status == TaskStatusId.Suspended && ElapsedTime == EstimatedTime);

    /// <summary>The server knows this task.</summary>
    public bool IsInitialized => Status != TaskStatusId.Inactive && Id != InvalidId;

    protected virtual bool CanUpdateProgress => ElapsedTime < EstimatedTime;

    public override string ToString() => $"{{Id={Id}, Type={GetType().Name}, Status={Status}}}";

    /// <summary>Advances the clock by a frame; true when the task has just come to its end and waits for the server.</summary>
    public bool UpdateProgress(float frameTime)
    {
        if (Status != TaskStatusId.InProgress) return false;

        if (!CanUpdateProgress)
        {
            Status = TaskStatusId.Suspended;
            return true;
        }

        _timeAccumulator += frameTime;
        if (_timeAccumulator >= 1)
        {
            AdvanceProgress(1);
            ElapsedTime++;
            _timeAccumulator--;
        }

        return false;
    }

    /// <summary>The owner does not do this task any more. Nothing happens when it does another one by now.</summary>
    internal abstract void LeaveOwner();

    protected virtual void AdvanceProgress(int seconds)
    {
    }

    protected override void SyncState(IRemoteObjectProxy data) => SyncData((TaskData)data);

    protected override void Dispose(bool disposing)
    {
        LeaveOwner();
        base.Dispose(disposing);
    }

    private void SyncData(TaskData data)
    {
        _timeAccumulator = 0;
        Status = data.Status;
        Position = data.Position;
        EstimatedTime = data.TotalTime;
        ElapsedTime = data.TotalTime - Math.Max(data.TimeLeft, 0);
    }
}
