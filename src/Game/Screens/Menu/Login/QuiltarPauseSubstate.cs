/*
 * Offers the way back into the waiting world, or out of it for good. OnPush sets the buttons from
 * the player's state and hooks the view's events; OnPop unhooks them. Continue exits the parent
 * state, while Exit hands over to WorldExit, which asks for confirmation before it calls the
 * server.
 */
namespace Brindlemor.Game.Screens.Menu;

/// <summary>The menu of a player who has come out of a world that waits for him.</summary>
public sealed class QuiltarPauseSubstate : MainMenuSubstateBase<QuiltarPauseBehaviour>
{
    private IServerApi _serverApi = null!;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (GameResources == null) throw new ArgumentException("IGameResources is expected as substate argument", nameof(args));
        var player = GameInfo.Instance!.Player;
        // A destroyed realm is the one state that can't be continued; ResetOnly then shows instead
        // of Continue and Reset.
        SubstateBehaviour.Initialize(canContinue: player.State != UserStateId.WorldRealmDestroyed);
        SubstateBehaviour.ContinueButtonClicked += OnContinueButtonClicked;
        SubstateBehaviour.ExitWorldButtonClicked += OnExitWorldButtonClicked;
        UpdatePlayerInfo(player);
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.ContinueButtonClicked -= OnContinueButtonClicked;
        SubstateBehaviour.ExitWorldButtonClicked -= OnExitWorldButtonClicked;
    }

    /// <summary>The map is below the menu, as it was left.</summary>
    private void OnContinueButtonClicked() => ParentState!.Exit();

    private void OnExitWorldButtonClicked() => WorldExit.Ask(this, _serverApi, RequireDependency<IGameEvents>());
}
