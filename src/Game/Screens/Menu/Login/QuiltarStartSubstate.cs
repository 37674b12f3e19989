/*
 * Shows the global player's info and, from push to pop, listens to the view's world button, which
 * switches to the world selection substate and hands on the same GameResources.
 */
namespace Brindlemor.Game.Screens.Menu;

/// <summary>The menu of a player who is in no world.</summary>
public sealed class QuiltarStartSubstate : MainMenuSubstateBase<QuiltarStartBehaviour>
{
    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        SubstateBehaviour.ChooseWorldButtonClicked += OnChooseWorldButtonClicked;
        UpdatePlayerInfo(GameInfo.GlobalPlayer!);
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.ChooseWorldButtonClicked -= OnChooseWorldButtonClicked;
    }

    private void OnChooseWorldButtonClicked() => StateManager.SetState<QuiltarWorldSelectionSubstate>(GameResources);
}
