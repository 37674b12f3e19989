/*
 * Reads and writes JSON containers around an inner kind: arrays, objects keyed by enumeration
 * names, and objects with a single member. JsonKind.Read calls ReadValue only when there is a
 * value, so null, "null" and an empty string become Missing before that. Each ReadValue has to
 * leave the reader on the last token of its container, because the caller's own walk goes on from
 * there.
 */
using System.Text;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>An array whose null elements become what <paramref name="hole"/> makes, or are left out when it is none.</summary>
internal sealed class ArrayKind<T>(JsonKind<T> item, Func<T>? hole) : JsonKind<T[]?>(null)
{
    public override void Write(Utf8JsonWriter json, T[]? value)
    {
        json.WriteStartArray();
        foreach (var element in value ?? []) item.Write(json, element);

        json.WriteEndArray();
    }

    protected override T[]? ReadValue(ref Utf8JsonReader json)
    {
        if (!json.EntersArray()) return [];

        List<T> values = [];
        while (json.NextElement())
        {
            // With a hole that makes 0, [1, null, ""] is read as [1, 0]: null keeps its place,
            // while an empty string is dropped.
            if (json.HasValue()) values.Add(item.Read(ref json));
            else if (hole != null && !json.IsEmptyText()) values.Add(hole());
        }

        return [.. values];
    }
}

internal sealed class TableKind<TKey, T>(JsonKind<T> item) : JsonKind<T[]?>(null)
    where TKey : struct, Enum
{
    public override void Write(Utf8JsonWriter json, T[]? value)
    {
        json.WriteStartObject();
        // The shorter of array and enumeration sets the end, so a null array is written as {}.
        for (var i = 0; i < Math.Min(value?.Length ?? 0, EnumNames<TKey>.Count); i++) item.WriteMember(json, EnumNames<TKey>.NameOf(i), value![i]);

        json.WriteEndObject();
    }

    public void Fill(ref Utf8JsonReader json, scoped Span<T> table)
    {
        // Names that do not come keep this default. The span needs a place for each name of the
        // enumeration, as indices run up to Count - 1.
        table.Fill(item.Missing);
        if (!json.EntersObject()) return;

        while (json.NextMember())
        {
            // The index is taken while the reader is still on the name; the next Read moves to the
            // value.
            var index = EnumNames<TKey>.IndexOf(json.Scalar());
            json.Read();
            if (index < 0) json.Skip();
            else table[index] = item.Read(ref json);
        }
    }

    protected override T[]? ReadValue(ref Utf8JsonReader json)
    {
        var table = new T[EnumNames<TKey>.Count];
        Fill(ref json, table);
        return table;
    }
}

/// <summary>A value that is sent as the only member of an object.</summary>
internal sealed class MemberKind<T>(string name, JsonKind<T> kind) : JsonKind<T>(kind.Missing)
{
    public override void Write(Utf8JsonWriter json, T value)
    {
        json.WriteStartObject();
        // A value that the inner kind counts as absent leaves {}, which is read back as Missing.
        kind.WriteMember(json, Encoding.UTF8.GetBytes(name), value);
        json.WriteEndObject();
    }

    protected override T ReadValue(ref Utf8JsonReader json)
    {
        var value = Missing;
        if (!json.EntersObject()) return value;

        while (json.NextMember())
        {
            var isFound = json.ValueTextEquals(name);
            json.Read();
            if (isFound) value = kind.Read(ref json);
            else json.Skip();
        }

        return value;
    }
}
