/*
 * Gives read-only access to collections: an interface for lookup by key, and two struct wrappers
 * that keep a reference to the list or array they are given. Nothing is copied, so later changes
 * to the source show through the wrapper.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.GameCommon.Foundation;

/// <summary>A collection whose values are found by a key that is part of them.</summary>
public interface IReadOnlyCollection<TKey, TValue> : IReadOnlyCollection<TValue>
{
    TValue this[TKey key] { get; }

    TValue? GetValue(TKey key);

    bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue result);

    bool ContainsKey(TKey key);
}

/// <summary>A live view of a list.</summary>
public readonly struct ReadOnlyList<T>(List<T> data) : IReadOnlyList<T>
{
    private readonly List<T> _data = data;

    public T this[int index] => _data[index];

    public int Count => _data.Count;

    /// <summary>
    /// The list's own struct enumerator lets foreach on the wrapper run without an allocation; the
    /// interface versions below box it. Changing the list during the loop makes the next step
    /// throw.
    /// </summary>
    public List<T>.Enumerator GetEnumerator() => _data.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => _data.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _data.GetEnumerator();
}

/// <summary>A live view of an array.</summary>
public readonly struct ReadOnlyArray<T>(T[] data) : IReadOnlyList<T>
{
    private readonly T[] _data = data;

    public T this[int index] => _data[index];

    public int Count => _data.Length;

    public ReadOnlySpan<T>.Enumerator GetEnumerator() => new ReadOnlySpan<T>(_data).GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => ((IEnumerable<T>)_data).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _data.GetEnumerator();
}
