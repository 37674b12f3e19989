using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Input;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

/// <summary>Keys of a display server that has run for long. It dates them in milliseconds since its start, in 32 bits.</summary>
public sealed unsafe partial class KeyClockTests : WindowFixture
{
    private const int KeyPress = 2;
    private const int KeyRelease = 3;
    private const int Backspace = 22;

    [Theory]
    // Its clock begins anew, and a key rests for 25 days.
    [InlineData(uint.MaxValue - 5000, 5000)]
    [InlineData(5000, 25 * 24 * 3600 * 1000u)]
    public void A_key_counts_however_long_ago_it_was_used(uint first, uint second)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere keys have no date");
        Window.Frame(0.01f);
        using var tool = Process.Start(new ProcessStartInfo("xdotool", $"search --sync --name {GetType().Name}") { RedirectStandardOutput = true })!;
        var window = nint.Parse(tool.StandardOutput.ReadLine()!, CultureInfo.InvariantCulture);
        var display = XOpenDisplay(0);
        foreach (var time in new[] { first, second })
        {
            Send(KeyPress, time);
            FramesUntil(() => Stage.Input.WentDown(Key.Backspace), $"the key of {time} is down");
            Send(KeyRelease, time + 50);
            FramesUntil(() => !Stage.Input.IsHeld(Key.Backspace), "it is up");
        }
        _ = XCloseDisplay(display);

        void Send(int type, uint time)
        {
            var message = new Message { Type = type, Window = window, Time = time, Key = Backspace, IsSameScreen = 1 };
            _ = XSendEvent(display, window, 0, type == KeyPress ? 1 : 2, &message);
            _ = XFlush(display);
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, Message* message);

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Message
    {
        [FieldOffset(0)]
        public int Type;

        [FieldOffset(32)]
        public nint Window;

        [FieldOffset(56)]
        public nuint Time;

        [FieldOffset(84)]
        public int Key;

        [FieldOffset(88)]
        public int IsSameScreen;
    }
}
