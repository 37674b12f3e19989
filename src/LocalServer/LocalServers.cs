using Brindlemor.LocalServer.Content;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer;

/// <summary>
/// The servers that a game talks to, all in one and with one small world: main, world, content and feedback server.
/// </summary>
public sealed class LocalServers : IDisposable
{
    private const int SecondsBetweenSaves = 10;

    private readonly Action<Exception> _failed;
    private readonly WorldFile _file;
    private readonly ContentFolder _content;
    private readonly EventSockets _sockets;
    private readonly WebServer _web;
    private readonly ITimer _timer;
    private long _lastSave;

    private LocalServers(LocalServerOptions options)
    {
        _failed = options.Failed;
        _file = new WorldFile(options.WorldFolder);
        var rules = RuleTables.Load();
        var state = _file.Load(out var isWorldLost);
        World = state == null ? WorldMaker.Make(rules, options.Clock, options.Random) : new GameWorld(state, rules, options.Clock, options.Random);
        World.Failed += options.Failed;
        World.CatchUp();

        _content = new ContentFolder(options.ContentFolder, World.Land);
        var requests = new RequestTable(World, options.Failed);
        var desk = new LoginDesk(World, requests.Token, _content);
        SessionRequests.AddTo(requests, World, desk);
        RealmRequests.AddTo(requests, World);
        ArmyRequests.AddTo(requests, World);
        SocialRequests.AddTo(requests, World);
        requests.Add("/web/feedback/send", arguments => _file.KeepFeedback(arguments.Read("text", JsonKinds.PlainText)));

        _sockets = new EventSockets(requests);
        World.Pushed += _sockets.Send;
        if (isWorldLost) _sockets.MainOpened += TellOfNewWorld;
        _web = new WebServer(options.Port, requests, _sockets, _content);
        desk.Address = _web.Address;
        _timer = options.Clock.CreateTimer(_ => PlaySecond(), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    /// <summary>The address of the main server, without a path; the others have the same.</summary>
    public Uri Address => _web.Address;

    /// <summary>Whether every request is answered and the game has read all that was sent to its sockets.</summary>
    public bool IsIdle => _web.IsIdle;

    internal GameWorld World { get; }

    /// <inheritdoc cref="WebServer.Fault"/>
    internal Func<string, string?>? Fault { set => _web.Fault = value; }

    public static LocalServers Start(LocalServerOptions options) => new(options);

    public void Dispose()
    {
        _timer.Dispose();
        _web.Dispose();
        _content.Dispose();
        Save();
        _file.Dispose();
    }

    /// <summary>Breaks the game's connections, as a bad line would.</summary>
    internal void CutSockets() => _sockets.Cut();

    private void TellOfNewWorld()
    {
        _sockets.MainOpened -= TellOfNewWorld;
        World.Letters.TellOfNewWorld();
    }

    private void PlaySecond()
    {
        lock (World.Gate)
        {
            World.CatchUp();
            _sockets.SendPings();
            if (World.State.Now - _lastSave < SecondsBetweenSaves) return;
        }
        Save();
    }

    private void Save()
    {
        lock (_file)
        {
            byte[] text;
            lock (World.Gate)
            {
                _lastSave = World.State.Now;
                text = WorldFormat.State.ToUtf8(World.State);
            }
            try
            {
                _file.Save(text);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The game goes on; perhaps there is room again in ten seconds.
                _failed(error);
            }
        }
    }
}
