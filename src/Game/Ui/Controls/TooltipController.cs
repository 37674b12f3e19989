using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>
/// Explains its control in the one speech bubble of its canvas: while it is held down, and while a mouse rests on it. A control that
/// was held until it was explained is not clicked.
/// </summary>
public class TooltipController : Component, ISteps, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    // Seconds that a mouse must rest on the control.
    private const float RestTime = 0.5f;

    private GameCanvasSharedUiData? _tooltipHolder;
    private PointerPress? _press;
    private float _countDown;

    /// <summary>What the bubble points at: the control itself, unless the scene says otherwise.</summary>
    public UiRect? Anchor { get; set; }

    /// <summary>The id of the text; without one there is nothing to explain.</summary>
    public string LocalizeTextId { get; set; } = "";

    /// <summary>Seconds that the control must be held.</summary>
    public float HoverTime { get; init; } = 0.2f;

    protected virtual bool CanClick => true;

    private IUiTooltip? Tooltip => _tooltipHolder?.Tooltip is { RootTransform: not null } tooltip ? tooltip : null;

    public virtual string GetLocalizationText() => LocalizeTextId.Localized();

    public void DisableTooltip()
    {
        _press = null;
        Tooltip?.Enabled = false;
    }

    public void OnPointerEnter(PointerPress press)
    {
        // Who opens a page has not asked about what happens to appear below the mouse. He does so by moving it.
        if (press.PointerId == PointerPress.Mouse && !press.IsDown) Await(press, press.Delta == Vector2.Zero ? float.PositiveInfinity : RestTime);
    }

    // Whoever has a mouse can rest it, and a slow click is still a click.
    public void OnPointerDown(PointerPress press) => Await(press, press.PointerId == PointerPress.Mouse ? MathF.Max(HoverTime, RestTime) : HoverTime);

    public void OnPointerUp(PointerPress press)
    {
        // Whoever clicks what can't be clicked wonders why, and his mouse still rests there.
        if (_press?.PointerId == PointerPress.Mouse && !CanClick) _countDown = 0;
        else LetGo();
    }

    public void OnPointerExit(PointerPress press) => LetGo();

    public void Step(float seconds)
    {
        if (_press == null || Tooltip is not { } tooltip) return;
        if (_countDown > 0)
        {
            _countDown = _press.IsDown || _press.Delta == Vector2.Zero ? _countDown - seconds : RestTime;
            return;
        }
        // Whoever reads it already may press as long as he likes. A mouse that only rests takes the bubble from nobody.
        if (tooltip.Enabled && (tooltip.Anchor == Anchor || !_press.IsDown) || GetLocalizationText() is not { Length: > 0 } text) return;
        tooltip.Anchor = Anchor;
        tooltip.Text = text;
        tooltip.Enabled = true;
        _press.CanClick = false;
    }

    protected override void OnFirstFrame()
    {
        Anchor ??= Host.Get<UiRect>();
        _tooltipHolder = Host.GetInParents<GameCanvasSharedUiData>();
    }

    protected override void OnDisabled() => LetGo();

    private void Await(PointerPress press, float seconds)
    {
        if (Tooltip == null) return;
        _press = press;
        // This frame still takes off the length of the last one, at whose end the press was read.
        _countDown = seconds + Stage.Time.Delta;
    }

    // The bubble may speak for another control by now.
    private void LetGo()
    {
        if (_press != null) DisableTooltip();
    }
}

/// <summary>Explains a button, and while it can't be pressed, why.</summary>
public sealed class ButtonTooltipController : TooltipController
{
    public Button? TargetButton { get; set; }

    /// <summary>The id of the text that says why the button can't be pressed.</summary>
    public string DisableLocalizedTextId { get; set; } = "";

    protected override bool CanClick => TargetButton is not { IsInteractable: false };

    public override string GetLocalizationText() =>
        DisableLocalizedTextId.Length > 0 && !CanClick ? DisableLocalizedTextId.Localized() : base.GetLocalizationText();

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        TargetButton ??= Host.Get<Button>();
    }
}
