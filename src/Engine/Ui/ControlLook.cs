using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>How a control shows what can be done with it.</summary>
public sealed record ControlLook
{
    public static readonly ControlLook Plain = new();

    // Tints of everything on it: while it can be used, with the pointer over it, and while it is pressed.
    public Color Normal { get; init; } = Color.White;
    public Color Hovered { get; init; } = Color.White;
    public Color Pressed { get; init; } = Color.White;

    /// <summary>How far everything goes down while it is pressed, in canvas units.</summary>
    public float Sinks { get; init; }

    // While it can't be used: another frame, a tint of the pictures on it, and a colour of the texts.
    public Sprite? DisabledFrame { get; init; }
    public Color Disabled { get; init; } = Color.White;
    public Color? DisabledText { get; init; }

    // Drawn round it when the pointer is over it, or when it is chosen.
    public Sprite? Outline { get; init; }
    public Color HoveredOutline { get; init; } = Color.Clear;
    public Color ChosenOutline { get; init; } = Color.Clear;

    /// <summary>How far the outline reaches over the sides.</summary>
    public float OutlineReach { get; init; }
}
