using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Input;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

// Windows: the messages of the window, before the graphics library gets them.
internal static unsafe partial class WindowMessages
{
    private const int Procedure = -4;

    private static nint _nextProcedure;

    private static bool FollowWindows()
    {
        _nextProcedure = SetWindowLongPtr((nint)GetWindowHandle(), Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
        return _nextProcedure != 0;
    }

    [UnmanagedCallersOnly]
    private static nint Hear(nint window, uint message, nint keys, nint place)
    {
        // All that is about the keyboard: these four are keys that go down or up, the others are characters.
        if (message is >= 0x100 and <= 0x109) _readKeys(message is 0x100 or 0x101 or 0x104 or 0x105);
        // Left of the window or above it, where a held button can go up, places are negative.
        var at = new Vector2((short)place, (short)(place >> 16));
        if (message is 0x201 or 0x202) Add(MouseButton.Left, isDown: message == 0x201, at);
        if (message is 0x204 or 0x205) Add(MouseButton.Right, isDown: message == 0x204, at);
        // The wheel: up, and to the right.
        if (message == 0x20A) _upright += (short)(keys >> 16);
        if (message == 0x20E) _sideways -= (short)(keys >> 16);
        // Comes after the question whether the player's session may end, and says whether it does.
        if (message == 0x16 && keys != 0) SystemEnds?.Invoke();
        return CallWindowProc(_nextProcedure, window, message, keys, place);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint keys, nint place);
}
