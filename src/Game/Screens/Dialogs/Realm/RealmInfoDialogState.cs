namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What the next level of a realm upgrade brings and costs, and whether to begin it.</summary>
public class RealmInfoDialogState : QuiltarState
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;
    private RealmUpgradeId _realmId;
    private bool _isOrdered;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected RealmInfoDialogBehaviour View { get; private set; } = null!;

    // The lessons have one of their own.
    public override string GetLevelName() => "RealmInfoDialog";

    public void OnUpgradeClicked()
    {
        // Whoever clicks once more while the window goes means the same.
        if (_isOrdered) return;
        if (_tile is not { IsTaskAssigned: false, Building.IsTaskAssigned: false })
        {
            AppTools!.MessageBox("unit_upgrade.updatde_in_progras", MessageHelpers.GetLocalizedRealmUpgradeName(_realmId), PopupMessageTypeId.Default);
            return;
        }
        _isOrdered = true;
        _gameCommands!.Realm?.Upgrade(_tile, _realmId, _gameInfo!.Player.Realm.GetUpgradeLevel(_realmId) + 1);
        Exit();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameCommands = args.Need<IGameCommands>("IGameCommands is expected as state argument");
        _tile = args.Need<TileInfo>("TileInfo is expected as state argument");
        _realmId = args.OfType<RealmUpgradeId>().LastOrDefault();
        _gameInfo = GameInfo.Instance!;
        this.CloseWithBuilding(_tile, _gameInfo);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<RealmInfoDialogBehaviour>()!;
        View.Initialize(_realmId, _tile!, _gameInfo!);
    }
}
