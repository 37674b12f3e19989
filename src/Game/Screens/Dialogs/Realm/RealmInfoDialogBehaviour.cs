/*
 * Fills the window for one realm upgrade with its level, gains and costs. Initialize stores
 * upgrade, tile and game and runs the first Step; each later Step reads level, obstacle and stock
 * and leaves the window alone while they equal _shown. A new level rebuilds header, picture and
 * characteristics through ShowLevel, whereas a change of obstacle or stock reaches only the
 * upgrade panel, through ShowCosts. Clicks on the confirm button go on to ParentState.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What the next level of a realm upgrade brings and costs, or why it must wait. It follows what happens while it is open.</summary>
public sealed class RealmInfoDialogBehaviour : QuiltarBehaviour<RealmInfoDialogState>, ISteps
{
    private const float NormalHeight = 786;
    private const float SmallHeight = 634;

    private GameInfo? _gameInfo;
    private TileInfo? _tile;
    private RealmUpgradeId _upgradeId;
    /// <summary>
    /// Level -1 differs from any level of 0 or more, so the first Step fills in everything.
    /// </summary>
    private (int Level, UpgradeObstacle Obstacle, ResourceArray Stock) _shown = (-1, default, default);

    public required Window Window { get; init; }
    public required UpgradeDialogHeaderBehaviour Header { get; init; }
    public required Label DescriptionText { get; init; }
    public required Picture PreviewImage { get; init; }
    public required Func<CharacteristicView> CreateCharacteristic { get; init; }
    public required SceneObject CharacteristicsRoot { get; init; }
    public required UpgradePanel UpgradePanel { get; init; }

    public Button ConfirmButton => UpgradePanel.ConfirmButton;

    public void Initialize(RealmUpgradeId upgradeId, TileInfo tile, GameInfo gameInfo)
    {
        (_upgradeId, _tile, _gameInfo) = (upgradeId, tile, gameInfo);
        PreviewImage.Rect.Scale = new Vector2(RealmUpgradePictures.GetPictureScale(upgradeId));
        Step(0);
    }

    public void Step(float seconds)
    {
        // Until Initialize has run there is no game to read.
        if (_gameInfo == null) return;
        var level = _gameInfo.Player.Realm.GetUpgradeLevel(_upgradeId);
        // With a highest level of 5, level 4 gives target 5, and level 5 gives 5 again; level >=
        // target is how the other methods know that nothing is left to gain.
        var target = Math.Min(level + 1, _gameInfo.Rules.GetRealmMaxLevel(_upgradeId));
        var now = (level, FindObstacle(_gameInfo, level, target), _gameInfo.RealmStats.Resources);
        if (now == _shown) return;
        if (level != _shown.Level) ShowLevel(_gameInfo.Rules, level, target);
        // Must stand between the two calls: ShowLevel is decided by the old level, while ShowCosts
        // reads the new obstacle from here.
        _shown = now;
        ShowCosts(_gameInfo, target);
    }

    protected internal override void OnStart()
    {
        ConfirmButton.Clicked += OnButtonClick;
        ConfirmButton.Clicked += () => ParentState?.OnUpgradeClicked();
    }

    /// <summary>
    /// The first obstacle that applies wins, so a building that is both too low and at work is
    /// reported as too low. The default value means that nothing is in the way.
    /// </summary>
    private UpgradeObstacle FindObstacle(GameInfo gameInfo, int level, int target)
    {
        if (level >= target) return new(UpgradeObstacleId.HighestLevel);
        if (_tile!.Building is not { } building) return new(UpgradeObstacleId.Busy);
        var needed = gameInfo.Rules.GetRealmUpgradeMinBuildingLevel(_upgradeId, target);
        if (building.Level < needed) return new(UpgradeObstacleId.BuildingLevel, building.Type, needed);
        // Any task on the tile or its building blocks the upgrade, whatever the task is for.
        if (_tile.IsTaskAssigned || building.IsTaskAssigned) return new(UpgradeObstacleId.Busy);
        // Nothing but walls is built.
        return _upgradeId == RealmUpgradeId.Walls && gameInfo.RealmStats.AvailableBuilders < 1 ? new(UpgradeObstacleId.NoBuilder) : default;
    }

    private void ShowLevel(GameRules rules, int level, int target)
    {
        var isHighest = level >= target;
        var hasLevels = rules.GetRealmMaxLevel(_upgradeId) > 1;
        var name = MessageHelpers.GetLocalizedRealmUpgradeName(_upgradeId);
        // The header gets name and level at the highest level, only the name if there is just one
        // level, only the next level if there are more to come, and else a question whether to
        // buy.
        if (isHighest && hasLevels) Header.Initialize(name, target);
        else if (isHighest) Header.Initialize(name);
        else if (hasLevels) Header.Initialize(target);
        else Header.Initialize($"{"buttons.buy".Localized()} {name}?");
        ConfirmButton.Text = (hasLevels ? "building_actions.upgrading" : "buttons.buy").Localized();
        DescriptionText.Text = isHighest ? "upgrades.max_level".Localized() : MessageHelpers.GetLocalizedRealmUpgradeDescription(_upgradeId);
        PreviewImage.Sprite = RequireDependency<IGameResources>().GetRealmUpgradePicture(_upgradeId, target);
        UpgradePanel.Host.Active = !isHighest;
        Window.Rect.Height = isHighest ? SmallHeight : NormalHeight;

        // Rows of the level shown before would otherwise stay above the new ones.
        CharacteristicsRoot.DestroyChildren();
        foreach (var stat in GameRules.GetRealmUpgradeBattleStats(_upgradeId))
        {
            // A stat of 10 now and 14 at the target is shown as 10 with a gain of 4. At the
            // highest level both are the same and the gain is 0; a stat that is 0 in both gets no
            // row.
            var (current, next) = (rules.GetRealmUpgradeBattleState(stat, _upgradeId, level), rules.GetRealmUpgradeBattleState(stat, _upgradeId, target));
            if (current == 0 && next == 0) continue;
            var icon = RequireDependency<IGameResources>().GetUnitStatIcon(stat);
            // Walls are as sturdy as houses, and not as healthy as soldiers.
            var caption = _upgradeId == RealmUpgradeId.Walls && stat == BattleStatId.Health
                ? "building_characteristics.health".Localized()
                : MessageHelpers.GetLocalizedUnitStat(stat);
            CreateCharacteristic().Initialize(caption, icon, current, next - current);
        }
    }

    private void ShowCosts(GameInfo gameInfo, int target)
    {
        // Also runs at the highest level, where target is the level already reached and ShowLevel
        // has hidden the panel.
        var costs = gameInfo.Rules.GetRealmUpgradeCosts(_upgradeId, target);
        UpgradePanel.SetCosts(costs, gameInfo.RealmStats, RequireDependency<IGameResources>(), _shown.Obstacle.Text);
    }
}
