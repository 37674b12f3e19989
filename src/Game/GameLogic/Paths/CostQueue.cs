using System.Numerics;

namespace Brindlemor.Game.GameLogic.Paths;

/// <summary>
/// Cells by the cost of reaching them: the cheapest comes out first, and of equal ones the one that came first. Each cell comes once, and no
/// cell costs much more than the last one taken, so a ring of buckets holds them all.
/// </summary>
internal sealed class CostQueue(int cellCount)
{
    /// <summary>No cell may cost so much more than the last one taken.</summary>
    public const int LongestStep = 1 << 20;

    private readonly int[] _next = new int[cellCount];
    private Bucket[] _buckets = [];
    private ulong[] _filled = [];
    private int _count;
    private int _cost;

    public bool IsEmpty => _count == 0;

    /// <summary>Empties the queue.</summary>
    /// <param name="longestStep">The most that a cell costs more than the last one taken.</param>
    public void Clear(int longestStep)
    {
        var size = Math.Max(64, (int)BitOperations.RoundUpToPowerOf2((uint)longestStep + 1));
        if (_buckets.Length < size)
        {
            _buckets = new Bucket[size];
            _filled = new ulong[size / 64];
        }
        else
        {
            Array.Clear(_filled);
        }
        _count = 0;
        _cost = 0;
    }

    public void Enqueue(int cost, int cell)
    {
        var place = cost & (_buckets.Length - 1);
        ref var bucket = ref _buckets[place];
        var bit = 1UL << place;
        if ((_filled[place >> 6] & bit) != 0) _next[bucket.Last] = cell;
        else bucket.First = cell;
        bucket.Last = cell;
        _filled[place >> 6] |= bit;
        _count++;
    }

    public int Dequeue(out int cost)
    {
        var place = FindFilled(_cost & (_buckets.Length - 1));
        _cost += (place - _cost) & (_buckets.Length - 1);
        cost = _cost;
        ref var bucket = ref _buckets[place];
        var cell = bucket.First;
        if (cell == bucket.Last) _filled[place >> 6] &= ~(1UL << place);
        else bucket.First = _next[cell];
        _count--;
        return cell;
    }

    private int FindFilled(int place)
    {
        var word = place >> 6;
        var rest = _filled[word] & (ulong.MaxValue << place);
        while (rest == 0)
        {
            word = (word + 1) & (_filled.Length - 1);
            rest = _filled[word];
        }
        return (word << 6) + BitOperations.TrailingZeroCount(rest);
    }

    private struct Bucket
    {
        public int First;
        public int Last;
    }
}
