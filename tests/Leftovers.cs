namespace Brindlemor.Tests;

/// <summary>Finds out whether work that is done again and again leaves something to the garbage collector.</summary>
internal static class Leftovers
{
    private const int Rounds = 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>The bytes that some rounds leave. Code leaves more until the runtime has optimised it, which it may put off while others run.</summary>
    public static long Of(Action round)
    {
        var began = TimeProvider.System.GetTimestamp();
        while (true)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Rounds; i++) round();
            var left = GC.GetAllocatedBytesForCurrentThread() - before;
            if (left == 0 || TimeProvider.System.GetElapsedTime(began) > Patience) return left;
        }
    }
}
