using System.Numerics;
using Brindlemor.Engine.Input;
using Raylib_cs;
using static Raylib_cs.Raylib;
using MouseButton = Brindlemor.Engine.Input.MouseButton;

namespace Brindlemor.Engine.Platform;

/// <summary>Passes on what the player does in the window.</summary>
internal static class WindowInput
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

    /// <summary>Tells whether the player asked for the whole screen, or for the window back.</summary>
    public static bool Read(PlayerInput input)
    {
        input.MovePointer(new Vector2(GetMouseX(), GetRenderHeight() - 1 - GetMouseY()));
        input.TurnWheel(GetMouseWheelMove());
        Read(input, Raylib_cs.MouseButton.Left, MouseButton.Left);
        Read(input, Raylib_cs.MouseButton.Right, MouseButton.Right);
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

    private static void Press(PlayerInput input, KeyboardKey pressed)
    {
        foreach (var (native, key) in Keys)
        {
            if (native != pressed) continue;
            input.Press(key);
            // Down and up again within one frame: no later frame tells of the release.
            if (!IsKeyDown(native)) input.Release(key);
        }
    }

    private static void Read(PlayerInput input, Raylib_cs.MouseButton native, MouseButton button)
    {
        if (IsMouseButtonPressed(native)) input.Press(button);
        if (IsMouseButtonReleased(native)) input.Release(button);
    }
}
