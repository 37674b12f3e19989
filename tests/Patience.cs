namespace Brindlemor.Tests;

/// <summary>Waits for what other threads and programs do. Only a test that fails waits to the end, so this is long enough for the busiest machine.</summary>
internal static class Patience
{
    public static readonly TimeSpan Longest = TimeSpan.FromMinutes(1);

    /// <summary>Whether something has become true.</summary>
    public static bool Sees(Func<bool> isTrue) => SpinWait.SpinUntil(isTrue, Longest);
}
