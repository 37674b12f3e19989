/*
 * Answers the questions of UpgradeCardBehaviour for one realm upgrade, looking up level, needed
 * building level, costs and picture by UpgradeId. OnCreated sets what stays the same at each
 * level, and Refresh in the base class does the rest. A click goes to Parent, which has the window
 * for this upgrade opened.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The next level of a realm upgrade.</summary>
public sealed class RealmUpgradeContentElementBehaviour : UpgradeCardBehaviour
{
    public required RealmUpgradesBehaviour Parent { get; init; }
    public required RealmUpgradeId UpgradeId { get; init; }

    public Button ClickArea => Card.Button;

    protected override void OnCreated()
    {
        Card.NameText.Text = MessageHelpers.GetLocalizedRealmUpgradeName(UpgradeId);
        Card.Preview.Rect.Scale = new Vector2(RealmUpgradePictures.GetPictureScale(UpgradeId));
        // With a highest level of 1 the number would tell nothing, so it is hidden.
        LevelText.IsVisible = Parent.GameInfo.Rules.GetRealmMaxLevel(UpgradeId) > 1;
        Card.Button.Clicked += () => Parent.OnUpgradeClicked(UpgradeId);
    }

    protected override (int Level, int Highest) GetLevel(GameInfo game) =>
        (game.Player.Realm.GetUpgradeLevel(UpgradeId), game.Rules.GetRealmMaxLevel(UpgradeId));

    protected override int GetNeededLevel(GameRules rules, int next) => rules.GetRealmUpgradeMinBuildingLevel(UpgradeId, next);

    protected override UpgradeCosts GetCosts(GameRules rules, int next) => rules.GetRealmUpgradeCosts(UpgradeId, next);

    protected override Sprite GetPicture(int level) => Card.Resources.GetRealmUpgradePicture(UpgradeId, level);

    /// <summary>
    /// Both must match: work on another realm upgrade doesn't make this card busy.
    /// </summary>
    protected override bool IsSubjectOf(TileBuildingTask task) => task is RealmUpgrade upgrade && upgrade.Type == UpgradeId;

    /// <summary>Also what has to wait: then its window says more.</summary>
    protected override bool CanBeClicked(UpgradeObstacleId obstacle) => obstacle != UpgradeObstacleId.Busy;
}
