using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The next level of a kind of soldiers.</summary>
public sealed class BlacksmithContentElementBehaviour : Component
{
    private int _shownLevel;
    private UpgradeObstacle _shownObstacle;

    public required BlacksmithDialogBehaviour Parent { get; init; }
    public required UnitTypeId UnitType { get; init; }
    public required OfferCard Card { get; init; }
    public required Label LevelText { get; init; }

    public void Refresh()
    {
        var (game, rules) = (Parent.GameInfo, Parent.GameInfo.Rules);
        var level = game.Player.Realm.GetUnitTypeLevel(UnitType);
        var next = Math.Min(level + 1, GameRules.GetUnitMaxLevel(UnitType));
        var obstacle = FindObstacle(level, next, rules);
        if (next != _shownLevel) ShowLevel(next);
        if (obstacle != _shownObstacle) Card.ShowReason(obstacle.Text, obstacle.Picture);
        _shownObstacle = obstacle;

        var isFree = obstacle.Id == UpgradeObstacleId.None;
        var costs = rules.GetUnitUpgradeCosts(UnitType, next);
        if (isFree) Card.ShowCosts(costs, game.RealmStats.Resources);
        Card.IsLit = isFree && game.RealmStats.Resources.IsGreater(costs.Price.BasePrice);
        Card.Button.IsInteractable = isFree;
    }

    protected override void OnCreated()
    {
        Card.NameText.Text = MessageHelpers.GetUnitLocalizedDescription(UnitType).Name ?? "";
        Card.Button.Clicked += () => Parent.OnUpgradeClicked(UnitType);
    }

    private void ShowLevel(int level)
    {
        _shownLevel = level;
        LevelText.Write(level);
        Card.Preview.Sprite = Card.Resources.GetUnitArmorImage(UnitType, level);
    }

    private UpgradeObstacle FindObstacle(int level, int next, GameRules rules)
    {
        if (level >= next) return new(UpgradeObstacleId.HighestLevel);
        var needed = rules.GetUnitMinBlacksmithLevel(UnitType, next);
        if (Parent.MaxUpgradeLevel < needed) return new(UpgradeObstacleId.BuildingLevel, TileBuildingId.Blacksmith, needed);
        return Parent.CurrentTask is { IsFinished: false } task && task.UnitType == UnitType ? new(UpgradeObstacleId.Busy) : default;
    }
}
