using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>The screen that the player looks at.</summary>
public static unsafe partial class Display
{
    private const uint DisplayRequired = 2;

    // How Linux drivers are asked who draws. They can also say whether a graphics card does, but those of some virtual machines deny that of the
    // host's.
    private const string RendererQuestion = "GLX_MESA_query_renderer";
    private const int RendererName = 0x8184;

    // For a minute, with whichever program the desktop listens to.
    private const string HoldScreen = "exec >/dev/null 2>&1; gnome-session-inhibit --inhibit idle sleep 60 || systemd-inhibit --what=idle sleep 60";

    /// <summary>The connection to the display server on Linux.</summary>
    internal static readonly Lazy<nint> XDisplay = new(OpenX);

    /// <summary>A window can be opened. The graphics library must not try without: it takes the program down with it.</summary>
    public static bool IsThere => !OperatingSystem.IsLinux() || XDisplay.Value != 0;

    /// <summary>Tells the system that somebody is watching; it believes that for a minute or longer.</summary>
    internal static void KeepAwake()
    {
        if (OperatingSystem.IsWindows())
        {
            _ = SetThreadExecutionState(DisplayRequired);
        }
        else if (OperatingSystem.IsMacOS())
        {
            Start("caffeinate", "-u", "-t", "60");
        }
        else
        {
            _ = XResetScreenSaver(XDisplay.Value);
            _ = XFlush(XDisplay.Value);
            // Desktops with Wayland don't ask the X server who is there.
            if (Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") != null) Start("sh", "-c", HoldScreen);
        }
    }

    /// <summary>That can take a tenth of a second, for which no frame waits.</summary>
    private static void Start(string program, params string[] arguments) => Task.Run(() => Process.Start(program, arguments).Dispose());

    /// <summary>
    /// Where the processor draws, it does so with as many threads as it can run. Half of them need hardly longer, get less in each other's way,
    /// and leave room for everybody else.
    /// </summary>
    internal static void ShareProcessor() => DriverVariables.Suggest("LP_NUM_THREADS", $"{(Environment.ProcessorCount + 1) / 2}");

    /// <summary>
    /// Who will draw here, as OpenGL calls it; empty where the driver tells only a window. It is read for this, and the window finds it read.
    /// </summary>
    internal static string FindRenderer()
    {
        if (!OperatingSystem.IsLinux() || !IsThere) return "";
        var tellExtensions = (delegate* unmanaged<nint, int, nint>)DriverCalls.Find("glXQueryExtensionsString");
        var find = (delegate* unmanaged<byte*, nint>)DriverCalls.Find("glXGetProcAddressARB");
        if (tellExtensions == null || find == null) return "";
        var (display, screen) = (XDisplay.Value, XDefaultScreen(XDisplay.Value));
        // Calls are found also where no driver has them.
        if (Marshal.PtrToStringUTF8(tellExtensions(display, screen))?.Contains(RendererQuestion, StringComparison.Ordinal) != true) return "";
        delegate* unmanaged<nint, int, int, int, nint> ask;
        fixed (byte* name = "glXQueryRendererStringMESA"u8) ask = (delegate* unmanaged<nint, int, int, int, nint>)find(name);
        return ask == null ? "" : Marshal.PtrToStringUTF8(ask(display, screen, 0, RendererName)) ?? "";
    }

    /// <summary>
    /// A window manager that moves the window while the program does the same makes a request fail, which by default ends the program.
    /// </summary>
    private static nint OpenX()
    {
        XSetErrorHandler(&Ignore);
        return XOpenDisplay(null);
    }

    [UnmanagedCallersOnly]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);
}
