using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class BlacksmithDialogBehaviour : QuiltarBehaviour<BlacksmithDialogState>, ISteps
{
    private readonly List<BlacksmithContentElementBehaviour> _upgrades = [];
    private GameInfo? _gameInfo;
    private TileInfo? _tile;

    public required UpgradePage Page { get; init; }
    public required BlackSmithProgressBehaviour Progress { get; init; }
    public required Func<BlacksmithDialogBehaviour, UnitTypeId, BlacksmithContentElementBehaviour> CreateUpgrade { get; init; }

    public GameInfo GameInfo => _gameInfo!;
    public UnitUpgrade? CurrentTask => _tile?.Building?.Task as UnitUpgrade;

    /// <summary>That of the blacksmith.</summary>
    public int MaxUpgradeLevel => _tile?.Building?.Level ?? 0;

    public void Initialize(GameInfo gameInfo, TileInfo tile)
    {
        (_gameInfo, _tile) = (gameInfo, tile);
        Page.Name(MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Blacksmith, 0));
        Page.Builders.Area.Host.Active = false;
        foreach (var type in GameRules.GetUnitCanUpgrade()) _upgrades.Add(CreateUpgrade(this, type));
        Step(0);
        Page.Appear();
    }

    public void Step(float seconds)
    {
        if (_gameInfo == null) return;
        foreach (var upgrade in _upgrades) upgrade.Refresh();
        Progress.Refresh(CurrentTask, _gameInfo);
        Page.Refresh(_gameInfo.RealmStats, isWorking: Progress.Host.Active);
    }

    public void OnUpgradeClicked(UnitTypeId type) => ParentState?.BuyUpgrade(type);

    protected internal override void OnStart()
    {
        Page.Work.Cancel.Clicked += OnButtonClick;
        Page.Work.Cancel.Clicked += () => ParentState?.CancelUpgrade();
    }
}

public sealed class BlackSmithProgressBehaviour : UpgradeProgressBehaviour<UnitUpgrade>
{
    protected override (string Name, Engine.Ui.Sprite? Picture, int Level, UpgradeCosts Costs) Describe(UnitUpgrade task, GameRules rules) => (
        MessageHelpers.GetUnitLocalizedDescription(task.UnitType).Name ?? "",
        RequireDependency<IGameResources>().GetUnitIcon(task.UnitType, task.Level),
        task.Level,
        rules.GetUnitUpgradeCosts(task.UnitType, task.Level));
}
