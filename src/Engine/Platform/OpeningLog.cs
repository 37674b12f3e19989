using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

/// <summary>
/// Listens to the graphics library while it opens a window. Where that can't be, it says so in passing and then crashes, so whatever the
/// player is to hear must be said in between.
/// </summary>
internal static unsafe class OpeningLog
{
    /// <summary>How it numbers the errors of drivers without the version of OpenGL that it asks for.</summary>
    private static readonly string[] Refusals = ["Error: 65542 ", "Error: 65543 ", "Error: 65545 "];

    private static readonly string[] Processors = ["llvmpipe", "softpipe", "Software"];

    private static string _title = "";

    /// <summary>The driver has no graphics card and lets the processor draw; known once a window is open.</summary>
    public static bool IsDrawnByProcessor { get; private set; }

    /// <param name="renderer">As OpenGL calls what draws.</param>
    public static bool IsProcessor(string renderer) => Processors.Any(renderer.Contains);

    public static void Open(int width, int height, string title)
    {
        _title = title;
        SetTraceLogLevel(TraceLogLevel.Info);
        SetTraceLogCallback(&Hear);
        InitWindow(width, height, title);
        SetTraceLogCallback(null);
        SetTraceLogLevel(TraceLogLevel.Warning);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* values)
    {
        var text = Read(format, values);
        if (text.Contains("> Renderer:", StringComparison.Ordinal)) IsDrawnByProcessor = IsProcessor(text);
        if (level < (int)TraceLogLevel.Warning) return;
        if (Refusals.Any(text.Contains))
        {
            SystemMessage.Show(
                _title,
                $"{_title} draws with OpenGL 3.3, which this computer doesn't offer. A newer driver for its graphics card may bring it.",
                $"{_title} рисует через OpenGL 3.3, а на этом компьютере его нет. Возможно, поможет новый драйвер видеокарты.");
            Environment.Exit(1);
        }
        Console.Error.WriteLine(text);
    }

    /// <summary>Without the values where the system's library can't put them in: an exception in here would end the program.</summary>
    private static string Read(sbyte* format, sbyte* values)
    {
        try
        {
            return Logging.GetLogMessage((nint)format, (nint)values);
        }
        catch (TypeLoadException)
        {
            return Marshal.PtrToStringUTF8((nint)format) ?? "";
        }
    }
}
