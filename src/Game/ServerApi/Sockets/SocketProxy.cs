using System.Globalization;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Web;

namespace Brindlemor.Game.ServerApi.Sockets;

/// <summary>
/// One of a world's two connections. It closes itself when the server falls silent, comes back some time after every end, and gives up
/// when that fails again and again.
/// </summary>
internal sealed class SocketProxy : TavroDisposableBehaviour, ISteps, INamedContext
{
    private const int MaxReconnectAttempts = 3;
    private const float ReconnectInterval = 10;

    /// <summary>Stands for a connection that was closed without a reason.</summary>
    private const int NoStatus = 1005;

    /// <summary>The answers to questions by their ids; an empty one is still to come.</summary>
    private readonly Dictionary<int, byte[]?> _requests = [];

    private IThreadManager _threadManager = null!;
    private WebSocketClient? _client;
    private int _clientNumber;
    private int _lastRequestId;
    private int _closesSinceOpen;
    private float _untilReconnect;
    private float _silence;
    private bool _wasHeard;

    public required WwwServerApi ServerApi { private get; init; }

    /// <summary>Ends in the player's token, which no log may show.</summary>
    public required string Url { private get; init; }

    /// <summary>How many seconds the server may stay silent.</summary>
    public required int MaxPingTimeout { private get; init; }

    public string Name => Host.Name;

    public bool IsConnected => _client is { IsOpen: true };

    public bool IsConnecting => _client is { IsConnecting: true };

    /// <summary>Something has yet to be told: how an attempt to connect ends, that the connection has ended, or the answer to a question.</summary>
    public bool IsWaiting => IsConnecting || _client is { IsOpen: false } || _requests.ContainsValue(null);

    /// <summary>The address as logs may show it.</summary>
    private string Address => Url.Split('?')[0];

    public void Connect(string what = "connecting to")
    {
        if (IsDisposed) return;
        _client = CreateClient();
        _silence = 0;
        Log(LogLevel.Information, $"{what} '{Address}'");
        _client.Connect();
    }

    public void Send(string text) => _client?.Send(text);

    /// <summary>
    /// Keeps a place for an answer; 0 when nothing can be asked. No id comes twice, so a late answer is never taken for that to another question.
    /// </summary>
    public int InitRequest()
    {
        if (_client == null) return 0;
        _requests.Add(++_lastRequestId, null);
        return _lastRequestId;
    }

    /// <summary>An answer for which nobody waits any more is dropped.</summary>
    public void SetResponse(int id, byte[] answer)
    {
        if (_requests.ContainsKey(id)) _requests[id] = answer;
    }

    /// <summary>Hands out an answer and gives up its place; none as long as it has not come.</summary>
    public byte[]? TakeResponse(int id)
    {
        var answer = _requests.GetValueOrDefault(id);
        if (answer != null) ReleaseResponse(id);
        return answer;
    }

    public void ReleaseResponse(int id) => _requests.Remove(id);

    public void Step(float seconds)
    {
        if (IsConnected)
        {
            _silence = Interlocked.Exchange(ref _wasHeard, false) ? 0 : _silence + seconds;
            if (_silence <= MaxPingTimeout) return;
            Log(LogLevel.Warning, $"connection timed out, closing. url: {Address}");
            _client!.Close(NoStatus);
            OnClosed(NoStatus, "");
        }
        else if (_untilReconnect > 0 && (_untilReconnect -= seconds) <= 0)
        {
            Connect("reconnecting to");
        }
    }

    protected override void OnCreated() => _threadManager = RequireDependency<IThreadManager>();

    protected override void Dispose(bool disposing)
    {
        _client?.Close();
        _client = null;
        _untilReconnect = 0;
        _requests.Clear();
    }

    private WebSocketClient CreateClient()
    {
        _clientNumber++;
        var client = new WebSocketClient(Url);
        client.Opened += () => Post(OnOpened);
        client.Closed += (code, reason) => Post(() => OnClosed(code, reason));
        client.Failed += error => Post(() => Log(LogLevel.Error, $"error: {error}. url: {Address}"));
        client.Received += (kind, text) => Post(() =>
        {
            client.MakeRoom();
            // While many messages wait here, no more are read: that is no silence.
            Volatile.Write(ref _wasHeard, true);
            ServerApi.OnSocketMessage(this, kind, text);
        });
        client.Heard += () => Volatile.Write(ref _wasHeard, true);
        return client;

        // Whatever a connection tells after this object has left it no longer matters.
        void Post(Action action) => _threadManager.RunOnMainThread(() =>
        {
            if (_client == client) action();
        });
    }

    private void OnOpened()
    {
        _closesSinceOpen = 0;
        Log(LogLevel.Information, $"connection has been opened for '{Address}'");
        ServerApi.OnSocketOpen(this);
    }

    private void OnClosed(int code, string reason)
    {
        _client = null;
        _requests.Clear();
        if (code == WebSocketClient.NormalClosure) Log(LogLevel.Information, $"connection has been closed ({code}). {reason}. url: {Address}");
        else Log(LogLevel.Warning, $"connection has been closed unexpectedly ({code}): {reason}. url: {Address}");

        if (++_closesSinceOpen > MaxReconnectAttempts) ServerApi.OnTransportError();
        else _untilReconnect = ReconnectInterval;
        ServerApi.OnSocketClose(this, code);
    }

    private void Log(LogLevel level, string what) =>
        ServerApi.Log(level, string.Create(CultureInfo.InvariantCulture, $"WebSocket.{Name}({_clientNumber}) {what}"));
}
