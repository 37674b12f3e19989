namespace Brindlemor.GameCommon.Tasks;

public enum TaskStatusId
{
    Inactive,
    Suspended,
    Paused,
    InProgress,
    Complete,
    Stopped,
}

public class TaskData : RemoteObjectData
{
    public TileId Position { get; set; }
    public TaskStatusId Status { get; set; }

    /// <summary>Seconds the task lasts in all.</summary>
    public int TotalTime { get; set; }

    /// <summary>Seconds still to run when the answer was made.</summary>
    public int TimeLeft { get; set; }
}
