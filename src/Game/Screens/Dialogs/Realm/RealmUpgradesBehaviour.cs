using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class RealmUpgradesBehaviour : QuiltarBehaviour<RealmUpgradesState>, ISteps
{
    private readonly List<RealmUpgradeContentElementBehaviour> _upgrades = [];
    private GameInfo? _gameInfo;
    private TileInfo? _tile;

    public required UpgradePage Page { get; init; }
    public required RealmUpgradeProgressBehaviour Progress { get; init; }

    /// <summary>The more there are, the narrower they are.</summary>
    public required Func<RealmUpgradesBehaviour, RealmUpgradeId, int, RealmUpgradeContentElementBehaviour> CreateUpgrade { get; init; }

    public GameInfo GameInfo => _gameInfo!;
    public ITileBuilding? Building => _tile?.Building;
    public RealmUpgrade? CurrentTask => _tile?.Building?.Task as RealmUpgrade;
    public bool IsAppearAnimationFinished => Page.AppearAnimation.IsDone;

    /// <summary>What is to be clicked for this upgrade; none when the building doesn't work on it.</summary>
    public Button? GetClickAreaForUpgrade(RealmUpgradeId upgradeId) => _upgrades.Find(upgrade => upgrade.UpgradeId == upgradeId)?.ClickArea;

    public void Initialize(GameInfo gameInfo, TileInfo tile)
    {
        (_gameInfo, _tile) = (gameInfo, tile);
        if (tile.Building is not { } building) return;
        Page.Name(MessageHelpers.GetLocalizedBuildingName(building.Type, 0));
        Page.Builders.Area.Host.Active = building.Type == TileBuildingId.Palace;
        var upgrades = gameInfo.Rules.GetRealmUpgradesForBuilding(building);
        foreach (var upgrade in upgrades) _upgrades.Add(CreateUpgrade(this, upgrade, upgrades.Length));
        Step(0);
        Page.Appear();
    }

    public void Step(float seconds)
    {
        if (_gameInfo == null || _tile?.Building == null) return;
        foreach (var upgrade in _upgrades) upgrade.Refresh(_tile.Building);
        var stats = _gameInfo.RealmStats;
        Progress.Refresh(CurrentTask, _gameInfo);
        Page.Refresh(stats, isWorking: Progress.Host.Active);
        Page.Builders.Text.Write($"{stats.AvailableBuilders}/{stats.TotalBuilders}");
        Page.Builders.Text.Color = stats.AvailableBuilders > 0 ? Theme.White : Theme.Bad;
    }

    public void OnUpgradeClicked(RealmUpgradeId upgradeId) => ParentState?.OpenUpgradeDialog(upgradeId);

    protected internal override void OnStart()
    {
        Page.Work.Cancel.Clicked += OnButtonClick;
        Page.Work.Cancel.Clicked += () =>
        {
            if (CurrentTask is { } task) ParentState?.CancelUpgrade(task);
        };
    }
}

public sealed class RealmUpgradeProgressBehaviour : UpgradeProgressBehaviour<RealmUpgrade>
{
    protected override (string Name, Sprite? Picture, int Level, UpgradeCosts Costs) Describe(RealmUpgrade task, GameRules rules) => (
        MessageHelpers.GetLocalizedRealmUpgradeName(task.Type),
        RequireDependency<IGameResources>().GetRealmUpgradePicture(task.Type, task.TargetLevel),
        task.TargetLevel,
        rules.GetRealmUpgradeCosts(task.Type, task.TargetLevel));
}
