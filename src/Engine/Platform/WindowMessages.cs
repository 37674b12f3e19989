using System.Collections.Concurrent;
using System.Numerics;
using Brindlemor.Engine.Input;

namespace Brindlemor.Engine.Platform;

/// <summary>A button that went down or up, and where. The place is in the units of the window, from its upper left corner.</summary>
internal readonly record struct MouseStep(MouseButton Button, bool IsDown, Vector2 Place);

/// <summary>
/// What the system tells the window, heard before the graphics library: that one only knows how buttons and keys are after a frame, so it
/// misses a click that is shorter. Each system has a file of its own for how it is listened to.
/// </summary>
internal static partial class WindowMessages
{
    // Windows tells how far a wheel was turned in parts of a notch: touchpads turn less than a whole one.
    private const int Notch = 120;

    private static readonly ConcurrentQueue<MouseStep> Steps = new();
    private static Action<bool> _readKeys = _ => { };
    private static int _upright;
    private static int _sideways;

    /// <inheritdoc cref="Window.SystemEnds"/>
    public static Action? SystemEnds { get; set; }

    /// <summary>Listens to the window that was just opened; false where that can't be done.</summary>
    /// <param name="readKeys">
    /// Called on Windows and macOS before the graphics library hears of a key, with true, or of a character that belongs to the last one.
    /// </param>
    public static bool Follow(Action<bool> readKeys)
    {
        _readKeys = readKeys;
        Steps.Clear();
        TakeNotches();
        return OperatingSystem.IsLinux() ? FollowX() : OperatingSystem.IsWindows() ? FollowWindows() : OperatingSystem.IsMacOS() && FollowMac();
    }

    /// <summary>The next press or release of a mouse button, in their order.</summary>
    public static bool TryTake(out MouseStep step) => Steps.TryDequeue(out step);

    /// <summary>How far the wheel was turned since the last time, as far as it is heard: of each frame the graphics library knows only the last notch.</summary>
    public static Vector2 TakeNotches() => new Vector2(Interlocked.Exchange(ref _sideways, 0), Interlocked.Exchange(ref _upright, 0)) / Notch;

    /// <summary>
    /// Drops what was done while the picture stood still: it was meant for what is gone by now. Only a button that was down before still goes up.
    /// </summary>
    public static void Forget()
    {
        var isRelease = Steps.TryPeek(out var first) && !first.IsDown;
        Steps.Clear();
        TakeNotches();
        if (isRelease) Steps.Enqueue(first);
    }

    private static void Add(MouseButton button, bool isDown, Vector2 place) => Steps.Enqueue(new MouseStep(button, isDown, place));
}
