using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>Something to press.</summary>
public abstract class Control : Widget, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    public bool IsInteractable { get; set; } = true;
    public ControlLook Look { get; set; } = ControlLook.Plain;

    /// <summary>Whom or what a click is about, where that changes: the second half of a double click isn't meant for the next one.</summary>
    public object? Subject { get; set; }

    /// <summary>A click takes something from the player at once. Where he has just clicked something else, a slow second click isn't meant for it.</summary>
    public bool IsCostly { get; set; }

    /// <summary>Also the second half of a double click that began on something else, for what only goes on.</summary>
    public bool TakesEveryClick { get; set; }

    /// <summary>Marked as the one that was picked among several.</summary>
    public virtual bool IsChosen { get; set; }

    protected bool IsPressed { get; private set; }
    protected bool IsHovered { get; private set; }

    public virtual void OnPointerDown(PointerPress press) => IsPressed = IsInteractable;
    public virtual void OnPointerUp(PointerPress press) => IsPressed = false;
    public void OnPointerEnter(PointerPress press) => IsHovered = press.PointerId == PointerPress.Mouse;
    public void OnPointerExit(PointerPress press) => IsHovered = false;

    protected internal override void Affect(ref PaintState state)
    {
        if (!IsInteractable)
        {
            state.Frame = Look.DisabledFrame;
            return;
        }
        // Slid off, it would not be clicked, and shows it.
        var isDown = IsPressed && IsHovered;
        if (isDown) state.ToScreen = Matrix3x2.CreateTranslation(0, -Look.Sinks) * state.ToScreen;
        state.Tint *= isDown ? Look.Pressed : IsHovered ? Look.Hovered : Look.Normal;
    }

    protected internal override void AffectChildren(ref PaintState state)
    {
        if (IsInteractable) return;
        state.Tint *= Look.Disabled;
        state.TextColor ??= Look.DisabledText;
    }

    protected internal override void Paint(Painter painter, in PaintState state)
    {
        if (Look.Outline is not { } outline) return;
        var color = IsChosen ? Look.ChosenOutline : IsHovered && IsInteractable ? Look.HoveredOutline : Drawing.Color.Clear;
        if (color.A > 0) painter.Draw(state, new Bounds(Vector2.Zero, state.Size).Inset(-Look.OutlineReach), outline, color);
    }

    protected override void OnDisabled() => IsPressed = IsHovered = false;
}
