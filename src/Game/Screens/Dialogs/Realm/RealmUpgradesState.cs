namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What makes the whole realm better. A choice is looked at closely before it is paid.</summary>
public class RealmUpgradesState : BuildingWorkState
{
    protected RealmUpgradesBehaviour View { get; private set; } = null!;

    // The lessons have one of their own.
    public override string GetLevelName() => "RealmUpgrades";

    public virtual void OpenUpgradeDialog(RealmUpgradeId upgradeId) => StateManager.PushState<RealmInfoDialogState>(Commands, Tile, upgradeId);

    public void CancelUpgrade(RealmUpgrade task) => Commands.Realm?.CancelUpgrade(Tile, task);

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<RealmUpgradesBehaviour>()!;
        View.Initialize(GameInfo, Tile);
    }
}
