/*
 * Runs the popup in which the player collects what a building has ready or changes what it
 * produces. OnPush takes game data, tile and commands from the arguments, subscribes to changes
 * and asks for a sync; OnLevelLoaded then finds the view and fills it. Orders go out through
 * IGameCommands, and UpdateDialog redraws from GameData and Tile after each of them.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a farm, a mine or a sawmill produces, and what lies ready there.</summary>
public class ChooseResourceState : QuiltarState
{
    private IGameCommands _gameCommands = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public GameInfo GameData { get; private set; } = null!;
    public TileInfo Tile { get; private set; } = null!;

    protected ChooseResourceDialogBehaviour? View { get; private set; }

    public void CollectResources(ResourceTypeId resourceType)
    {
        OnButtonClick(ButtonClickId.CollectAllResources);
        var stats = GameData.RealmStats;
        // Takes no more than there is room for: capacity 1000, filled 950 and 80 ready gives
        // Math.Min(50, 80) = 50. A full store or nothing ready ends the method before an order is
        // sent.
        var amount = Math.Min(stats.TotalStorageCapacity - stats.StorageFilling, stats.GetStorage(Tile.Position)[resourceType]);
        if (amount <= 0) return;
        var resources = new ResourceArray(new ResourceValue(resourceType, amount));
        if (!stats.CanCollectResources(resources)) return;
        _gameCommands.Tiles?.CollectResources(Tile, resources);
        UpdateDialog();
    }

    public void ChooseCollectableResource(int incomeSchema)
    {
        if (Tile.Building is { } building) _gameCommands.Tiles?.SetIncomeSchemaForBuilding(building, incomeSchema);
        UpdateDialog();
    }

    /// <summary>
    /// View is null until the level is loaded, so a sync or a refused order before that draws
    /// nothing; OnLevelLoaded makes up for it with its own call.
    /// </summary>
    public void UpdateDialog() => View?.Initialize(GameData, Tile);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (GameData, Tile, _gameCommands) = args.Need<GameInfo, TileInfo,
            IGameCommands>("GameInfo, IQuiltarTileView and IGameCommands are expected as state arguments");
        Heard.Synced(GameData.RealmStats, UpdateDialog);
        // What could not be collected is still there.
        Heard.Add(() => _gameCommands.OrderRefused += OnOrderRefused, () => _gameCommands.OrderRefused -= OnOrderRefused);
        // What lies ready may be a minute old, and only that much would be collected.
        _gameCommands.Sync();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<ChooseResourceDialogBehaviour>();
        this.CloseWith(Tile, GameData);
        UpdateDialog();
    }

    private void OnOrderRefused(object? sender, DataEventArgs<string> args) => UpdateDialog();
}
