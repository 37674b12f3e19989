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

    private readonly bool _hearsSteps = MouseSteps.Follow();
    private readonly List<Key> _shortlyPressed = [];
    private readonly List<KeyboardKey> _pressed = [];
    private readonly Queue<string> _typed = [];

    /// <summary>Tells whether the player asked for the whole screen, or for the window back.</summary>
    public bool Read(PlayerInput input)
    {
        ReadMouse(input);
        input.TurnWheel(GetMouseWheelMove());
        foreach (var key in _shortlyPressed) input.Release(key);
        _shortlyPressed.Clear();
        foreach (var (native, key) in Keys)
        {
            if (IsKeyPressedRepeat(native)) input.Press(key);
        }
        for (var native = GetKeyPressed(); native != 0; native = GetKeyPressed()) _pressed.Add((KeyboardKey)native);
        for (var character = GetCharPressed(); character > 0; character = GetCharPressed()) _typed.Enqueue(char.ConvertFromUtf32(character));
        KeyPace.GoOn();
        PassOn(input);
        // Last: what went up in this frame may have been held for a key that went down in it.
        foreach (var (native, key) in Keys)
        {
            if (IsKeyReleased(native)) input.Release(key);
        }
        var wantsOtherSize = _pressed.Count(native => native == KeyboardKey.F11) % 2 == 1;
        _pressed.Clear();
        return wantsOtherSize;
    }

    /// <summary>
    /// Keys and characters in one order, as they came: the graphics library tells them apart. Each key that writes takes the next
    /// character, unless it was pressed with Control and wrote none.
    /// </summary>
    private void PassOn(PlayerInput input)
    {
        var silent = _pressed.Count(Writes) - _typed.Count;
        for (var i = 0; i < _pressed.Count; i++)
        {
            // Held keys repeat, one that comes twice in a thousandth of a second is overlooked, and other programs write without any.
            var next = _pressed.FindIndex(i, Writes);
            for (; silent < 0 && (next < 0 || !CanWrite(_pressed[next], _typed.Peek()[0])); silent++) input.Type(_typed.Dequeue());
            var isSilent = !Writes(_pressed[i]) || silent > 0 && input.WillBeHeld(Key.Control);
            if (isSilent || _typed.Count == 0)
            {
                if (Writes(_pressed[i])) silent--;
                Press(input, _pressed[i]);
                continue;
            }
            input.Type(_typed.Dequeue());
            LetGo(input, i, Key.Shift, KeyboardKey.LeftShift, KeyboardKey.RightShift);
            LetGo(input, i, Key.Control, KeyboardKey.LeftControl, KeyboardKey.RightControl);
        }
        while (_typed.TryDequeue(out var rest)) input.Type(rest);
    }

    private static bool Writes(KeyboardKey key) =>
        key is >= KeyboardKey.Space and < KeyboardKey.Escape or >= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter;

    /// <summary>As far as all keyboards agree.</summary>
    private static bool CanWrite(KeyboardKey key, char character) => char.IsAsciiLetterOrDigit(character)
        ? (int)key == char.ToUpperInvariant(character) || key >= KeyboardKey.Kp0
        : key is < KeyboardKey.A or > KeyboardKey.Z;

    /// <summary>What was held for a capital letter doesn't count for the Tab after it, unless it is still down.</summary>
    private void LetGo(PlayerInput input, int written, Key key, KeyboardKey left, KeyboardKey right)
    {
        var isPressedAgain = _pressed.FindIndex(written, native => native == left || native == right) >= 0;
        if (isPressedAgain || !IsKeyDown(left) && !IsKeyDown(right)) input.Release(key);
    }

    /// <summary>One press or release a frame, where it happened: whoever watches the buttons sees each of them.</summary>
    private void ReadMouse(PlayerInput input)
    {
        if (MouseSteps.TryTake(out var step))
        {
            MovePointer(input, step.Place);
            if (step.IsDown) input.Press(step.Button);
            else input.Release(step.Button);
            return;
        }
        MovePointer(input, GetMousePosition());
        Read(input, Raylib_cs.MouseButton.Left, MouseButton.Left);
        Read(input, Raylib_cs.MouseButton.Right, MouseButton.Right);
    }

    private static void MovePointer(PlayerInput input, Vector2 place) =>
        input.MovePointer(WindowSizes.FindPixel(place, new Vector2(GetScreenWidth(), GetScreenHeight()), new Vector2(GetRenderWidth(), GetRenderHeight())));

    private void Read(PlayerInput input, Raylib_cs.MouseButton native, MouseButton button)
    {
        if (!_hearsSteps && IsMouseButtonPressed(native)) input.Press(button);
        if (IsMouseButtonDown(native)) return;
        // A window that is left lets go of its buttons, though the finger may still be down. And on a Mac one that is resized is told of no release.
        if (IsMouseButtonReleased(native) && IsWindowFocused()) input.Release(button);
        else input.Lose(button);
    }

    private void Press(PlayerInput input, KeyboardKey pressed)
    {
        foreach (var (native, key) in Keys)
        {
            if (native != pressed) continue;
            input.Press(key);
            // Down and up again within one frame: no later frame tells of the release, and until then Control still has to count for the key after it.
            if (!IsKeyDown(native)) _shortlyPressed.Add(key);
        }
    }
}
