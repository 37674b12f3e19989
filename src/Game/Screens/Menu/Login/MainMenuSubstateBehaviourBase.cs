/*
 * Fills the player's panel, labels the common buttons and passes on clicks on the profile.
 * OnCreated wires the profile button to UserProfileClicked, to which the substate listens; Show
 * lets the base finish before the buttons slide in.
 */
using System.Collections;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Shows a menu: its buttons fly in one after the other.</summary>
public abstract class MainMenuSubstateBehaviourBase : QuiltarSubstateBehaviour
{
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
        // Each button starts after half the duration of the one before: with 0.4 seconds, the next
        // follows after 0.2.
        yield return MenuSlide.In(ButtonsLayout, gap: 0.5f);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Settings.Text = "buttons.settings".Localized();
        Rating.Text = "buttons.rating".Localized();
        // The event is read at the click, so handlers added later are reached too.
        Connect(Player.Profile, () => Stage.Log.Raise(UserProfileClicked, nameof(UserProfileClicked)));
    }

    /// <summary>
    /// The common click reaction is added first and so runs before the given action.
    /// </summary>
    protected static void Connect(Button button, Action clicked)
    {
        button.Clicked += () => QuiltarSubstate.OnButtonClick(ButtonClickId.Default);
        button.Clicked += clicked;
    }
}
