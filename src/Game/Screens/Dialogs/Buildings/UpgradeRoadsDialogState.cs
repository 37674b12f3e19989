namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The roads of a cell, and what a better level costs.</summary>
public sealed class UpgradeRoadsDialogState : QuiltarState
{
    private IGameCommands_Tiles? _commands;
    private TileInfo? _tile;
    private GameInfo? _gameInfo;
    private UpgradeRoadDialogBehaviour? _view;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void UpgradeRoads()
    {
        _commands!.CreateOrUpgradeRoads(_tile!);
        Exit();
    }

    /// <summary>Asks first; whoever says no comes back.</summary>
    public void DestroyRoad() => StateManager.SetState<CancelOrDestroyRoadDialog>(_tile, GetType(), new object?[] { _tile, _commands });

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _tile = args.OfType<TileInfo>().LastOrDefault();
        _commands = args.OfType<IGameCommands_Tiles>().LastOrDefault();
        if (_tile == null || _commands == null) throw new ArgumentException("TileInfo and IGameCommands_Buildings are expected as state arguments");
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<UpgradeRoadDialogBehaviour>()!;
        _gameInfo!.TaskManager.CollectionSynced += Update;
        _gameInfo.RealmStats.Synced += Update;
        _gameInfo.Map.ObjectChanged += OnTileChanged;
        _view.Initialize(_tile!, _gameInfo);
    }

    protected override void OnPop()
    {
        base.OnPop();
        _gameInfo?.TaskManager.CollectionSynced -= Update;
        _gameInfo?.RealmStats.Synced -= Update;
        _gameInfo?.Map.ObjectChanged -= OnTileChanged;
    }

    private void Update(object? sender, EventArgs args) => _view!.Initialize(_tile!, _gameInfo!);

    private void OnTileChanged(object? sender, RemoteObjectEventArgs<TileInfo> args)
    {
        if (args.Object.Id == _tile!.Id && args.Object.UserId != _gameInfo!.Player.Id) Exit();
    }
}
