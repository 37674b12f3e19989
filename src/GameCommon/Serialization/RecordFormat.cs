using System.Collections;
using System.Diagnostics;
using System.Numerics;
using System.Text;
using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>
/// The members of one kind of record, in the order in which they are usually sent. A member fills the property of its own name with
/// the first letter upper-cased, unless another one is given. What a record lacks is reset, not kept.
/// </summary>
public sealed class RecordFormat<T> : JsonKind<T?>, IEnumerable<string>
{
    private RecordMember<T>[] _members = [];

    /// <param name="basis">Adds the members of the base class.</param>
    public RecordFormat(Action<RecordFormat<T>>? basis = null)
        : base(default) => basis?.Invoke(this);

    public void Add<TValue>(string name, JsonKind<TValue> kind, string? property = null)
    {
        property ??= char.ToUpperInvariant(name[0]) + name[1..];
        var target = typeof(T).GetProperty(property) ?? throw new ArgumentException($"{typeof(T).Name} has no property {property}");
        Add(typeof(T).IsValueType ? new ValueMember<T, TValue>(name, kind, target) : new ClassMember<T, TValue>(name, kind, target));
    }

    /// <summary>A list whose records go one by one into a container.</summary>
    public void Add<TItem>(string name, RecordFormat<TItem> item, Action<T, TItem> add, Func<T, IEnumerable<TItem>> items) =>
        Add(new ListMember<T, TItem>(name, item, add, items));

    /// <summary>The members of one of the record's parts, which are sent as members of the record itself.</summary>
    public void Add<TPart>(Func<T, TPart> part, RecordFormat<TPart> format)
    {
        foreach (var member in format._members) Add(new PartMember<T, TPart>(part, member));
    }

    /// <summary>An array without null elements.</summary>
    public JsonKind<T[]?> List() => new ArrayKind<T>(this!, null);

    /// <summary>An array whose places have a meaning: a null element becomes an empty record.</summary>
    public JsonKind<T[]?> Rows() => new ArrayKind<T>(this!, Create);

    public override void Write(Utf8JsonWriter json, T? value)
    {
        if (value == null)
        {
            json.WriteNullValue();
            return;
        }

        json.WriteStartObject();
        foreach (var member in _members) member.Write(json, ref value);

        json.WriteEndObject();
    }

    /// <summary>The names of the members.</summary>
    public IEnumerator<string> GetEnumerator() => _members.Select(member => Encoding.UTF8.GetString(member.Name)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override T ReadValue(ref Utf8JsonReader json)
    {
        var record = Activator.CreateInstance<T>();

        // A bit for each member that has not come.
        var missing = (1UL << _members.Length) - 1;
        if (json.EntersObject())
        {
            var next = 0;
            while (json.NextMember())
            {
                var index = IndexOf(json.Scalar(), next);
                json.Read();
                if (index < 0)
                {
                    json.Skip();
                    continue;
                }

                _members[index].Read(ref json, ref record);
                missing &= ~(1UL << index);
                next = index + 1;
            }
        }

        for (; missing != 0; missing &= missing - 1) _members[BitOperations.TrailingZeroCount(missing)].Reset(ref record);

        return record;
    }

    private T Create()
    {
        var json = JsonText.Open("{}"u8);
        return ReadValue(ref json);
    }

    private void Add(RecordMember<T> member)
    {
        Debug.Assert(_members.Length < 63, "One number has a bit for each member");
        _members = [.. _members, member];
    }

    /// <summary>Records are usually sent in one order, so the search starts where the last member was found.</summary>
    private int IndexOf(ReadOnlySpan<byte> name, int next)
    {
        var members = _members;
        for (var i = next; i < members.Length; i++)
        {
            if (name.SequenceEqual(members[i].Name)) return i;
        }

        for (var i = 0; i < next; i++)
        {
            if (name.SequenceEqual(members[i].Name)) return i;
        }

        return -1;
    }
}
