using System.Diagnostics;
using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.App;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.ServerApi;
using Brindlemor.LocalServer;

namespace Brindlemor.Benchmarks.Map;

/// <summary>
/// The real game with its servers: from its start to the living map, and then along a fixed way over the land, beside the bare picture of
/// the same view. Each visit has a process of its own, as for players; the first one founds the world and fetches the content.
/// </summary>
internal static class MapBenchmark
{
    private const string FolderVariable = "BRINDLEMOR_VISIT";
    private const float FrameTime = 1 / 60f;

    public static void Run()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is { } visited)
        {
            Visit(visited);
            return;
        }
        var folder = Directory.CreateTempSubdirectory("brindlemor").FullName;
        try
        {
            foreach (var what in new[] { "First visit", "Next visit" })
            {
                Console.WriteLine(what);
                var start = new ProcessStartInfo(Environment.ProcessPath!, [typeof(MapBenchmark).Assembly.Location, "map"]);
                if (!Path.GetFileNameWithoutExtension(Environment.ProcessPath!).Equals("dotnet", StringComparison.Ordinal)) start.ArgumentList.RemoveAt(0);
                start.Environment[FolderVariable] = folder;
                using var visit = Process.Start(start)!;
                visit.WaitForExit();
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void Visit(string folder)
    {
        using var servers = LocalServers.Start(new LocalServerOptions
        {
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "server"),
            WorldFolder = Path.Combine(folder, "world"),
            Random = new Random(1),
        });
        using var stage = new Stage(TimeProvider.System, new Random(1), Folders.Below(Path.Combine(folder, "game")));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Map");
        stage.Scenes.Active.Add("AppRoot").Add(new AppRoot { Settings = ServerSettings.Load().At(servers.Address.AbsoluteUri) });
        TavroAppRoot.AppTools!.UserSettings.SetValue(MainMenuState.UserAgreementSettingKey, true);

        var controller = WaitForMap(stage, window);
        Console.WriteLine($"  {(TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s from the start of the process to the living map");

        for (var i = 0; i < 120; i++) window.Frame(FrameTime);
        var map = controller.View;
        var land = map.ObjectsTransform.Parent!.Parent!;
        var camera = stage.Cameras.First(camera => camera.Host.Tag == "MainCamera");
        var bare = new BareProgram(land, camera, camera.Host.Parent!.GetInChildren<Light>());
        Console.WriteLine($"  {bare.Instances} instances with {bare.Triangles} triangles are in view");
        FrameRace.Run("still", () => window.Frame(FrameTime), bare.Frame);

        var (home, way) = (map.Offset, 0f);
        Action scroll = () =>
        {
            way += 0.02f;
            map.Offset = home + 4 * new Vector2(MathF.Sin(way), 1 - MathF.Cos(way));
            controller.UpdateMapView();
            window.Frame(FrameTime);
        };
        FrameRace.Run("scrolling", scroll, bare.Frame);
        controller.SetCameraDistance(GameController.MaximumCameraDistance);
        FrameRace.Run("scrolling, zoomed out", scroll, bare.Frame);
        Console.WriteLine($"  {Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000} MB of memory at most");
    }

    private static GameMapController WaitForMap(Stage stage, Window window)
    {
        var (start, last) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        while (true)
        {
            var now = Stopwatch.GetTimestamp();
            if (Stopwatch.GetElapsedTime(start, now).TotalMinutes > 1) throw new TimeoutException("The game does not come to its map");
            window.Frame((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            if (TavroAppRoot.AppTools!.StateManager.ActiveState is GameMapState { ActiveSubstate: GameMapController { IsActive: true } controller } && !window.IsLoadingPictures) return controller;
        }
    }
}
