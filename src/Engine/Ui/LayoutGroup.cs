using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>Room that a layout keeps free inside its rectangle.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all)
        : this(all, all, all, all)
    {
    }

    internal float Along(int axis) => axis == 0 ? Left + Right : Top + Bottom;

    internal float Before(int axis) => axis == 0 ? Left : Top;
}

/// <summary>Arranges the active children of its object.</summary>
public abstract class LayoutGroup : LayoutPart
{
    public Padding Padding { get; set => Set(ref field, value); }
    public Alignment ChildAlignment { get; set => Set(ref field, value); }

    /// <summary>The rectangles to arrange, in the order of the children.</summary>
    protected List<UiRect> ActiveChildren { get; } = [];

    /// <summary>How much room the children need, padding included.</summary>
    protected internal abstract float Measure(int axis);

    protected void CollectChildren()
    {
        ActiveChildren.Clear();
        for (var i = 0; i < Host.Children.Count; i++)
        {
            var child = Host.Children[i];
            if (child.Active && child.Get<UiRect>() is { } rect && child.Get<LayoutElement>() is not { IsIgnored: true }) ActiveChildren.Add(rect);
        }
    }

    /// <summary>Puts a child at this distance from the left, or from the upper side.</summary>
    protected static void Put(UiRect child, int axis, float start, float size)
    {
        var corner = Alignment.UpperLeft.ToAnchor();
        if (axis == 0)
        {
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { X = corner.X }, child.AnchorMax with { X = corner.X });
            child.SizeDelta = child.SizeDelta with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = start + child.Pivot.X * size };
        }
        else
        {
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { Y = corner.Y }, child.AnchorMax with { Y = corner.Y });
            child.SizeDelta = child.SizeDelta with { Y = size };
            child.AnchoredPosition = child.AnchoredPosition with { Y = -start - (1 - child.Pivot.Y) * size };
        }
    }

    protected static float Along(Vector2 size, int axis) => axis == 0 ? size.X : size.Y;

    /// <summary>Which part of the room left over comes before the children.</summary>
    protected float Slack(int axis) => axis == 0 ? ChildAlignment.ToAnchor().X : 1 - ChildAlignment.ToAnchor().Y;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Host != null) Rect.LayoutChanged();
    }
}

/// <summary>One after the other.</summary>
public abstract class StackLayout(int direction) : LayoutGroup
{
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Each child is as wide as a column, or as high as a row.</summary>
    public bool Stretches { get; set => Set(ref field, value); }

    /// <summary>The children share all room evenly.</summary>
    public bool Shares { get; set => Set(ref field, value); }

    /// <summary>The longest child gives way when there is too little room.</summary>
    public bool KeepsInside { get; set => Set(ref field, value); }

    protected internal override float Measure(int axis)
    {
        CollectChildren();
        var length = 0f;
        foreach (var child in ActiveChildren)
        {
            var size = Wanted(child, axis) ?? Along(child.Size, axis);
            length = axis == direction ? length + size : MathF.Max(length, size);
        }
        if (axis == direction) length += Gaps;
        return length + Padding.Along(axis);
    }

    protected override void Arrange(int axis)
    {
        CollectChildren();
        if (ActiveChildren.Count == 0) return;
        var room = Along(Rect.Size, axis) - Padding.Along(axis);
        if (axis != direction)
        {
            foreach (var child in ActiveChildren)
            {
                var size = Stretches ? room : Wanted(child, axis) ?? Along(child.Size, axis);
                Put(child, axis, Padding.Before(axis) + (room - size) * Slack(axis), size);
            }
            return;
        }

        var share = (room - Gaps) / ActiveChildren.Count;
        var longest = 0f;
        var free = room - Gaps;
        UiRect? filler = null;
        foreach (var child in ActiveChildren)
        {
            var size = Length(child);
            longest = MathF.Max(longest, size);
            free -= size;
            if (child.Host.Get<LayoutElement>() is { TakesRest: true }) filler = child;
        }
        var rest = filler == null ? 0 : free;
        free -= rest;
        // What finds no room is taken from the longest: a text can be drawn smaller, a picture beside it can't.
        var missing = KeepsInside ? MathF.Min(0, free) : 0;
        var start = Padding.Before(axis) + (free - missing) * Slack(axis);
        foreach (var child in ActiveChildren)
        {
            var size = Length(child);
            if (child == filler) size = MathF.Max(0, size + rest);
            if (size == longest) (size, missing) = (MathF.Max(0, size + missing), 0);
            Put(child, axis, start, size);
            start += size + Spacing;
        }

        float Length(UiRect child) => Shares ? share : Wanted(child, axis) ?? Along(child.Size, axis);
    }

    private float Gaps => Spacing * Math.Max(0, ActiveChildren.Count - 1);
}

/// <summary>From top to bottom.</summary>
public sealed class VerticalLayout() : StackLayout(1);

/// <summary>From left to right.</summary>
public sealed class HorizontalLayout() : StackLayout(0);
