namespace Brindlemor.GameCommon.Foundation;

public static class Utility
{
    /// <summary>The number of named members: the length of a table with one slot for each.</summary>
    public static int GetEnumLength(Type enumType) => Enum.GetNames(enumType).Length;

    /// <summary>An argument list in one line, for logs.</summary>
    public static string GetObjectArrayInfo(object?[]? objects) =>
        string.Join(", ", (objects ?? []).Select(item => item == null ? "null" : $"{item.GetType().Name}={item}"));
}
