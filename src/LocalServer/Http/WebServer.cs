using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;
using Brindlemor.LocalServer.Content;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Brindlemor.LocalServer.Http;

/// <summary>Listens on the loopback address and hands each request to whom it concerns.</summary>
internal sealed partial class WebServer : IHttpApplication<HttpContext>, IDisposable
{
    /// <summary>How long the game may need to hear an event, in milliseconds.</summary>
    private const int LongestHearing = 500;

    private readonly KestrelServer _server;
    private readonly RequestTable _requests;
    private readonly IReadOnlyList<WorldSite> _worlds;
    private readonly ContentFolder _content;
    private readonly CancellationTokenSource _stop = new();
    private int _requestsUnderWay;

    /// <param name="door">Open already. Whoever has come to it is answered from now on.</param>
    public WebServer(Socket door, RequestTable requests, IReadOnlyList<WorldSite> worlds, ContentFolder content)
    {
        (_requests, _worlds, _content) = (requests, worlds, content);
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Listen((IPEndPoint)door.LocalEndPoint!);
        var transport = new SocketTransportFactory(
            Options.Create(new SocketTransportOptions { CreateBoundListenSocket = _ => door }), NullLoggerFactory.Instance);
        _server = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);
        _server.StartAsync(this, CancellationToken.None).GetAwaiter().GetResult();
    }

    /// <summary>Stands between the game and its answers, as a bad line would: gets each question and what answers it.</summary>
    public Func<HttpContext, Func<System.Threading.Tasks.Task>, System.Threading.Tasks.Task>? Line { get; set; }

    public bool IsIdle => Volatile.Read(ref _requestsUnderWay) == 0 && _worlds.All(world => world.Sockets.AreRead);

    /// <param name="port">0 takes any that is free.</param>
    public static Socket OpenDoor(int port)
    {
        var door = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        door.Bind(new IPEndPoint(IPAddress.Loopback, port));
        door.Listen();
        return door;
    }

    public static Uri GetAddress(Socket door) => new($"http://{door.LocalEndPoint}");

    public HttpContext CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    public async System.Threading.Tasks.Task ProcessRequestAsync(HttpContext context)
    {
        if (IsForeign(context.Request))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        var world = _worlds.FirstOrDefault(world => context.Request.Path.StartsWithSegments(world.Path));
        if (context.Request.Headers.Upgrade.Count > 0)
        {
            if (world == null) context.Response.StatusCode = StatusCodes.Status404NotFound;
            else await world.Sockets.AcceptAsync(context, _stop.Token);
            return;
        }

        await (Line?.Invoke(context, AnswerAsync) ?? AnswerAsync());

        async System.Threading.Tasks.Task AnswerAsync()
        {
            Interlocked.Increment(ref _requestsUnderWay);
            try
            {
                await (HttpMethods.IsGet(context.Request.Method) ? SendFileAsync(context, world) : this.AnswerAsync(context, world));
            }
            finally
            {
                Interlocked.Decrement(ref _requestsUnderWay);
            }
        }
    }

    public void Dispose()
    {
        _stop.Cancel();
        _server.Dispose();
        _stop.Dispose();
    }

    /// <summary>Only browsers name an origin, and no web page has any business here, whatever name it gives this machine.</summary>
    private static bool IsForeign(HttpRequest request) => request.Headers.Origin.Count > 0 || request.Host.Host is not ("127.0.0.1" or "localhost");

    private async System.Threading.Tasks.Task SendFileAsync(HttpContext context, WorldSite? world)
    {
        if (world == null || world.Path + world.World.Land.MapPath != context.Request.Path)
        {
            await _content.SendAsync(context);
            return;
        }
        context.Response.ContentLength = world.World.Land.MapFile.Length;
        await context.Response.Body.WriteAsync(world.World.Land.MapFile);
    }

    /// <summary>The main server's addresses begin with the version of the game, those of the feedback server with its own.</summary>
    [GeneratedRegex("^/api/[vw][0-9]+(?=/)")]
    private static partial Regex VersionPrefix { get; }

    private async System.Threading.Tasks.Task AnswerAsync(HttpContext context, WorldSite? world)
    {
        var form = await ReadFormAsync(context.Request);
        var path = context.Request.Path.Value ?? "";
        path = world == null ? VersionPrefix.Replace(path, "") : path[world.Path.Length..];
        var answer = (world?.Requests ?? _requests).Answer(path, form["token"].ToString(), new JsonData(Encoding.UTF8.GetBytes(form["jsonData"].ToString())));
        // In a lesson the next step depends on what an order has changed, so the game hears of that before the answer.
        for (var i = 0; i < LongestHearing && world is { Plan.IsLesson: true, Sockets.AreRead: false }; i++) await System.Threading.Tasks.Task.Delay(1);
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = answer.Length;
        await context.Response.Body.WriteAsync(answer);
    }

    /// <summary>A form that can't be read is answered like an empty one.</summary>
    private static async ValueTask<IFormCollection> ReadFormAsync(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : FormCollection.Empty;
        }
        catch (InvalidDataException)
        {
            return FormCollection.Empty;
        }
    }
}
