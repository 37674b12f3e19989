using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>
/// Gives rectangles their size or their place: after the late steps of a frame in which something has changed. Switched off, it leaves
/// everything where it is.
/// </summary>
public abstract class LayoutPart : Component
{
    private int _children = -1;
    private Vector2 _size;
    private bool _isOld = true;

    protected UiRect Rect => field ??= UiRect.Of(this);

    internal bool NeedsLayout => _isOld || _children != Host.ChildrenStamp || _size != Rect.Size;

    /// <summary>Doesn't wait for the end of the frame.</summary>
    public void LayoutNow()
    {
        var root = Host;
        while (root.Parent is { } parent && Has(parent)) root = parent;
        Arrange(root, 0);
        Arrange(root, 1);
        Settle(root);
    }

    /// <summary>Marks the layouts of an object as outdated; false when it has none.</summary>
    internal static bool Outdate(SceneObject host)
    {
        var found = false;
        for (var i = 0; i < host.Components.Count; i++)
        {
            if (host.Components[i] is not LayoutPart part) continue;
            part._isOld = true;
            found = true;
        }
        return found;
    }

    /// <summary>How long a rectangle wants to be; none when nothing on it says so.</summary>
    /// <param name="axis">0: its width, 1: its height at its present width.</param>
    protected static float? Wanted(UiRect rect, int axis)
    {
        float? wanted = null;
        ContentFitter? fitter = null;
        var components = rect.Host.Components;
        for (var i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case LayoutElement { IsEnabled: true } element when element.Preferred(axis) is { } preferred:
                    return preferred;
                case LayoutGroup { IsEnabled: true } group:
                    wanted = group.Measure(axis);
                    break;
                case Label label when wanted == null:
                    wanted = axis == 0 ? label.PreferredWidth : label.PreferredHeight;
                    break;
                case ContentFitter { IsEnabled: true } found when found.Fits(axis):
                    fitter = found;
                    break;
            }
        }
        return wanted is { } content && fitter != null ? fitter.Around(content, axis) : wanted;
    }

    /// <param name="axis">0: widths and places from left to right, 1: heights and places from top to bottom.</param>
    protected abstract void Arrange(int axis);

    protected override void OnEnabled()
    {
        _isOld = true;
        Stage.Ui.Layouts.Add(this);
    }

    protected override void OnDisabled() => Stage.Ui.Layouts.Remove(this);

    private static bool Has(SceneObject host)
    {
        for (var i = 0; i < host.Components.Count; i++)
        {
            if (host.Components[i] is LayoutPart { IsEnabled: true }) return true;
        }
        return false;
    }

    private static void Arrange(SceneObject host, int axis)
    {
        if (!host.Active) return;
        var components = host.Components;
        // What fits a rectangle to its content comes before what arranges the content in it.
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is ContentFitter { IsEnabled: true } fitter) fitter.Arrange(axis);
        }
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is LayoutGroup { IsEnabled: true } group) group.Arrange(axis);
        }
        for (var i = 0; i < host.Children.Count; i++) Arrange(host.Children[i], axis);
    }

    private static void Settle(SceneObject host)
    {
        for (var i = 0; i < host.Components.Count; i++)
        {
            if (host.Components[i] is not LayoutPart part) continue;
            part._isOld = false;
            part._children = host.ChildrenStamp;
            part._size = part.Rect.Size;
        }
        for (var i = 0; i < host.Children.Count; i++) Settle(host.Children[i]);
    }
}

/// <summary>Says how large its rectangle wants to be, whatever it holds.</summary>
public sealed class LayoutElement : Component
{
    public float? PreferredWidth { get; set => Set(ref field, value); }
    public float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>Layouts leave the rectangle alone.</summary>
    public bool IsIgnored { get; set; }

    /// <summary>In a row or a column it takes the room that the others leave, whatever it wants itself.</summary>
    public bool TakesRest { get; set; }

    internal float? Preferred(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    private void Set(ref float? field, float? value)
    {
        if (field == value) return;
        field = value;
        Host?.Get<UiRect>()?.LayoutChanged();
    }
}

/// <summary>Makes its rectangle as large as what it holds.</summary>
public sealed class ContentFitter : LayoutPart
{
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; }

    /// <summary>Room round the content.</summary>
    public Vector2 Margin { get; set; }
    public Vector2 MinSize { get; set; }

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;

    internal float Around(float content, int axis) => axis == 0 ? MathF.Max(MinSize.X, content + Margin.X) : MathF.Max(MinSize.Y, content + Margin.Y);

    protected override void Arrange(int axis)
    {
        if (!Fits(axis) || Wanted(Rect, axis) is not { } wanted) return;
        Rect.Size = axis == 0 ? Rect.Size with { X = wanted } : Rect.Size with { Y = wanted };
    }
}
