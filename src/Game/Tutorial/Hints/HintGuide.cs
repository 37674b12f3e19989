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
    // Parts of the window. The buttons of the map lie along its left side.
    private const float LeftSide = 0.1f;
    private const float Edge = 0.02f;

    /// <summary>Between these heights no buttons lie along its right side.</summary>
    private const float LowestClear = 0.24f, HighestClear = 0.76f;

    /// <summary>How far from its tip a click is still meant for it, as a part of the window's height.</summary>
    private const float Reach = 0.1f;

    /// <summary>Where that stands whose head the arrow points at, as a part of the window.</summary>
    private Vector2? _foot;

    private bool _isLeading;
    private bool _hasLed;

    public required HintArrow Arrow { get; init; }
    public required HintMask Mask { get; init; }

    /// <summary>What the arrow points at on the map lies beyond the edge of the window.</summary>
    public bool IsPointingOut { get; private set; }

    /// <summary>Whether a pixel of the window is at an arrow on the map, or at what that points at.</summary>
    public bool IsPointingAt(Vector2 pixel)
    {
        if (!Arrow.IsVisible || _foot is not { } foot) return false;
        var scale = Arrow.View.Canvas!.PixelsPerUnit;
        if (Arrow.Picture.Contains(pixel / scale)) return true;
        var tip = Arrow.View.CenterOnCanvas * scale;
        var way = (foot * Stage.Screen.Size) - tip;
        var nearest = way == Vector2.Zero ? tip : tip + (way * Math.Clamp(Vector2.Dot(pixel - tip, way) / way.LengthSquared(), 0, 1));
        return Vector2.Distance(pixel, nearest) < Reach * Stage.Screen.Height;
    }

    /// <summary>Only this can be clicked; while it can't, everything else can, for nobody is to be locked in.</summary>
    public void PointAt(Button target, float smoothingRadius, HintArrowAnchorId anchor = HintArrowAnchorId.Top)
    {
        if (!target.IsInteractable)
        {
            PointBeside(target.Rect, anchor);
            return;
        }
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

    /// <param name="place">A part of the window, from its lower left corner. Beyond its edge the arrow shows the way there.</param>
    /// <param name="foot">What stands there begins here.</param>
    public void PointAt(Vector3 place, Vector3 foot)
    {
        Lead();
        Mask.Hide();
        IsPointingOut = !IsInWindow(place) && !IsInWindow(foot);
        // What lies behind the camera is found on the opposite side.
        if (place.Z < 0) place = Vector3.One - place;
        // Whoever can't see it clicks the arrow, which is not to lie on buttons.
        var (lowest, highest) = IsPointingOut ? (LowestClear, HighestClear) : (Edge, 1 - Edge);
        var seen = new Vector3(Math.Clamp(place.X, LeftSide, 1 - Edge), Math.Clamp(place.Y, lowest, highest), 0);
        _foot = IsPointingOut ? new Vector2(seen.X, seen.Y) : new Vector2(foot.X, foot.Y);
        Arrow.Show(seen, (place.X - seen.X, place.Y - seen.Y) switch
        {
            ( > 0, _) => HintArrowAnchorId.Left,
            ( < 0, _) => HintArrowAnchorId.Right,
            (_, > 0) => HintArrowAnchorId.Bottom,
            _ => HintArrowAnchorId.Top,
        });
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
        // The arrow is on its way along it: it must not start anew in every frame.
        _isLeading = true;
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

    private static bool IsInWindow(Vector3 place) => place is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };

    private void Lead()
    {
        if (Arrow.IsSliderAnimationActive) Stop();
        _foot = null;
        _isLeading = true;
    }

    private void Stop()
    {
        Arrow.HideSliderAnimation();
        Mask.Hide();
    }
}
