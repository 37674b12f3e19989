namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a farm, a mine or a sawmill produces, and what lies ready there.</summary>
public class ChooseResourceState : QuiltarState
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;
    private ChooseResourceDialogBehaviour? _view;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public GameInfo GameData => _gameInfo!;
    public TileInfo Tile => _tile!;

    public void CollectResources(ResourceTypeId resourceType)
    {
        OnButtonClick(ButtonClickId.CollectAllResources);
        var stats = GameData.RealmStats;
        var amount = Math.Min(stats.TotalStorageCapacity - stats.StorageFilling, stats.GetStorage(Tile.Position)[resourceType]);
        if (amount <= 0) return;
        var resources = new ResourceArray(new ResourceValue(resourceType, amount));
        if (!stats.CanCollectResources(resources)) return;
        _gameCommands!.Tiles?.CollectResources(Tile, resources);
        UpdateDialog();
    }

    public void ChooseCollectableResource(int incomeSchema)
    {
        if (Tile.Building is { } building) _gameCommands!.Tiles?.SetIncomeSchemaForBuilding(building, incomeSchema);
        UpdateDialog();
    }

    public void UpdateDialog() => _view?.Initialize(GameData, Tile);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameInfo = args.OfType<GameInfo>().LastOrDefault();
        _gameCommands = args.OfType<IGameCommands>().LastOrDefault();
        _tile = args.OfType<TileInfo>().LastOrDefault();
        if (_gameInfo == null || _gameCommands == null || _tile == null)
            throw new ArgumentException("GameInfo, IQuiltarTileView and IGameCommands are expected as state arguments");
        _gameInfo.RealmStats.Synced += OnRealmStatsSynced;
        // What lies ready may be a minute old, and only that much would be collected.
        _gameCommands.Sync();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<ChooseResourceDialogBehaviour>();
        GameData.Map.Buildings.ObjectRemoved += OnBuildingRemoved;
        UpdateDialog();
    }

    protected override void OnPop()
    {
        base.OnPop();
        _gameInfo?.RealmStats.Synced -= OnRealmStatsSynced;
        _gameInfo?.Map.Buildings.ObjectRemoved -= OnBuildingRemoved;
    }

    private void OnRealmStatsSynced(object? sender, EventArgs args) => UpdateDialog();

    private void OnBuildingRemoved(object? sender, RemoteObjectEventArgs<ITileBuilding> args)
    {
        if (args.Object.Position == Tile.Position) Exit();
    }
}
