/*
 * Times two ways of drawing a frame in alternating turns of ten and prints their medians, their
 * slow ends and what the first one allocates. Run throws away a first turn of each, measures the
 * allocations in a turn of their own and then collects 400 times for each side.
 */
using System.Diagnostics;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>Lets two programs draw in turns, so that whatever else the machine does slows both.</summary>
internal static class FrameRace
{
    private const int Turns = 40, FramesPerTurn = 10;

    public static void Run(string what, Action ours, Action bare)
    {
        List<double> oursTook = [], bareTook = [];
        Time(ours, []);
        Time(bare, []);
        // Has room for the whole turn from the start, so the list doesn't grow while the bytes are
        // counted. The count covers the current thread alone.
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
        Console.WriteLine(
            $"  {what}: median {median:0.00} ms, bare {bareMedian:0.00} ms: {median / bareMedian:0.00} x; "
            + $"99 % within {Late(oursTook):0.00} ms, bare {Late(bareTook):0.00} ms; {allocated / FramesPerTurn} bytes allocated a frame");
    }

    /// <summary>
    /// Needs times in ascending order. Of 400 it takes the one at index 396, so three are slower.
    /// </summary>
    private static double Late(List<double> sorted) => sorted[sorted.Count * 99 / 100];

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
