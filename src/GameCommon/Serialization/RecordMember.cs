/*
 * Moves single members between JSON and a record. RecordFormat finds a member by its UTF-8 name,
 * then calls Read if it came or Reset if it did not. Property members go through accessor
 * delegates, ClassMember for classes and ValueMember for structs; ListMember feeds a container,
 * and PartMember passes on to a member of an inner object.
 */
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>One member of a record. Records are passed by reference because some are values.</summary>
internal abstract class RecordMember<T>(byte[] name)
{
    public readonly byte[] Name = name;

    public abstract void Read(ref Utf8JsonReader json, ref T record);

    public abstract void Reset(ref T record);

    public abstract void Write(Utf8JsonWriter json, ref T record);
}

internal sealed class ClassMember<T, TValue>(string name, JsonKind<TValue> kind, PropertyInfo property)
    : RecordMember<T>(Encoding.UTF8.GetBytes(name))
{
    /// <summary>
    /// The delegates are bound once here, which spares a reflection call per record. The property
    /// needs both a getter and a setter, or construction fails.
    /// </summary>
    private readonly Func<T, TValue> _get = property.GetMethod!.CreateDelegate<Func<T, TValue>>();
    private readonly Action<T, TValue> _set = property.SetMethod!.CreateDelegate<Action<T, TValue>>();

    public override void Read(ref Utf8JsonReader json, ref T record) => _set(record, kind.Read(ref json));

    public override void Reset(ref T record) => _set(record, kind.Missing);

    /// <summary>
    /// WriteMember leaves the member out when its kind counts the value as absent, such as null.
    /// </summary>
    public override void Write(Utf8JsonWriter json, ref T record) => kind.WriteMember(json, Name, _get(record));
}

internal sealed class ValueMember<T, TValue>(string name, JsonKind<TValue> kind, PropertyInfo property)
    : RecordMember<T>(Encoding.UTF8.GetBytes(name))
{
    private readonly Getter _get = property.GetMethod!.CreateDelegate<Getter>();
    private readonly Setter _set = property.SetMethod!.CreateDelegate<Setter>();

    /// <summary>
    /// Accessors of a struct take the record by reference, which Func and Action cannot express.
    /// With a copy, the setter's change would be lost.
    /// </summary>
    private delegate TValue Getter(ref T record);

    private delegate void Setter(ref T record, TValue value);

    public override void Read(ref Utf8JsonReader json, ref T record) => _set(ref record, kind.Read(ref json));

    public override void Reset(ref T record) => _set(ref record, kind.Missing);

    public override void Write(Utf8JsonWriter json, ref T record) => kind.WriteMember(json, Name, _get(ref record));
}

internal sealed class ListMember<T, TItem>(string name, RecordFormat<TItem> item, Action<T, TItem> add, Func<T, IEnumerable<TItem>> items)
    : RecordMember<T>(Encoding.UTF8.GetBytes(name))
{
    public override void Read(ref Utf8JsonReader json, ref T record)
    {
        // Anything but a list is a single token here, so the reader already stands at its end.
        if (!json.EntersArray()) return;

        try
        {
            while (json.NextElement())
            {
                // Null and empty elements never reach the container.
                if (json.HasValue()) add(record, item.Read(ref json)!);
            }
        }
        catch (ArgumentException error)
        {
            // Puts the list's name before the message, so an error in a nested list names each
            // list on the way.
            throw new ArgumentException($"\"{name}\": {error.Message}", error);
        }
    }

    /// <summary>
    /// Nothing to reset: RecordFormat has just created the record, and its container stays as it
    /// was made.
    /// </summary>
    public override void Reset(ref T record)
    {
    }

    public override void Write(Utf8JsonWriter json, ref T record)
    {
        json.WriteStartArray(Name);
        foreach (var element in items(record)) item.Write(json, element);

        json.WriteEndArray();
    }
}

/// <summary>A member of a part of the record.</summary>
internal sealed class PartMember<T, TPart>(Func<T, TPart> part, RecordMember<TPart> member) : RecordMember<T>(member.Name)
{
    public override void Read(ref Utf8JsonReader json, ref T record)
    {
        // The part has to be an object that the new record already holds. Nothing here creates
        // one, and a struct would be filled as a copy and lost.
        var target = part(record);
        member.Read(ref json, ref target);
    }

    public override void Reset(ref T record)
    {
        var target = part(record);
        member.Reset(ref target);
    }

    public override void Write(Utf8JsonWriter json, ref T record)
    {
        var target = part(record);
        member.Write(json, ref target);
    }
}
