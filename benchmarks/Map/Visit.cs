using System.Diagnostics;
using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.App;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer;

namespace Brindlemor.Benchmarks.Map;

/// <summary>
/// The real game with its servers, on the living map. Each visit has a process of its own, as for players; the first one founds the world,
/// fetches the content and takes the gift of the day. Files lie as the program lays them into the folder of a player.
/// </summary>
internal sealed class Visit : IDisposable
{
    public const string FolderVariable = "BRINDLEMOR_VISIT";

    private readonly Speaker _speaker;
    private readonly LocalServers _servers;

    /// <param name="clock">When the visit takes place.</param>
    public Visit(string folder, TimeProvider clock)
    {
        var folders = new Folders(Path.Combine(folder, "Brindlemor"), Path.Combine(folder, "cache", "Brindlemor"), folder);
        Stage = new Stage(clock, new Random(1), folders);
        Stage.Log.Written += static (level, text) =>
        {
            if (level == LogLevel.Error) Console.WriteLine(text);
        };
        // In the order of the game itself: the window opens while the servers start.
        var starting = Task.Run(() => LocalServers.Start(new LocalServerOptions
        {
            FirstWorld = "brindlemor",
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "server"),
            WorldFolder = Path.Combine(folders.Data, "world"),
            Clock = clock,
            Random = new Random(1),
        }));
        _speaker = new Speaker(Stage);
        Window = new Window(Stage, "Map");
        var settings = ServerSettings.Load();
        _servers = starting.GetAwaiter().GetResult();
        Stage.Scenes.Active.Add("AppRoot").Add(new AppRoot { Settings = settings.At(_servers.Address.AbsoluteUri) });
        TavroAppRoot.AppTools!.UserSettings.SetValue(MainMenuState.UserAgreementSettingKey, true);
        Controller = WaitForMap();
        if (GameInfo.Instance!.Player.DailyBonus.IsAvailable) TakeGift();
    }

    public Stage Stage { get; }
    public Window Window { get; }
    public GameMapController Controller { get; }

    /// <summary>Runs a benchmark again and again, each time in a process of its own, for which the player comes back to the same realm.</summary>
    public static void Repeat(string benchmark, int times, Action<Visit> visit)
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is { } visited)
        {
            using var game = new Visit(visited, TimeProvider.System);
            visit(game);
            return;
        }
        var folder = Directory.CreateTempSubdirectory("brindlemor").FullName;
        try
        {
            for (var i = 0; i < times; i++) OwnProcess.Run(benchmark, (FolderVariable, folder));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public void Dispose()
    {
        Stage.Dispose();
        Window.Dispose();
        _speaker.Dispose();
        _servers.Dispose();
    }

    private void TakeGift()
    {
        var request = TavroAppRoot.RootDependencyResolver!.Resolve<IServerApi>()!.CollectDailyBonus();
        while (!request.IsCompleted) Window.Frame(0);
    }

    private GameMapController WaitForMap()
    {
        var (start, last) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        while (true)
        {
            var now = Stopwatch.GetTimestamp();
            if (Stopwatch.GetElapsedTime(start, now).TotalMinutes > 1) throw new TimeoutException("The game does not come to its map");
            Window.Frame((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            // The gift of the day opens by itself.
            (TavroAppRoot.AppTools!.StateManager.ActiveState as DailyBonusDialog)?.Exit();
            if (TavroAppRoot.AppTools!.StateManager.ActiveState is GameMapState { ActiveSubstate: GameMapController { IsActive: true } controller }
                && !Window.IsLoadingPictures)
                return controller;
        }
    }
}
