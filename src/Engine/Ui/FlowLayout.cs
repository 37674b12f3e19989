/*
 * Breaks the active children into lines with MeasureLine for both measuring and arranging, by the
 * rectangle's current width whichever axis is asked for, so a height holds only for the width it
 * was measured at.
 */
using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>From left to right like words, and on in the next line where there is no more room.</summary>
public sealed class FlowLayout : LayoutGroup
{
    public Vector2 Spacing { get; set => Set(ref field, value); }

    protected internal override float Measure(int axis)
    {
        CollectChildren();
        var size = Vector2.Zero;
        for (var first = 0; first < ActiveChildren.Count;)
        {
            if (first > 0) size.Y += Spacing.Y;
            var line = MeasureLine(ref first);
            size = new Vector2(MathF.Max(size.X, line.X), size.Y + line.Y);
        }
        return Padding.Along(axis) + Along(size, axis);
    }

    protected override void Arrange(int axis)
    {
        // Measure also collects the children that the loop walks. Free height is shared out once
        // for the whole block, free width for each line.
        var top = Padding.Top + ((Rect.Size.Y - Measure(1)) * Slack(1));
        for (var first = 0; first < ActiveChildren.Count;)
        {
            var i = first;
            var line = MeasureLine(ref first);
            var left = Padding.Left + ((Rect.Size.X - Padding.Along(0) - line.X) * Slack(0));
            for (; i < first; i++)
            {
                var size = SizeOf(ActiveChildren[i]);
                Put(ActiveChildren[i], axis, axis == 0 ? left : top + ((line.Y - size.Y) / 2), Along(size, axis));
                left += size.X + Spacing.X;
            }
            top += line.Y + Spacing.Y;
        }
    }

    private static Vector2 SizeOf(UiRect child) => new(Wanted(child, 0) ?? child.Size.X, Wanted(child, 1) ?? child.Size.Y);

    /// <param name="first">The first child of the line; afterwards, of the next one.</param>
    private Vector2 MeasureLine(ref int first)
    {
        var room = Rect.Size.X - Padding.Along(0) + 0.01f;
        // Taken even when it is wider than the room, so that no line is empty and the callers'
        // loops end.
        var line = SizeOf(ActiveChildren[first++]);
        for (; first < ActiveChildren.Count; first++)
        {
            var size = SizeOf(ActiveChildren[first]);
            // With room for 100, spacing 10 and widths of 40, two children take 90; a third would
            // need 140 and begins the next line.
            if (line.X + Spacing.X + size.X > room) break;
            line = new Vector2(line.X + Spacing.X + size.X, MathF.Max(line.Y, size.Y));
        }
        return line;
    }
}
