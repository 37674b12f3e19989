/*
 * Waits for a tap on an army and passes that army on to one of two selecting states, depending on
 * whether the player still has to found a realm.
 */
namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>No army is selected.</summary>
internal sealed class UnitControllerState_Default(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data) : UnitControllerState(fsm, gameInfo, data)
{
    public override void OnActivate(object[] args)
    {
        base.OnActivate(args);
        // The view keeps the selected id for itself, so it must be cleared apart from the state.
        ViewManager.SelectedGroupId = 0;
        Data.UiManager.Visible = false;
    }

    public override void UnitGroupTapped(UnitGroup group)
    {
        if (GameInfo.Player.State == UserStateId.WorldInitRealmLocation) Fsm.SetState<UnitControllerState_UnitSelectedRealmSelected>(group);
        else Fsm.SetState<UnitControllerState_UnitSelectedDefault>(group);
    }
}
