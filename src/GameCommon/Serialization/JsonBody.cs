/*
 * Builds a JSON object as UTF-8 text, with members in the order of the Add calls. The typed
 * overloads pick a JsonKind and pass it to the generic Add, which has Begin write the name and
 * then writes the value. The buffer never holds the closing brace; ToUtf8 puts it on a copy, so
 * members can still be added afterwards.
 */
using System.Buffers;
using System.Text;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>An object written member by member: the arguments of a request, an answer, an event.</summary>
public sealed class JsonBody
{
    private readonly ArrayBufferWriter<byte> _text = new();

    public JsonBody Add(string name, bool value) => Add(name, JsonKinds.Flag, value);

    public JsonBody Add(string name, int value) => Add(name, JsonKinds.Int, value);

    public JsonBody Add(string name, long value) => Add(name, JsonKinds.Long, value);

    public JsonBody Add(string name, string value) => Add(name, JsonKinds.PlainText, value);

    public JsonBody Add<T>(string name, T value)
        where T : struct, Enum => Add(name, JsonKinds.NameOr(value), value);

    public JsonBody Add(string name, TileId value) => Add(name, JsonKinds.Cell, value);

    public JsonBody Add(string name, TileIdRect value) => Add(name, JsonKinds.CellRect, value);

    public JsonBody Add(string name, ResourceArray value) => Add(name, JsonKinds.Resources, value);

    public JsonBody Add(string name, UnitArray value) => Add(name, JsonKinds.Units, value);

    public JsonBody Add(string name, int[] value) => Add(name, JsonKinds.Int.Array(), value);

    public JsonBody Add(string name, TileId[]? value) => Add(name, JsonKinds.Cell.Array(), value);

    public JsonBody Add(string name, TileIdRect[]? value) => Add(name, JsonKinds.CellRect.Array(), value);

    public JsonBody Add(string name, BuildingResources[]? value) => Add(name, EconomyFormats.Collection.Array(), value);

    public JsonBody Add(string name, JsonBody value)
    {
        Begin(name);
        // This copies the text, so later additions to the inner body do not show up here.
        _text.Write(value.ToUtf8());
        return this;
    }

    public JsonBody Add<T>(string name, JsonKind<T> kind, T value)
    {
        Begin(name);
        // Disposing the writer on return flushes it into the buffer, where the next Begin expects
        // the value.
        using var json = JsonText.Write(_text);
        // Write is called directly, not WriteMember, so nothing is left out: a null array becomes
        // [].
        kind.Write(json, value);
        return this;
    }

    public byte[] ToUtf8() => _text.WrittenCount == 0 ? [.. "{}"u8] : [.. _text.WrittenSpan, (byte)'}'];

    public override string ToString() => Encoding.UTF8.GetString(ToUtf8());

    /// <summary>
    /// Two empty bodies added as a and b give {"a":{} and then ,"b":{}. The name is not escaped, so
    /// it must not need it.
    /// </summary>
    private void Begin(string name) => _text.Write(Encoding.UTF8.GetBytes($"{(_text.WrittenCount == 0 ? '{' : ',')}\"{name}\":"));
}
