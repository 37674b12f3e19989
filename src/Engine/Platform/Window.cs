using System.Diagnostics;
using System.Numerics;
using Brindlemor.Engine.Input;
using Raylib_cs;
using static Raylib_cs.Raylib;
using MouseButton = Brindlemor.Engine.Input.MouseButton;

namespace Brindlemor.Engine.Platform;

/// <summary>The native window: shows a stage, and tells it what the player does.</summary>
public sealed class Window : IDisposable
{
    private static readonly (KeyboardKey Native, Key Key)[] Keys =
    [
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.A, Key.A), (KeyboardKey.C, Key.C), (KeyboardKey.V, Key.V), (KeyboardKey.X, Key.X),
    ];

    private readonly Stage _stage;
    private readonly WorldPainter _world = new();
    private readonly CanvasPainter _canvases;

    public Window(Stage stage, string title, int width = 1280, int height = 720)
    {
        _stage = stage;
        SetTraceLogLevel(TraceLogLevel.Warning);
        // Without the last flag a minimised window stops the loop, which would look like a computer asleep.
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        InitWindow(width, height, title);
        if (!IsWindowReady()) throw new InvalidOperationException("No window could be opened");
        SetExitKey(KeyboardKey.Null);
        stage.Screen.Resize(GetRenderWidth(), GetRenderHeight());
        stage.Ui.Clipboard = new WindowClipboard();
        stage.Window = this;
        _canvases = new CanvasPainter(stage);
    }

    /// <summary>Some pictures are not read yet, and not seen.</summary>
    public bool IsLoadingPictures => _canvases.IsLoading;

    /// <summary>Runs frame after frame until the player closes the window.</summary>
    public void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!WindowShouldClose())
        {
            var now = Stopwatch.GetTimestamp();
            var seconds = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            Frame(seconds);
        }
    }

    /// <summary>One frame of the stage, with what the player did since the last one.</summary>
    public void Frame(float seconds)
    {
        _stage.Screen.Resize(GetRenderWidth(), GetRenderHeight());
        Read(_stage.Input);
        _stage.Frame(seconds);
    }

    /// <summary>Writes what the window shows now as a PNG file.</summary>
    public void SavePicture(string path)
    {
        var image = LoadImageFromScreen();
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
        BeginDrawing();
        _world.Tidy();
        _stage.Scenery.Follow();
        var cameras = _stage.Cameras;
        if (cameras.Count == 0) ClearBackground(new Raylib_cs.Color(0, 0, 0, 255));
        for (var i = 0; i < cameras.Count; i++)
        {
            _world.Draw(cameras[i], isFirst: i == 0);
            _canvases.Draw(cameras[i]);
        }
        _canvases.Draw(null);
        _canvases.EndFrame();
        EndDrawing();
    }

    private void Read(PlayerInput input)
    {
        input.MovePointer(new Vector2(GetMouseX(), _stage.Screen.Height - 1 - GetMouseY()));
        input.TurnWheel(GetMouseWheelMove());
        Read(Raylib_cs.MouseButton.Left, MouseButton.Left);
        Read(Raylib_cs.MouseButton.Right, MouseButton.Right);
        foreach (var (native, key) in Keys)
        {
            if (IsKeyPressed(native) || IsKeyPressedRepeat(native)) input.Press(key);
            if (IsKeyReleased(native)) input.Release(key);
        }
        for (var character = GetCharPressed(); character > 0; character = GetCharPressed()) input.Type(char.ConvertFromUtf32(character));

        void Read(Raylib_cs.MouseButton native, MouseButton button)
        {
            if (IsMouseButtonPressed(native)) input.Press(button);
            if (IsMouseButtonReleased(native)) input.Release(button);
        }
    }
}
