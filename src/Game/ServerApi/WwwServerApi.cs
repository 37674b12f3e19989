using System.Globalization;
using System.Runtime.InteropServices;
using Brindlemor.Game.ServerApi.Requests;

namespace Brindlemor.Game.ServerApi;

/// <summary>
/// The client of all servers. It knows where they are and who the player is, sends every request, and holds the two sockets of a world.
/// </summary>
public sealed partial class WwwServerApi : TavroServiceManager, IServerApi
{
    private const string ServerIdKey = "ServerApi.ServerId";
    private const string SessionIdKey = "ServerApi.SessionId";
    private const string SessionServerKey = "ServerApi.SessionServer";

    private readonly Dictionary<ServerId, string> _addresses = [];
    private IUserSettings _userSettings = null!;
    private ServerId _defaultServerId = ServerId.Development;
    private string _mainServerUrl = "";
    private string _gameServerUrl = "";
    private string _sessionToken = "";
    private WsInfo _mainSocketInfo;
    private WsInfo _chatSocketInfo;
    private bool _connected = true;

    public override string Name => "ServerApi";

    public required string DeviceUniqueId { private get; init; }
    public required ICryptographicService CryptographicService { private get; init; }
    public required ServerSettings Settings { private get; init; }

    public ServerId ServerId { get; private set; }

    public bool IsConnected => _connected && _mainSocket is { IsConnected: true };

    public IServerEventHandler? EventHandler { get; set; }

    /// <summary>Reads the answers of the current session; none before the first login and after the session's end.</summary>
    internal BackgroundDeserializator? Deserializator { get; private set; }

    public string GetServerUrl(ServerId serverId) => _addresses.GetValueOrDefault(serverId, "");

    public IServerRequest<LoginInfo> Login() => Login(_defaultServerId);

    public IServerRequest<LoginInfo> Login(ServerId serverId)
    {
        ServerId = _defaultServerId = serverId;
        _userSettings.SetValue(ServerIdKey, serverId.ToString());
        _mainServerUrl = _gameServerUrl = GetServerUrl(serverId);
        // Nobody hears of the session on somebody else's server.
        if (!_userSettings.GetValue(SessionServerKey, out string server) || server != _mainServerUrl) _sessionToken = Settings.InitialSessionToken;
        Deserializator?.Dispose();
        Deserializator = new BackgroundDeserializator(Stage.Time);
        _connected = true;
        return LogIn("LoginMain", _mainServerUrl + "/main/main/login", new JsonBody()
            .Add("apiAccessToken", Settings.InitialSessionToken)
            .Add("deviceId", DeviceUniqueId)
            .Add("deviceType", ServerApiHelper.GetDeviceType())
            .Add("deviceInfo", RuntimeInformation.OSDescription)
            .Add("localTime", Stage.Clock.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture))
            .Add("buildCode", ServerApiHelper.BuildCode));
    }

    public IServerRequest<LoginInfo> LoginWorld(string deviceId, string worldUrl, ResourceArray resources, int[]? heroes)
    {
        _gameServerUrl = ReadAddress(worldUrl);
        // A try that has failed may have ended the session, and the next one needs no login to the main server.
        _connected = true;
        return LogIn("LoginWorld", _gameServerUrl + "/game/world/login", new JsonBody()
            .Add("deviceId", deviceId)
            .Add("resources", resources)
            .Add("heroes", heroes ?? []));
    }

    public void Disconnect()
    {
        DropSocketConnection();
        Deserializator?.Dispose();
        Deserializator = null;
    }

    /// <summary>Tells the game that the connection is lost, once for each login however much fails.</summary>
    internal void OnTransportError()
    {
        if (!_connected || EventHandler == null) return;
        _connected = false;
        EventHandler.Disconnect("disconnect.no_internet_connection", 0);
    }

    protected override void OnInitialize()
    {
        if (ServerApiHelper.BuildCode == 0) Stage.Log.Warn($"Can't load buildCode file :'{ServerApiHelper.BuildCodeResource}' from resources");
        foreach (var (server, address) in Settings.Servers)
        {
            _addresses[server] = server == ServerId.GameResources ? address : $"{address}/api/v{ServerApiHelper.VersionCode}";
        }
        _mainServerUrl = _gameServerUrl = GetServerUrl(ServerId.Production);

        _userSettings = RequireDependency<IUserSettings>();
        if (_userSettings.GetValue(ServerIdKey, out string stored) && Enum.TryParse(stored, out ServerId id) && id.ToString() == stored) _defaultServerId = id;
        else _userSettings.SetValue(ServerIdKey, _defaultServerId.ToString());

        if (_userSettings.GetValue(SessionIdKey, out string token)) _sessionToken = token;
        else _userSettings.SetValue(SessionIdKey, _sessionToken = Settings.InitialSessionToken);
    }

    protected override void OnQuitting() => Disconnect();

    protected override void OnDestroyed() => Disconnect();

    /// <summary>Takes over what a login tells about the session: who the player is now, and where everything else is.</summary>
    private ServerDataContext Accept(LoginInfo login, ServerDataContext context)
    {
        if (!ServerApiHelper.IsVersionCorrect(login.ClientVersion)) return new ServerDataContext { Error = "error.client_outdate" };

        if (login.Token != "") _sessionToken = login.Token;
        _mainSocketInfo = login.WsInfo;
        _chatSocketInfo = login.WsChatInfo;
        if (login.User?.RealmInfo is not { } realm) throw new InvalidDataException("The login answer tells nothing of the player or the realm");

        // What a server leaves out stays as it is: a world that was just entered need not name itself.
        if (realm.WorldUrl != "") _gameServerUrl = ReadAddress(realm.WorldUrl);
        _userSettings.SetValue(SessionIdKey, _sessionToken);
        _userSettings.SetValue(SessionServerKey, _mainServerUrl);
        if (login.ResourcesUrl != "") _addresses[ServerId.GameResources] = ReadAddress(login.ResourcesUrl);
        login.WorldMap?.Url = Secure(login.WorldMap.Url);
        return context;
    }

    /// <summary>An address that a server sent, to be followed by a path.</summary>
    private string ReadAddress(string url) => Secure(url.EndsWith('/') ? url[..^1] : url);

    /// <summary>Whoever reached the main server encrypted is not led to where others can read along, except on this computer.</summary>
    private string Secure(string url)
    {
        var isOpen = url.StartsWith("http:", StringComparison.OrdinalIgnoreCase) || url.StartsWith("ws:", StringComparison.OrdinalIgnoreCase);
        return isOpen && _mainServerUrl.StartsWith("https:", StringComparison.OrdinalIgnoreCase)
            && !(Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.IsLoopback)
            ? url.Insert(url.IndexOf(':', StringComparison.Ordinal), "s")
            : url;
    }
}
