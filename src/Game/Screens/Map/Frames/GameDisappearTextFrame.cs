using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A short text that rises from something on the map, fades and goes.</summary>
public sealed class GameDisappearTextFrame : TavroUiFrame, IUiSimpleTextFrame, ISteps
{
    /// <summary>In world units a second.</summary>
    private const float AnimationSpeed = 0.05f;

    /// <summary>Seconds until there may be another one at the same place.</summary>
    private const int DisplayInterval = 2;

    private float _rise;
    private double _startFrameTime;

    public required Label Text { get; init; }
    public required SceneObject TextFrame { get; init; }
    public required FadeUiAnimation FadeAnimation { get; init; }

    public static GameDisappearTextFrame Build(Kit ui, SceneObject layer)
    {
        var frame = ui.NewFrame(layer);
        var text = frame.Plate(0, 0);
        var plate = ui.In(text);
        // It can be read before it fades.
        var fade = new FadeUiAnimation
        {
            CanvasGroup = plate.Add(new AlphaGroup()),
            StartAlpha = 1,
            FinishAlpha = 0,
            Duration = 2.5f,
            Curve = new(new(0, 0), new(0.7f, 0), new(1, 1)),
        };
        return frame.Add(new GameDisappearTextFrame
        {
            Text = text,
            TextFrame = plate.Hang(0.5f),
            FadeAnimation = plate.Add(fade),
        });
    }

    /// <summary>Whether the last text over this anchor has been there long enough for another one to follow.</summary>
    public static bool CanShowFrame(SceneObject layer, SceneObject anchor)
    {
        foreach (var child in layer.Children)
        {
            if (child.Get<GameDisappearTextFrame>() is { } frame && frame.Anchor == anchor && frame.Stage.Time.Now - frame._startFrameTime <= DisplayInterval)
                return false;
        }
        return true;
    }

    public void Initialize(TavroUiController uiManager, SceneObject parent, SceneObject anchor, string text, Color color)
    {
        Initialize(uiManager, parent, anchor);
        SetText(text);
        SetColor(color);
        _startFrameTime = Stage.Time.Now;
        UpdateFrame();
        FadeAnimation.Play();
    }

    public void SetText(string text) => Text.Text = text;

    public void SetColor(Color color) => Text.Color = color;

    public void Step(float seconds)
    {
        if (FadeAnimation.IsFinished || Anchor is not { ActiveInTree: true })
        {
            Dispose();
            return;
        }
        _rise += seconds * AnimationSpeed;
        UpdateFrame();
    }

    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(TextFrame, anchor.WorldPosition + _rise * Vector3.UnitY);
}
