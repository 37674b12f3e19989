namespace Brindlemor.Tests;

/// <summary>Finds out whether work that is done again and again leaves something to the garbage collector.</summary>
internal static class Leftovers
{
    private const int Rounds = 20;

    /// <summary>The bytes that some rounds leave, after others that fill what is kept.</summary>
    public static long Of(Action round)
    {
        for (var i = 0; i < Rounds; i++) round();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Rounds; i++) round();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
