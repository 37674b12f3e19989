namespace Brindlemor.GameCommon.Foundation;

public static class LyHash
{
    /// <summary>Mixes one more value into a running hash, byte by byte; the first call takes 0.</summary>
    public static int Hash(int hash, int value)
    {
        unchecked
        {
            hash = Mix(hash, (byte)value);
            hash = Mix(hash, (byte)(value >> 8));
            hash = Mix(hash, (byte)(value >> 16));
            return Mix(hash, value >> 24);
        }
    }

    private static int Mix(int hash, int value) => unchecked((hash * 1664525) + value + 1013904223);
}
