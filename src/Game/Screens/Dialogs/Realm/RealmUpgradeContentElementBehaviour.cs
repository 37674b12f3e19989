using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The next level of a realm upgrade. Also one that has to wait can be clicked: then its window says more.</summary>
public sealed class RealmUpgradeContentElementBehaviour : Component
{
    private int _shownLevel;
    private UpgradeObstacle _shownObstacle;

    public required RealmUpgradesBehaviour Parent { get; init; }
    public required RealmUpgradeId UpgradeId { get; init; }
    public required OfferCard Card { get; init; }
    public required Label LevelText { get; init; }

    public Button ClickArea => Card.Button;

    public void Refresh(ITileBuilding building)
    {
        var (game, rules) = (Parent.GameInfo, Parent.GameInfo.Rules);
        var level = game.Player.Realm.GetUpgradeLevel(UpgradeId);
        var next = Math.Min(level + 1, rules.GetRealmMaxLevel(UpgradeId));
        var obstacle = FindObstacle(building, level, next, rules);
        if (next != _shownLevel) ShowLevel(next);
        if (obstacle != _shownObstacle) Card.ShowReason(obstacle.Text, obstacle.Picture);
        _shownObstacle = obstacle;

        var isFree = obstacle.Id == UpgradeObstacleId.None;
        var costs = rules.GetRealmUpgradeCosts(UpgradeId, next);
        if (isFree) Card.ShowCosts(costs, game.RealmStats.Resources);
        Card.IsLit = isFree && game.RealmStats.Resources.IsGreater(costs.Price.BasePrice);
        Card.Button.IsInteractable = obstacle.Id != UpgradeObstacleId.Busy;
    }

    protected override void OnCreated()
    {
        Card.NameText.Text = MessageHelpers.GetLocalizedRealmUpgradeName(UpgradeId);
        Card.Preview.Rect.Scale = new Vector2(RealmUpgradePictures.GetPictureScale(UpgradeId));
        LevelText.IsVisible = Parent.GameInfo.Rules.GetRealmMaxLevel(UpgradeId) > 1;
        Card.Button.Clicked += () => Parent.OnUpgradeClicked(UpgradeId);
    }

    private void ShowLevel(int level)
    {
        _shownLevel = level;
        LevelText.Write(level);
        Card.Preview.Sprite = Card.Resources.GetRealmUpgradePicture(UpgradeId, level);
    }

    private UpgradeObstacle FindObstacle(ITileBuilding building, int level, int next, GameRules rules)
    {
        if (level >= next) return new(UpgradeObstacleId.HighestLevel);
        var needed = rules.GetRealmUpgradeMinBuildingLevel(UpgradeId, next);
        if (building.Level < needed) return new(UpgradeObstacleId.BuildingLevel, building.Type, needed);
        return Parent.CurrentTask is { IsFinished: false } task && task.Type == UpgradeId ? new(UpgradeObstacleId.Busy) : default;
    }
}
