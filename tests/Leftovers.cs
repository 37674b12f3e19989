namespace Brindlemor.Tests;

/// <summary>Finds out whether work that is done again and again leaves something to the garbage collector.</summary>
internal static class Leftovers
{
    private const int Rounds = 20;
    private const int Tries = 3;

    /// <summary>
    /// The bytes that some rounds leave, after others that fill what is kept. What is done in each round leaves them every time; an answer
    /// that happens to come meanwhile doesn't.
    /// </summary>
    public static long Of(Action round)
    {
        for (var i = 0; i < Rounds; i++) round();
        return Enumerable.Range(0, Tries).Min(_ => Measure(round));
    }

    private static long Measure(Action round)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Rounds; i++) round();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
