using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A menu with the player's panel beside it.</summary>
public abstract class MainMenuSubstateBase<T> : QuiltarSubstate<T>
    where T : MainMenuSubstateBehaviourBase
{
    private IUserInfo _playerInfo = null!;
    private Routine? _updatePlayerRoutine;

    protected IGameResources? GameResources { get; private set; }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        GameResources = args.OfType<IGameResources>().LastOrDefault();
        SubstateBehaviour.UserProfileClicked += OnUserProfileClicked;
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.UserProfileClicked -= OnUserProfileClicked;
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // The profile may have changed meanwhile.
        UpdatePlayerInfo(_playerInfo);
    }

    protected void UpdatePlayerInfo(IUserInfo user)
    {
        _playerInfo = user;
        _updatePlayerRoutine?.Stop();
        _updatePlayerRoutine = StartRoutine(UpdateUserInfo());
    }

    private IEnumerator UpdateUserInfo()
    {
        while (GameResources is { IsSharedResourcesInited: false }) yield return null;
        if (GameResources != null) SubstateBehaviour.UpdateUserInfo(GameResources, _playerInfo);
    }

    private void OnUserProfileClicked()
    {
        if (GameResources is { IsSharedResourcesInited: true })
            AppTools!.StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(_playerInfo, null, null, null));
    }
}
