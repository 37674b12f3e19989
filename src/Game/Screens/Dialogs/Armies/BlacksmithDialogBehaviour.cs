/*
 * Links the blacksmith's cards and progress panel to the dialog's state. CreateCards makes the
 * cards through the factory that the scene supplies, and clicks and cancellations are passed on to
 * ParentState.
 */
namespace Brindlemor.Game.Screens.Dialogs;

public sealed class BlacksmithDialogBehaviour : UpgradePageBehaviour<BlacksmithDialogState, UnitUpgrade>
{
    public required Func<BlacksmithDialogBehaviour, UnitTypeId, BlacksmithContentElementBehaviour> CreateUpgrade { get; init; }

    public void OnUpgradeClicked(UnitTypeId type) => ParentState?.BuyUpgrade(type);

    protected override UpgradeCardBehaviour[] CreateCards(ITileBuilding building) =>
        [.. GameRules.GetUnitCanUpgrade().Select(type => CreateUpgrade(this, type))];

    protected override void CancelWork() => ParentState?.CancelUpgrade();
}

public sealed class BlackSmithProgressBehaviour : UpgradeProgressBehaviour<UnitUpgrade>
{
    /// <summary>
    /// The task's level goes where the cards pass the next level, so the costs described are those
    /// of the level being worked on.
    /// </summary>
    protected override (string Name, Engine.Ui.Sprite? Picture, int Level, UpgradeCosts Costs) Describe(UnitUpgrade task, GameRules rules) => (
        MessageHelpers.GetUnitLocalizedDescription(task.UnitType).Name ?? "",
        RequireDependency<IGameResources>().GetUnitIcon(task.UnitType, task.Level),
        task.Level,
        rules.GetUnitUpgradeCosts(task.UnitType, task.Level));
}
