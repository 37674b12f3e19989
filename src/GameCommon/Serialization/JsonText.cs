using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>What all kinds of values share: opening a text, walking through it, and the escapes of strings.</summary>
internal static class JsonText
{
    private const int MaxLength = 64 << 20;

    private static readonly JsonReaderOptions ReaderOptions = new() { MaxDepth = 64 };
    private static readonly JsonWriterOptions WriterOptions = new() { SkipValidation = true };

    public static ReadOnlySpan<byte> ByteOrderMark => [0xEF, 0xBB, 0xBF];

    /// <summary>Starts reading, at the first token.</summary>
    public static Utf8JsonReader Open(ReadOnlySpan<byte> text)
    {
        if (text.Length > MaxLength) throw new JsonException($"The text has {text.Length} bytes; at most {MaxLength} are read");

        var json = new Utf8JsonReader(text.TrimStart(ByteOrderMark), ReaderOptions);
        json.Read();
        return json;
    }

    public static Utf8JsonWriter Write(IBufferWriter<byte> text) => new(text, WriterOptions);

    /// <summary>
    /// Writes the strings of a text anew as strict readers want them: many servers put a backslash before characters that need none, which
    /// then stand for themselves, or leave line breaks as they are. None if that changes nothing.
    /// </summary>
    public static byte[]? Mend(ReadOnlySpan<byte> text)
    {
        using var result = new MemoryStream(text.Length);
        var isInString = false;
        for (var i = 0; i < text.Length; i++)
        {
            if (isInString && text[i] == '\\' && i + 1 < text.Length)
            {
                if ("\"\\/bfnrtu"u8.Contains(text[i + 1])) result.Write(text.Slice(i++, 2));
                continue;
            }

            if (text[i] == '"') isInString = !isInString;
            if (isInString && text[i] < ' ') result.Write(Encoding.ASCII.GetBytes($"\\u{text[i]:x4}"));
            else result.WriteByte(text[i]);
        }

        return result.ToArray() is var mended && text.SequenceEqual(mended) ? null : mended;
    }

    /// <summary>Escapes what cannot stand in a JSON string as it is, and the slash, which the servers expect escaped.</summary>
    public static string Escape(string text)
    {
        var result = new StringBuilder(text.Length);
        foreach (var c in text)
        {
            _ = c switch
            {
                '"' or '/' or '\\' => result.Append('\\').Append(c),
                '\b' => result.Append("\\b"),
                '\t' => result.Append("\\t"),
                '\n' => result.Append("\\n"),
                '\f' => result.Append("\\f"),
                '\r' => result.Append("\\r"),
                < ' ' => result.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"),
                _ => result.Append(c),
            };
        }

        return result.ToString();
    }

    /// <summary>Decodes the escapes of a text; one that is not known vanishes with its character.</summary>
    public static string Unescape(string text) => text.Contains('\\') ? Unescape(text, decodesUnicode: false) : text;

    /// <summary>Null, its spelling as a string and the empty string all mean that there is no value.</summary>
    public static bool HasValue(this ref Utf8JsonReader json) => json.TokenType switch
    {
        JsonTokenType.Null => false,
        JsonTokenType.String => !json.ValueSpan.IsEmpty && !json.ValueSpan.SequenceEqual("null"u8),
        _ => true,
    };

    public static bool IsEmptyText(this ref Utf8JsonReader json) => json.TokenType == JsonTokenType.String && json.ValueSpan.IsEmpty;

    /// <summary>Whether an object starts here. Anything else has no members and is passed over.</summary>
    public static bool EntersObject(this ref Utf8JsonReader json)
    {
        if (json.TokenType == JsonTokenType.StartObject) return true;

        json.Skip();
        return false;
    }

    /// <summary>Moves from the start of an object, or from the last token of a member, to the next member's name.</summary>
    public static bool NextMember(this ref Utf8JsonReader json) => json.Read() && json.TokenType == JsonTokenType.PropertyName;

    /// <summary>Whether a list starts here. Arrays with gaps may come as objects with numbers for names.</summary>
    public static bool EntersArray(this ref Utf8JsonReader json) =>
        json.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject;

    /// <summary>Moves from the start of a list, or from the last token of an element, to the next element.</summary>
    public static bool NextElement(this ref Utf8JsonReader json)
    {
        json.Read();
        if (json.TokenType == JsonTokenType.PropertyName) json.Read();

        return json.TokenType is not (JsonTokenType.EndArray or JsonTokenType.EndObject);
    }

    /// <summary>The text of a name or of a single value; objects and arrays have none and are passed over.</summary>
    public static ReadOnlySpan<byte> Scalar(this ref Utf8JsonReader json)
    {
        if (json.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray)
        {
            json.Skip();
            return [];
        }

        return json.ValueIsEscaped ? Encoding.UTF8.GetBytes(json.Text()) : json.ValueSpan;
    }

    public static string Text(this ref Utf8JsonReader json)
    {
        if (json.TokenType is not (JsonTokenType.String or JsonTokenType.PropertyName)) return Encoding.UTF8.GetString(json.Scalar());

        try
        {
            return json.GetString()!;
        }
        catch (InvalidOperationException)
        {
            // Half a surrogate pair, from a text cut in the middle of a character, must not cost the whole answer.
            var text = Unescape(Encoding.UTF8.GetString(json.ValueSpan), decodesUnicode: true);
            return Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text));
        }
    }

    private static string Unescape(string text, bool decodesUnicode)
    {
        var result = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] != '\\' || i == text.Length - 1)
            {
                result.Append(text[i]);
                continue;
            }

            i++;
            _ = text[i] switch
            {
                '"' or '/' or '\\' => result.Append(text[i]),
                'b' => result.Append('\b'),
                'f' => result.Append('\f'),
                'n' => result.Append('\n'),
                'r' => result.Append('\r'),
                't' => result.Append('\t'),
                'u' when decodesUnicode => result.Append((char)Convert.ToUInt16(text.Substring(i + 1, 4), 16)),
                _ => result,
            };
            if (decodesUnicode && text[i] == 'u') i += 4;
        }

        return result.ToString();
    }
}
