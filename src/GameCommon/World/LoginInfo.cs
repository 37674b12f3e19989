namespace Brindlemor.GameCommon.World;

/// <summary>The answer to a login, on the main server or in a world.</summary>
public sealed class LoginInfo
{
    public UserInfoData? User { get; set; }
    public string Token { get; set; } = "";

    /// <summary>The newest client version that the server knows.</summary>
    public VersionInfo ClientVersion { get; set; }

    public int ResourcesVersion { get; set; }
    public string ResourcesUrl { get; set; } = "";
    public RemoteResourceInfo? WorldMap { get; set; }

    /// <summary>The endpoint of the event socket.</summary>
    public WsInfo WsInfo { get; set; }

    /// <summary>The endpoint of the chat socket.</summary>
    public WsInfo WsChatInfo { get; set; }
}

public record struct VersionInfo(int Major, int Minor, int BuildNumber);

public record struct WsInfo
{
    public string WsAddress { get => field ?? ""; set; }

    /// <summary>0 or less: the address is used without a port.</summary>
    public int WsPort { get; set; }

    /// <summary>Replaces the socket's own liveness timeout when above 0.</summary>
    public int WsDisconnectTimeout { get; set; }
}

/// <summary>A file to download, and the hash under which it is cached.</summary>
public sealed class RemoteResourceInfo
{
    public string Url { get; set; } = "";
    public string Hash { get; set; } = "";
}
