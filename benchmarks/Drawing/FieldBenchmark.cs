using System.Diagnostics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>Times the engine and a bare program in turns, so that whatever else the machine does slows both.</summary>
internal static class FieldBenchmark
{
    private const int Turns = 40, FramesPerTurn = 10;

    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Field");
        window.Frame(0);
        Console.WriteLine($"First frame {(TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start of the process");
        var realm = SampleRealm.Build(stage);
        foreach (var isLit in new[] { false, true })
        {
            realm.Sun.IsEnabled = isLit;
            realm.Root.Position = default;
            var bare = new BareProgram(realm, isLit);
            if (!isLit) Console.WriteLine($"{realm.Root.GetAllInChildren<MeshPart>().Count()} instances, of which {bare.Instances} with {bare.Triangles} triangles are in view");

            var step = 0f;
            Console.WriteLine(isLit ? "Light and fog" : "Flat colour");
            Compare("still", () => window.Frame(1 / 60f), bare.Frame);
            Compare("scrolling", () =>
            {
                realm.Root.Position = new(MathF.Sin(step += 0.02f), 0, 0);
                window.Frame(1 / 60f);
            }, bare.Frame);
        }
    }

    private static void Compare(string what, Action ours, Action bare)
    {
        List<double> oursTook = [], bareTook = [];
        Time(ours, []);
        Time(bare, []);
        var warm = new List<double>(FramesPerTurn);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        Time(ours, warm);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        for (var i = 0; i < Turns; i++)
        {
            Time(ours, oursTook);
            Time(bare, bareTook);
        }
        oursTook.Sort();
        bareTook.Sort();
        double median = oursTook[oursTook.Count / 2], bareMedian = bareTook[bareTook.Count / 2];
        Console.WriteLine($"  {what}: median {median:0.00} ms, bare {bareMedian:0.00} ms: {median / bareMedian:0.00} x; 99 % within {oursTook[oursTook.Count * 99 / 100]:0.00} ms; {allocated / FramesPerTurn} bytes allocated a frame");
    }

    private static void Time(Action frame, List<double> times)
    {
        for (var i = 0; i < FramesPerTurn; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
