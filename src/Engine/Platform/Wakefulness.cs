using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>Keeps the screen from going dark while the player only watches.</summary>
internal static partial class Wakefulness
{
    private const uint DisplayRequired = 2;

    private static readonly Lazy<nint> Display = new(() => XOpenDisplay(null));

    /// <summary>Tells the system that somebody is there; it believes that for a minute or longer.</summary>
    public static void Prolong()
    {
        if (OperatingSystem.IsWindows())
        {
            _ = SetThreadExecutionState(DisplayRequired);
        }
        else if (OperatingSystem.IsMacOS())
        {
            Process.Start("caffeinate", "-u -t 60").Dispose();
        }
        else if (Display.Value != 0)
        {
            _ = XResetScreenSaver(Display.Value);
            _ = XFlush(Display.Value);
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);
}
