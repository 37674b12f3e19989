using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Brindlemor.LocalServer.Http;

/// <summary>The two sockets of a game: one hears what happens in the world, the other carries the chat.</summary>
internal sealed class EventSockets(RequestTable requests)
{
    public const string MainPath = "/events";
    public const string ChatPath = "/chat";

    private const int Main = 0;
    private const int Chat = 1;
    private const int MostUnheard = 100;

    /// <summary>The protocol's own; a server that knows it understands web sockets.</summary>
    private const string HandshakeId = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";

    private readonly EventSocket?[] _sockets = new EventSocket?[2];

    /// <summary>Lines of the chat that were lost with a connection, or said while there was none.</summary>
    private readonly List<byte[]> _unheard = [];

    /// <summary>How many are told that they are connected before the servers know of them.</summary>
    private int _inTheDoor;

    public event Action? MainOpened;

    /// <summary>Whether the game hears what happens.</summary>
    public bool IsOpen => _sockets[Main] != null;

    /// <summary>Whether the game has read everything, and nobody stands in the door for whom something waits.</summary>
    public bool AreRead => Volatile.Read(ref _inTheDoor) == 0 && Array.TrueForAll(_sockets, socket => socket is null or { IsRead: true });

    /// <summary>
    /// Each event goes through one socket only, else the game would hear it twice. What is missed of the world is asked for later on;
    /// a line of the chat is said only once, so it waits for the next connection.
    /// </summary>
    public void Send(string eventName, byte[] text)
    {
        if (!eventName.StartsWith("Chat", StringComparison.Ordinal))
        {
            _sockets[Main]?.Send(text);
            return;
        }
        lock (_unheard)
        {
            if (_sockets[Chat] is { } socket)
            {
                socket.Send(text, isKept: true);
                return;
            }
            _unheard.Add(text);
            if (_unheard.Count > MostUnheard) _unheard.RemoveAt(0);
        }
    }

    /// <summary>A game begins anew. It has heard nothing of what was said, and whoever listened before has gone.</summary>
    public void Begin(byte[][] talk)
    {
        lock (_unheard)
        {
            _sockets[Chat]?.Cut();
            _sockets[Chat] = null;
            _unheard.Clear();
            _unheard.AddRange(talk);
        }
    }

    public void SendPings() => Array.ForEach(_sockets, socket => socket?.SendPing());

    public void Cut() => Array.ForEach(_sockets, socket => socket?.Cut());

    public async System.Threading.Tasks.Task AcceptAsync(HttpContext context, CancellationToken cancellation)
    {
        var upgrade = context.Features.Get<IHttpUpgradeFeature>();
        if (upgrade is not { IsUpgradableRequest: true } || context.Request.QueryString.Value is not ['?', .. var token] || !requests.Accepts(token))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }

        context.Response.Headers.Upgrade = "websocket";
        context.Response.Headers.SecWebSocketAccept = GetHandshake(context.Request.Headers.SecWebSocketKey.ToString());
        var place = context.Request.Path.Value!.TrimEnd('/').EndsWith(ChatPath, StringComparison.Ordinal) ? Chat : Main;
        System.Threading.Tasks.Task visit;
        Interlocked.Increment(ref _inTheDoor);
        try
        {
            visit = ServeAsync(place, new EventSocket(await upgrade.UpgradeAsync()), cancellation);
        }
        finally
        {
            Interlocked.Decrement(ref _inTheDoor);
        }
        await visit;
    }

#pragma warning disable CA5350 // The protocol asks for this hash, which protects nothing.
    private static string GetHandshake(string key) => Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + HandshakeId)));
#pragma warning restore CA5350

    private async System.Threading.Tasks.Task ServeAsync(int place, EventSocket socket, CancellationToken cancellation)
    {
        Connect(place, socket);
        try
        {
            if (place == Main) MainOpened?.Invoke();
            await socket.RunAsync(message => Answer(socket, message), cancellation);
        }
        finally
        {
            Disconnect(place, socket);
        }
    }

    private void Connect(int place, EventSocket socket)
    {
        lock (_unheard)
        {
            if (_sockets[place] is { } last)
            {
                Disconnect(place, last);
                // Whoever still listens there has to come anew: he would hear nothing.
                last.Cut();
            }
            _sockets[place] = socket;
            if (place != Chat) return;
            foreach (var text in _unheard) socket.Send(text, isKept: true);
            _unheard.Clear();
        }
    }

    private void Disconnect(int place, EventSocket socket)
    {
        lock (_unheard)
        {
            if (_sockets[place] != socket) return;
            _sockets[place] = null;
            _unheard.AddRange(socket.Unread);
        }
    }

    private void Answer(EventSocket socket, byte[] message)
    {
        try
        {
            var frame = new JsonData(message);
            var address = frame.Read("url", JsonKinds.PlainText);
            var path = address[Math.Max(0, address.IndexOf("/game/", StringComparison.Ordinal))..];
            var token = frame.Read("token", JsonKinds.PlainText);
            socket.Send(requests.Answer(path, token, frame.Member("jsonData"), frame.Read("requestId", JsonKinds.Int)));
        }
        catch (JsonException)
        {
            // Without a request id there is nobody to answer.
        }
    }
}
