using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Tutorial;

/// <summary>
/// Shows what is to be done next. Whoever leads the player says it anew in every frame, from what he sees at that moment; when nobody does,
/// nothing stays on the screen. So no hint is left behind, and none is lost when the player does something else.
/// </summary>
public sealed class HintGuide : Component, ILateSteps
{
    private bool _isLeading;
    private bool _hasLed;

    public required HintArrow Arrow { get; init; }
    public required HintMask Mask { get; init; }

    /// <summary>Only this can be clicked.</summary>
    public void PointAt(Button target, float smoothingRadius, HintArrowAnchorId anchor = HintArrowAnchorId.Top)
    {
        Lead();
        Mask.Show(target, smoothingRadius);
        Arrow.Show(target.Rect, anchor);
    }

    /// <summary>Only this can be clicked, and whoever has said so hears of it.</summary>
    public void PointAt(UiRect target, float smoothingRadius)
    {
        Lead();
        Mask.Show(target, smoothingRadius, showWithClickableObject: true);
        Arrow.Show(target, HintArrowAnchorId.Top);
    }

    /// <param name="place">A part of the window, from its lower left corner.</param>
    public void PointAt(Vector3 place)
    {
        Lead();
        Mask.Hide();
        Arrow.Show(place, HintArrowAnchorId.Top);
    }

    /// <summary>Everything else can be clicked as well.</summary>
    public void PointBeside(UiRect target, HintArrowAnchorId anchor)
    {
        Lead();
        Mask.Hide();
        Arrow.Show(target, anchor);
    }

    public void PointAlong(Slider slider, float smoothingRadius)
    {
        Lead();
        Mask.Show(slider.Rect, smoothingRadius, showWithClickableObject: false);
        Mask.SwitchRaycaster(true);
        Arrow.ShowSliderAnimation(slider.Rect);
    }

    /// <summary>There is something to wait for.</summary>
    public void Rest()
    {
        Lead();
        Mask.ShowEmpty();
        Arrow.Hide();
    }

    public void LateStep(float seconds)
    {
        if (_hasLed && !_isLeading) Stop();
        (_hasLed, _isLeading) = (_isLeading, false);
    }

    private void Lead()
    {
        if (Arrow.IsSliderAnimationActive) Stop();
        _isLeading = true;
    }

    private void Stop()
    {
        Arrow.HideSliderAnimation();
        Mask.Hide();
    }
}
