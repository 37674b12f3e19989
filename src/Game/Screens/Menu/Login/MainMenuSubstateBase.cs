/*
 * Keeps the player's panel of a menu current and opens the profile when it is clicked. OnPush
 * takes the resources from its arguments, a subclass hands in the user through UpdatePlayerInfo,
 * and Step passes both to the behaviour again and again.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A menu with the player's panel beside it.</summary>
public abstract class MainMenuSubstateBase<T> : QuiltarSubstate<T>, ISteps
    where T : MainMenuSubstateBehaviourBase
{
    private IUserInfo _playerInfo = null!;

    protected IGameResources? GameResources { get; private set; }

    /// <summary>The world below the menu goes on, and the profile above it may have changed something.</summary>
    public void Step(float seconds)
    {
        if (GameResources is { IsSharedResourcesInited: true }) SubstateBehaviour.UpdateUserInfo(GameResources, _playerInfo);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Stays null if no resources were passed, and then neither Step nor a click does anything.
        GameResources = args.OfType<IGameResources>().LastOrDefault();
        SubstateBehaviour.UserProfileClicked += OnUserProfileClicked;
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.UserProfileClicked -= OnUserProfileClicked;
    }

    /// <summary>
    /// Must be called before Step finds the shared resources loaded, because _playerInfo is null
    /// until then.
    /// </summary>
    protected void UpdatePlayerInfo(IUserInfo user) => _playerInfo = user;

    private void OnUserProfileClicked()
    {
        if (GameResources is { IsSharedResourcesInited: true })
            AppTools!.StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(_playerInfo, null, null, null));
    }
}
