/*
 * Starts a web server on a free port and gives each path one way to behave: echo, wait, trickle,
 * fail, promise too much or break off. Tests set File or Files, take Address or SocketAddress and
 * send a client there. InitializeAsync has to be over before either address is read. Most of the
 * endless answers end when the client gives up, through RequestAborted.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Xunit;

namespace Brindlemor.Tests.Engine.Web;

/// <summary>A real web server on this computer, with the answers and the manners that clients meet.</summary>
public sealed class TestServer : IAsyncLifetime
{
    private WebApplication? _server;

    /// <summary>
    /// Port 0 was asked for, and only the started server knows which one it got.
    /// </summary>
    public string Address => _server!.Urls.First();
    public string SocketAddress => Address.Replace("http", "ws", StringComparison.Ordinal);

    /// <summary>What is served at "/file", and how often it was.</summary>
    public byte[] File { get; set; } = [];

    public int FileRequests { get; private set; }

    /// <summary>What is served in "/files", by name.</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    public async ValueTask InitializeAsync()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        _server = builder.Build();
        // Port 0 lets the system choose a free one, so servers that run side by side do not
        // collide.
        _server.Urls.Add("http://127.0.0.1:0");
        _server.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromMilliseconds(50) });

        // The path "/together" answers when three requests are there at the same time. A client
        // that sends them one after the other would wait on the first for ever.
        var together = new Meeting(3);
        _server.MapPost("/echo", async (HttpContext c) => $"{c.Request.ContentType} {await new StreamReader(c.Request.Body).ReadToEndAsync()}");
        _server.MapGet("/together", async () => await together.Join());
        _server.MapGet("/silent", (HttpContext c) => Task.Delay(Timeout.Infinite, c.RequestAborted));
        // Sends one letter every 50 ms without an end, so the answer is never silent for long and
        // never complete.
        _server.MapGet("/drops", async (HttpContext c) =>
        {
            while (!c.RequestAborted.IsCancellationRequested)
            {
                await c.Response.WriteAsync("a");
                await Task.Delay(50, c.RequestAborted);
            }
        });
        _server.MapGet("/broken", () => Results.Text("<h1>Sorry</h1>", statusCode: 500));
        _server.MapGet("/huge", (HttpContext c) =>
        {
            // Promises 2 to the power of 40 bytes and sends just the headers, so a client can
            // judge by the stated length alone.
            c.Response.ContentLength = 1L << 40;
            return c.Response.StartAsync();
        });
        _server.MapGet("/cut", async (HttpContext c) =>
        {
            // States 100 bytes, sends four and breaks the connection, so the client sees an answer
            // that is too short.
            c.Response.ContentLength = 100;
            await c.Response.WriteAsync("half");
            c.Abort();
        });
        _server.MapGet("/file", () =>
        {
            FileRequests++;
            return Results.Bytes(File);
        });
        // A name that is not in Files throws here, which reaches the client as status 500 and not
        // as 404.
        _server.MapGet("/files/{name}", (string name) => Results.Bytes(Files[name]));
        _server.Map("/socket", Socket);
        await _server.StartAsync();
    }

    public async ValueTask DisposeAsync() => await _server!.DisposeAsync();

    /// <summary>Echoes what it is told, and does as it is told.</summary>
    private static async Task Socket(HttpContext context)
    {
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        // A message of more than 1 MiB arrives in pieces, and each goes back with its own mark of
        // whether it is the last.
        var buffer = new byte[1 << 20];
        while (true)
        {
            var received = await socket.ReceiveAsync(buffer, context.RequestAborted);
            var text = Encoding.UTF8.GetString(buffer, 0, received.Count);
            // Asked before the words, because a close carries no message to echo. This only
            // answers the client's close, whereas "leave" begins one from this side.
            if (received.MessageType == WebSocketMessageType.Close) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
            else if (text == "leave") await socket.CloseAsync((WebSocketCloseStatus)4001, "as you wish", default);
            else if (text == "drop") context.Abort();
            else if (text == "ignore") await Task.Delay(Timeout.Infinite, context.RequestAborted);
            else await socket.SendAsync(buffer.AsMemory(0, received.Count), received.MessageType, received.EndOfMessage, default);
            // After a close or a break nothing more can be received, so the loop has to end here.
            if (socket.State != WebSocketState.Open) return;
        }
    }

    /// <summary>Lets nobody go before everybody has come.</summary>
    private sealed class Meeting(int guests)
    {
        /// <summary>
        /// Without this option, SetResult would run the rest of the waiting requests within the
        /// call of the last guest.
        /// </summary>
        private readonly TaskCompletionSource _complete = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private int _here;

        public async Task<string> Join()
        {
            // Exactly one guest meets the number, so the result is set once, as a second time
            // would throw. Later guests find it set and pass straight through.
            if (Interlocked.Increment(ref _here) == guests) _complete.SetResult();
            await _complete.Task;
            return "all here";
        }
    }
}
