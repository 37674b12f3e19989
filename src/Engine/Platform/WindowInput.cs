using System.Numerics;
using Brindlemor.Engine.Input;
using Raylib_cs;
using static Raylib_cs.Raylib;
using MouseButton = Brindlemor.Engine.Input.MouseButton;

namespace Brindlemor.Engine.Platform;

/// <summary>Passes on what the player does in the window.</summary>
internal sealed class WindowInput
{
    private static readonly (KeyboardKey Native, Key Key)[] Keys =
    [
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.A, Key.A), (KeyboardKey.C, Key.C), (KeyboardKey.V, Key.V), (KeyboardKey.X, Key.X), (KeyboardKey.F12, Key.F12),
        // Macs copy and paste with the Command key.
        .. OperatingSystem.IsMacOS() ? [(KeyboardKey.LeftSuper, Key.Control), (KeyboardKey.RightSuper, Key.Control)] : Array.Empty<(KeyboardKey, Key)>(),
    ];

    private readonly PlayerInput _input;
    private readonly bool _hearsSteps;
    private readonly HashSet<KeyboardKey> _held = [];
    private readonly HashSet<KeyboardKey> _repeated = [];
    private readonly List<Key> _shortlyPressed = [];
    private readonly List<KeyboardKey> _pressed = [];
    private readonly Queue<string> _typed = [];
    private bool _wantsOtherSize;

    public WindowInput(PlayerInput input)
    {
        _input = input;
        _hearsSteps = WindowMessages.Follow(ReadKeys);
    }

    /// <summary>Tells whether the player asked for the whole screen, or for the window back.</summary>
    public bool Read()
    {
        ReadMouse();
        var notches = _hearsSteps && !OperatingSystem.IsMacOS() ? WindowMessages.TakeNotches() : GetMouseWheelMoveV();
        _input.TurnWheel(notches.Y, sideways: notches.X);
        ReadKeys(isOver: true);
        KeyPace.GoOn();
        _repeated.Clear();
        var wantsOtherSize = _wantsOtherSize;
        _wantsOtherSize = false;
        return wantsOtherSize;
    }

    /// <summary>
    /// What the keys did since the last time. The graphics library notes 16 of them and as many characters, forgets the others, and doesn't tell
    /// which came first. So on Windows and macOS it is asked before each message about a key, and everywhere once a frame: on Linux
    /// <see cref="KeyPace"/> gives it no more than that.
    /// </summary>
    /// <param name="isOver">The last key has written all that it will.</param>
    private void ReadKeys(bool isOver)
    {
        for (var native = GetKeyPressed(); native != 0; native = GetKeyPressed()) _pressed.Add((KeyboardKey)native);
        for (var character = GetCharPressed(); character > 0; character = GetCharPressed()) _typed.Enqueue(char.ConvertFromUtf32(character));
        if (!isOver) return;
        foreach (var key in _shortlyPressed) _input.Release(key);
        _shortlyPressed.Clear();
        foreach (var (native, _) in Keys)
        {
            // The library says so until the next frame.
            if (IsKeyPressedRepeat(native) && _repeated.Add(native)) Press(native);
        }
        PassOn();
        // Last: what has gone up may have been held for a key that went down before.
        foreach (var (native, key) in Keys)
        {
            if (!IsKeyDown(native) && _held.Remove(native)) _input.Release(key);
        }
        _wantsOtherSize ^= _pressed.Count(native => native == KeyboardKey.F11) % 2 == 1;
        _pressed.Clear();
    }

    /// <summary>
    /// Keys and characters in one order, as they came: the graphics library tells them apart. Each key that writes takes the next
    /// character, unless it was pressed with Control and wrote none.
    /// </summary>
    private void PassOn()
    {
        var silent = _pressed.Count(Writes) - _typed.Count;
        for (var i = 0; i < _pressed.Count; i++)
        {
            // Held keys repeat, one that comes twice in a thousandth of a second is overlooked, and other programs write without any.
            var next = _pressed.FindIndex(i, Writes);
            for (; silent < 0 && (next < 0 || !CanWrite(_pressed[next], _typed.Peek()[0])); silent++) _input.Type(_typed.Dequeue());
            var isSilent = !Writes(_pressed[i]) || silent > 0 && _input.WillBeHeld(Key.Control);
            if (isSilent || _typed.Count == 0)
            {
                if (Writes(_pressed[i])) silent--;
                Press(_pressed[i]);
                continue;
            }
            _input.Type(_typed.Dequeue());
            LetGo(i, Key.Shift, KeyboardKey.LeftShift, KeyboardKey.RightShift);
            LetGo(i, Key.Control, KeyboardKey.LeftControl, KeyboardKey.RightControl);
        }
        while (_typed.TryDequeue(out var rest)) _input.Type(rest);
    }

    private static bool Writes(KeyboardKey key) =>
        key is >= KeyboardKey.Space and < KeyboardKey.Escape or >= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter;

    /// <summary>As far as all keyboards agree.</summary>
    private static bool CanWrite(KeyboardKey key, char character) => char.IsAsciiLetterOrDigit(character)
        ? (int)key == char.ToUpperInvariant(character) || key >= KeyboardKey.Kp0
        : key is < KeyboardKey.A or > KeyboardKey.Z;

    /// <summary>What was held for a capital letter doesn't count for the Tab after it, unless it is still down.</summary>
    private void LetGo(int written, Key key, KeyboardKey left, KeyboardKey right)
    {
        var isPressedAgain = _pressed.FindIndex(written, native => native == left || native == right) >= 0;
        if (isPressedAgain || !IsKeyDown(left) && !IsKeyDown(right)) _input.Release(key);
    }

    /// <summary>One press or release a frame, where it happened: whoever watches the buttons sees each of them.</summary>
    private void ReadMouse()
    {
        if (WindowMessages.TryTake(out var step))
        {
            MovePointer(step.Place);
            if (step.IsDown) _input.Press(step.Button);
            else _input.Release(step.Button);
            return;
        }
        MovePointer(GetMousePosition());
        Read(Raylib_cs.MouseButton.Left, MouseButton.Left);
        Read(Raylib_cs.MouseButton.Right, MouseButton.Right);
    }

    private void MovePointer(Vector2 place) =>
        _input.MovePointer(WindowSizes.FindPixel(place, new Vector2(GetScreenWidth(), GetScreenHeight()), new Vector2(GetRenderWidth(), GetRenderHeight())));

    private void Read(Raylib_cs.MouseButton native, MouseButton button)
    {
        if (!_hearsSteps && IsMouseButtonPressed(native)) _input.Press(button);
        if (IsMouseButtonDown(native)) return;
        // A window that is left lets go of its buttons, though the finger may still be down. And on a Mac one that is resized is told of no release.
        if (IsMouseButtonReleased(native) && IsWindowFocused()) _input.Release(button);
        else _input.Lose(button);
    }

    private void Press(KeyboardKey pressed)
    {
        foreach (var (native, key) in Keys)
        {
            if (native != pressed) continue;
            _input.Press(key);
            // Down and up again before anybody asked: until the next time Control still has to count for the key after it.
            if (IsKeyDown(native)) _held.Add(native);
            else _shortlyPressed.Add(key);
        }
    }
}
