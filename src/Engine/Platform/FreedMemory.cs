using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>What the program has freed, and the system's library still holds.</summary>
internal static unsafe class FreedMemory
{
    // As Linux's C library numbers its options.
    private const int LeastOfItsOwn = -3;
    private const int Megabyte = 1 << 20;

    /// <summary>
    /// Lets large blocks go back to the system at once. Left alone, Linux's C library takes the first ones that are freed as a sign to keep
    /// those that follow, and pictures that the graphics card has long got would stay here, too.
    /// </summary>
    public static void GiveBack()
    {
        // Other C libraries have no such option, and need none.
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var library)) return;
        if (NativeLibrary.TryGetExport(library, "mallopt", out var set)) _ = ((delegate* unmanaged<int, int, int>)set)(LeastOfItsOwn, Megabyte);
    }
}
