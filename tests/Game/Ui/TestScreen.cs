using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>A screen without a window, and a player who moves the mouse and presses keys.</summary>
internal sealed class TestScreen : IDisposable
{
    public const float FrameTime = 0.02f;

    public TestScreen() => Stage.Log.Written += (level, text) =>
    {
        if (level != LogLevel.Information) Errors.Add(text);
    };

    public Stage Stage { get; } = new(TimeProvider.System, new Random(1));
    public Kit Ui { get; } = new();
    public List<string> Errors { get; } = [];

    /// <summary>Shows what was built with the kit.</summary>
    public void Show()
    {
        Stage.Scenes.Active.Add(Ui.Scene(new View()));
        Wait(0.3f);
    }

    public void Wait(float seconds = FrameTime)
    {
        for (var left = seconds; left > 0; left -= FrameTime) Stage.Frame(FrameTime);
    }

    /// <param name="across">Which part of the widget's width, and of its height from below.</param>
    public static Vector2 PixelOf(Component widget, float across = 0.5f, float up = 0.5f)
    {
        var rect = widget.Host.Get<UiRect>()!;
        return Vector2.Transform(rect.Size * new Vector2(across, up), rect.ToCanvas) * rect.Canvas!.PixelsPerUnit;
    }

    public void Point(Vector2 pixel)
    {
        Stage.Input.MovePointer(pixel);
        Wait();
    }

    public void Press()
    {
        Stage.Input.Press(MouseButton.Left);
        Wait();
    }

    public void LetGo()
    {
        Stage.Input.Release(MouseButton.Left);
        Wait();
    }

    public void Click(Component widget, float across = 0.5f, float up = 0.5f)
    {
        Point(PixelOf(widget, across, up));
        Press();
        LetGo();
    }

    /// <summary>Presses at one place, and moves to the other in steps, a frame each.</summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 5)
    {
        Point(from);
        Press();
        for (var i = 1; i <= steps; i++) Point(Vector2.Lerp(from, to, (float)i / steps));
    }

    public void Type(string text)
    {
        Stage.Input.Type(text);
        Wait();
    }

    /// <summary>Presses the last key while the others are held.</summary>
    public void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys) Stage.Input.Press(key);
        Wait();
        foreach (var key in keys) Stage.Input.Release(key);
        Wait();
    }

    public void Dispose() => Stage.Dispose();

    private sealed class View : Component;
}
