using System.Diagnostics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

/// <summary>What a player does to the window, with a small window manager and its own keys.</summary>
public sealed class WindowTests : WindowFixture
{
    private const string Find = $"search --sync --name {nameof(WindowTests)}";

    private readonly Process? _manager;

    public WindowTests()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs the X window system");
        _manager = Start("openbox");
    }

    public override void Dispose()
    {
        base.Dispose();
        _manager?.Kill();
        _manager?.Dispose();
    }

    [Fact]
    public void A_window_can_be_resized_filled_minimised_and_closed()
    {
        var watcher = Stage.Scenes.Active.Add("watcher").Add<PauseWatcher>();
        var size = () => (Stage.Screen.Width, Stage.Screen.Height);
        Do($"{Find} windowsize --sync %1 900 500");
        FramesUntil(() => size() == (900, 500), "resized");
        Do($"{Find} windowactivate --sync %1");
        Do("key F11");
        FramesUntil(() => size() == (1920, 1080) && Window.IsFullScreen, "full screen");
        Do("key F11");
        FramesUntil(() => size() == (900, 500) && !Window.IsFullScreen, "no full screen");

        Do($"{Find} windowminimize --sync %1");
        FramesUntil(() => SecondsOf(frames: 3) > 0.28, "slow while minimised");
        Assert.Equal((900, 500), size());
        Do($"{Find} windowactivate --sync %1");
        FramesUntil(() => SecondsOf(frames: 3) < 0.2, "fast when seen again");

        using var close = Start("xdotool", "key alt+F4");
        Window.Run();
        Assert.Empty(watcher.Told);
    }

    private static Process Start(string program, string arguments = "") => Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true })!;

    private double SecondsOf(int frames)
    {
        var began = Stopwatch.GetTimestamp();
        for (var i = 0; i < frames; i++) Window.Frame(0.01f);
        return Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    /// <summary>Lets the mouse-and-keyboard tool act on the window while it goes on; the window manager may need a moment to be there.</summary>
    private void Do(string what)
    {
        var tool = Start("xdotool", what);
        FramesUntil(() =>
        {
            if (!tool.HasExited) return false;
            if (tool.ExitCode == 0) return true;
            tool = Start("xdotool", what);
            return false;
        }, what);
    }
}

public sealed class SleepTests() : WindowFixture(new TestClock())
{
    [Fact]
    public void Only_a_computer_that_slept_pauses_the_game()
    {
        var watcher = Stage.Scenes.Active.Add("watcher").Add<PauseWatcher>();
        foreach (var seconds in new[] { 1, 59, 61, 1 })
        {
            ((TestClock)Stage.Clock).Advance(seconds);
            Window.Frame(0.01f);
        }
        Assert.Equal([true, false], watcher.Told);
    }
}

internal sealed class PauseWatcher : Component
{
    public List<bool> Told { get; } = [];

    protected override void OnPaused(bool paused) => Told.Add(paused);
}
