namespace Brindlemor.GameCommon.Economy;

public enum WorkerStoreItemStatusId
{
    None = 0,
    Sold = 1,
}

/// <summary>The server's record of the additional workers on offer.</summary>
public sealed class WorkerStoreInfo
{
    public WorkerStoreItem[]? Items { get; set; }
}

public sealed class WorkerStoreItem
{
    public string Id { get; set; } = "";
    public WorkerStoreItemStatusId Status { get; set; }
    public bool Enabled { get; set; }
    public bool Sale { get; set; }

    /// <summary>Seconds left for the bought worker.</summary>
    public int Timeout { get; set; }
}
