using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>A light behind a button that swells and shrinks while the button can be pressed. The button lies on its object.</summary>
public sealed class UiButtonHighlightAnimation : Component, ISteps
{
    private Picture _image = null!;
    private Button _button = null!;
    private double _startTime;
    private bool _reverseAnim;

    public float MinSize { get; set; } = 160;
    public float MaxSize { get; set; } = 190.1f;

    /// <summary>Seconds from one size to the other.</summary>
    public float AnimationTime { get; set; } = 0.7f;

    public void Step(float seconds)
    {
        _image.IsEnabled = _button.IsInteractable;
        if (!_image.IsEnabled) return;
        var elapsed = (float)(Stage.Time.Now - _startTime);
        var part = Math.Clamp(elapsed / AnimationTime, 0, 1);
        _image.Rect.SizeDelta = new Vector2(float.Lerp(MinSize, MaxSize, _reverseAnim ? 1 - part : part));
        if (elapsed < AnimationTime) return;
        _startTime = Stage.Time.Now;
        _reverseAnim = !_reverseAnim;
    }

    protected override void OnFirstFrame()
    {
        _image = Host.Get<Picture>() ?? throw new InvalidOperationException($"'{Host.Name}' has no picture to light up");
        _button = Host.GetInChildren<Button>(includeInactive: true) ?? throw new InvalidOperationException($"'{Host.Name}' has no button to light up");
        _startTime = Stage.Time.Now;
    }
}
