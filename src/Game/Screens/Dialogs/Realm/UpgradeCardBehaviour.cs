/*
 * Keeps an OfferCard in step with the next level of one upgrade. Each Refresh gets level, needed
 * building level and costs from the subclass and works out the obstacle, the light and whether the
 * card can be clicked. Picture and reason are written only when they differ from what _shownLevel
 * and _shownObstacle remember, while a free card gets its price each time, since the stock may
 * have changed.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The next level of something that a building improves.</summary>
public abstract class UpgradeCardBehaviour : Component
{
    private int _shownLevel;
    /// <summary>
    /// Starts as no obstacle, so a card that is free at first skips ShowReason here; ShowCosts
    /// clears the reason for it.
    /// </summary>
    private UpgradeObstacle _shownObstacle;

    public required OfferCard Card { get; init; }
    public required Label LevelText { get; init; }

    public void Refresh(GameInfo game, ITileBuilding building)
    {
        var (level, highest) = GetLevel(game);
        var next = Math.Min(level + 1, highest);
        var obstacle = FindObstacle(building, level, next, game.Rules);
        if (next != _shownLevel) ShowLevel(next);
        if (obstacle != _shownObstacle) Card.ShowReason(obstacle.Text, obstacle.Picture);
        _shownObstacle = obstacle;

        var isFree = obstacle.Id == UpgradeObstacleId.None;
        var costs = GetCosts(game.Rules, next);
        if (isFree) Card.ShowCosts(costs, game.RealmStats.Resources);
        Card.IsLit = isFree && game.RealmStats.Resources.IsGreater(costs.Price.BasePrice);
        // Decided by the obstacle alone: a card that is dark only because the stock falls short is
        // treated like a lit one.
        Card.Button.IsInteractable = CanBeClicked(obstacle.Id);
    }

    protected abstract (int Level, int Highest) GetLevel(GameInfo game);

    /// <summary>The level that the building must have first.</summary>
    protected abstract int GetNeededLevel(GameRules rules, int next);

    protected abstract UpgradeCosts GetCosts(GameRules rules, int next);

    protected abstract Sprite GetPicture(int level);

    protected abstract bool IsSubjectOf(TileBuildingTask task);

    protected abstract bool CanBeClicked(UpgradeObstacleId obstacle);

    private void ShowLevel(int level)
    {
        _shownLevel = level;
        LevelText.Write(level);
        Card.Preview.Sprite = GetPicture(level);
    }

    private UpgradeObstacle FindObstacle(ITileBuilding building, int level, int next, GameRules rules)
    {
        if (level >= next) return new(UpgradeObstacleId.HighestLevel);
        var needed = GetNeededLevel(rules, next);
        if (building.Level < needed) return new(UpgradeObstacleId.BuildingLevel, building.Type, needed);
        // A finished task, or one for something else, leaves this card free.
        return building.Task is { IsFinished: false } task && IsSubjectOf(task) ? new(UpgradeObstacleId.Busy) : default;
    }
}
