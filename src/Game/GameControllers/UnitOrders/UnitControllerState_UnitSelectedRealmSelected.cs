namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>The player has no realm yet. His hero is at once wherever it could be founded.</summary>
internal sealed class UnitControllerState_UnitSelectedRealmSelected(IFsmStateSwitcher fsm, GameInfo gameInfo, UnitControllerData data)
    : UnitControllerState_UnitSelectBase(fsm, gameInfo, data)
{
    public override void OnActivate(object[] args)
    {
        base.OnActivate(args);
        Data.UiManager.Visible = false;
    }

    public override void TileTapped(TileId tileId)
    {
        if (CheckSelection() is { } group && MoveImmediately(group, tileId)) ViewManager.UpdateView();
    }

    public override IAsyncWaitHandle? CreateRealm()
    {
        var founding = Data.UnitCommands.Realm?.CreateRealm(SelectedGroup()!);
        Deselect();
        return founding;
    }
}
