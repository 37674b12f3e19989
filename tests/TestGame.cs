using System.Collections;
using System.Diagnostics;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.App;
using Brindlemor.Game.App.Resources;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.Foundation.Threads;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer;
using Brindlemor.Tests.Engine;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests;

/// <summary>
/// A game and its servers in one process: the real ones, with real connections between them, but nothing is drawn and time passes
/// only when a test says so. Tests that use it belong to the collection of those that start a root.
/// </summary>
public sealed class TestGame : IDisposable
{
    private const double LongestFrame = 0.1;

    /// <summary>An answer takes a few frames, whatever their length. In short ones little else happens meanwhile.</summary>
    private const double ShortFrame = 0.02;

    private readonly TemporaryFolder _folder = new();
    private readonly TavroThreadManager _threads;
    private SceneObject? _clicked;
    private Vector2 _clickedPlace;

    /// <param name="isNew">The player starts it for the first time, and has the agreement to read.</param>
    /// <param name="address">Of other servers, if it doesn't play on its own.</param>
    public TestGame(bool isNew = false, string? address = null)
    {
        Servers = LocalServers.Start(new LocalServerOptions
        {
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "server"),
            WorldFolder = _folder["world"],
            FirstWorld = isNew ? "" : "brindlemor",
            Clock = Clock,
            Random = new Random(1),
            Language = () => Stage?.Preferences.GetString(GameSettings.LanguageKey) ?? "",
            Failed = error => Errors.Add($"The servers: {error}"),
        });
        // Today's gift is taken: its dialog would open over every map.
        Servers.World.State.GiftDay = Servers.World.Today;
        Stage = new Stage(Clock, new Random(1), Folders.Below(_folder["game"]));
        Stage.Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) Errors.Add(text);
        };
        if (!isNew) Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        Root = Stage.Scenes.Active.Add("AppRoot").Add(new AppRoot { Settings = ServerSettings.Load().At(address ?? Servers.Address.AbsoluteUri) });
        Api = (WwwServerApi)Root.ResolveDependency<IServerApi>()!;
        Resources = (GameResources)Root.ResolveDependency<IGameResources>()!;
        _threads = (TavroThreadManager)Root.ResolveDependency<IThreadManager>()!;
        Commands = Root.ResolveDependency<IGameCommands>()!;
    }

    public TestClock Clock { get; } = new();
    public LocalServers Servers { get; }
    public Stage Stage { get; }
    public AppRoot Root { get; }
    public WwwServerApi Api { get; }
    public IGameCommands Commands { get; }
    public GameResources Resources { get; }
    public GameInfo World => GameInfo.Instance!;

    public TavroAppStateManagerBase Screens => (TavroAppStateManagerBase)TavroAppRoot.AppTools!.StateManager;

    /// <summary>What the game complained about.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>How many questions a bad line holds up until the clock turns.</summary>
    internal Func<int> Held { get; set; } = () => 0;

    /// <summary>Lets time pass for the game and its servers. After each frame everything that was asked or told has arrived and been handled.</summary>
    public void Step(double seconds = LongestFrame)
    {
        var frames = Math.Ceiling(seconds / LongestFrame);
        for (var frame = 0; frame < frames; frame++)
        {
            Clock.Advance(seconds / frames);
            Stage.Frame((float)(seconds / frames));
            Rest();
        }
    }

    /// <summary>Lets time pass until a request has ended, and gives its result.</summary>
    public T Get<T>(IServerRequest<T> request)
    {
        Finish(request);
        return request.Result;
    }

    /// <summary>Lets time pass until an operation has ended well.</summary>
    public void Finish(IAsyncOperation operation)
    {
        for (var i = 0; i < 500 && !operation.IsCompleted; i++) Step(ShortFrame);
        Assert.True(operation.IsCompletedSuccessfully, $"{(operation as INamedContext)?.Name} is {operation.Status}: {operation.StatusText}");
    }

    /// <summary>Logs in, enters a world and loads it, without any screen: the main menu would do that by itself.</summary>
    /// <param name="name">The world's name; none for the one that the player is in.</param>
    public void EnterWorld(string? name = null)
    {
        Step();
        TavroAppRoot.AppTools!.StateManager.PopAll();
        Step();
        var login = Commands.Login();
        Finish(login);
        var address = name == null ? login.Result!.User!.RealmInfo!.WorldUrl : Get(Api.GetWorlds()).Objects!.Single(world => world.Name == name).Url;
        var world = Commands.LoginWorld("device", address, null);
        Finish(world);
        Finish(Commands.LoadGameData(world.Result!.WorldMap is { } map ? LoadMap(map) : null));
    }

    /// <summary>Fetches what the world's screens show, as the login screen does.</summary>
    public void LoadContent()
    {
        var loader = new RemoteResourcesLoader(TavroAppRoot.AppTools!, Resources, Api, Stage.Web, Get(Api.LoadAssetsManifest()).Objects ?? []);
        loader.Initialize();
        Finish(loader.CreateLoadingOperation(Root));
        Finish(Resources.LoadAndInitSharedResources());
        Finish(Resources.LoadAndInitGameResources());
    }

    /// <summary>Lets time pass until something is true, a minute at most.</summary>
    public void Until(Func<bool> isTrue, string what)
    {
        for (var i = 0; i < 600 && !isTrue(); i++) Step();
        Assert.True(isTrue(), $"It never comes to this: {what}. On the screen is {Screens.TopState?.Name ?? "nothing"}.\n{string.Join('\n', Errors)}");
    }

    /// <summary>Lets time pass until the player has such a screen before him, or such a part of one.</summary>
    public T Await<T>()
        where T : TavroAppStateBase
    {
        Until(() => Find() is { IsActive: true }, typeof(T).Name);
        return Find()!;

        T? Find() => Screens.TopState as T ?? (Screens.TopState as TavroAppState)?.SubstateManager.TopState as T;
    }

    /// <summary>Opens a screen and waits until it is before the player.</summary>
    public T Open<T>(params object?[] args)
        where T : TavroAppStateBase
    {
        Screens.PushState<T>(args);
        return Await<T>();
    }

    /// <summary>What shows a screen.</summary>
    public T View<T>()
        where T : Component => Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Get<T>()).Last(view => view != null)!;

    /// <summary>Clicks the middle of a widget, or whatever lies in front of it. Where something else was just clicked, a player looks first.</summary>
    public void Click(Component widget)
    {
        Point(widget);
        if (_clicked != widget.Host && Vector2.Distance(_clickedPlace, Stage.Input.Pointer) < 10) Step(0.5);
        (_clicked, _clickedPlace) = (widget.Host, Stage.Input.Pointer);
        Stage.Input.Press(MouseButton.Left);
        Step();
        Stage.Input.Release(MouseButton.Left);
        Step();
    }

    public void Point(Component widget)
    {
        var rect = widget.Host.Get<UiRect>()!;
        Stage.Input.MovePointer(rect.CenterOnCanvas * rect.Canvas!.PixelsPerUnit);
        Step();
    }

    /// <summary>Breaks both sockets, as a bad line would.</summary>
    public void CutSockets()
    {
        Servers.CutSockets();
        Assert.True(Patience.Sees(() => !Api.Sockets.Any(s => s.IsConnected)));
        Rest();
    }

    public void Dispose()
    {
        Stage.Dispose();
        Servers.Dispose();
        _folder.Dispose();
    }

    private IEnumerator LoadMap(RemoteResourceInfo map)
    {
        var loader = MapFileLoader.DownloadOrGetFromCache(map.Url, map.Hash, World);
        loader.Start(Root);
        yield return loader;
        World.Map.AddLand(loader.Result!.Tiles.Values);
    }

    private void Rest()
    {
        var start = Stopwatch.GetTimestamp();
        var wait = new SpinWait();

        bool isAtRest;

        // Answers come within a fraction of a millisecond; who still waits then leaves the processor to the other games.
        while (!(isAtRest = IsAtRest()) && Stopwatch.GetElapsedTime(start) < Patience.Longest) wait.SpinOnce(sleep1Threshold: 40);
        Assert.True(isAtRest, $"""
            The game does not come to rest. Web requests under way: {Stage.Web.UnderWay}, answers are read: {Api.Deserializator is not { IsIdle: false }},
            sockets have more to tell: {Api.Sockets.Any(s => s.IsWaiting)}, servers are at rest: {Servers.IsIdle}.
            {string.Join('\n', Errors)}
            """);
    }

    private bool IsAtRest()
    {
        if (Stage.Web.UnderWay > Held() || Resources.IsReading || Api.Deserializator is { IsIdle: false } || !Servers.IsIdle) return false;
        // What has come is handled in the game's next frame, for which no time need pass.
        if (!_threads.IsWaiting && Api.Deserializator is not { IsWaiting: true } && !Api.Sockets.Any(s => s.IsWaiting)) return true;
        Stage.Frame(0);
        return false;
    }
}
