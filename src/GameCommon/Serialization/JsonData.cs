using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>
/// An object whose members are asked for by name: the data of an event, the arguments of a request. Each question walks through the
/// text, so it is meant for small ones.
/// </summary>
public readonly struct JsonData(ReadOnlyMemory<byte> text)
{
    private readonly ReadOnlyMemory<byte> _text = text.TrimStart(JsonText.ByteOrderMark);

    /// <summary>False for what stands for a missing member.</summary>
    public bool Exists => !_text.IsEmpty;

    /// <summary>Reads the whole as one value.</summary>
    public T Read<T>(JsonKind<T> kind) => Exists ? kind.Parse(_text.Span) : kind.Missing;

    public T Read<T>(string name, JsonKind<T> kind) => Member(name).Read(kind);

    public JsonData Member(string name)
    {
        if (!Exists) return default;

        try
        {
            return Find(name);
        }
        catch (JsonException) when (JsonText.Mend(_text.Span) is { } mended)
        {
            return new JsonData(mended).Find(name);
        }
    }

    private JsonData Find(string name)
    {
        var json = JsonText.Open(_text.Span);
        if (!json.EntersObject()) return default;

        while (json.NextMember())
        {
            var isFound = json.ValueTextEquals(name);
            json.Read();
            var start = (int)json.TokenStartIndex;
            var isEmpty = json.IsEmptyText();
            json.Skip();
            if (isFound) return isEmpty ? default : new JsonData(_text[start..(int)json.BytesConsumed]);
        }

        return default;
    }
}
