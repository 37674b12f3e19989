using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Brindlemor.Tests.Game.ServerApi;

/// <summary>A real web server on this computer that says what a test wants it to say, and remembers what it was asked.</summary>
public sealed class ScriptedServer : IAsyncDisposable
{
    private readonly WebApplication _server;

    public ScriptedServer()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        _server = builder.Build();
        _server.Urls.Add("http://127.0.0.1:0");
        _server.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.Zero });
        _server.Run(Serve);
    }

    public string Address => _server.Urls.First();

    /// <summary>The answer to a path; none breaks the connection in the middle of it.</summary>
    public Func<string, string?> Answer { get; set; } = _ => """{"success":true}""";

    /// <summary>What lies on the server, by path.</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    public ConcurrentQueue<Question> Questions { get; } = new();

    /// <summary>The connections that were opened, in their order.</summary>
    public List<Line> Lines { get; } = [];

    public bool RefusesSockets { get; set; }

    /// <summary>How many seconds the sockets may stay silent; 0 leaves it to the game.</summary>
    public int Silence { get; set; }

    public Task Start() => _server.StartAsync();

    public async ValueTask DisposeAsync()
    {
        foreach (var line in Lines) line.Cut();
        await _server.DisposeAsync();
    }

    /// <summary>What a game says when it logs in, if this server is all servers.</summary>
    public string Login(string more = "") => $$"""
        {"success":true,"timestamp":1,"data":{"token":"t1","resourcesUrl":"{{Address}}/",{{more}}
        "wsInfo":{"wsAddress":"127.0.0.1","wsPort":{{new Uri(Address).Port}} },
        "wsChatInfo":{"wsAddress":"{{Address[7..]}}/chat","wsDisconnectTimeout":{{Silence}} },
        "user":{"id":7,"realmInfo":{"userId":7,"worldUrl":"{{Address}}/"} } } }
        """;

    private async Task Serve(HttpContext context)
    {
        var path = context.Request.Path.Value!;
        if (context.WebSockets.IsWebSocketRequest)
        {
            Questions.Enqueue(new Question("SOCKET", path + context.Request.QueryString, []));
            if (RefusesSockets)
            {
                context.Response.StatusCode = 503;
                return;
            }
            // Noted before the game can know that it is connected, since a test goes on then.
            var line = new Line();
            lock (Lines) Lines.Add(line);
            await line.Live(await context.WebSockets.AcceptWebSocketAsync());
            return;
        }

        var fields = context.Request.HasFormContentType ? (await context.Request.ReadFormAsync()).ToDictionary(f => f.Key, f => f.Value.ToString()) : [];
        Questions.Enqueue(new Question(context.Request.Method, path, fields));
        if (Files.TryGetValue(path, out var file))
        {
            context.Response.ContentLength = file.Length;
            await context.Response.Body.WriteAsync(file);
            return;
        }
        if (Answer(path) is { } answer)
        {
            await context.Response.WriteAsync(answer);
            return;
        }
        context.Response.ContentLength = 1000;
        await context.Response.WriteAsync("""{"success":true,"data":{""");
        context.Abort();
    }

    public sealed record Question(string Method, string Path, Dictionary<string, string> Fields);

    /// <summary>The server's end of a web socket.</summary>
    public sealed class Line
    {
        private readonly TaskCompletionSource<WebSocket> _socket = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly TaskCompletionSource _cut = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public ConcurrentQueue<JsonNode> Heard { get; } = new();

        public void Say(string text, bool whole = true) =>
            _socket.Task.GetAwaiter().GetResult().SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, whole, default).GetAwaiter().GetResult();

        /// <summary>Ends the connection without a good-bye; what was said before still arrives.</summary>
        public void Cut() => _cut.TrySetResult();

        public Task Live(WebSocket socket)
        {
            _socket.SetResult(socket);
            return Task.WhenAny(Listen(socket), _cut.Task);
        }

        private async Task Listen(WebSocket socket)
        {
            var buffer = new byte[1 << 16];
            while (await socket.ReceiveAsync(buffer, default) is { MessageType: WebSocketMessageType.Text } received)
                Heard.Enqueue(JsonNode.Parse(buffer.AsSpan(0, received.Count))!);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
    }
}
