using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>What drivers and the sound server's library look up among the system's variables, which the runtime's own don't reach.</summary>
internal static partial class DriverVariables
{
    /// <summary>Sets one on Linux, unless the player has done so.</summary>
    public static void Suggest(string name, string value)
    {
        if (OperatingSystem.IsLinux()) _ = SetVariable(name, value, overwrite: 0);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
