namespace Brindlemor.GameCommon.Foundation;

public static class ArrayExtensions
{
    /// <summary>The entry of a table that may be absent or shorter than expected: null, 0 or empty where it has none.</summary>
    public static T? At<T>(this T[]? table, int index) =>
        table != null && (uint)index < (uint)table.Length ? table[index] : default;
}
