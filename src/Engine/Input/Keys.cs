namespace Brindlemor.Engine.Input;

public enum MouseButton
{
    Left,
    Right,
}

/// <summary>The keys that have a meaning beyond the character they type.</summary>
public enum Key
{
    Control,
    Shift,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Enter,
    Tab,
    A,
    C,
    V,
    X,
    F12,
}

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Cancelled,
}

/// <summary>One finger in one frame. Places are in pixels from the lower left corner of the window.</summary>
public readonly record struct Touch(int FingerId, System.Numerics.Vector2 Position, TouchPhase Phase);
