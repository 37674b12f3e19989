/*
 * Shows the level just reached, with its congratulation, and offers either sharing or a button to
 * go on. UserLevelUpDialog calls Initialize and PlayAnimation and listens to ShareClicked; the
 * sharing itself happens there. OnStart decides which of the two buttons is seen.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

public sealed class UserLevelUpBehaviour : QuiltarBehaviour<UserLevelUpDialog>
{
    public event Action? ShareClicked;

    public required Label Caption { get; init; }
    public required Label Congratulation { get; init; }
    public required Label Level { get; init; }
    public required IntTextUiAnimation LevelAnimation { get; init; }
    public required UiAnimation NewLevelAnimation { get; init; }
    public required Button Share { get; init; }

    /// <summary>The way out where there is no other.</summary>
    public required Button Continue { get; init; }

    public void Initialize(int reachedLevel)
    {
        // Starts one below, so that the animation has something to count: for level 7 the label
        // reads 6 first and 7 is the animation's goal.
        Level.Write(reachedLevel - 1);
        LevelAnimation.Initialize(reachedLevel);
        LevelAnimation.Play();
    }

    public void PlayAnimation() => NewLevelAnimation.Play();

    public void EnableShareButton(bool isShown) => Share.IsVisible = isShown;

    public void EnableContinueButton(bool isShown) => Continue.IsVisible = isShown;

    protected internal override void OnStart()
    {
        Caption.Text = "user_level_up.caption".Localized();
        Congratulation.Text = "user_level_up.congratulation_text".Localized();
        Share.Text = "buttons.share".Localized();
        Continue.Text = "buttons.continue".Localized();
        Share.Clicked += OnButtonClick;
        // The lambda reads the event at the moment of the click, so handlers added after OnStart
        // are called too.
        Share.Clicked += () => Stage.Log.Raise(ShareClicked, nameof(ShareClicked));
        Continue.Clicked += OnButtonClick;
        Continue.Clicked += OnClose;
        // False as well when no FacebookController is registered. Continue is then shown in the
        // place of Share.
        var canShare = ResolveDependency<FacebookController>() is { Network.IsSupported: true };
        if (!canShare) EnableShareButton(false);
        EnableContinueButton(!canShare);
    }
}
