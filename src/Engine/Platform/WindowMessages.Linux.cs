using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Input;

namespace Brindlemor.Engine.Platform;

// Linux: the display server's messages, on their way to the graphics library.
internal static unsafe partial class WindowMessages
{
    private const byte Pressed = 4;
    private const byte Released = 5;

    private static readonly nint Reader = (nint)(delegate* unmanaged<nint, nint, byte*, int>)&Read;
    private static delegate* unmanaged<nint, nint, byte*, int> _read;

    private static bool FollowX()
    {
        var current = (delegate* unmanaged<nint>)DriverCalls.Find("glXGetCurrentDisplay");
        var display = current == null ? 0 : current();
        if (display == 0) return false;
        ReadFirst(display, Pressed, Released, Reader, ref _read);
        KeyPace.Follow(display);
        return true;
    }

    /// <summary>Lets a reader have two kinds of messages before the graphics library, whose own reader it has to call.</summary>
    internal static void ReadFirst(nint display, byte pressed, byte released, nint reader, ref delegate* unmanaged<nint, nint, byte*, int> next)
    {
        var earlier = XESetWireToEvent(display, pressed, reader);
        XESetWireToEvent(display, released, reader);
        // Another window may share the connection, which then has this reader already: it would call itself for ever.
        if (earlier != reader) next = (delegate* unmanaged<nint, nint, byte*, int>)earlier;
    }

    /// <summary>Notes a message on its way to the graphics library. The connection is locked meanwhile: nothing here may ask the server.</summary>
    [UnmanagedCallersOnly]
    private static int Read(nint display, nint result, byte* message)
    {
        // The highest bit marks what another program sent.
        var isDown = (message[0] & 0x7F) == Pressed;
        var place = new Vector2(*(short*)(message + 24), *(short*)(message + 26));
        // The second is the wheel's, and those after the third turn it: up, down, left and right.
        if (message[1] == 1) Add(MouseButton.Left, isDown, place);
        if (message[1] == 3) Add(MouseButton.Right, isDown, place);
        if (message[1] is 4 or 5 && isDown) Interlocked.Add(ref _upright, message[1] == 4 ? Notch : -Notch);
        if (message[1] is 6 or 7 && isDown) Interlocked.Add(ref _sideways, message[1] == 6 ? Notch : -Notch);
        return _read(display, result, message);
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XESetWireToEvent(nint display, int message, nint read);
}
