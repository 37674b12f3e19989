/*
 * Shows the small plate that follows a group of fighters: head, count, health bar, and a skull for
 * the fallen. Build makes the parts and hands them to the component, which then only changes them.
 * The skull hangs beside the plate and not inside it, so it can still be seen when the plate goes
 * with the last of the group. Whenever the frame is updated, it moves to where its anchor is in
 * the world.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>Who a group is, how many are left of it, and a skull when some have fallen.</summary>
public sealed class AutoBattleUnitFrame : TavroUiFrame, IUiAutoBattleUnitFrame
{
    private const float Width = 142;
    private const float Height = 50;

    public required Area FrameRoot { get; init; }
    public required Polygon UnitIcon { get; init; }
    public required Label UnitCount { get; init; }
    public required Slider HpBar { get; init; }
    public required SceneObject Skull { get; init; }
    public required FadeUiAnimation SkullFadeAnimation { get; init; }
    public required MoveUIAnimation SkullMoveAnimation { get; init; }

    public bool FlipX
    {
        get => UnitIcon.Rect.Scale.X < 0;
        // Only the sign changes and the size stays: a scale of 0.5 becomes -0.5, and setting the
        // same side twice alters nothing.
        set => UnitIcon.Rect.Scale = UnitIcon.Rect.Scale with { X = MathF.CopySign(UnitIcon.Rect.Scale.X, value ? -1 : 1) };
    }

    public bool FlipY
    {
        get => UnitIcon.Rect.Scale.Y < 0;
        set => UnitIcon.Rect.Scale = UnitIcon.Rect.Scale with { Y = MathF.CopySign(UnitIcon.Rect.Scale.Y, value ? -1 : 1) };
    }

    /// <summary>Hangs a little below the middle of the group, its face on the outer side.</summary>
    public static AutoBattleUnitFrame Build(Kit ui, SceneObject layer, bool isLeft)
    {
        var frame = ui.Child(layer, 0, 0);
        frame.Rect.AnchorMin = frame.Rect.AnchorMax = Vector2.Zero;
        // Half the width is 71, so the plate begins at -61 on the left side and at -81 on the
        // right, and its middle is 10 off the anchor.
        var root = frame.Part((isLeft ? 10 : -10) - (Width / 2), 8, Width, Height);
        root.Frame("plate", 0, 0, Width, Height).Host.Get<Picture>()!.CatchesPointers = false;
        // The bar is 92 wide and runs from 38 to 130, or from 12 to 104 on the right side, which
        // leaves the outer end to the head.
        var barLeft = isLeft ? 38 : 12;
        var bar = root.Bar(barLeft, 30, Width - 50, 18, isLeft ? Theme.Work : Theme.Damage, !isLeft);
        var skull = frame.Part(24, -116, 56, 56);
        skull.Picture(28, 28, 56, "skull");
        var alpha = skull.Add(new AlphaGroup { Alpha = 0 });
        skull.Host.Active = false;
        return frame.Add(new AutoBattleUnitFrame
        {
            FrameRoot = root,
            HpBar = bar,
            UnitCount = root.Text(Theme.Number.Of(26), barLeft + ((Width - 50) / 2), 16, Width - 50, TextAlign.Center),
            UnitIcon = root.Head(isLeft ? 2 : Width - 2, Height / 2, 66, isLeft),
            Skull = skull,
            SkullFadeAnimation = skull.Add(new FadeUiAnimation { CanvasGroup = alpha, StartAlpha = 1, FinishAlpha = 0, Duration = 0.8f }),
            SkullMoveAnimation = skull.Add(new MoveUIAnimation
            {
                StartPosition = skull.Rect.AnchoredPosition,
                FinishPosition = skull.Rect.AnchoredPosition + new Vector2(0, 60),
                Duration = 0.8f,
            }),
        });
    }

    public void SetUserIcon(Sprite? icon) => UnitIcon.Sprite = icon;

    /// <summary>One alone needs no number, and his frame is the smaller for it.</summary>
    public void SetUnitCount(int count)
    {
        UnitCount.Write(count);
        UnitCount.IsVisible = count > 1;
        // With a number above it, the bar keeps the place that Build gave it: 30 down and half of
        // its 18, which makes 39. Alone, it moves to the middle of the plate, at 25.
        HpBar.Rect.AnchoredPosition = HpBar.Rect.AnchoredPosition with { Y = count > 1 ? -39 : -Height / 2 };
    }

    /// <summary>
    /// Health comes in percent: 40 fills the bar to 0.4.
    /// </summary>
    public void SetHealth(int health) => HpBar.Value = health / 100f;

    public IEnumerator PlayDeathAnimation(bool isAllUnitsDead)
    {
        // Build leaves the skull switched off, so it has to be switched on before its animations
        // play. Both last 0.8 seconds, and the routine waits as long before it ends.
        Skull.Active = true;
        SkullMoveAnimation.Play();
        SkullFadeAnimation.Play();
        if (isAllUnitsDead) FrameRoot.Host.Active = false;
        yield return Wait.Seconds(SkullFadeAnimation.Duration);
    }

    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(anchor.WorldPosition);
}
