using System.Numerics;

namespace Brindlemor.Engine.Ui;

public enum GridLimit
{
    /// <summary>As many in a line as find room.</summary>
    Room,
    Columns,
    Rows,
}

/// <summary>Cells of one size, line after line.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Fills column after column instead of row after row.</summary>
    public bool FillsColumnsFirst { get; set => Set(ref field, value); }

    public GridLimit Limit { get; set => Set(ref field, value); }

    /// <summary>How many columns or rows there are, when their number is limited.</summary>
    public int LimitCount { get; set => Set(ref field, value); } = 1;

    protected internal override float Measure(int axis)
    {
        CollectChildren();
        var count = Along(Lines(), axis);
        return Padding.Along(axis) + count * Along(CellSize, axis) + MathF.Max(0, count - 1) * Along(Spacing, axis);
    }

    protected override void Arrange(int axis)
    {
        var free = Along(Rect.Size, axis) - Measure(axis);
        var start = Padding.Before(axis) + free * Slack(axis);
        var lines = Lines();
        var inLine = (int)(FillsColumnsFirst ? lines.Y : lines.X);
        for (var i = 0; i < ActiveChildren.Count; i++)
        {
            var cell = axis == 0 != FillsColumnsFirst ? i % inLine : i / inLine;
            Put(ActiveChildren[i], axis, start + cell * (Along(CellSize, axis) + Along(Spacing, axis)), Along(CellSize, axis));
        }
    }

    /// <summary>The numbers of columns and of rows.</summary>
    private Vector2 Lines()
    {
        var count = Math.Max(1, ActiveChildren.Count);
        var across = FillsColumnsFirst ? 1 : 0;
        var gap = Along(Spacing, across);
        var inLine = Limit switch
        {
            GridLimit.Room => Math.Max(1, (int)((Along(Rect.Size, across) - Padding.Along(across) + gap + 0.01f) / (Along(CellSize, across) + gap))),
            GridLimit.Columns => FillsColumnsFirst ? Divide(count, LimitCount) : LimitCount,
            _ => FillsColumnsFirst ? LimitCount : Divide(count, LimitCount),
        };
        // A first line that is not full makes the grid narrower.
        inLine = Math.Min(inLine, count);
        var others = Divide(count, inLine);
        return FillsColumnsFirst ? new Vector2(others, inLine) : new Vector2(inLine, others);

        static int Divide(int count, int by) => (count + by - 1) / Math.Max(1, by);
    }
}
