namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives soldiers better arms. A choice is looked at closely before it is paid.</summary>
public sealed class BlacksmithDialogState : QuiltarFullscreenStateWithBoostButton
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;

    protected override bool CanBoost =>
        _tile!.Building?.Task is { } task && _gameInfo!.RealmStats.Resources.Boosters >= _gameInfo.Rules.GetBoostPrice(task).Boosters;

    public void BuyUpgrade(UnitTypeId type) => StateManager.PushState<UnitInfoDialogNewState>(
        new UnitInfoDialogStateParams(type, _gameInfo!.Player.Realm.GetUnitTypeLevel(type), ShowNextLevelInfo: true, _tile));

    public void CancelUpgrade()
    {
        if (_tile!.Building?.Task is UnitUpgrade upgrade) _gameCommands!.Units?.CancelUpgradeUnit(_tile, upgrade);
    }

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
        ContentManager.GetComponent<BlacksmithDialogBehaviour>()!.Initialize(_gameInfo!, _tile!);
    }
}
