using System.Numerics;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Engine.Drawing;

/// <summary>
/// One mesh surface at all the places where a camera sees it. The last column of a placement is always 0, 0, 0, 1:
/// tint and alpha travel there.
/// </summary>
internal sealed class Batch(MeshSurface surface, Viewpoint from, Gleam? gleam)
{
    private Matrix4x4[] _places = new Matrix4x4[4];
    private int _firstChange = int.MaxValue;
    private int _changesEnd;

    public MeshSurface Surface => surface;
    public Viewpoint From => from;
    public Gleam? Gleam => gleam;
    public int Count { get; private set; }
    public int Capacity => _places.Length;
    public ReadOnlySpan<Matrix4x4> Places => _places.AsSpan(0, Count);

    /// <summary>The batch on the graphics card, once it was drawn.</summary>
    public BatchOnCard? OnCard { get; set; }

    public void Clear() => Count = 0;

    public void Add(in Matrix4x4 place, Vector4 tint)
    {
        if (Count == _places.Length)
        {
            Array.Resize(ref _places, Count * 2);
            (_firstChange, _changesEnd) = (0, Count);
        }
        ref var there = ref _places[Count];
        var wanted = place;
        (wanted.M14, wanted.M24, wanted.M34, wanted.M44) = (tint.X, tint.Y, tint.Z, tint.W);
        if (there != wanted)
        {
            there = wanted;
            _firstChange = Math.Min(_firstChange, Count);
            _changesEnd = Math.Max(_changesEnd, Count + 1);
        }
        Count++;
    }

    /// <summary>The placements that differ from those taken before, and where they begin.</summary>
    public ReadOnlySpan<Matrix4x4> TakeChanges(out int first)
    {
        first = _firstChange;
        var changes = first < _changesEnd ? _places.AsSpan(first, _changesEnd - first) : [];
        (_firstChange, _changesEnd) = (int.MaxValue, 0);
        return changes;
    }
}
