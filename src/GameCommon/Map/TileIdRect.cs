/*
 * Describes a block of cells by two corners and a flag that tells an empty rectangle from a real
 * one. It can be built from corners, from a centre and size, or by adding cells one at a time, and
 * then be widened, tested or enumerated. Contains and the enumerator rely on Min being the lower
 * corner on both axes; corners passed in or set are taken as they come, and Normalize orders them.
 * It is a mutable struct, so changes to a copy leave the source alone.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Map;

/// <summary>A rectangle of cells, both corners included. It is enumerated column by column.</summary>
public struct TileIdRect : IEnumerable<TileId>, IEquatable<TileIdRect>
{
    public static readonly TileIdRect Empty;

    private TileId _min;
    private TileId _max;
    /// <summary>
    /// Needed because corners (0,0) and (0,0) are a valid rectangle of one cell. The default value
    /// leaves the flag false and is therefore Empty.
    /// </summary>
    private bool _notEmpty;

    public TileIdRect(TileId min, TileId max)
    {
        _min = min;
        _max = max;
        _notEmpty = true;
    }

    public TileIdRect(int xMin, int yMin, int xMax, int yMax)
        : this(new TileId(xMin, yMin), new TileId(xMax, yMax))
    {
    }

    /// <summary>
    /// Half the size goes to each side in whole numbers, so size 5 and size 4 both reach 2 cells
    /// out and cover 5.
    /// </summary>
    public TileIdRect(TileId center, int xSize, int ySize)
        : this(Clamped(center.X - (xSize / 2), center.Y - (ySize / 2)), Clamped(center.X + (xSize / 2), center.Y + (ySize / 2)))
    {
    }

    /// <summary>
    /// An empty array leaves the rectangle empty.
    /// </summary>
    public TileIdRect(TileId[] tiles)
    {
        foreach (var tile in tiles) Add(tile);
    }

    public static IEqualityComparer<TileIdRect> EqualityComparer => EqualityComparer<TileIdRect>.Default;

    public TileId Min
    {
        readonly get => _min;
        // Setting one corner already makes the rectangle non-empty; on an empty one the other
        // corner stays at (0,0) until it is set too.
        set
        {
            _min = value;
            _notEmpty = true;
        }
    }

    public TileId Max
    {
        readonly get => _max;
        set
        {
            _max = value;
            _notEmpty = true;
        }
    }

    public readonly bool IsEmpty => !_notEmpty;

    /// <summary>
    /// Counted in long, since the full range is 65536 by 65536 cells, more than an int holds; the
    /// result then stops at int.MaxValue.
    /// </summary>
    public readonly int TileCount => _notEmpty
        ? (int)Math.Min(int.MaxValue, (Math.Abs(_max.X - _min.X) + 1L) * (Math.Abs(_max.Y - _min.Y) + 1L))
        : 0;

    public static bool operator ==(TileIdRect left, TileIdRect right) => left.Equals(right);

    public static bool operator !=(TileIdRect left, TileIdRect right) => !left.Equals(right);

    /// <summary>
    /// An empty rectangle takes the first cell as both corners; otherwise it would stretch to
    /// include (0,0).
    /// </summary>
    public void Add(TileId tileId)
    {
        this = _notEmpty
            ? new TileIdRect(
                Math.Min(_min.X, tileId.X),
                Math.Min(_min.Y, tileId.Y),
                Math.Max(_max.X, tileId.X),
                Math.Max(_max.Y, tileId.Y))
            : new TileIdRect(tileId, tileId);
    }

    public void Inflate(int xInc, int yInc) =>
        this = new TileIdRect(Clamped(_min.X - xInc, _min.Y - yInc), Clamped(_max.X + xInc, _max.Y + yInc));

    /// <summary>Swaps coordinates so that the lower corner is the lower one on both axes.</summary>
    public void Normalize()
    {
        var (min, max) = (_min, _max);
        _min = new TileId(Math.Min(min.X, max.X), Math.Min(min.Y, max.Y));
        _max = new TileId(Math.Max(min.X, max.X), Math.Max(min.Y, max.Y));
    }

    /// <summary>Grows the rectangle outward to multiples of <paramref name="boundary"/>.</summary>
    public void Align(int boundary)
    {
        // A boundary of 0 would divide by zero below, and an empty rectangle has to stay empty.
        if (boundary <= 0 || !_notEmpty) return;

        // With boundary 8, a minimum of 5 goes to 0, -3 to -8 and -8 to -16; a maximum of 5 goes
        // to 8 and 8 to 16. Aligning again can therefore grow the rectangle further.
        _min = Clamped(AlignFloor(_min.X, boundary), AlignFloor(_min.Y, boundary));
        _max = Clamped(AlignCeil(_max.X, boundary), AlignCeil(_max.Y, boundary));
    }

    public readonly TileIdRect Aligned(int boundary)
    {
        var copy = this;
        copy.Align(boundary);
        return copy;
    }

    public readonly bool Contains(TileId tileId) =>
        _notEmpty && _min.X <= tileId.X && tileId.X <= _max.X && _min.Y <= tileId.Y && tileId.Y <= _max.Y;

    public readonly bool Contains(TileIdRect other) => !other.IsEmpty && Contains(other._min) && Contains(other._max);

    /// <summary>
    /// Empty rectangles are equal whatever their corners hold, and GetHashCode gives 0 for them to
    /// match.
    /// </summary>
    public readonly bool Equals(TileIdRect other) =>
        _notEmpty == other._notEmpty && (!_notEmpty || (_min == other._min && _max == other._max));

    public override readonly bool Equals(object? obj) => obj is TileIdRect other && Equals(other);

    public override readonly int GetHashCode() =>
        _notEmpty ? LyHash.Hash(LyHash.Hash(0, _min.GetHashCode()), _max.GetHashCode()) : 0;

    public override readonly string ToString() => _notEmpty ? $"{{Min={_min}, Max={_max}}}" : "{Empty}";

    public readonly Enumerator GetEnumerator() => new(this);

    readonly IEnumerator<TileId> IEnumerable<TileId>.GetEnumerator() => GetEnumerator();

    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // Multiples of the boundary grow by one more: what stands right on the edge keeps a margin.
    private static int AlignFloor(int x, int boundary) => x - (x % boundary) - (x < 0 ? boundary : 0);

    /// <summary>
    /// The remainder has the sign of x, so subtracting it already rounds a negative x up: -3
    /// becomes 0 with boundary 8. Only positive values need the extra step.
    /// </summary>
    private static int AlignCeil(int x, int boundary) => x - (x % boundary) + (x > 0 ? boundary : 0);

    /// <summary>
    /// TileId cuts coordinates to 16 bits, so an unclamped 32768 would become -32768 and turn the
    /// rectangle inside out.
    /// </summary>
    private static TileId Clamped(int x, int y) =>
        new(Math.Clamp(x, short.MinValue, short.MaxValue), Math.Clamp(y, short.MinValue, short.MaxValue));

    public struct Enumerator : IEnumerator<TileId>
    {
        private readonly TileId _max;
        private readonly int _minY;
        private int _x;
        private int _y;

        internal Enumerator(TileIdRect rect)
        {
            _max = rect._max;
            _minY = rect._min.Y;
            _x = rect._min.X;
            // Starts one row above the first cell, so that the first MoveNext lands on it. For an
            // empty rectangle it starts on the last row, and both tests in MoveNext fail at once.
            _y = rect._notEmpty ? _minY - 1 : _max.Y;
        }

        public readonly TileId Current => new(_x, _y);

        readonly object IEnumerator.Current => Current;

        /// <summary>
        /// Goes down a column, then to the top of the next: (0,0) to (1,1) gives (0,0), (0,1),
        /// (1,0), (1,1).
        /// </summary>
        public bool MoveNext()
        {
            if (_y < _max.Y)
            {
                _y++;
                return true;
            }

            if (_x >= _max.X) return false;

            _x++;
            _y = _minY;
            return true;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose()
        {
        }
    }
}
