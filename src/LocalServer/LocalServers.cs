using Brindlemor.LocalServer.Content;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer;

/// <summary>
/// The servers that a game talks to, all in one and with one small world: main, world, content and feedback server.
/// </summary>
public sealed class LocalServers : IDisposable
{
    private readonly ContentFolder _content;
    private readonly WebServer _web;
    private readonly ITimer _timer;

    private LocalServers(LocalServerOptions options)
    {
        var rules = RuleTables.Load();
        World = new GameWorld(new WorldMaker(rules, options.Clock, options.Random).Make(), rules, options.Clock, options.Random);
        _content = new ContentFolder(options.ContentFolder, World.Land);
        var requests = new RequestTable(World);
        var sockets = new EventSockets(requests);
        var desk = new LoginDesk(World, requests.Token, _content);
        SessionRequests.AddTo(requests, World, desk);

        World.Pushed += sockets.Send;
        _web = new WebServer(options.Port, requests, sockets, _content);
        desk.Address = _web.Address;
        _timer = options.Clock.CreateTimer(_ => PlaySecond(sockets), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    /// <summary>The address of the main server, without a path; the others have the same.</summary>
    public Uri Address => _web.Address;

    /// <summary>Whether every request is answered and the game has read all that was sent to its sockets.</summary>
    public bool IsIdle => _web.IsIdle;

    internal GameWorld World { get; }

    public static LocalServers Start(LocalServerOptions options) => new(options);

    public void Dispose()
    {
        _timer.Dispose();
        _web.Dispose();
        _content.Dispose();
    }

    private void PlaySecond(EventSockets sockets)
    {
        lock (World.Gate)
        {
            World.CatchUp();
            sockets.SendPings();
        }
    }
}
