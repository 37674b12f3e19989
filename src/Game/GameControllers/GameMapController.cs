using Brindlemor.Game.Ui;

namespace Brindlemor.Game.GameControllers;

/// <summary>What taps on the realm map mean: they choose cells, open the menu of the chosen one, and collect what waits over buildings.</summary>
public partial class GameMapController : GameMapControllerBase
{
    private GameButtonsController? _buttonController;
    private CellMenu? _menu;
    private PushParams _pushParams = null!;
    private TileId _selectedTileId = TileId.Invalid;

    /// <summary>The player chose a cell.</summary>
    public event Action<TileInfo>? SelectTileEvent;

    /// <summary>The map went close to a cell.</summary>
    public event Action<TileInfo>? ZoomInTileEvent;

    /// <summary>What the box over a cell held was collected.</summary>
    public event Action<TileInfo>? SelectResourceBoxEvent;

    /// <summary>An army was tapped.</summary>
    public event Action<UnitGroup?>? GroupSelectEvent;

    private TileInfo? SelectedTile => GameInfo.Map.GetValue(_selectedTileId);

    /// <summary>Selects a cell as a tap does.</summary>
    public void SelectTile(TileInfo? tile)
    {
        if (tile == null || tile.Position == _selectedTileId || !CanSwitchToTile(tile)) return;
        RaiseSelectTile(tile);
        GameUi.TileView.Enabled = tile is { RidgeId: 0, Type: not (TileTypeId.Ridge or TileTypeId.Water) };
        MarkSelected(tile.Position);
    }

    public void DeselectTile()
    {
        GameUi.TileView.Enabled = false;
        MarkSelected(TileId.Invalid);
    }

    /// <summary>Clears the selection of the cell. Armies can't be selected yet.</summary>
    public void SelectGroup(UnitGroup? group) => DeselectTile();

    public override void Step(float seconds)
    {
        if (_menu == null) return;
        base.Step(seconds);
        // The close-up, which lies over this one, shows the menu of its own cell.
        if (IsActive) _menu.Show(SelectedTile);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args is [PushParams pushParams]
            ? pushParams
            : throw new ArgumentException($"{nameof(GameMapController)}.{nameof(PushParams)} is expected as state argument", nameof(args));
        _buttonController = new GameButtonsController(GameInfo, AppTools!, GameAppTools, GameCommands, GameUi.Notifications);
        _menu = new CellMenu(GameInfo, GameUi.SubtileView, _buttonController, _pushParams.IsBuildingMenuAvailableForTile);
        GameUi.MapView.Enabled = true;
        SubscribeForEvents();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        GameUi.TileView.Enabled = _selectedTileId != TileId.Invalid;
        GameUi.MapView.Enabled = true;
        UnitGroupManager.Enabled = true;
        MapObjectsManager.MapRadiusView.Enabled = true;
        GameUi.TileView.TileInfoClicked += OnTileInfoClicked;
        if (firstActivate) AskToFoundRealm();
    }

    protected override void OnDeactivate()
    {
        _menu?.Show(null);
        GameUi.TileView.Enabled = false;
        GameUi.MapView.Enabled = false;
        MapObjectsManager.MapRadiusView.Enabled = false;
        base.OnDeactivate();
        GameUi.TileView.TileInfoClicked -= OnTileInfoClicked;
    }

    protected override void OnPop()
    {
        UnsubscribeFromEvents();
        GameUi.MapView.Enabled = false;
        _menu?.Dispose();
        _menu = null;
        _buttonController?.Dispose();
        _buttonController = null;
        base.OnPop();
    }

    protected override void OnTileTap(IQuiltarTileView tileView)
    {
        AskToFoundRealm();
        if (tileView.Model is not { } tile || !_pushParams.IsTileSelectionAllowed(tile.Position)) return;
        if (MapObjectsManager.ResourceBoxes.GetView(tile.Position) is { Interactable: true } box) OnResourceBoxTap(box);
        else if (tile.Position == _selectedTileId) DeselectTile();
        else SelectTile(tile);
    }

    protected override void OnMapObjectTap(IMapObject mapObject)
    {
        if (mapObject is IResourceBox box) OnResourceBoxTap(box);
    }

    protected void RaiseSelectTile(TileInfo tile) => Stage.Log.Raise(SelectTileEvent, tile, nameof(SelectTileEvent));

    protected void RaiseZoomInTile(TileInfo tile) => Stage.Log.Raise(ZoomInTileEvent, tile, nameof(ZoomInTileEvent));

    protected void RaiseSelectResourceBox(TileInfo tile) => Stage.Log.Raise(SelectResourceBoxEvent, tile, nameof(SelectResourceBoxEvent));

    protected void RaiseGroupSelect(UnitGroup? group) => Stage.Log.Raise(GroupSelectEvent, group, nameof(GroupSelectEvent));

    private void MarkSelected(TileId tileId)
    {
        _selectedTileId = tileId;
        Map.SelectView(tileId);
        ShowDamageRange(SelectedTile?.Building);
    }

    /// <summary>Who has no realm founds it where the hero stands: armies can't be sent to a better place yet.</summary>
    private void AskToFoundRealm()
    {
        if (GameInfo.Player.State != UserStateId.WorldInitRealmLocation) return;
        if (GameInfo.UnitManager.Groups.FirstOrDefault(group => GameRules.CanGroupCreateRealm(GameInfo, group)) is not { } founder) return;
        AppTools!.ConfirmationBox("found_realm.question", "found_realm.title", PopupMessageTypeId.Info).PopupClosed += (_, args) =>
        {
            if (args.Command == PopupCommandId.Ok) GameCommands.Realm?.CreateRealm(founder);
        };
    }

    private void OnResourceBoxTap(IResourceBox box)
    {
        if (!box.Interactable)
        {
            if (box.RootTransform is { } anchor) GameUi.MapFrames.ShowDisappearTextFrame(anchor, "market_state.storage_warning".Localized(), Theme.Bad);
            return;
        }
        var stats = GameInfo.RealmStats;
        var storage = stats.GetStorage(box.MapPosition);
        if (storage.IsEmpty || GameInfo.Map.GetValue(box.MapPosition) is not { } tile)
        {
            box.Dispose();
            return;
        }

        var fitting = storage.CalculateResourcesExcess(stats.TotalStorageCapacity - stats.StorageFilling);
        box.CreateLootFrame(GameUi, fitting);
        // What finds no room stays in the box.
        if ((storage - fitting).IsEmpty) box.PlayCollectAnimation();
        GameCommands.Tiles?.CollectResources(tile);
        MapObjectsManager.ResourceBoxes.UpdateView();
        RaiseSelectResourceBox(tile);
    }

    /// <summary>What the pusher decides. Tutorials allow less than the realm map.</summary>
    public new sealed record PushParams : GameMapControllerBase.PushParams
    {
        /// <summary>Whether the building menu acts on cells of this owner.</summary>
        public required Predicate<int> IsBuildingMenuAvailableForTile { get; init; }

        /// <summary>Whether the selected army may be sent to this cell.</summary>
        public required Predicate<TileId> IsGroupTransitionToTileAllowed { get; init; }

        public required Predicate<TileId> IsTileSelectionAllowed { get; init; }
    }
}
