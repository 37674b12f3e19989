using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

/// <summary>The native window: shows a stage, and tells it what the player does.</summary>
public sealed partial class Window : IDisposable
{
    // Below this nobody can read anything.
    private const int SmallestWidth = 640;

    // Of a display that isn't enlarged.
    private const float UsualDpi = 96;

    // Seconds between steps that nobody sees, for others to use the processor.
    private const double PauseBetweenSteps = 0.0003;

    // Seconds after which nobody knows any more what he clicked at.
    private const float LongStill = 1;

    // How the player left the window: whoever wants it as large as the screen wants it so every day.
    private const string ShapeKey = "Window";
    private const string FullScreen = "full";
    private const string Maximized = "maximized";

    private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(60);
    private static readonly TimeSpan Watchful = TimeSpan.FromSeconds(30);

    // Virtual machines have the folder of graphics cards also where the processor draws.
    private static readonly Lazy<bool> SeemsToHaveCard =
        new(() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") && !OpeningLog.IsProcessor(Display.FindRenderer()));

    private readonly Stage _stage;
    private readonly WorldPainter _world = new();
    private readonly SmoothEdges? _smoothEdges;
    private readonly CanvasPainter _canvases;
    private readonly WindowInput _input;
    private DateTimeOffset _lastFrame;
    private DateTimeOffset _watchedAt;
    private float _lastSeconds;
    private volatile bool _isClosing;
    private PosixSignalRegistration[] _signals = [];

    public Window(Stage stage, string title, int width = 1280, int height = 720)
    {
        if (!Display.IsThere) throw new InvalidOperationException("There is no display to open a window on");
        _stage = stage;
        _lastFrame = stage.Clock.GetUtcNow();
        // Without the last flag a minimised window stops the loop, which would look like a computer asleep.
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.VSyncHint | (HasGraphicsCard ? ConfigFlags.Msaa4xHint : 0));
        FreedMemory.GiveBack();
        var textures = new CanvasTextures(stage, width / Ui.Canvas.ReferenceSize.X);
        Display.ShareProcessor();
        OpeningLog.Open(width, height, title);
        if (!IsWindowReady()) throw new InvalidOperationException("No window could be opened");
        _input = new WindowInput(stage.Input);
        FitOnScreen(new Vector2(width, height));
        if (HasGraphicsCard) _smoothEdges = new SmoothEdges();
        SetWindowMinSize(SmallestWidth, SmallestWidth * height / width);
        SetExitKey(KeyboardKey.Null);
        // The library remembers that the window before this one was hidden at its end.
        ClearWindowState(ConfigFlags.HiddenWindow);
        var shape = stage.Preferences.GetString(ShapeKey);
        if (shape == FullScreen) ToggleFullScreen();
        else if (shape == Maximized) MaximizeWindow();
        stage.Screen.Resize(GetRenderWidth(), GetRenderHeight());
        stage.Ui.Clipboard = new WindowClipboard();
        stage.Window = this;
        _canvases = new CanvasPainter(stage, textures);
    }

    /// <summary>Smooth edges cost a graphics card nearly nothing; without one they would make every frame three times as long.</summary>
    public static bool HasGraphicsCard => !OpeningLog.IsDrawnByProcessor && SeemsToHaveCard.Value;

    /// <summary>Some pictures are not read yet, and not seen.</summary>
    public bool IsLoadingPictures => _canvases.IsLoading;

    /// <summary>
    /// Puts away what must not get lost when Windows shuts down or the player logs off. Programs with a window get no signal then, and are
    /// ended as soon as this returns.
    /// </summary>
    public Action SystemEnds
    {
        set => WindowMessages.SystemEnds = value;
    }

    /// <summary>Without frame, over the whole screen.</summary>
    public bool IsFullScreen => IsWindowState(ConfigFlags.BorderlessWindowMode) || OperatingSystem.IsLinux() && WindowManager.IsFullScreen;

    /// <summary>Runs frame after frame until the player closes the window, or the system ends the program.</summary>
    public void Run()
    {
        _signals = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, End));
        _keepsPace = true;
        SetPace();
        var last = _stage.Clock.GetTimestamp();
        while (!_isClosing && !WindowShouldClose())
        {
            var now = _stage.Clock.GetTimestamp();
            var seconds = (float)_stage.Clock.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            Frame(seconds);
        }
        if (!_isUnseen) _stage.Preferences.Set(ShapeKey, IsFullScreen ? FullScreen : IsWindowMaximized() ? Maximized : "");
        // The player is done with the game, whatever it still has to put away.
        SetWindowState(ConfigFlags.HiddenWindow);
        // Windows would hold up whoever stops listening while it waits for an answer, which End never gives.
        if (!OperatingSystem.IsWindows()) Array.ForEach(_signals, signal => signal.Dispose());

        void End(PosixSignalContext signal)
        {
            signal.Cancel = _isClosing = true;
            // Windows ends a program whose console was closed as soon as this returns: it must have put everything away by then.
            if (OperatingSystem.IsWindows() && signal.Signal != PosixSignal.SIGINT) Thread.CurrentThread.Join();
        }
    }

    /// <summary>Ends <see cref="Run"/> after the frame that is under way. Any thread may ask for it.</summary>
    public void Close() => _isClosing = true;

    /// <summary>One frame of the stage, with what the player did since the last one.</summary>
    public void Frame(float seconds)
    {
        NoticeSleep();
        SlowDownUnseen();
        StayAwake();
        _stage.Screen.Resize(GetRenderWidth(), GetRenderHeight());
        // Where every frame takes so long, this is how the game is played.
        if (seconds > LongStill && seconds > 3 * _lastSeconds) WindowMessages.Forget();
        _lastSeconds = seconds;
        if (_input.Read()) ToggleFullScreen();
        _stage.Frame(seconds);
    }

    /// <summary>Writes what the window shows now as a PNG file.</summary>
    public unsafe void SavePicture(string path)
    {
        // The library's own way to take one counts the display's scale twice.
        var (width, height) = (GetRenderWidth(), GetRenderHeight());
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var image = new Image { Data = pixels, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        ExportImage(image, path);
        UnloadImage(image);
    }

    public void Dispose()
    {
        _stage.Window = null;
        CloseWindow();
    }

    internal void Draw()
    {
        if (IsPictureDue())
        {
            _lastPicture = _stage.Clock.GetTimestamp();
            if (IsWorthDrawing()) DrawPicture();
            if (_hurried > 0 && --_hurried == 0) SetPace();
            KeepPace();
        }
        else
        {
            WaitTime(PauseBetweenSteps);
        }
        // After the wait, so that the next step answers what was done meanwhile.
        PollInputEvents();
    }

    private void DrawPicture()
    {
        _lastDrawn = _lastPicture;
        _smoothEdges?.Set(_stage.Device.Quality > 0);
        _world.Tidy();
        _canvases.BeginFrame();
        _stage.Scenery.Follow();
        var cameras = _stage.Cameras;
        if (cameras.Count == 0) ClearBackground(new Raylib_cs.Color(0, 0, 0, 255));
        var first = FindFirstSeen(cameras);
        for (var i = first; i < cameras.Count; i++)
        {
            _world.Draw(cameras[i], isFirst: i == first);
            _canvases.Draw(cameras[i]);
        }
        _canvases.Draw(null);
        SwapScreenBuffer();
    }

    private void ToggleFullScreen()
    {
        if (OperatingSystem.IsLinux() && !IsWindowState(ConfigFlags.BorderlessWindowMode) && WindowManager.ToggleFullScreen()) return;
        ToggleBorderlessWindowed();
        if (OperatingSystem.IsLinux()) return;
        // The library keeps a window of this size above all others, and whoever goes to another program wouldn't see it.
        SetWindowState(ConfigFlags.TopmostWindow);
        ClearWindowState(ConfigFlags.TopmostWindow);
    }

    /// <summary>Whoever clears everything hides all that was drawn before.</summary>
    private static int FindFirstSeen(IReadOnlyList<Drawing.Camera> cameras)
    {
        var first = cameras.Count - 1;
        while (first > 0 && cameras[first].Clear != Drawing.Clear.Sky) first--;
        return Math.Max(first, 0);
    }

    /// <summary>Small screens would cut off a part of the window, and on very fine ones nobody could read it.</summary>
    private static void FitOnScreen(Vector2 size)
    {
        var monitor = GetCurrentMonitor();
        var screen = new Vector2(GetMonitorWidth(monitor), GetMonitorHeight(monitor));
        if (screen.X <= 0 || screen.Y <= 0) return;
        // Where windows are measured in points, these have grown with the display already.
        var scale = GetWindowScaleDPI().Y * GetScreenHeight() / GetRenderHeight();
        var corner = GetMonitorPosition(monitor);
        // Many Linux desktops have their bar at the top, and measure all monitors as one.
        var barAbove = OperatingSystem.IsLinux() ? WindowManager.RoomBegins - corner.Y : 0;
        var (fitted, place) = WindowSizes.Fit(size, screen, scale, barAbove);
        if (fitted == size) return;
        place += corner;
        SetWindowSize((int)fitted.X, (int)fitted.Y);
        SetWindowPosition((int)place.X, (int)place.Y);
    }

    /// <summary>While the computer sleeps, nothing runs that could tell: the clock on the wall has to.</summary>
    private void NoticeSleep()
    {
        var now = _stage.Clock.GetUtcNow();
        var slept = now - _lastFrame > LongestFrame;
        _lastFrame = now;
        if (!slept) return;
        _stage.Pause(true);
        _stage.Pause(false);
    }

    private void StayAwake()
    {
        if (_isUnseen || _lastFrame - _watchedAt < Watchful) return;
        _watchedAt = _lastFrame;
        Display.KeepAwake();
        // The window may have come to another screen.
        SetPace();
        _stage.Screen.Dpi = UsualDpi * GetWindowScaleDPI().X;
    }
}
