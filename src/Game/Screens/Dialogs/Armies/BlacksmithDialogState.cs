namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives soldiers better arms. A choice is looked at closely before it is paid.</summary>
public sealed class BlacksmithDialogState : BuildingWorkState
{
    public void BuyUpgrade(UnitTypeId type) => StateManager.PushState<UnitInfoDialogNewState>(
        new UnitInfoDialogStateParams(type, GameInfo.Player.Realm.GetUnitTypeLevel(type), ShowNextLevelInfo: true, Tile));

    public void CancelUpgrade()
    {
        if (Tile.Building?.Task is UnitUpgrade upgrade) Commands.Units?.CancelUpgradeUnit(Tile, upgrade);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<BlacksmithDialogBehaviour>()!.Initialize(GameInfo, Tile);
    }
}
