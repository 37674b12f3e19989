namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What makes the whole realm better. A choice is looked at closely before it is paid.</summary>
public class RealmUpgradesState : QuiltarFullscreenStateWithBoostButton
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;

    protected override bool CanBoost =>
        _tile!.Building?.Task is { } task && _gameInfo!.RealmStats.Resources.Boosters >= _gameInfo.Rules.GetBoostPrice(task).Boosters;

    // The lessons have one of their own.
    public override string GetLevelName() => "RealmUpgrades";

    public virtual void OpenUpgradeDialog(RealmUpgradeId upgradeId) => StateManager.PushState<RealmInfoDialogState>(_gameCommands, _tile, upgradeId);

    public void CancelUpgrade(RealmUpgrade task) => _gameCommands!.Realm?.CancelUpgrade(_tile!, task);

    protected override void Boost() => _gameCommands!.Boost?.BoostTask(_tile!, _tile!.Building?.Task);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        const string complaint = "IGameCommands and TileInfo are expected as state arguments";
        _gameCommands = args.Need<IGameCommands>(complaint);
        _tile = args.Need<TileInfo>(complaint);
        _gameInfo = GameInfo.Instance!;
        this.CloseWithBuilding(_tile, _gameInfo);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<RealmUpgradesBehaviour>()!.Initialize(_gameInfo!, _tile!);
    }
}
