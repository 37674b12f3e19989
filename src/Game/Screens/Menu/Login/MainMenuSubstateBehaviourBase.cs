using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Shows a menu: its buttons fly in one after the other.</summary>
public abstract class MainMenuSubstateBehaviourBase : QuiltarSubstateBehaviour
{
    /// <summary>Where all buttons come to rest.</summary>
    private const float RestingPlace = -980;

    public event Action? UserProfileClicked;

    /// <summary>Each child is a button that can be moved.</summary>
    public required LayoutGroup ButtonsLayout { get; init; }
    public required Button Settings { get; init; }
    public required Button Rating { get; init; }
    public required PlayerPanel Player { get; init; }

    public void UpdateUserInfo(IGameResources gameResources, IUserInfo user)
    {
        Player.Show(user, user.GlobalRating, gameResources.UserAvatars.PictureOf(user.AvatarId));
        Player.Experience.ForceSetPlayerLevelProgress(user.Level.LevelXp, user.Level.Xp, user.Level.Level);
    }

    public override IEnumerator Show()
    {
        yield return base.Show();
        yield return PlayShowAnimation();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Settings.Text = "buttons.settings".Localized();
        Rating.Text = "buttons.rating".Localized();
        Connect(Player.Profile, () => Stage.Log.Raise(UserProfileClicked, nameof(UserProfileClicked)));
    }

    protected static void Connect(Button button, Action clicked)
    {
        button.Clicked += () => QuiltarSubstate.OnButtonClick(ButtonClickId.Default);
        button.Clicked += clicked;
    }

    private IEnumerator PlayShowAnimation()
    {
        // They begin where the layout puts them; from then on it must leave them alone.
        ButtonsLayout.IsEnabled = true;
        ButtonsLayout.LayoutNow();
        ButtonsLayout.IsEnabled = false;
        foreach (var button in ButtonsLayout.Host.Children)
        {
            if (!button.Active) continue;
            var move = button.Get<MoveUIAnimation>()!;
            var start = button.Get<UiRect>()!.AnchoredPosition;
            move.Initialize(start, start with { X = RestingPlace });
            move.Play();
            yield return Wait.Seconds(move.Duration / 2);
        }
    }
}
