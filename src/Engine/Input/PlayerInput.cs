using System.Numerics;

namespace Brindlemor.Engine.Input;

/// <summary>
/// What the player does, as everything in one frame sees it. The window tells what happens, or a test in its place;
/// it shows from the next frame on. Places are in pixels from the lower left corner, y grows upward.
/// </summary>
public sealed class PlayerInput
{
    private readonly ButtonSet _mouse = new(Enum.GetValues<MouseButton>().Length);
    private readonly ButtonSet _keys = new(Enum.GetValues<Key>().Length);
    private readonly List<Touch> _touches = [];
    private readonly List<Touch> _nextTouches = [];
    private Vector2 _nextPointer;
    private float _nextWheel;
    private float _nextSidewaysWheel;
    private List<KeyStroke> _strokes = [];
    private List<KeyStroke> _nextStrokes = [];

    public bool HasMouse { get; set; } = true;
    public Vector2 Pointer { get; private set; }

    /// <summary>Notches turned in this frame; touch pads turn fractions.</summary>
    public float Wheel { get; private set; }

    /// <summary>The same for wheels that can be tilted, and fingers that go to the left or right.</summary>
    public float SidewaysWheel { get; private set; }

    /// <summary>What was typed and which keys went down in this frame, in its order: a slow one can hold a whole login.</summary>
    public IReadOnlyList<KeyStroke> Strokes => _strokes;

    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Switched off, only the first finger counts.</summary>
    public bool IsMultiTouch { get; set; } = true;

    public bool IsHeld(MouseButton button) => _mouse.IsHeld((int)button);
    public bool WentDown(MouseButton button) => _mouse.WentDown((int)button);
    public bool WentUp(MouseButton button) => _mouse.WentUp((int)button);
    public bool IsHeld(Key key) => _keys.IsHeld((int)key);

    /// <summary>Pressed in this frame, or held so long that it repeats.</summary>
    public bool WentDown(Key key) => _keys.WentDown((int)key);

    public bool WentUp(Key key) => _keys.WentUp((int)key);

    public void MovePointer(Vector2 position) => _nextPointer = position;
    public void Press(MouseButton button) => _mouse.Press((int)button);
    public void Release(MouseButton button) => _mouse.Release((int)button);

    /// <summary>The button is no longer held, but the player has not let it go: his window has lost it.</summary>
    public void Lose(MouseButton button) => _mouse.Lose((int)button);

    public void Press(Key key)
    {
        _keys.Press((int)key);
        if (key is not (Key.Control or Key.Shift)) _nextStrokes.Add(new KeyStroke(key, "", WillBeHeld(Key.Control), WillBeHeld(Key.Shift)));
    }

    public void Release(Key key) => _keys.Release((int)key);

    public void TurnWheel(float notches, float sideways = 0)
    {
        _nextWheel += notches;
        _nextSidewaysWheel += sideways;
    }

    public void Type(string text)
    {
        if (_nextStrokes is [.., { Key: null } last]) _nextStrokes[^1] = last with { Text = last.Text + text };
        else _nextStrokes.Add(new KeyStroke(null, text, false, false));
    }

    public void Touch(Touch touch) => _nextTouches.Add(touch);

    /// <summary>After all that was told since the last frame.</summary>
    internal bool WillBeHeld(Key key) => _keys.WillBeHeld((int)key);

    internal void Advance()
    {
        Pointer = _nextPointer;
        (Wheel, _nextWheel) = (_nextWheel, 0);
        (SidewaysWheel, _nextSidewaysWheel) = (_nextSidewaysWheel, 0);
        (_strokes, _nextStrokes) = (_nextStrokes, _strokes);
        _nextStrokes.Clear();
        _mouse.Advance();
        _keys.Advance();
        _touches.Clear();
        _touches.AddRange(_nextTouches);
        if (!IsMultiTouch && _touches.Count > 1) _touches.RemoveRange(1, _touches.Count - 1);
        _nextTouches.Clear();
    }

    /// <summary>Buttons that can go down and up again between two frames, and then did both.</summary>
    private sealed class ButtonSet(int count)
    {
        private readonly bool[] _held = new bool[count];
        private readonly bool[] _down = new bool[count];
        private readonly bool[] _up = new bool[count];
        private readonly bool[] _nextHeld = new bool[count];
        private readonly bool[] _nextDown = new bool[count];
        private readonly bool[] _nextUp = new bool[count];

        public bool IsHeld(int button) => _held[button];
        public bool WentDown(int button) => _down[button];
        public bool WentUp(int button) => _up[button];
        public bool WillBeHeld(int button) => _nextHeld[button];
        public void Press(int button) => _nextHeld[button] = _nextDown[button] = true;

        public void Release(int button)
        {
            if (!_nextHeld[button]) return;
            _nextHeld[button] = false;
            _nextUp[button] = true;
        }

        public void Lose(int button) => _nextHeld[button] = false;

        public void Advance()
        {
            _nextHeld.CopyTo(_held, 0);
            _nextDown.CopyTo(_down, 0);
            _nextUp.CopyTo(_up, 0);
            Array.Clear(_nextDown);
            Array.Clear(_nextUp);
        }
    }
}
