/*
 * Drives a real window frame by frame and checks what the game notices of it: size, full screen,
 * minimising, closing, pace and pauses. The tests add small components to the active scene, move
 * the window on with Window.Frame or Window.Run, and then read what the components have recorded.
 * Window.Run needs something that closes the window: FrameCounter, Looker or the pressed alt+F4.
 * CalmTests and SleepTests hand a TestClock to the fixture and advance the time by hand, while the
 * other tests go by real time.
 */
using System.Diagnostics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

/// <summary>What a player does to the window, with a small window manager and a tool that presses real keys.</summary>
public sealed class WindowTests : WindowFixture
{
    /// <summary>
    /// With --sync the search waits until a window of that name is there, and the commands after it
    /// in the same call act on what it found.
    /// </summary>
    private const string Find = $"xdotool search --sync --name {nameof(WindowTests)}";

    /// <summary>
    /// Null anywhere but on Linux, where the test is then skipped and Dispose has nothing to end.
    /// </summary>
    private readonly Process? _manager;

    // Not before the window is there: one that comes while the window opens can keep it from ever opening.
    public WindowTests() => _manager = OperatingSystem.IsLinux() ? Start("exec openbox") : null;

    public override void Dispose()
    {
        // The fixture goes first, while the window manager still runs.
        base.Dispose();
        // The command began with exec, so this process is the window manager itself and not a
        // shell that would leave it behind.
        _manager?.Kill();
        _manager?.WaitForExit();
        _manager?.Dispose();
    }

    [Fact]
    public void A_window_can_be_resized_filled_minimised_and_closed()
    {
        Assert.SkipWhen(_manager == null, "The window manager and the tool are those of Linux");
        // Stays empty to the end: neither minimising nor closing may tell the scene of a pause.
        var watcher = Stage.Scenes.Active.Add("watcher").Add<PauseWatcher>();
        var pictures = PictureCounter.AddTo(Stage);
        Do($"{Find} windowsize 900 500", () => IsSized(900, 500));
        Do($"{Find} windowactivate --sync %1 windowfocus --sync %1 && xdotool key F12", () => Stage.Input.WentDown(Key.F12));
        Press("F11", () => IsSized(1920, 1080) && WindowManager.IsFullScreen);
        Press("F11", () => IsSized(900, 500) && !Window.IsFullScreen);

        var before = 0;
        Do($"{Find} windowminimize", () =>
        {
            // Taken anew at each look, so that only the pictures of the next three frames count.
            // These must last over 0.28 s together, about 0.09 s each, and bring none.
            before = pictures.Count;
            // On a busy machine frames take as long while the window is still there, but then they have pictures.
            return SecondsOf(frames: 3) > 0.28 && pictures.Count == before;
        });
        Assert.True(IsSized(900, 500));
        SecondsOf(frames: 5);
        // Counted from the last look, which saw no picture: the frames since then may add one at
        // most.
        Assert.InRange(pictures.Count - before, 0, 1);
        Do($"{Find} windowactivate --sync %1 windowfocus %1", () => SecondsOf(frames: 3) < 0.2);
        Assert.NotEqual(before, pictures.Count);

        // Presses the keys every two seconds, up to 30 times. If the window is still open after
        // that minute, the shell kills its parent, this test process, so that Run cannot hang for
        // ever.
        using var close = Start("for i in $(seq 30); do xdotool key alt+F4; sleep 2; done; kill $PPID");
        Window.Run();
        // The shell still runs, so it was the keys that ended Run and not the end of its patience.
        Assert.False(close.HasExited);
        // Has to happen before the loop is over, or the shell would go on to kill the tests. Its
        // sleep is a process of its own and goes with the tree.
        close.Kill(entireProcessTree: true);
        Assert.Empty(watcher.Told);
    }

    /// <summary>
    /// The whole command is one argument of sh, so it can hold loops, &amp;&amp; and $PPID without
    /// more quoting.
    /// </summary>
    private static Process Start(string command) =>
        Process.Start(new ProcessStartInfo("sh", ["-c", command]) { RedirectStandardError = true, RedirectStandardOutput = true })!;

    private bool IsSized(int width, int height) => (Stage.Screen.Width, Stage.Screen.Height) == (width, height);

    /// <summary>
    /// Tells the real time that the frames took, whatever step they are given. It runs them itself,
    /// so a condition that asks also moves the window on.
    /// </summary>
    private double SecondsOf(int frames)
    {
        var began = Stopwatch.GetTimestamp();
        for (var i = 0; i < frames; i++) Window.Frame(0.01f);
        return Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    /// <summary>A second time would undo it, so it waits for long: a window manager that has just started takes the keys away for a moment.</summary>
    private void Press(string key, Func<bool> shows) => Do($"xdotool key {key}", shows, patience: 10);

    /// <summary>Repeats a command until it shows: a window manager that has just started misses one or the other.</summary>
    private void Do(string command, Func<bool> shows, int patience = 2)
    {
        // While ended is 0 the command still runs, or its end has not been noticed yet.
        var (tool, ended) = (Start(command), 0L);
        FramesUntil(() =>
        {
            if (shows()) return true;
            if (ended == 0)
            {
                // Patience counts from here and not from the start, so a command that itself waits
                // for the window is not started a second time beside the first.
                if (tool.HasExited) ended = Stopwatch.GetTimestamp();
            }
            else if (Stopwatch.GetElapsedTime(ended).TotalSeconds > patience)
            {
                (tool, ended) = (Start(command), 0);
            }
            return false;
        }, command);
    }
}
/// <summary>
/// Holds the frame rate down where no graphics card does: Run lasts a little over one real second,
/// and in it at most 40 frames may pass.
/// </summary>
public sealed class PaceTests : WindowFixture
{
    [Fact]
    public void Without_a_graphics_card_it_leaves_the_processor_to_others()
    {
        Assert.SkipWhen(Brindlemor.Engine.Platform.Window.HasGraphicsCard, "Its screen holds the pace");
        var counter = Stage.Scenes.Active.Add("counter").Add<FrameCounter>();
        Window.Run();
        Assert.InRange(counter.Frames, 1, 40);
    }

    private sealed class FrameCounter : Component, ISteps
    {
        /// <summary>
        /// Real time from the making of the component, since the seconds handed to Step are not
        /// what is tested here.
        /// </summary>
        private readonly long _start = TimeProvider.System.GetTimestamp();

        public int Frames { get; private set; }

        public void Step(float seconds)
        {
            // Counted before the look at the time, so the frame that closes the window is in the
            // number too.
            Frames++;
            if (TimeProvider.System.GetElapsedTime(_start).TotalSeconds > 1) Stage.Window!.Close();
        }
    }
}

/// <summary>
/// Compares pictures with steps: the clock moves 0.04 s in each step, so 25 steps make one second
/// and 25 pictures mean one for each step.
/// </summary>
public sealed class CalmTests() : WindowFixture(new TestClock())
{
    [Theory]
    [InlineData(false, 8, 10)]
    [InlineData(true, 25, 25)]
    public void Behind_a_dialog_that_nobody_touches_the_world_moves_in_fewer_pictures_but_no_change_before_it_waits(bool isCovered, int least, int most)
    {
        Assert.SkipWhen(Brindlemor.Engine.Platform.Window.HasGraphicsCard, "It draws as many as ever");
        var dialog = Stage.Scenes.Active.Add("dialog");
        dialog.Add(new UiRect());
        dialog.Add(new Canvas { Camera = dialog.Add(new Camera { Clear = Clear.Depth, Depth = isCovered ? -1 : 1 }), DarkensRest = true });
        var text = dialog.AddChild("text");
        text.Add(new UiRect());
        var looker = dialog.Add(new Looker { Text = text.Add(new Label()), Pictures = PictureCounter.AddTo(Stage) });
        Window.Run();
        // The first second is left out, and so is the sixth, in which the calm may set in. Seen[6]
        // is the quiet second and Seen[7] the one with the changing text.
        Assert.Equal([25, 25, 25, 25], looker.Seen[1..5]);
        Assert.InRange(looker.Seen[6], least, most);
        Assert.InRange(looker.Seen[7], 24, 25);
    }

    /// <summary>Looks on for seven seconds. In the eighth the text changes all the time.</summary>
    private sealed class Looker : Component, ISteps
    {
        private int _steps;
        private int _before;

        public required Label Text { get; init; }
        public required PictureCounter Pictures { get; init; }

        /// <summary>Pictures in each second.</summary>
        public List<int> Seen { get; } = [];

        public void Step(float seconds)
        {
            ((TestClock)Stage.Clock).Advance(0.04);
            // Seven seconds are complete, so this is the eighth. The number differs in each step,
            // and so the text does too.
            if (Seen.Count == 7) Text.Text = $"{_steps}";
            // Goes on only at steps 25, 50, 75 and so on, when a second is full.
            if (++_steps % 25 != 0) return;
            Seen.Add(Pictures.Count - _before);
            _before = Pictures.Count;
            if (Seen.Count == 8) Stage.Window!.Close();
        }
    }
}

/// <summary>
/// Takes a long leap of the clock between two frames for sleep.
/// </summary>
public sealed class SleepTests() : WindowFixture(new TestClock())
{
    [Fact]
    public void Only_a_computer_that_slept_pauses_the_game()
    {
        var watcher = Stage.Scenes.Active.Add("watcher").Add<PauseWatcher>();
        // Leaps of 1 and 59 seconds tell nobody anything. That of 61 brings one pause and one end
        // of it, so the limit lies between 59 and 61.
        foreach (var seconds in new[] { 1, 59, 61, 1 })
        {
            ((TestClock)Stage.Clock).Advance(seconds);
            Window.Frame(0.01f);
        }
        Assert.Equal([true, false], watcher.Told);
    }
}

/// <summary>
/// Keeps each call in its order: true for a pause, false for its end.
/// </summary>
internal sealed class PauseWatcher : Component
{
    public List<bool> Told { get; } = [];

    protected override void OnPaused(bool paused) => Told.Add(paused);
}

/// <summary>Lies behind everything, and is painted once in each picture.</summary>
internal sealed class PictureCounter : Widget
{
    public int Count { get; private set; }

    /// <summary>
    /// Puts the counter on a canvas with a camera of its own, so it counts without any other widget
    /// in the scene.
    /// </summary>
    public static PictureCounter AddTo(Stage stage)
    {
        var world = stage.Scenes.Active.Add("world");
        world.Add(new UiRect());
        world.Add(new Canvas { Camera = world.Add(new Camera()) });
        return world.Add(new PictureCounter());
    }

    /// <summary>
    /// Runs when a picture is painted and not in each step, so Count stands still in frames that
    /// draw nothing.
    /// </summary>
    protected internal override void Paint(Painter painter, in PaintState state) => Count++;
}
