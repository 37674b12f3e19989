using System.Buffers;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>One kind of value on the wire: how it is read and written, and what a missing or unreadable one becomes.</summary>
public abstract class JsonKind<T>(T missing)
{
    public T Missing { get; } = missing;

    /// <summary>Reads a text that holds this value and nothing else. It is never mended: in a kept file, a letter that went bad has to be noticed.</summary>
    public T Parse(ReadOnlySpan<byte> text)
    {
        var json = JsonText.Open(text);
        var value = Read(ref json);
        json.Read();
        return value;
    }

    /// <summary>Reads the value at which the reader stands, and leaves the reader at its last token.</summary>
    public T Read(ref Utf8JsonReader json) => json.HasValue() ? ReadValue(ref json) : Missing;

    public abstract void Write(Utf8JsonWriter json, T value);

    public byte[] ToUtf8(T value)
    {
        var text = new ArrayBufferWriter<byte>();
        using (var json = JsonText.Write(text)) Write(json, value);

        return text.WrittenSpan.ToArray();
    }

    /// <summary>An array of such values; a null one keeps its place.</summary>
    public JsonKind<T[]?> Array() => new ArrayKind<T>(this, () => Missing);

    /// <summary>An object with one value for each name of an enumeration, held as an array indexed by its members.</summary>
    public JsonKind<T[]?> By<TKey>()
        where TKey : struct, Enum => new TableKind<TKey, T>(this);

    /// <summary>An object in which this value is the member of the given name.</summary>
    public JsonKind<T> In(string name) => new MemberKind<T>(name, this);

    internal void WriteMember(Utf8JsonWriter json, ReadOnlySpan<byte> name, T value)
    {
        if (IsAbsent(value)) return;

        json.WritePropertyName(name);
        Write(json, value);
    }

    protected abstract T ReadValue(ref Utf8JsonReader json);

    /// <summary>Whether a record leaves the member out instead of writing this value.</summary>
    protected virtual bool IsAbsent(T value) => value == null;
}
