/*
 * Measures the sample realm twice, in flat colours and then with light and fog, each time at rest
 * and while scrolling. Each round takes its own bare program, because that keeps the light and the
 * view it was made with, and FrameRace times it against the window's frames.
 */
using System.Diagnostics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>Times the engine and a bare program in turns, so that whatever else the machine does slows both.</summary>
internal static class FieldBenchmark
{
    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Field");
        // Drawn before the realm is built, so the time printed next covers the start of the
        // process and an empty frame.
        window.Frame(0);
        Console.WriteLine(
            $"First frame {(TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start of the process");
        var realm = SampleRealm.Build(stage);
        foreach (var isLit in new[] { false, true })
        {
            realm.Sun.IsEnabled = isLit;
            // The scrolling of the round before leaves the root off the origin, where the bare
            // program needs it.
            realm.Root.Position = default;
            var bare = new BareProgram(realm.Root, realm.Camera, isLit ? realm.Sun : null);
            if (!isLit)
                Console.WriteLine($"{realm.Root.GetAllInChildren<MeshPart>().Count()} instances, "
                    + $"of which {bare.Instances} with {bare.Triangles} triangles are in view");

            var step = 0f;
            Console.WriteLine(isLit ? "Light and fog" : "Flat colour");
            FrameRace.Run("still", () => window.Frame(1 / 60f), bare.Frame);
            FrameRace.Run("scrolling", () =>
            {
                // Swings one unit to either side; a full swing takes about 314 frames.
                realm.Root.Position = new(MathF.Sin(step += 0.02f), 0, 0);
                window.Frame(1 / 60f);
            }, bare.Frame);
        }
    }
}
