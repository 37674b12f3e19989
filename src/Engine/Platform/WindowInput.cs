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
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.A, Key.A), (KeyboardKey.C, Key.C), (KeyboardKey.V, Key.V), (KeyboardKey.X, Key.X),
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
            if (IsKeyPressed(native) || IsKeyPressedRepeat(native)) input.Press(key);
            if (IsKeyReleased(native)) input.Release(key);
        }
        for (var character = GetCharPressed(); character > 0; character = GetCharPressed()) input.Type(char.ConvertFromUtf32(character));
        return IsKeyPressed(KeyboardKey.F11);
    }

    private static void Read(PlayerInput input, Raylib_cs.MouseButton native, MouseButton button)
    {
        if (IsMouseButtonPressed(native)) input.Press(button);
        if (IsMouseButtonReleased(native)) input.Release(button);
    }
}
