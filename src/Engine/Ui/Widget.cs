using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>How a rectangle is drawn in this frame: its own place, and what all that is above it adds.</summary>
public struct PaintState
{
    /// <summary>Leads from the lower left corner of the rectangle, in canvas units, to pixels of the window.</summary>
    public Matrix3x2 ToScreen;
    public Vector2 Size;

    /// <summary>Nothing is drawn, or hit, outside of it; in pixels.</summary>
    public Bounds Clip;
    public float Alpha;
    public Color Tint;

    /// <summary>Takes the place of a text's own colour.</summary>
    public Color? TextColor;

    /// <summary>Takes the place of the picture on the object itself.</summary>
    public Sprite? Frame;
}

/// <summary>A component that is drawn, or changes how its object and what is below it are drawn.</summary>
public abstract class Widget : Component
{
    public UiRect Rect => field ??= UiRect.Of(this);

    /// <summary>Shows or hides the whole object.</summary>
    public bool IsVisible
    {
        get => Host.Active;
        set => Host.Active = value;
    }

    /// <summary>Whether a pointer over this is a pointer over it, and not over what lies behind.</summary>
    protected internal virtual bool IsSolid => false;

    protected internal virtual void Affect(ref PaintState state)
    {
    }

    protected internal virtual void AffectChildren(ref PaintState state)
    {
    }

    protected internal virtual void Paint(Painter painter, in PaintState state)
    {
    }

    /// <summary>Calls all listeners, each in a guard of its own.</summary>
    protected void Tell(Action? listeners)
    {
        if (listeners == null) return;
        // Scenes set values before they are awake; there nothing catches a fault but the scene's own guard.
        if (Host?.Scene == null) listeners();
        else Stage.Log.Raise(listeners, $"{GetType().Name} '{Host.Name}'");
    }

    /// <inheritdoc cref="Tell(Action?)"/>
    protected void Tell<T>(Action<T>? listeners, T argument)
    {
        if (listeners == null) return;
        if (Host?.Scene == null) listeners(argument);
        else Stage.Log.Raise(listeners, argument, $"{GetType().Name} '{Host.Name}'");
    }
}

/// <summary>Something to see, in a colour.</summary>
public abstract class Graphic : Widget
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Pointers stop here; otherwise they reach what lies behind.</summary>
    public bool CatchesPointers { get; set; }

    protected internal override bool IsSolid => CatchesPointers;
}

/// <summary>Makes its object and everything below it see-through.</summary>
public sealed class AlphaGroup : Widget
{
    public float Alpha { get; set; } = 1;

    protected internal override void Affect(ref PaintState state) => state.Alpha *= Alpha;
}

/// <summary>Cuts off what reaches over the sides of its rectangle.</summary>
public sealed class Mask : Widget
{
    /// <summary>How far it may: outlines of rows do.</summary>
    public float Reach { get; set; }

    protected internal override void AffectChildren(ref PaintState state) =>
        state.Clip = state.Clip.Within(Bounds.Around(state.Size, state.ToScreen).Inset(-Reach * state.ToScreen.M11));
}
