/*
 * Opens, closes and listens to the main and the chat socket of a world. InitSockets drops the old
 * pair, builds a new one from the socket details that Accept stored at login, and connects them in
 * turn, so a login has to come first. The sockets report back through the OnSocket methods: only
 * the main one tells EventHandler of opening and closing, while messages of both are sorted into
 * events and answers.
 */
using System.Collections;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Web;
using Brindlemor.Game.ServerApi.Sockets;

namespace Brindlemor.Game.ServerApi;

// The two connections on which a world speaks by itself.
public sealed partial class WwwServerApi
{
    /// <summary>
    /// Stands in when the world sends no positive timeout.
    /// </summary>
    private const int DefaultPingTimeout = 5;

    private SocketProxy? _mainSocket;
    private SocketProxy? _chatSocket;

    /// <summary>
    /// Main before chat, without those that are missing; the pair is captured when the property is
    /// read.
    /// </summary>
    internal IEnumerable<SocketProxy> Sockets => new[] { _mainSocket, _chatSocket }.OfType<SocketProxy>();

    public IWaitable InitializeSocketConnections() => StartRoutine(InitSockets());

    public void DropSocketConnection()
    {
        Drop(ref _chatSocket);
        Drop(ref _mainSocket);
    }

    internal void OnSocketOpen(SocketProxy sender)
    {
        if (sender == _mainSocket) EventHandler?.Connected();
    }

    internal void OnSocketClose(SocketProxy sender, int code)
    {
        if (sender == _mainSocket) EventHandler?.Disconnected(code == WebSocketClient.NormalClosure);
    }

    /// <summary>Hands an answer to its question, and everything else to who listens.</summary>
    internal void OnSocketMessage(SocketProxy sender, WebSocketMessageType kind, string text)
    {
        if (kind != WebSocketMessageType.Text)
        {
            Console.LogWarning(this, "Invalid socket message type: {0}", kind);
            return;
        }
        if (text == "")
        {
            Console.LogWarning(this, "Invalid socket message length");
            return;
        }

        var frame = Encoding.UTF8.GetBytes(text);
        // Events are tried first. Without an EventHandler they are dropped here and not tried as
        // answers.
        if (ServerEvent.Read(frame) is { } told)
        {
            if (LogEnabled) Log(LogLevel.Information, $"Event: {text}");
            if (EventHandler != null) PushedEvents.Tell(EventHandler, told);
            return;
        }
        try
        {
            // Only a member of the whole frame makes it an answer: inside an event it would be somebody's chat line.
            var id = new JsonData(frame).Member("requestId");
            // A frame with "requestId" 7 goes whole to SetResponse(7). Zero or a negative number
            // is warned of, and a frame without the member is passed over silently.
            if (id.Read(JsonKinds.Int) is > 0 and var number) sender.SetResponse(number, frame);
            else if (id.Exists) Console.LogWarning(this, "Invalid request id: {0}", id.Read(JsonKinds.PlainText));
        }
        catch (JsonException exception)
        {
            Console.LogWarning(this, "Invalid socket message: {0}", exception.Message);
        }
    }

    private IEnumerator InitSockets()
    {
        DropSocketConnection();
        _mainSocket = InitSocket("Main", _mainSocketInfo);
        _chatSocket = InitSocket("WorldChat", _chatSocketInfo);
        foreach (var socket in Sockets)
        {
            // The next socket waits until this one has stopped connecting, whether or not it
            // succeeded.
            socket.Connect();
            while (socket.IsConnecting) yield return null;
        }
    }

    /// <summary>None when the world has no such connection.</summary>
    private SocketProxy? InitSocket(string name, WsInfo info)
    {
        if (info.WsAddress == "") return null;
        var address = ReadAddress(info.WsAddress.Contains("://", StringComparison.Ordinal) ? info.WsAddress : "ws://" + info.WsAddress);
        var port = info.WsPort > 0 ? $":{info.WsPort}" : "";
        return Host.AddChild(name).Add(new SocketProxy
        {
            ServerApi = this,
            Url = $"{address}{port}/?{_sessionToken}",
            MaxPingTimeout = info.WsDisconnectTimeout > 0 ? info.WsDisconnectTimeout : DefaultPingTimeout,
        });
    }

    private static void Drop(ref SocketProxy? socket)
    {
        // The field is cleared last, so OnSocketClose still recognises the main socket if it is
        // called during Dispose.
        socket?.Dispose();
        socket?.Host.Destroy();
        socket = null;
    }
}
