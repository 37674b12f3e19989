/*
 * Covers the screen with a veil that has one hole over a target, and settles how a click there
 * reaches it. Show stores the target and Place works out the hole, which LateStep repeats so that
 * it follows the target. With the invisible button on, OnHoleClicked passes the click to the
 * target button, if there is one, and raises HoleAreaClicked. With it off, SwitchRaycaster can
 * bring in TutorialRaycaster, which drops the veil's hit inside the hole so that the pointer
 * itself gets through.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Tutorial;

/// <summary>
/// The hole stays where its target is, whatever happens to the window. An invisible button lies in it; the real one is clicked through that.
/// </summary>
public sealed class HintMask : Component, IHintMask, ILateSteps
{
    /// <summary>
    /// Measured from the middle of the canvas, as Root.Hole is: 632 wide, and reaching further up
    /// than down.
    /// </summary>
    private static readonly Bounds GroupInScreenCenter = new(new(-316, -117.7f), new(316, 390));

    private UiRect? _target;
    /// <summary>
    /// Null when the target is a plain rectangle; then a click only raises the event.
    /// </summary>
    private Button? _targetButton;
    private float _radius;

    public event EventHandler? HoleAreaClicked;

    public required HoleInVeil Root { get; init; }

    /// <summary>Lies over the hole, whether or not it takes clicks.</summary>
    public required Button ClickableObject { get; init; }
    public required CanvasRaycaster PlainRaycaster { get; init; }
    public required TutorialRaycaster TutorialRaycaster { get; init; }

    /// <summary>
    /// Without the clickable object nothing here answers a click. HintGuide.PointAlong asks for
    /// that and switches the raycaster, so that the slider itself can be dragged.
    /// </summary>
    public void Show(UiRect target, float smoothingRadius, bool showWithClickableObject)
    {
        _targetButton = null;
        ShowAt(target, smoothingRadius, showWithClickableObject);
    }

    public void Show(Button target, float smoothingRadius)
    {
        _targetButton = target;
        ShowAt(target.Rect, smoothingRadius, isClickable: true);
    }

    public void ShowOnGroupInCreenCenter()
    {
        // With no target, LateStep leaves this fixed hole alone.
        _target = null;
        ShowVeil(GroupInScreenCenter, 170);
    }

    public void ShowEmpty()
    {
        _target = null;
        ShowVeil(default, Root.Radius);
    }

    public void Hide()
    {
        (_target, _targetButton) = (null, null);
        Root.IsVisible = ClickableObject.IsVisible = false;
        SwitchRaycaster(false);
    }

    /// <summary>
    /// Exactly one of the two is on after each call; both at once would report a pointer's hits
    /// twice.
    /// </summary>
    public void SwitchRaycaster(bool isCustomTutorialRaycasterEnabled)
    {
        PlainRaycaster.IsEnabled = !isCustomTutorialRaycasterEnabled;
        TutorialRaycaster.IsEnabled = isCustomTutorialRaycasterEnabled;
    }

    public void LateStep(float seconds)
    {
        // A destroyed target is still not null here, so Place gets to see it and closes the hole.
        if (Root.IsVisible && _target != null) Place();
    }

    protected override void OnCreated()
    {
        ClickableObject.Clicked += OnHoleClicked;
        Hide();
    }

    private void ShowAt(UiRect target, float radius, bool isClickable)
    {
        (_target, _radius) = (target, radius);
        Root.IsVisible = true;
        ClickableObject.IsVisible = isClickable;
        ClickableObject.Subject = target;
        Place();
    }

    private void ShowVeil(Bounds hole, float radius)
    {
        (Root.Hole, Root.Radius) = (hole, radius);
        Root.IsVisible = true;
        ClickableObject.IsVisible = false;
    }

    private void Place()
    {
        // What was to be clicked is gone: nothing may be clicked until somebody knows better.
        if (_target is not { Host.IsDestroyed: false } target)
        {
            ShowEmpty();
            return;
        }
        var canvas = Root.Rect.Size;
        TavroUiHelper.GetViewportCoordinates(target, out var center, out var size);
        var (middle, extent) = (center * canvas, size * canvas);
        // Place counts from the lower left corner, the hole from the middle, hence the half canvas
        // taken off. On a canvas of 1920 by 1080, a centred target of a tenth each way gives a
        // hole from (-96, -54) to (96, 54), and the button goes to (864, 486).
        Root.Hole = new Bounds(middle - extent / 2 - canvas / 2, middle + extent / 2 - canvas / 2);
        // At most half the mean of the two sides: a target of 100 by 60 allows 40, even if 55 was
        // asked for. The inner Max keeps the upper limit from falling below 1, where Clamp would
        // throw.
        Root.Radius = Math.Clamp(_radius, 1, MathF.Max(1, (target.Width + target.Height) * 0.25f));
        ClickableObject.Rect.AnchoredPosition = middle - extent / 2;
        ClickableObject.Rect.SizeDelta = extent;
    }

    private void OnHoleClicked()
    {
        // A null button matches neither pattern, so clicks on plain rectangles go on to the event.
        if (_targetButton is { IsInteractable: false } or { Host.ActiveInTree: false }) return;
        _targetButton?.Click();
        HoleAreaClicked.RaiseEach(this);
    }
}

/// <summary>Lets pointers through to what lies below the hole.</summary>
public sealed class TutorialRaycaster : CanvasRaycaster
{
    private readonly List<UiHit> _own = [];

    /// <summary>Whose hits are dropped.</summary>
    public required SceneObject RaycastSender { get; init; }

    /// <summary>Where.</summary>
    public required UiRect ClickedAreaRectTransform { get; init; }

    protected override void Raycast(PointerPress pointer, List<UiHit> hits)
    {
        // Hits are gathered in a list of its own, so that those already in the caller's list are
        // neither searched nor removed.
        _own.Clear();
        base.Raycast(pointer, _own);
        var sender = _own.FindIndex(hit => hit.Object == RaycastSender);
        // The pointer comes in pixels and the area is in canvas units: at 1.5 pixels per unit,
        // pixel 300 is unit 200. Outside the hole the veil's hit stays and goes on blocking.
        if (sender >= 0 && ClickedAreaRectTransform.Contains(pointer.Position / Canvas.PixelsPerUnit)) _own.RemoveAt(sender);
        hits.AddRange(_own);
    }
}
