using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.Tutorial;

/// <summary>The realm map of a world that teaches the game: it plays one scenario after the other, and allows what that needs.</summary>
public abstract class TutorialMapState : GameMapState, ITutorialHelpTools
{
    /// <summary>A step that ends so soon has failed.</summary>
    private const float ShortestStep = 2;

    /// <summary>In seconds, before the step that failed is tried again.</summary>
    private const int LongestPause = 10;

    private ITutorialScenarioFactory? _tutorialScenarioFactory;
    private Routine? _lesson;

    IQuiltarMapView ITutorialHelpTools.MapView => MapView!;
    IUnitMapViewManager ITutorialHelpTools.GroupViewManager => UnitGroupViewManager!;
    IGameUi ITutorialHelpTools.GameUi => GameUi!;
    IQuiltarMapObjectManager ITutorialHelpTools.MapObjectsManager => MapObjectsManager!;

    public TileId ShownCell { get; set; } = TileId.Invalid;

    protected ITutorialScenario? ActiveScenario { get; private set; }

    protected IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void LockMapMovement() => StartRoutine(WithController(controller => controller.LockMovement()));

    public void UnlockMapMovement() => StartRoutine(WithController(controller => controller.UnlockMovement()));

    public void DeselectTile() => StartRoutine(WithController(controller => controller.DeselectTile()));

    public void SelectTile(TileId tileId) => StartRoutine(WithController(controller => controller.SelectTile(GameInfo.Map.GetValue(tileId))));

    public void EnableUnitMapGroupViewManager(bool isEnabled) => StartRoutine(WithController(_ =>
    {
        UnitGroupViewManager!.Enabled = isEnabled;
        MapView!.UpdateView(MainCamera!, releaseInvisibleTiles: false);
    }));

    public void JumpTo(TileId tileId)
    {
        GameInfo.Map.CalcTilePosition(tileId, out var x, out var y);
        MapView!.Offset = new Vector2(-x, -y);
        MapView.UpdateView(MainCamera!, releaseInvisibleTiles: true);
    }

    public Vector3 FindInWindow(Vector3 worldPosition) => MainCamera!.WorldToViewport(worldPosition);

    protected abstract ITutorialScenarioFactory CreateFactory(GameInfo gameInfo, SceneObject scenarioRoot);

    /// <summary>Shows as much of the surface as the lesson has come to.</summary>
    protected abstract void ShowSurface();

    protected virtual bool IsBuildingMenuAvailable(int ownerId) => ownerId == GameInfo.Player.Id;

    /// <summary>Where armies may go while no scenario names a place.</summary>
    protected virtual bool IsFreeToGo => false;

    /// <summary>Whether cells can be selected while no scenario names one.</summary>
    protected virtual bool IsFreeToSelect => true;

    /// <summary>Tells the player what happens in the world, as other maps do.</summary>
    protected virtual bool HearsNews => false;

    protected override void CreateMapController() => SubstateManager.PushState<TutorialMapController>(new GameMapController.PushParams
    {
        ResetCameraPosition = true,
        GameAppTools = this,
        IsBuildingMenuAvailableForTile = IsBuildingMenuAvailable,
        IsGroupTransitionToTileAllowed = cell => ActiveScenario is IGroupNavigationTutorialScenario way ? cell == way.TargetMapPosition : IsFreeToGo,
        IsTileSelectionAllowed = cell => ActiveScenario is ITileSelectionTutorialScenario choice ? cell == choice.TargetTilePosition : IsFreeToSelect,
    });

    protected override void CreateUiModule()
    {
        base.CreateUiModule();
        ShowSurface();
    }

    protected override void CreateExtraModules()
    {
        base.CreateExtraModules();
        _tutorialScenarioFactory = CreateFactory(GameInfo, GameHints.ScenarioRoot);
    }

    /// <summary>The lesson itself tells of what happens. Only a lost connection is news.</summary>
    protected override void SubscribeForEvents()
    {
        if (HearsNews)
        {
            base.SubscribeForEvents();
            return;
        }
        if (GameCommands.ServerEvents is { } server)
            Heard.Add(() => server.DisconnectReceived += OnDisconnectReceived, () => server.DisconnectReceived -= OnDisconnectReceived);
    }

    // Whatever covers this screen ends its own routines.
    protected override void OnFirstTimeActivate() => _lesson = GameHints.Guide.StartRoutine(PlayScenarios());

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        ShowSurface();
        // Who comes back without having begun the work perhaps can't pay for it. While no cell is selected, nothing is in his way to what he lacks.
        if (ActiveScenario is ITileSelectionTutorialScenario { TargetTilePosition: var cell }
            && GameInfo.Map.GetValue(cell) is { IsTaskAssigned: false, Building: null or { IsTaskAssigned: false } })
            DeselectTile();
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        ShowSurface();
    }

    /// <summary>A lesson knows by itself when it is over.</summary>
    protected override void OnWorldFinishedReceived(object? sender, WorldFinishedEventArgs args)
    {
    }

    protected override void OnDisconnectReceived(object? sender, DisconnectFromServerEventArgs args)
    {
        EndLesson();
        base.OnDisconnectReceived(sender, args);
    }

    protected override void DestroyModules()
    {
        EndLesson();
        base.DestroyModules();
    }

    private void EndLesson()
    {
        _lesson?.Stop();
        DropScenario();
    }

    private void DropScenario()
    {
        var scenario = ActiveScenario;
        ActiveScenario = null;
        scenario?.Dispose();
    }

    private IEnumerator PlayScenarios()
    {
        for (var failures = 0; ;)
        {
            // Nobody speaks from below a dialog.
            while (!IsActive) yield return null;
            var lastStep = ActiveScenario?.GetType();
            DropScenario();
            ActiveScenario = _tutorialScenarioFactory!.GetNextScenario(this);
            if (ActiveScenario is not { } scenario)
            {
                yield return Wait.Seconds(1);
                continue;
            }
            // Refused at once, and again: the servers get time to think, and the player is told why nothing happens.
            if (scenario.GetType() != lastStep) failures = 0;
            if (failures > 0) yield return Wait.Seconds(Math.Min(failures * 2, LongestPause));
            if (failures == 3) GameUi!.Notifications.Tell("game.order_refused");
            // The player may have opened one meanwhile.
            while (!IsActive) yield return null;

            var (start, isFinished) = (Stage.Time.Now, false);
            scenario.Finished += (_, _) => isFinished = true;
            scenario.Play();
            while (!isFinished) yield return null;
            failures = scenario.HasFailed || Stage.Time.Now - start < ShortestStep ? failures + 1 : 0;
        }
    }

    /// <summary>The map may be seen from close up, or just be on its way back from there.</summary>
    private IEnumerator WithController(Action<GameMapController> action)
    {
        GameMapController? controller;
        while ((controller = ActiveSubstate as GameMapController) == null) yield return Wait.EndOfFrame;
        action(controller);
    }
}
