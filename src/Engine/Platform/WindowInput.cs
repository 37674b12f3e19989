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
    ];

    private readonly bool _hearsSteps = MouseSteps.Follow();
    private readonly List<Key> _shortlyPressed = [];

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
            if (IsKeyReleased(native)) input.Release(key);
        }
        var wantsOtherSize = false;
        for (var native = (KeyboardKey)GetKeyPressed(); native != KeyboardKey.Null; native = (KeyboardKey)GetKeyPressed())
        {
            wantsOtherSize ^= native == KeyboardKey.F11;
            Press(input, native);
        }
        for (var character = GetCharPressed(); character > 0; character = GetCharPressed()) input.Type(char.ConvertFromUtf32(character));
        return wantsOtherSize;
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

    private static void MovePointer(PlayerInput input, Vector2 place) => input.MovePointer(new Vector2((int)place.X, GetRenderHeight() - 1 - (int)place.Y));

    private void Read(PlayerInput input, Raylib_cs.MouseButton native, MouseButton button)
    {
        if (!_hearsSteps && IsMouseButtonPressed(native)) input.Press(button);
        // A window that is left lets go of its buttons, and no step tells of it.
        if (IsMouseButtonReleased(native)) input.Release(button);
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
