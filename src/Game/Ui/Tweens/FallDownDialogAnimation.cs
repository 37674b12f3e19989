using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Lets the cards of a dialog fall into their places one after the other. Play it when all of them are there.</summary>
public sealed class FallDownDialogAnimation : Component
{
    private const int MostWithoutScrolling = 8;
    private const float FallTime = 0.22f;

    /// <summary>Which part of a fall the next card waits for.</summary>
    private const float Stagger = 0.2f;

    private readonly List<MoveUIAnimation> _animationList = [];
    private bool _isFalling;

    /// <summary>
    /// Holds the cards and arranges them. With more than eight it hangs at the left side of what is above it, so that they can scroll.
    /// </summary>
    public required UiRect ContentPanel { get; init; }

    /// <summary>The last card has landed.</summary>
    public bool IsDone { get; private set; }

    public void Play()
    {
        (IsDone, _isFalling) = (false, true);
        StopAllRoutines();
        if (Host.ActiveInTree) StartRoutine(FallDownAnimation());
    }

    /// <summary>Cards that were hidden before they had landed fall when they are seen again.</summary>
    protected override void OnEnabled()
    {
        if (_isFalling) Play();
    }

    private IEnumerator FallDownAnimation()
    {
        var panel = ContentPanel.Host;
        var alpha = panel.Get<AlphaGroup>() ?? panel.Add(new AlphaGroup());
        TakeBackLastFall(panel);
        SetLayout(panel, true);
        if (panel.Children.Count > MostWithoutScrolling) HangAtLeft();

        // Nobody sees the frame in which the layout finds the places.
        alpha.Alpha = 0;
        yield return Wait.EndOfFrame;
        alpha.Alpha = 1;
        SetLayout(panel, false);
        PrepareFall(panel);

        foreach (var card in _animationList)
        {
            card.Play();
            yield return Wait.Seconds(Stagger * card.Duration);
        }
        if (_animationList is [.., var last]) yield return Wait.Seconds(last.Duration);
        (IsDone, _isFalling) = (true, false);
    }

    /// <summary>Cards of an earlier run may still be on their way, and stand in the order in which they were drawn.</summary>
    private void TakeBackLastFall(SceneObject panel)
    {
        var place = 0;
        foreach (var card in _animationList)
        {
            if (card.IsDestroyed || card.Host.Parent != panel) continue;
            card.Stop();
            card.Host.SiblingIndex = place++;
        }
        _animationList.Clear();
    }

    private void PrepareFall(SceneObject panel)
    {
        foreach (var card in panel.Children)
        {
            var fall = card.Get<MoveUIAnimation>() ?? card.Add(new MoveUIAnimation { Duration = FallTime });
            var place = card.Get<UiRect>()!.AnchoredPosition;
            fall.Initialize(place with { Y = -place.Y }, place);
            _animationList.Add(fall);
        }
        // The first cards are drawn over the last ones, which fall behind them.
        for (var moved = panel.Children.Count / 2; moved > 0; moved--) panel.Children[^1].SiblingIndex = 0;
    }

    private void HangAtLeft()
    {
        (ContentPanel.AnchorMin, ContentPanel.AnchorMax) = (Vector2.Zero, Vector2.UnitY);
        ContentPanel.Pivot = new Vector2(0, 0.5f);
        ContentPanel.SizeDelta = ContentPanel.SizeDelta with { Y = 0 };
        ContentPanel.AnchoredPosition = Vector2.Zero;
    }

    private static void SetLayout(SceneObject panel, bool isOn)
    {
        foreach (var component in panel.Components)
        {
            if (component is LayoutPart layout) layout.IsEnabled = isOn;
        }
    }
}
