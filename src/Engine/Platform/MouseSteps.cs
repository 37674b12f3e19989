using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Input;

namespace Brindlemor.Engine.Platform;

/// <summary>A button that went down or up, and where. The place is in pixels from the upper left corner of the window.</summary>
internal readonly record struct MouseStep(MouseButton Button, bool IsDown, Vector2 Place);

/// <summary>
/// Every press and release in its order, as the display server sends them. The graphics library only knows how the buttons
/// are after a frame, so it misses a click that is shorter.
/// </summary>
internal static unsafe partial class MouseSteps
{
    private const byte Pressed = 4;
    private const byte Released = 5;

    private static readonly ConcurrentQueue<MouseStep> Steps = new();
    private static readonly nint Reader = (nint)(delegate* unmanaged<nint, nint, byte*, int>)&Read;
    private static delegate* unmanaged<nint, nint, byte*, int> _read;

    /// <summary>Listens to the window that was just opened; false on systems that have no such messages.</summary>
    public static bool Follow()
    {
        Steps.Clear();
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libGL.so.1", out var graphics)) return false;
        if (!NativeLibrary.TryGetExport(graphics, "glXGetCurrentDisplay", out var current)) return false;
        var display = ((delegate* unmanaged<nint>)current)();
        if (display == 0) return false;
        var earlier = XESetWireToEvent(display, Pressed, Reader);
        XESetWireToEvent(display, Released, Reader);
        // Another window may share the connection, which then has this reader already: it would call itself for ever.
        if (earlier != Reader) _read = (delegate* unmanaged<nint, nint, byte*, int>)earlier;
        return true;
    }

    public static bool TryTake(out MouseStep step) => Steps.TryDequeue(out step);

    /// <summary>
    /// Drops what was done while the picture stood still: it was meant for what is gone by now. Only a button that was down before still goes up.
    /// </summary>
    public static void Forget()
    {
        var isRelease = Steps.TryPeek(out var first) && !first.IsDown;
        Steps.Clear();
        if (isRelease) Steps.Enqueue(first);
    }

    /// <summary>Notes a message on its way to the graphics library. The connection is locked meanwhile: nothing here may ask the server.</summary>
    [UnmanagedCallersOnly]
    private static int Read(nint display, nint result, byte* message)
    {
        // The highest bit marks what another program sent.
        var isDown = (message[0] & 0x7F) == Pressed;
        var place = new Vector2(*(short*)(message + 24), *(short*)(message + 26));
        // The second is the wheel's, and those after the third turn it.
        if (message[1] == 1) Steps.Enqueue(new MouseStep(MouseButton.Left, isDown, place));
        if (message[1] == 3) Steps.Enqueue(new MouseStep(MouseButton.Right, isDown, place));
        return _read(display, result, message);
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XESetWireToEvent(nint display, int message, nint read);
}
