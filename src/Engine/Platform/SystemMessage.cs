using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>What a program has to say that has no window of its own.</summary>
public static unsafe partial class SystemMessage
{
    private const uint Error = 0x10;

    /// <summary>On the console; where that vanishes with the program, in a box of the system, too.</summary>
    /// <param name="russian">The same for players whose computer speaks Russian: no file with texts is open yet.</param>
    public static void Show(string title, string text, string? russian = null)
    {
        if (Device.Language == "ru") text = russian ?? text;
        Console.Error.WriteLine(text);
        if (OperatingSystem.IsWindows() && IsConsoleOurs()) _ = MessageBox(0, text, title, Error);
    }

    /// <summary>Windows opens a console for a program that was started by a double click. Nobody else is on it.</summary>
    private static bool IsConsoleOurs()
    {
        var processes = stackalloc uint[2];
        return GetConsoleProcessList(processes, 2) < 2;
    }

    [LibraryImport("kernel32")]
    private static partial uint GetConsoleProcessList(uint* processes, uint count);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
