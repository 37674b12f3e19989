/*
 * Runs the dialog about one kind of soldiers, as plain information or with the offer of the next
 * level. OnLevelLoaded fetches the view, shows the unit and calls Step, which compares level,
 * obstacle and stock with those shown last and renews the costs when one has changed. A click on
 * the upgrade asks FindObstacle once more, then sends the order and leaves.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Dialogs;

/// <param name="UnitLevel">The present one.</param>
/// <param name="ShowNextLevelInfo">Also asks whether to reach the next level.</param>
/// <param name="TileInfo">Where the building stands that asks; none for an army.</param>
public sealed record UnitInfoDialogStateParams(UnitTypeId UnitTypeId, int UnitLevel, bool ShowNextLevelInfo, TileInfo? TileInfo) : InfoDialogStateParams;

/// <summary>What a kind of soldiers can do, and what better arms bring and cost. The costs follow what happens while it is open.</summary>
public sealed class UnitInfoDialogNewState : InfoDialogState<UnitInfoDialogStateParams>, ISteps
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private UnitInfoDialogNewStateBehaviour? _view;
    private (int Level, UpgradeObstacle Obstacle, ResourceArray Stock) _shown;

    private GameRules Rules => _gameInfo!.Rules;
    private UnitTypeId UnitType => StateParams.UnitTypeId;

    /// <summary>The soldiers may have become better since the dialog was opened.</summary>
    private int Level => StateParams.ShowNextLevelInfo ? _gameInfo!.Player.Realm.GetUnitTypeLevel(UnitType) : StateParams.UnitLevel;

    public void Step(float seconds)
    {
        if (_view == null || !StateParams.ShowNextLevelInfo) return;
        var level = Level;
        var now = (level, FindObstacle(level + 1), _gameInfo!.RealmStats.Resources);
        if (now == _shown) return;
        // Name, picture and characteristics depend on the level alone, so a change of stock or
        // obstacle renews only the costs.
        if (level != _shown.Level) ShowUnit(_view, level);
        _shown = now;
        var costs = Rules.GetUnitUpgradeCosts(UnitType, level + 1);
        _view.UpgradePanel.SetCosts(costs, _gameInfo.RealmStats, GameResources, _shown.Obstacle.Text);
    }

    protected override void OnInitDependencies()
    {
        // OnPush needs _gameInfo when there is a tile, so this has to run before it.
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (StateParams.TileInfo is { } tile) this.CloseWithBuilding(tile, _gameInfo!);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<UnitInfoDialogNewStateBehaviour>()!;
        _view.UpgradeClickEvent += OnUpgradeClicked;
        _view.SetHeight(infoOnly: !StateParams.ShowNextLevelInfo);
        ShowUnit(_view, Level);
        Step(0);
    }

    private void OnUpgradeClicked()
    {
        // Asked anew, because the world may have changed since the panel was last drawn.
        if (FindObstacle(Level + 1).Id != UpgradeObstacleId.None) return;
        // Whoever clicks once more while the window goes means the same.
        _view!.UpgradeClickEvent -= OnUpgradeClicked;
        // There is a tile here: without one FindObstacle reports the building level, and the click
        // has already ended above.
        _gameCommands!.Units?.UpgradeUnit(StateParams.TileInfo!, UnitType);
        Exit();
    }

    /// <summary>
    /// The order matters: the highest level is ruled out first, so the rules aren't asked about a
    /// level beyond it. With a highest level of 10, a unit at 10 asks for 11 and stops there. The
    /// price plays no part here.
    /// </summary>
    private UpgradeObstacle FindObstacle(int next)
    {
        if (next > GameRules.GetUnitMaxLevel(UnitType)) return new(UpgradeObstacleId.HighestLevel);
        var needed = Rules.GetUnitMinBlacksmithLevel(UnitType, next);
        // No tile, no building and too low a level give the same answer, which names the level
        // needed.
        if (StateParams.TileInfo is not { Building: { } smithy } tile || smithy.Level < needed)
            return new(UpgradeObstacleId.BuildingLevel, TileBuildingId.Blacksmith, needed);
        // A task on the tile or in the building blocks the upgrade; the default value means that
        // nothing does.
        return tile.IsTaskAssigned || smithy.IsTaskAssigned ? new(UpgradeObstacleId.Busy) : default;
    }

    private void ShowUnit(UnitInfoDialogNewStateBehaviour view, int level)
    {
        // With the offer, level 3 is shown as 4, and the gains are those from 3 to 4. At the
        // highest level it stays the same, so the gains are 0.
        var shownLevel = StateParams.ShowNextLevelInfo ? Math.Min(level + 1, GameRules.GetUnitMaxLevel(UnitType)) : level;
        var (name, description) = MessageHelpers.GetUnitLocalizedDescription(UnitType);
        view.SetUnitName(name);
        view.SetUnitLevel(shownLevel);
        view.SetUnitDescription(description);
        // Level 0 gets the picture of level 1.
        view.SetUnitPreviewSprite(GameResources.GetUnitPreview(UnitType, Math.Max(shownLevel, 1)));
        view.SetCharacteristics(
            GameResources, stat => Rules.GetUnitStat(stat, UnitType, level),
            StateParams.ShowNextLevelInfo ? stat => Rules.GetUnitStat(stat, UnitType, shownLevel) : null);
    }
}
