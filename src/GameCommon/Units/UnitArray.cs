/*
 * Holds the number of soldiers of each type as an immutable value, in an array indexed by type.
 * The constructor filters and sums its pairs, and subtraction goes through it too, so no count
 * falls below 0 and Count stays the sum of the entries. Equality and enumeration work on these
 * counts.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Units;

public readonly record struct UnitTypeCountPair(UnitTypeId Type, int Count);

/// <summary>Soldiers by type. It is enumerated by the types of which there is at least one, in ascending order.</summary>
public readonly struct UnitArray : IEnumerable<UnitTypeCountPair>, IEquatable<UnitArray>
{
    private static readonly int TypeCount = Utility.GetEnumLength(typeof(UnitTypeId));

    /// <summary>
    /// Null in a default value, for which the constructor never ran.
    /// </summary>
    private readonly int[]? _units;

    public UnitArray(params ReadOnlySpan<UnitTypeCountPair> pairs)
    {
        _units = new int[TypeCount];
        foreach (var pair in pairs)
        {
            // As uint, a negative type becomes a huge number, so one comparison rejects types
            // below and above the range.
            if (pair.Count <= 0 || (uint)pair.Type >= (uint)TypeCount) continue;

            // Pairs of the same type add up: 2 archers and 3 archers make 5.
            _units[(int)pair.Type] += pair.Count;
            Count += pair.Count;
        }
    }

    /// <summary>All soldiers together.</summary>
    public int Count { get; }

    public IEnumerable<UnitTypeId> Types
    {
        get
        {
            foreach (var pair in this) yield return pair.Type;
        }
    }

    public int this[UnitTypeId type] => _units.At((int)type);

    /// <summary>The soldiers of the type with this number, which may be none.</summary>
    public UnitTypeCountPair this[int index] => new((UnitTypeId)index, (_units ?? [])[index]);

    /// <summary>What is left of each type, none below 0.</summary>
    public static UnitArray operator -(UnitArray left, UnitArray right)
    {
        Span<UnitTypeCountPair> rest = stackalloc UnitTypeCountPair[TypeCount];
        // Differences may be negative here, and the constructor drops them. For 5 warriors and 2
        // archers minus 8 warriors and 1 archer, 1 archer is left and Count is 1.
        for (var i = 0; i < TypeCount; i++) rest[i] = new UnitTypeCountPair((UnitTypeId)i, left[(UnitTypeId)i] - right[(UnitTypeId)i]);

        return new UnitArray(rest);
    }

    public static bool operator ==(UnitArray left, UnitArray right) => left.Equals(right);

    public static bool operator !=(UnitArray left, UnitArray right) => !left.Equals(right);

    public bool Contains(UnitTypeId type) => this[type] > 0;

    public bool Equals(UnitArray other)
    {
        if (Count != other.Count) return false;

        for (var i = 0; i < TypeCount; i++)
        {
            if (this[(UnitTypeId)i] != other[(UnitTypeId)i]) return false;
        }

        return true;
    }

    public override bool Equals(object? obj) => obj is UnitArray other && Equals(other);

    /// <summary>
    /// Equal values have the same Count, so their hashes agree; 3 archers and 3 warriors share a
    /// hash too, and Equals tells them apart.
    /// </summary>
    public override int GetHashCode() => Count;

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<UnitTypeCountPair> IEnumerable<UnitTypeCountPair>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator : IEnumerator<UnitTypeCountPair>
    {
        private readonly UnitArray _units;
        private int _index;

        internal Enumerator(UnitArray units)
        {
            _units = units;
            _index = -1;
        }

        public readonly UnitTypeCountPair Current => new((UnitTypeId)_index, _units[(UnitTypeId)_index]);

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // The index starts at -1, so the first step looks at type 0.
            while (++_index < TypeCount)
            {
                if (_units[(UnitTypeId)_index] > 0) return true;
            }

            return false;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose()
        {
        }
    }
}
