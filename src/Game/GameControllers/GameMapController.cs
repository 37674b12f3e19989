using System.Collections;
using Brindlemor.Game.GameControllers.UnitOrders;

namespace Brindlemor.Game.GameControllers;

/// <summary>Who gets what the player does on the realm map: its cells, the armies on them, or what waits there to be collected.</summary>
public partial class GameMapController : GameMapControllerBase
{
    private UnitControllerFsm? _fsm;
    private GameButtonsController? _buttonController;
    private CellMenu? _menu;
    private PushParams _pushParams = null!;
    private TileId _selectedTileId = TileId.Invalid;

    /// <summary>The player chose a cell.</summary>
    public event Action<TileInfo>? SelectTileEvent;

    /// <summary>The player wants to see a cell from close up, whether or not he may.</summary>
    public event Action<TileInfo>? ZoomInTileEvent;

    /// <summary>What the box over a cell held was collected.</summary>
    public event Action<TileInfo>? SelectResourceBoxEvent;

    private UnitControllerFsm Orders => _fsm ?? throw new InvalidOperationException($"{GetType().Name} is not on the screen");
    private TileInfo? SelectedTile => GameInfo.Map.GetValue(_selectedTileId);

    /// <summary>The player has an army, but no realm yet.</summary>
    private bool IsFounding => GameInfo.Player.State == UserStateId.WorldInitRealmLocation;

    /// <summary>Selects a cell as a tap does.</summary>
    public void SelectTile(TileInfo? tile)
    {
        if (tile == null || tile.Position == _selectedTileId || !CanSwitchToTile(tile)) return;
        RaiseSelectTile(tile);
        Orders.Deselect();
        MarkSelected(tile.Position);
    }

    public void DeselectTile() => MarkSelected(TileId.Invalid);

    /// <summary>Selects an army as a tap does; none lets go of the one that is selected.</summary>
    public void SelectGroup(UnitGroup? group)
    {
        DeselectTile();
        if (group == null) Orders.Deselect();
        else if (Orders.SelectedGroup() != group) Orders.UnitGroupTapped(group);
    }

    public override void Step(float seconds)
    {
        if (_menu == null) return;
        base.Step(seconds);
        // The close-up, which lies over this one, shows the menu of its own cell.
        if (IsActive) UpdateDock();
    }

    protected override void OnTileZoom(IQuiltarTileView tileView)
    {
        if (tileView.Model is not { } tile) return;
        if (CanSwitchToTile(tile))
        {
            Orders.Reset();
            DeselectTile();
            StateManager.PushState<GameTileController>(
                tileView, GameAppTools, new GameTileController.PushParams { IsBuildingMenuAvailableForTile = _pushParams.IsBuildingMenuAvailableForTile });
        }
        Stage.Log.Raise(ZoomInTileEvent, tile, nameof(ZoomInTileEvent));
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>($"{nameof(GameMapController)}.{nameof(PushParams)} is expected as state argument");
        _fsm = new UnitControllerFsm(GameInfo, new UnitControllerData
        {
            UnitCommands = GameCommands,
            UnitViewManager = UnitGroupManager,
            UiManager = GameUi.UnitView,
            Notifications = GameUi.Notifications,
            AppTools = GameAppTools,
        });
        TellOf(_fsm);
        GameUi.MapView.Enabled = true;
        _buttonController = new GameButtonsController(GameInfo, AppTools!, GameAppTools, GameCommands, GameUi.Notifications);
        _menu = new CellMenu(GameInfo, GameUi.SubtileView, _buttonController, _pushParams.IsBuildingMenuAvailableForTile);
        SubscribeForEvents();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        Orders.RealmSelectionState();
        ShowLandPanel();
        GameUi.MapView.Enabled = true;
        UnitGroupManager.Enabled = true;
        UnitTileManager.Enabled = false;
        MapObjectsManager.MapRadiusView.Enabled = true;
        GameUi.TileView.TileInfoClicked += OnTileInfoClicked;
        GameUi.TileView.MapSignsClicked += OnMapSignsClicked;
        UpdateDock();
    }

    protected override void OnDeactivate()
    {
        _menu?.Show(null);
        GameUi.TileView.Enabled = false;
        GameUi.MapView.Enabled = false;
        MapObjectsManager.MapRadiusView.Enabled = false;
        base.OnDeactivate();
        GameUi.TileView.TileInfoClicked -= OnTileInfoClicked;
        GameUi.TileView.MapSignsClicked -= OnMapSignsClicked;
    }

    protected override void OnPop()
    {
        _fsm?.Reset();
        _heard.End();
        GameUi.UnitView.Visible = false;
        GameUi.MapView.Enabled = false;
        _menu?.Dispose();
        _menu = null;
        _buttonController?.Dispose();
        _buttonController = null;
        base.OnPop();
    }

    private void UpdateDock()
    {
        Orders.UpdateUiFrames();
        _menu!.Show(SelectedTile);
        // New ones are put up from close up, but one that stands there can be read from here.
        GameUi.TileView.MapSignsEnabled = SelectedTile is { MapSign: not null };
    }

    private void MarkSelected(TileId tileId)
    {
        _selectedTileId = tileId;
        Map.SelectView(tileId);
        ShowLandPanel();
        ShowDamageRange(SelectedTile?.Building);
    }

    /// <summary>There is something to know about land that can be used, and about the place of a realm to come.</summary>
    private void ShowLandPanel()
    {
        // The close-up decides for its own cell.
        if (IsActive) GameUi.TileView.Enabled = IsFounding || SelectedTile is { RidgeId: 0, Type: not (TileTypeId.Ridge or TileTypeId.Water) };
    }

    /// <summary>Founds the player's realm where his hero stands.</summary>
    private IEnumerator ChooseRealmLocation()
    {
        if (Orders.CreateRealm() is not { } founding) yield break;
        using var box = AppTools!.WaitBox(null);
        yield return founding;
        // Refused, the founders are still looking for a place.
        if (Orders.RealmSelectionState()) Tell("game.order_refused");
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
