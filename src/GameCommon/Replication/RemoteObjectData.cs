namespace Brindlemor.GameCommon.Replication;

public interface IRemoteObject
{
    int Id { get; }
    long Version { get; }
}

/// <summary>What a record tells about an object that the server owns.</summary>
public interface IRemoteObjectProxy : IRemoteObject
{
    bool Removed { get; }
}

/// <summary>The base of every record of an object that the server owns.</summary>
public class RemoteObjectData : IRemoteObjectProxy
{
    /// <summary>0 when the server has given none.</summary>
    public int Id { get; set; }

    /// <summary>0 or less when the record carries none.</summary>
    public long Version { get; set; }

    public bool Removed { get; set; }

    public override string ToString() => Removed ? $"{{ Id={Id}, Removed=true }}" : $"{{ Id={Id}, Version={Version} }}";
}
