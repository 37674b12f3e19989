using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Numbers may also stand in a string, but only as plain decimals.</summary>
internal sealed class NumberKind<T>(NumberStyles style, T missing = default) : JsonKind<T>(missing)
    where T : struct, INumber<T>
{
    public override void Write(Utf8JsonWriter json, T value)
    {
        Span<byte> text = stackalloc byte[64];
        value.TryFormat(text, out var length, "0.########", CultureInfo.InvariantCulture);
        json.WriteRawValue(text[..length], skipInputValidation: true);
    }

    protected override T ReadValue(ref Utf8JsonReader json) =>
        T.TryParse(json.Scalar(), style, CultureInfo.InvariantCulture, out var value) && T.IsFinite(value) ? value : Missing;
}

/// <summary>Any word but "false" counts as true.</summary>
internal sealed class FlagKind(bool missing) : JsonKind<bool>(missing)
{
    public override void Write(Utf8JsonWriter json, bool value) => json.WriteBooleanValue(value);

    protected override bool ReadValue(ref Utf8JsonReader json) => json.TokenType switch
    {
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        _ => json.Text() is var text && text != "" && (!bool.TryParse(text, out var value) || value),
    };
}

/// <summary>The texts of answers are escaped once more inside their JSON strings; those of requests are not.</summary>
internal sealed class TextKind(bool escapedTwice) : JsonKind<string>("")
{
    public override void Write(Utf8JsonWriter json, string value)
    {
        var text = JsonText.Escape(escapedTwice ? value.Replace("\\", "\\\\", StringComparison.Ordinal) : value);
        json.WriteRawValue(Encoding.UTF8.GetBytes($"\"{text}\""), skipInputValidation: true);
    }

    protected override string ReadValue(ref Utf8JsonReader json) => escapedTwice ? JsonText.Unescape(json.Text()) : json.Text();
}

/// <summary>A member of an enumeration, by name. Servers may send its number, too.</summary>
internal sealed class NameKind<T>(T missing) : JsonKind<T>(missing)
    where T : struct, Enum
{
    public override void Write(Utf8JsonWriter json, T value) => json.WriteStringValue(value.ToString());

    protected override T ReadValue(ref Utf8JsonReader json)
    {
        var name = json.Scalar();
        var index = EnumNames<T>.IndexOf(name);
        if (index >= 0) return EnumNames<T>.Values[index];

        return Enum.TryParse<T>(Encoding.UTF8.GetString(name), out var value) && Enum.IsDefined(value) ? value : Missing;
    }
}
