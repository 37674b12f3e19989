using System.Diagnostics;
using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Benchmarks.Map;

/// <summary>
/// What the land of the realm map costs beside its bare picture, without a game round it: at rest,
/// scrolled, and seen from as far away as the camera goes.
/// </summary>
internal static class LandBenchmark
{
    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Map");
        var map = new MapStage(stage);
        var sun = map.Content.GetInChildren<Light>()!;
        foreach (var distance in new[] { 8, 8.75f })
        {
            map.LookAt(SampleLand.Capital, distance);
            for (var i = 0; i < 5; i++) window.Frame(1 / 60f);
            var bare = new BareProgram(map.Content, map.Camera, sun);
            Console.WriteLine(
                $"From {distance}: {map.Content.GetAllInChildren<MeshPart>().Count()} instances, "
                + $"of which {bare.Instances} with {bare.Triangles} triangles are in view");
            FrameRace.Run("still", () => window.Frame(1 / 60f), bare.Frame);
            var way = 0f;
            FrameRace.Run("scrolling", () =>
            {
                map.Map.Offset = new Vector2(4 * MathF.Sin(way += 0.02f), 0);
                map.Map.UpdateView(map.Camera, releaseInvisibleTiles: true);
                window.Frame(1 / 60f);
            }, bare.Frame);
        }
        Console.WriteLine($"Peak memory {Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000} MB");
    }
}
