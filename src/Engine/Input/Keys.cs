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

/// <summary>A key that went down, or repeats, and what was held with it; or else what was typed.</summary>
public readonly record struct KeyStroke(Key? Key, string Text, bool HasControl, bool HasShift);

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
