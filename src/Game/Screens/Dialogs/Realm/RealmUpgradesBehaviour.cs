/*
 * Runs the page of realm upgrades for one building, with its cards and, through
 * RealmUpgradeProgressBehaviour, the upgrade under way. CreateCards makes the cards and also keeps
 * them in _upgrades, where GetClickAreaForUpgrade looks for a button. Choosing and cancelling are
 * passed to ParentState, which opens the window or gives the command.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class RealmUpgradesBehaviour : UpgradePageBehaviour<RealmUpgradesState, RealmUpgrade>
{
    /// <summary>
    /// Empty until CreateCards has run; up to then no upgrade has a click area.
    /// </summary>
    private RealmUpgradeContentElementBehaviour[] _upgrades = [];

    /// <summary>The more there are, the narrower they are.</summary>
    public required Func<RealmUpgradesBehaviour, RealmUpgradeId, int, RealmUpgradeContentElementBehaviour> CreateUpgrade { get; init; }

    public bool IsAppearAnimationFinished => Page.AppearAnimation.IsDone;

    /// <summary>What is to be clicked for this upgrade; none when the building doesn't work on it.</summary>
    public Button? GetClickAreaForUpgrade(RealmUpgradeId upgradeId) => Array.Find(_upgrades, upgrade => upgrade.UpgradeId == upgradeId)?.ClickArea;

    public void OnUpgradeClicked(RealmUpgradeId upgradeId) => ParentState?.OpenUpgradeDialog(upgradeId);

    protected override UpgradeCardBehaviour[] CreateCards(ITileBuilding building)
    {
        var upgrades = GameInfo.Rules.GetRealmUpgradesForBuilding(building);
        return _upgrades = Array.ConvertAll(upgrades, upgrade => CreateUpgrade(this, upgrade, upgrades.Length));
    }

    protected override void CancelWork()
    {
        if (CurrentTask is { } task) ParentState?.CancelUpgrade(task);
    }
}

public sealed class RealmUpgradeProgressBehaviour : UpgradeProgressBehaviour<RealmUpgrade>
{
    /// <summary>
    /// Picture, level and costs are those of the level being worked towards, not of the one already
    /// reached.
    /// </summary>
    protected override (string Name, Sprite? Picture, int Level, UpgradeCosts Costs) Describe(RealmUpgrade task, GameRules rules) => (
        MessageHelpers.GetLocalizedRealmUpgradeName(task.Type),
        RequireDependency<IGameResources>().GetRealmUpgradePicture(task.Type, task.TargetLevel),
        task.TargetLevel,
        rules.GetRealmUpgradeCosts(task.Type, task.TargetLevel));
}
