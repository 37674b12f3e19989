/*
 * Fills one upgrade card for a single kind of soldiers. The overrides answer what the base class
 * asks about level, blacksmith, costs, picture and running task, and a click goes through Parent
 * to the dialog's state.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The next level of a kind of soldiers.</summary>
public sealed class BlacksmithContentElementBehaviour : UpgradeCardBehaviour
{
    public required BlacksmithDialogBehaviour Parent { get; init; }
    public required UnitTypeId UnitType { get; init; }

    protected override void OnCreated()
    {
        Card.NameText.Text = MessageHelpers.GetUnitLocalizedDescription(UnitType).Name ?? "";
        Card.Button.Clicked += () => Parent.OnUpgradeClicked(UnitType);
    }

    protected override (int Level, int Highest) GetLevel(GameInfo game) => (game.Player.Realm.GetUnitTypeLevel(UnitType), GameRules.GetUnitMaxLevel(UnitType));

    protected override int GetNeededLevel(GameRules rules, int next) => rules.GetUnitMinBlacksmithLevel(UnitType, next);

    protected override UpgradeCosts GetCosts(GameRules rules, int next) => rules.GetUnitUpgradeCosts(UnitType, next);

    protected override Sprite GetPicture(int level) => Card.Resources.GetUnitArmorImage(UnitType, level);

    /// <summary>
    /// Another kind's upgrade in the same building doesn't belong to this card, so both the task's
    /// class and its unit type must match.
    /// </summary>
    protected override bool IsSubjectOf(TileBuildingTask task) => task is UnitUpgrade upgrade && upgrade.UnitType == UnitType;

    /// <summary>
    /// Any obstacle at all blocks the click, so the info window opens from here only for an upgrade
    /// that can go ahead.
    /// </summary>
    protected override bool CanBeClicked(UpgradeObstacleId obstacle) => obstacle == UpgradeObstacleId.None;
}
