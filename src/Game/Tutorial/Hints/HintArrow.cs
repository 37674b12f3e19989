/*
 * Places an arrow at one side of a target, or at a fixed point of the window, and keeps it there.
 * The Show methods store the target and the side, and Place turns them into a position, a scale
 * and a turn. LateStep repeats Place while the arrow is visible, so it follows a target that
 * moves. For sliders the same path adds a sweep from one end to the other.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Tutorial;

/// <summary>Touches what is meant with its tip. It stays there when that moves, or when the window changes its size.</summary>
public sealed class HintArrow : Component, IHintArrow, ILateSteps
{
    private const float SweepTime = 1.5f;
    private const float SmallScale = 0.75f;

    /// <summary>What the arrow needs, as parts of the window's width and height.</summary>
    private static readonly Vector2 LeastRoom = new(0.08f, 0.14f);

    /// <summary>
    /// Null when a fixed point was given. If the target is destroyed, the arrow stays at the last
    /// point worked out for it.
    /// </summary>
    private UiRect? _target;
    /// <summary>
    /// In parts of the window from its lower left corner: (0.5, 0.5) is the middle.
    /// </summary>
    private Vector2 _point;
    private HintArrowAnchorId _anchor;
    private float _sweep;

    /// <summary>Its origin is the tip.</summary>
    public required UiRect View { get; init; }
    public required MoveUIAnimation Bobbing { get; init; }
    public UiRect Picture => Bobbing.Host.Get<UiRect>()!;

    public bool IsVisible => View.Host.Active;
    public bool IsSliderAnimationActive { get; private set; }

    public void ShowWithOldPosition() => View.Host.Active = true;

    public void Show(UiRect target, HintArrowAnchorId anchor)
    {
        _target = target;
        Show(anchor);
    }

    public void Show(Vector3 target, HintArrowAnchorId anchor)
    {
        (_target, _point) = (null, new Vector2(target.X, target.Y));
        Show(anchor);
    }

    public void ShowSliderAnimation(UiRect target)
    {
        // The guide calls this in every frame, so the sweep is set back only when it begins;
        // otherwise the arrow would never leave the left end.
        if (!IsSliderAnimationActive) _sweep = 0;
        IsSliderAnimationActive = true;
        Show(target, HintArrowAnchorId.Top);
    }

    /// <summary>
    /// Leaves the sweep switched on; HideSliderAnimation ends that too.
    /// </summary>
    public void Hide() => View.Host.Active = false;

    public void HideSliderAnimation()
    {
        IsSliderAnimationActive = false;
        Hide();
    }

    public void LateStep(float seconds)
    {
        if (!IsVisible) return;
        _sweep = (_sweep + seconds) % SweepTime;
        Place();
    }

    private void Show(HintArrowAnchorId anchor)
    {
        _anchor = anchor;
        View.Host.Active = true;
        Place();
    }

    private void Place()
    {
        // A target centred at X 0.1 and 0.1 wide begins at 0.05, which is less than 0.08, so an
        // arrow meant for its left goes to its right. The new side stays in _anchor until the next
        // Show.
        if (_target is { Host.IsDestroyed: false } target)
        {
            TavroUiHelper.GetViewportCoordinates(target, out var center, out var size);
            // Beside the edge of the window there is no room for it.
            if (_anchor == HintArrowAnchorId.Left && center.X - size.X / 2 < LeastRoom.X) _anchor = HintArrowAnchorId.Right;
            else if (_anchor == HintArrowAnchorId.Top && center.Y + size.Y / 2 > 1 - LeastRoom.Y) _anchor = HintArrowAnchorId.Bottom;
            var side = _anchor switch
            {
                HintArrowAnchorId.Top => Vector2.UnitY,
                HintArrowAnchorId.Bottom => -Vector2.UnitY,
                HintArrowAnchorId.Left => -Vector2.UnitX,
                HintArrowAnchorId.Right => Vector2.UnitX,
                _ => throw new InvalidOperationException("unknown direction"),
            };
            // Runs from -1 at the left end through 0 after 0.75 seconds towards 1, then starts
            // over. Y is kept, so the arrow travels along the edge.
            if (IsSliderAnimationActive) side.X = 2 * _sweep / SweepTime - 1;
            // A centre of (0.5, 0.5), a size of (0.2, 0.1) and the side Top give (0.5, 0.55), the
            // middle of the upper edge.
            _point = center + size * side / 2;
        }
        View.AnchoredPosition = _point * (View.Canvas?.Size ?? Canvas.ReferenceSize);
        View.Scale = new Vector2(IsSliderAnimationActive ? SmallScale : 1);
        // Unturned, the picture stands above the tip; 90 brings it to the left, 180 below and 270
        // to the right.
        View.Turn = _anchor switch
        {
            HintArrowAnchorId.Bottom => 180,
            HintArrowAnchorId.Left => 90,
            HintArrowAnchorId.Right => 270,
            _ => 0,
        };
    }
}
