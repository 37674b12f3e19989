using System.Collections;

namespace Brindlemor.GameCommon.Economy;

/// <summary>
/// An immutable vector of resource amounts: a price, a stock, an income. The default value is the empty vector.
/// </summary>
public readonly struct ResourceArray : IReadOnlyList<ResourceValue>, IEquatable<ResourceArray>
{
    private readonly ResourceValue[]? _resources;

    /// <summary>Merges repeated types into their first entry and drops what ends below 1.</summary>
    public ResourceArray(params ReadOnlySpan<ResourceValue> entries)
        : this(Merge(entries))
    {
    }

    private ResourceArray(List<ResourceValue> entries)
        : this(entries.Count == 0 ? null : entries.ToArray())
    {
    }

    private ResourceArray(ResourceValue[]? entries)
    {
        _resources = entries;
        foreach (var entry in entries ?? []) SumOfStorageResources += entry.IsStorable ? entry.Value : 0;
    }

    public int SumOfStorageResources { get; }
    public int Count => _resources?.Length ?? 0;
    public bool IsEmpty => Count == 0;
    public int Boosters => this[ResourceTypeId.Quilnite];

    public ResourceValue this[int index] => ToArray()[index];

    public int this[ResourceTypeId type]
    {
        get
        {
            foreach (var entry in ToArray())
            {
                if (entry.Type == type) return entry.Value;
            }

            return 0;
        }
    }

    public static ResourceArray operator +(ResourceArray left, ResourceArray right)
    {
        if (right.IsEmpty) return left;

        List<ResourceValue> sum = [.. left.ToArray()];
        foreach (var entry in right.ToArray())
        {
            var index = sum.FindIndex(held => held.Type == entry.Type);
            if (index < 0) sum.Add(entry);
            else sum[index] = entry with { Value = sum[index].Value + entry.Value };
        }

        return new(sum);
    }

    /// <summary>Takes away what is there: nothing goes below zero, and used up types leave the vector.</summary>
    public static ResourceArray operator -(ResourceArray left, ResourceArray right)
    {
        List<ResourceValue> rest = [.. left.ToArray()];
        foreach (var entry in right.ToArray())
        {
            var index = rest.FindIndex(held => held.Type == entry.Type);
            if (index < 0) continue;

            var value = rest[index].Value - entry.Value;
            if (value < 1) rest.RemoveAt(index);
            else rest[index] = entry with { Value = value };
        }

        return new(rest);
    }

    /// <summary>Scales each amount by itself, rounded; amounts that round to 0 keep their place.</summary>
    public static ResourceArray operator *(ResourceArray left, float factor)
    {
        if (left.IsEmpty || !(factor > 0)) return default;

        return new(Array.ConvertAll(left.ToArray(), entry => entry with { Value = (int)((entry.Value * factor) + 0.5f) }));
    }

    public static bool operator ==(ResourceArray left, ResourceArray right) => left.Equals(right);

    public static bool operator !=(ResourceArray left, ResourceArray right) => !left.Equals(right);

    /// <summary>Whether this stock covers the price.</summary>
    public bool IsGreater(ResourceArray price)
    {
        foreach (var entry in price.ToArray())
        {
            if (this[entry.Type] < entry.Value) return false;
        }

        return true;
    }

    /// <summary>
    /// The part that fits when storable amounts may add up to at most <paramref name="upperBound"/>. The last entries are served first.
    /// </summary>
    public ResourceArray CalculateResourcesExcess(int upperBound)
    {
        var room = Math.Max(upperBound, 0);
        var taken = new ResourceValue[Count];
        for (var i = taken.Length - 1; i >= 0; i--)
        {
            taken[i] = this[i];
            if (taken[i].IsStorable)
            {
                taken[i] = taken[i] with { Value = Math.Min(room, taken[i].Value) };
                room -= taken[i].Value;
            }
        }

        return new(taken.AsSpan());
    }

    /// <summary>The entries themselves, not a copy: nobody may change them.</summary>
    public ResourceValue[] ToArray() => _resources ?? [];

    public ArraySegment<ResourceValue>.Enumerator GetEnumerator() => new ArraySegment<ResourceValue>(ToArray()).GetEnumerator();

    IEnumerator<ResourceValue> IEnumerable<ResourceValue>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Equal when both hold the same amount of every type; an amount of 0 equals a missing one.</summary>
    public bool Equals(ResourceArray other) => Matches(other) && other.Matches(this);

    public override bool Equals(object? obj) => obj is ResourceArray other && Equals(other);

    public override int GetHashCode()
    {
        var hash = 0;
        foreach (var entry in ToArray()) hash += entry.Value == 0 ? 0 : HashCode.Combine(entry.Type, entry.Value);
        return hash;
    }

    public override string ToString() => string.Join(", ", ToArray().Select(entry => $"{entry.Type} {entry.Value}"));

    private bool Matches(ResourceArray other)
    {
        foreach (var entry in other.ToArray())
        {
            if (this[entry.Type] != entry.Value) return false;
        }

        return true;
    }

    private static List<ResourceValue> Merge(ReadOnlySpan<ResourceValue> entries)
    {
        List<ResourceValue> merged = new(entries.Length);
        foreach (var entry in entries)
        {
            var index = merged.FindIndex(held => held.Type == entry.Type);
            var value = entry.Value + (index < 0 ? 0 : merged[index].Value);
            if (index < 0 && value > 0) merged.Add(entry);
            else if (index >= 0 && value > 0) merged[index] = entry with { Value = value };
            else if (index >= 0) merged.RemoveAt(index);
        }

        return merged;
    }
}
