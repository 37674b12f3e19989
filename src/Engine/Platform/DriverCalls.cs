using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>The graphics driver's own calls, for what the library has none for.</summary>
internal static class DriverCalls
{
    private static readonly nint Driver = Open();

    /// <summary>Where a call is; 0 where there is none of this name.</summary>
    public static nint Find(string name) => Driver != 0 && NativeLibrary.TryGetExport(Driver, name, out var call) ? call : 0;

    private static nint Open()
    {
        var library = OperatingSystem.IsWindows()
            ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(library, out var driver) ? driver : 0;
    }
}
