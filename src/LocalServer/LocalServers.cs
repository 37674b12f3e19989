using Brindlemor.LocalServer.Content;
using Brindlemor.LocalServer.Http;
using Brindlemor.LocalServer.Main;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;
using Microsoft.AspNetCore.Http;

namespace Brindlemor.LocalServer;

/// <summary>The servers that a game talks to, all in one: main, content and feedback server, and one for each world.</summary>
public sealed class LocalServers : IDisposable
{
    private const int SecondsBetweenSaves = 10;

    /// <summary>How long whoever ends waits for files that somebody else holds.</summary>
    private static readonly TimeSpan LongestWriting = TimeSpan.FromSeconds(1);

    private readonly Action<Exception> _failed;
    private readonly DataFolder _folder;
    private readonly MainServer _main;
    private readonly ContentFolder _content;
    private readonly WebServer _web;
    private readonly ITimer _timer;
    private readonly Lock _saving = new();
    private long _lastSave;

    private LocalServers(LocalServerOptions options)
    {
        RuleTables.Check();
        _failed = options.Failed;
        _folder = new DataFolder(options.WorldFolder, options.Language, options.Failed);
        // The game can open its first screen while the worlds are read.
        var opening = System.Threading.Tasks.Task.Run(() =>
        {
            var door = WebServer.OpenDoor(options.Port);
            options.Listening(WebServer.GetAddress(door));
            return door;
        });
        _main = new MainServer(options, _folder);
        _content = new ContentFolder(options.ContentFolder);
        var requests = new RequestTable(_main.Clock, _main.Token, options.Failed);
        MainRequests.AddTo(requests, _main, _folder, options.IsPlayer);
        var door = opening.GetAwaiter().GetResult();
        _main.Address = Address = WebServer.GetAddress(door);
        // It wakes up while the worlds are read; whoever asks something meanwhile waits for them.
        lock (_main.Clock.Gate)
        {
            _web = new WebServer(door, requests, _main.Worlds, _content);
            _main.Open();
        }
        _timer = options.Clock.CreateTimer(_ => PlaySecond(), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    /// <summary>The address of the main server, without a path; the others have the same.</summary>
    public Uri Address { get; }

    /// <summary>Whether every request is answered and the game has read all that was sent to its sockets.</summary>
    public bool IsIdle => _web.IsIdle;

    internal Player Player => _main.Player;

    /// <summary>The world that the player is in, else the first one.</summary>
    internal GameWorld World => Site.World;

    internal WorldSite Site => _main.Current ?? _main.Worlds[0];

    /// <inheritdoc cref="WebServer.Line"/>
    internal Func<HttpContext, Func<System.Threading.Tasks.Task>, System.Threading.Tasks.Task>? Line { set => _web.Line = value; }

    /// <summary>What goes wrong: by path, an answer in place of the real one, or an empty one for a line that breaks.</summary>
    internal Func<string, string?>? Fault
    {
        set => Line = value == null ? null : async (context, answer) =>
        {
            var fault = value(context.Request.Path);
            if (fault == null) await answer();
            else if (fault == "") context.Abort();
            else await context.Response.WriteAsync(fault);
        };
    }

    public static LocalServers Start(LocalServerOptions options) => new(options);

    /// <summary>Tells a game that goes on elsewhere that nobody will answer it any more.</summary>
    public void SayGoodbye()
    {
        lock (_main.Clock.Gate) _main.Current?.World.Push("Disconnect", new JsonBody().Add("reason", "disconnect.no_internet_connection"));
        SpinWait.SpinUntil(() => IsIdle, TimeSpan.FromSeconds(1));
    }

    /// <summary>Writes down at once all that has happened.</summary>
    public void Save()
    {
        lock (_main.Clock.Gate) Keep();
        if (!SpinWait.SpinUntil(_folder.Write, LongestWriting)) _failed(_folder.Trouble!);
    }

    public void Dispose()
    {
        _timer.Dispose();
        _web.Dispose();
        _content.Dispose();
        Save();
        _folder.Dispose();
    }

    /// <summary>Breaks the game's connections, as a bad line would.</summary>
    internal void CutSockets()
    {
        foreach (var world in _main.Worlds) world.Sockets.Cut();
    }

    private void PlaySecond()
    {
        lock (_main.Clock.Gate)
        {
            _main.Current?.PlaySecond();
            if (_main.Clock.GetSecondsSince(_lastSave) >= SecondsBetweenSaves) Keep();
        }
        // A slow disk may need longer than a second. What has come meanwhile is written in the next one.
        if (!_saving.TryEnter()) return;
        try
        {
            var wasFull = _folder.IsFull;
            // The game goes on; perhaps there is room again in a second. Until then it is said once to each game.
            if (_folder.Write() || wasFull || !_folder.IsFull) return;
            _failed(_folder.Trouble!);
            if (_main.Current is { } site) _main.TellOfLosses(site);
        }
        finally
        {
            _saving.Exit();
        }
    }

    private void Keep()
    {
        _lastSave = _main.Clock.Mark;
        _main.Keep();
    }
}
