using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>
/// The mouse, or one finger. What it does reaches the frontmost thing under it and goes upward from there, to the first object
/// that has a component for it.
/// </summary>
public sealed class PointerPress
{
    /// <summary>The mouse among the pointers; fingers are numbered from 0.</summary>
    public const int Mouse = -1;

    internal PointerPress(int pointerId) => PointerId = pointerId;

    public int PointerId { get; }

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it has moved since the last frame, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>Where the mouse has just clicked: what goes down now is the rest of a double click, and meant for the same thing or for none.</summary>
    public bool IsSecond { get; internal set; }

    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>Whether letting go will still count as a click. Whoever has done something with the press takes it back.</summary>
    public bool CanClick { get; set; }
}

public interface IPointerDown
{
    void OnPointerDown(PointerPress press);
}

/// <summary>Let go, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerPress press);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerPress press);
}

public interface IPointerExit
{
    void OnPointerExit(PointerPress press);
}

public interface IPointerClick
{
    void OnPointerClick(PointerPress press);
}

public interface IDrag
{
    /// <summary>Otherwise the drag is for whoever is above.</summary>
    bool TakesDrag { get; }

    void OnDragBegan(PointerPress press);
    void OnDragged(PointerPress press);
    void OnDragEnded(PointerPress press);
}

public interface IWheel
{
    /// <summary>False: the wheel is for whoever is above.</summary>
    bool OnWheel(float notches, float sideways);
}
