using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>
/// Lays out the windows of a Linux desktop. It alone can put one over its own bars, let others come before it, and give it back its place.
/// </summary>
internal static unsafe partial class WindowManager
{
    private const string State = "_NET_WM_STATE";
    private const string FullScreen = "_NET_WM_STATE_FULLSCREEN";
    private const string Check = "_NET_SUPPORTING_WM_CHECK";

    private const int Message = 33;
    private const int Toggle = 2;
    private const int FromProgram = 1;
    private const nint ForManager = 0x180000;

    // Numbers that the graphics library has given to other things since it opened the window.
    private const int MostNumbers = 100;

    // Not the graphics library's own connection: to wait for an answer there would bring the keys' messages out of their order.
    private static readonly nint X = Display.XDisplay.Value;

    /// <summary>The window fills the screen, whoever asked for it: most managers have a key of their own for that.</summary>
    public static bool IsFullScreen => Read(FindWindow(), State).Contains(XInternAtom(X, FullScreen, false));

    /// <summary>How far down the room for windows begins, on all monitors together.</summary>
    public static int RoomBegins => Read(XDefaultRootWindow(X), "_NET_WORKAREA") is [_, var top, ..] ? (int)top : 0;

    /// <summary>Asks for the whole screen, or for the window back; false where there is nobody to ask.</summary>
    public static bool ToggleFullScreen()
    {
        var (window, root) = (FindWindow(), XDefaultRootWindow(X));
        // A manager that was ended leaves its mark, but not the window to which that leads.
        if (window == 0 || Read(root, Check) is not [var manager] || Read(manager, Check).Length == 0) return false;
        var message = stackalloc nint[24];
        (message[0], message[4], message[5], message[6]) = (Message, window, XInternAtom(X, State, false), 32);
        (message[7], message[8], message[10]) = (Toggle, XInternAtom(X, FullScreen, false), FromProgram);
        _ = XSendEvent(X, root, false, ForManager, message);
        _ = XFlush(X);
        return true;
    }

    /// <summary>The graphics library keeps its window to itself, but tells on what it draws: that got its number shortly after the window.</summary>
    private static nint FindWindow()
    {
        var findDrawn = (delegate* unmanaged<nint>)DriverCalls.Find("glXGetCurrentDrawable");
        var drawn = findDrawn == null ? 0 : findDrawn();
        for (var window = drawn; window > Math.Max(0, drawn - MostNumbers); window--)
        {
            if (Read(window, "_NET_WM_PID").Length > 0) return window;
        }
        return 0;
    }

    private static nint[] Read(nint window, string property)
    {
        nint* values = null;
        nint count = 0;
        _ = XGetWindowProperty(X, window, XInternAtom(X, property, false), 0, 100, false, 0, out _, out _, &count, out _, &values);
        nint[] read = [.. new ReadOnlySpan<nint>(values, (int)count)];
        if (values != null) _ = XFree(values);
        return read;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(
        nint display, nint window, nint property, nint offset, nint length, [MarshalAs(UnmanagedType.Bool)] bool delete, nint type,
        out nint actualType, out int format, nint* count, out nint left, nint** values);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, [MarshalAs(UnmanagedType.Bool)] bool propagates, nint mask, nint* message);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* memory);
}
