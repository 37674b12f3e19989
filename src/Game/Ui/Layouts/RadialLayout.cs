using System.Numerics;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Layouts;

/// <summary>
/// Puts its children on the ellipse inside its rectangle, one after the other against the clock. The alignment says on which side.
/// </summary>
public sealed class RadialLayout : LayoutGroup
{
    /// <summary>Which child stands where the alignment says.</summary>
    public enum RadialAnchorId
    {
        /// <summary>The middle of them all.</summary>
        Center = 0,
        First = 1,
        Last = 2,
    }

    public RadialAnchorId Anchor { get; set => Set(ref field, value); }

    /// <summary>Turns them all, in degrees.</summary>
    public float StartAngle { get; set => Set(ref field, value); }

    /// <summary>From one to the next, in degrees.</summary>
    public float StepAngle { get; set => Set(ref field, value); }

    protected override float Measure(int axis) => Along(Rect.Size, axis);

    protected override void Arrange(int axis)
    {
        CollectChildren();
        var angle = FirstAngle(ActiveChildren.Count);
        var half = Along(Rect.Size, axis) / 2;
        foreach (var child in ActiveChildren)
        {
            child.Pivot = child.AnchorMin = child.AnchorMax = new Vector2(0.5f);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            child.AnchoredPosition = axis == 0 ? child.AnchoredPosition with { X = half * cos } : child.AnchoredPosition with { Y = half * sin };
            angle += StepAngle;
        }
    }

    private float FirstAngle(int count)
    {
        var before = Anchor switch
        {
            RadialAnchorId.Last => (count - 1) * StepAngle,
            RadialAnchorId.Center => (count - 1) * StepAngle / 2,
            _ => 0,
        };
        return StartAngle - before + ChildAlignment switch
        {
            Alignment.UpperLeft => 135,
            Alignment.UpperCenter => 90,
            Alignment.UpperRight => 45,
            Alignment.MiddleLeft => 180,
            Alignment.MiddleRight => 0,
            Alignment.LowerLeft => 225,
            Alignment.LowerCenter => 270,
            Alignment.LowerRight => 315,
            _ => throw new ArgumentException($"{ChildAlignment} ansupported radial layout anchor"),
        };
    }
}
