/*
 * Turns a tap on the map into a route, and the buttons into orders for the selected army.
 */
namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>An army is selected and waits for orders, or is busy with one.</summary>
internal sealed class UnitControllerState_UnitSelectedDefault(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data)
    : UnitControllerState_UnitSelectBase(fsm, gameInfo, data)
{
    public override void OnActivate(object[] args)
    {
        base.OnActivate(args);
        Data.UiManager.Visible = true;
    }

    public override void TileTapped(TileId tileId)
    {
        if (CheckSelection() is not { } group) return;
        // Only an idle army of the player can be sent anywhere, so with any other one a tap on the
        // map ends the selection.
        if (!IsOwn(group) || group.IsTaskAssigned || tileId == group.Position) Deselect();
        else if (Data.UnitCommands.Pathfinder?.GetPath(group, tileId, PathfinderFlags.None) is { Length: > 0 } path)
            Fsm.SetState<UnitControllerState_UnitRouteSelected>(path, group);
    }

    /// <summary>
    /// The inherited overload checks the order and sends it; its result is dropped because this
    /// state stays either way.
    /// </summary>
    public override void Merge(UnitGroup group) => Merge(SelectedGroup(), group);

    public override void Attack(UnitGroup group) => Attack(SelectedGroup(), group);

    public override void Stop() => Stop(SelectedGroup());

    public override void Capture() => Capture(SelectedGroup());
}
