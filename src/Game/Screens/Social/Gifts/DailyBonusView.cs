/*
 * Shows one day of the bonus calendar as ready, collected, special or plain. Initialize sets the
 * look from the flags it is given, and also undoes what an earlier animation left behind.
 * PlayCollectAnimation takes a ready cell through the collecting, but changes only button, glow,
 * check mark and scales; frame and colours follow at the next Initialize.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>One day and its gift.</summary>
public sealed class DailyBonusView : Component
{
    private const int DaysInWeek = 7;

    public required Button Button { get; init; }
    public required Picture Frame { get; init; }
    public required SceneObject Glow { get; init; }
    public required Label DayText { get; init; }
    public required Picture RewardImage { get; init; }
    public required Label RewardAmountText { get; init; }
    public required Picture Checkmark { get; init; }

    // The check mark and the gift jump up, and come to rest together.
    public required ScaleUiAnimation CheckmarkInAnimation { get; init; }
    public required ScaleUiAnimation ElementInAnimation { get; init; }
    public required ScaleUiAnimation CheckmarkOutAnimation { get; init; }
    public required ScaleUiAnimation ElementOutAnimation { get; init; }

    public int Day { get; private set; }

    public void Initialize(int day, ResourceValue gift, Sprite icon, bool isReady, bool isCollected)
    {
        Day = day;
        var isSpecial = day % DaysInWeek == 0;
        DayText.Write("daily_bonus.day".Localized(), day);
        RewardAmountText.Write(gift.Value);
        RewardImage.Sprite = icon;
        Button.IsInteractable = Glow.Active = isReady;
        Checkmark.IsVisible = isCollected;
        // The collect animations change both scales, so a cell that is set up again has to start
        // from full size.
        Checkmark.Rect.Scale = RewardImage.Rect.Scale = System.Numerics.Vector2.One;

        // The first match wins: ready, then collected, then special. A collected day 14 gets the
        // disabled card, not the title frame.
        Frame.Sprite = Sprites.BuiltIn[isReady ? "frames/button_primary" : isCollected ? "frames/card_disabled" : isSpecial ? "frames/title" : "frames/card"];
        RewardImage.Color = isCollected ? Theme.Shade : Theme.White;
        DayText.Color = isReady ? Theme.Ink : isCollected ? Theme.Off : isSpecial ? Theme.Bright : Theme.Cream;
        RewardAmountText.Color = isReady ? Theme.Ink : isCollected ? Theme.Off : Theme.White;
    }

    /// <summary>The gift is taken.</summary>
    public IEnumerator PlayCollectAnimation()
    {
        // Locked before the first wait, so that a second click can't land while the animation
        // runs.
        Button.IsInteractable = false;
        yield return Wait.Seconds(0.25f);
        Glow.Active = false;
        Checkmark.IsVisible = true;
        yield return Play(CheckmarkInAnimation);
        yield return Play(ElementInAnimation);
        // Started without a wait, so the gift shrinks while the check mark does. With 0.15 s for
        // each animation the whole takes about 0.25 + 3 × 0.15 = 0.7 s.
        ElementOutAnimation.Play();
        yield return Play(CheckmarkOutAnimation);
    }

    private static IEnumerator Play(ScaleUiAnimation animation)
    {
        animation.Play();
        yield return Wait.Seconds(animation.Duration);
        animation.Stop();
    }
}
