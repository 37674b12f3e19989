using System.Text;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The members of an enumeration in the order of their values, found by name without making a string.</summary>
internal static class EnumNames<T>
    where T : struct, Enum
{
    public static readonly T[] Values = Enum.GetValues<T>();

    private static readonly byte[][] Names = Array.ConvertAll(Values, value => Encoding.UTF8.GetBytes(value.ToString()));

    public static int Count => Names.Length;

    public static ReadOnlySpan<byte> NameOf(int index) => Names[index];

    public static int IndexOf(ReadOnlySpan<byte> name)
    {
        var names = Names;
        for (var i = 0; i < names.Length; i++)
        {
            if (name.SequenceEqual(names[i])) return i;
        }

        return -1;
    }
}
