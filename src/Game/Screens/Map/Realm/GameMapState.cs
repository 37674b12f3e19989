/*
 * Runs the realm map: it builds the UI, the map, the armies and the first substate, and refreshes
 * the HUD at each step. OnAddContent finds the UI behaviour that CreateUiModule needs, and
 * CreateMapViewModule makes the MapView on which the unit managers rest, so that order must hold.
 * OnActivate brings the screen up to date on the first entry and on every return, and OnDeactivate
 * hides the UI again. MapAttributes is shared with the world map: OpenWorldMap writes the offset
 * into it, and ReturnFromWorldMap reads back where the player has looked and what he chose.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The player's realm and the land around it: where a visit to a world is spent.</summary>
public partial class GameMapState : MapBaseState, ISteps
{
    /// <summary>
    /// Found in OnAddContent among the loaded scenes; CreateUiModule takes its host and fails
    /// without it.
    /// </summary>
    private GameUiBehaviour? _uiBehaviour;
    /// <summary>
    /// Raised by heard news and by each activation, lowered by RefreshHud.
    /// </summary>
    private bool _needUpdateNotificationsCounter;

    /// <summary>As the surface shows it.</summary>
    protected UserStateId CurrentPlayerState { get; set; }
    protected IGameSettings GameSettings { get; private set; } = null!;
    protected IGameUi? GameUi { get; private set; }
    protected IQuiltarMapView? MapView { get; private set; }
    protected IQuiltarMapObjectManager? MapObjectsManager { get; private set; }
    protected IUnitMapViewManager? UnitGroupViewManager { get; private set; }

    public override IReadOnlyList<string> GetSceneNames() => [.. base.GetSceneNames(), "GameUi", "SharedUi"];

    // The tutorials play on the same map.
    public override string GetLevelName() => "GameMap";

    /// <summary>
    /// Does nothing until the map and its attributes exist.
    /// </summary>
    public void OpenWorldMap()
    {
        if (MapAttributes is not { } attributes || MapView == null) return;
        // The world map begins at this offset, so both maps show the same place. It gets the same
        // object and writes its own last place into it.
        attributes.Offset = MapView.Offset;
        StateManager.PushState<WorldMapState>(GameResources, attributes, SharedUi.ArmyManager);
    }

    /// <summary>
    /// The UI is missing before CreateUiModule and after DestroyModules; steps in that time leave
    /// the HUD alone.
    /// </summary>
    public virtual void Step(float seconds)
    {
        if (GameUi != null && HasGameInfo) RefreshHud(GameUi.Hud);
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        GameSettings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (!HasGameInfo)
        {
            Console.Log(this, "No GameInfo is supplied; creating dummy GameInfo");
            GameInfo = new GameInfo();
        }
        // Read only after the dummy has filled a missing GameInfo.
        CurrentPlayerState = GameInfo.Player.State;
        // Until the first substate has come: before, armies, borders and chests are missing.
        Stage.Window?.HoldPicture(0.5f);
    }

    protected override void OnAddContent(SceneObject content)
    {
        // Content without a GameUiBehaviour is passed over; only the scene that carries one gives
        // the view and its clicks.
        base.OnAddContent(content);
        if (content.Get<GameUiBehaviour>() is not { } view) return;
        _uiBehaviour = view;
        view.ButtonClickEvent += OnButtonClick;
    }

    protected override void CreateUiModule()
    {
        GameUi = GameUiRoot.CreateGameUiController(_uiBehaviour!.Host, new GameUiInitData(MainCamera!, GameInfo.Player, SharedUi));
        DependencyContainer.Register(GameUi);
        // DestroyModules takes the listeners off this button again.
        GameUi.Hud.GetCollectAllResourcesButton().Clicked += CollectAllResources;
    }

    protected override void CreateMapViewModule()
    {
        MapView = GameMapRoot.InitializeGameMap(ContentManager.Root, GameInfo);
        DependencyContainer.Register(MapView);
        GameMapRoot.InitializeMapEffects(MapView);
        MapObjectsManager = GameMapRoot.InitializeGameMapObjectsManager(ContentManager.Root, MapView, GameInfo);
        DependencyContainer.Register(MapObjectsManager);
        // Starts from the offset the new map has, so OpenWorldMap has something to hand on.
        MapAttributes = new MapAttributes(MapView.Offset);
    }

    protected override void CreateUnitViewModule()
    {
        UnitGroupViewManager = GameUnitsRoot.InitializeUnitGroupManager(ContentManager.Root, GameInfo, MapView!);
        DependencyContainer.Register(UnitGroupViewManager);
        DependencyContainer.Register(GameUnitsRoot.InitializeUnitTileManager(ContentManager.Root, GameInfo, MapView!));
    }

    protected override void CreateExtraModules()
    {
        base.CreateExtraModules();
        CreateMapController();
        GameSettings.SetGameCamera(MainCamera?.Host.Get<IGameCamera>());
        ResolveDependency<AudioService>()?.Subscribe(SubstateManager);
    }

    /// <summary>
    /// Virtual, so a derived state can set other limits. Here each cell may be selected and
    /// entered, but the building menu opens only on the player's own.
    /// </summary>
    protected virtual void CreateMapController() => SubstateManager.PushState<GameMapController>(new GameMapController.PushParams
    {
        ResetCameraPosition = true,
        GameAppTools = this,
        IsBuildingMenuAvailableForTile = ownerId => ownerId == GameInfo.Player.Id,
        IsGroupTransitionToTileAllowed = static _ => true,
        IsTileSelectionAllowed = static _ => true,
    });

    /// <summary>
    /// The place is restored first, so that UpdateView works on the offset the player comes back
    /// to. Later steps rely on this: rewards of a watched battle need the view of their cell, and
    /// the HUD needs the raised flag.
    /// </summary>
    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        if (firstActivate) OnFirstTimeActivate();
        else ReturnFromWorldMap();

        GameUi?.SetDisplayMode(UiDisplayMode.ShowAll);
        // ShowAll undoes the HideAll of OnDeactivate; this then sets the mode that fits the
        // player's state.
        ShowPartsOfRealm();
        ShowShield();
        // Comes up at each activation for as long as the state says the realm is destroyed.
        if (CurrentPlayerState == UserStateId.WorldRealmDestroyed) OpenDefeatDialog(GameInfo.Player.Realm.EnemyPlayerName);
        MapView?.UpdateView(MainCamera!, releaseInvisibleTiles: true);
        SharedUi.ArmyManager.UpdateView();
        // ReturnFromWorldMap has used the mark by now; without the reset a return from another
        // screen would move the map again.
        MapAttributes?.IsChanged = false;
        _needUpdateNotificationsCounter = true;
        UpdateCollectAllButton();
        // After UpdateView, since FlyToHud asks the map for the view of the cell.
        TellOfWatchedBattle();
        // Fills the HUD at once, with a fresh count of news, instead of leaving old numbers until
        // the next step.
        Step(0);
    }

    /// <summary>The player has just come into the world.</summary>
    protected virtual void OnFirstTimeActivate()
    {
        // Whoever still looks for a place may have wandered far from where the map begins.
        if (CurrentPlayerState == UserStateId.WorldInitRealmLocation)
        {
            MoveCameraToCapitalTile();
            // The notice stays valid until the state changes, that is, for as long as the player
            // has no place for his realm.
            Tell(
                new NotificationArgs("game.choose_realm_place".Localized()) { IsOver = () => CurrentPlayerState != UserStateId.WorldInitRealmLocation },
                NotificationScreenPositionId.MiddleBottom);
        }
        ShowWelcomeMessage();
        TryShowDailyBonus();
    }

    protected override void OnDeactivate()
    {
        StopCamera();
        GameUi?.SetDisplayMode(UiDisplayMode.HideAll);
        base.OnDeactivate();
    }

    /// <summary>
    /// GameUi becomes null here, which also ends the refresh in Step and the flight of rewards.
    /// Notices and chat messages are cleared while the UI can still be reached.
    /// </summary>
    protected override void DestroyModules()
    {
        base.DestroyModules();
        if (GameUi is { } gameUi)
        {
            gameUi.Notifications.Clear();
            gameUi.Chat.ClearNotifications();
            gameUi.Hud.GetCollectAllResourcesButton().ForgetListeners();
            GameUi = null;
        }
        // Disposed before the reference is dropped in the next line.
        MapObjectsManager?.Dispose();
        (MapObjectsManager, MapView, UnitGroupViewManager) = (null, null, null);
        ResolveDependency<AudioService>()?.Unsubscribe();
        GameSettings.SetGameCamera(null);
    }

    private void ShowPartsOfRealm() =>
        GameUi?.SetDisplayMode(CurrentPlayerState == UserStateId.WorldDefault ? UiDisplayMode.RealmCreated : UiDisplayMode.RealmNotCreated);

    /// <summary>The world map may have been left at another place, and with a cell chosen.</summary>
    private void ReturnFromWorldMap()
    {
        // Nothing moves unless the attributes are marked as changed and the map is in its normal
        // view.
        if (MapAttributes is not { IsChanged: true } attributes || MapView is not { DisplayMode: GameViewModeId.MapView } map) return;
        map.Offset = attributes.Offset;
        // Without a chosen cell only the offset is taken over.
        if (attributes.SelectedTileId == TileId.Invalid) return;
        MoveCameraOnTile(attributes.SelectedTileId, 0.5f);
        // A selected army keeps its selection: the cell is selected only when the group id is 0
        // and the map controller is the active substate.
        if (UnitGroupViewManager is { SelectedGroupId: 0 }) (ActiveSubstate as GameMapController)?.SelectTile(GameInfo.Map.GetValue(attributes.SelectedTileId));
    }
}
