/*
 * Runs a lesson whose map has a guided and a free part, told apart by IsFreeGame. While guided,
 * dialogs are swapped for tutorial ones and some events are dropped; once free, the same overrides
 * hand over to the base class. TutorialMapState changes ActiveScenario between steps, so the
 * answer can differ from call to call.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Tutorial;

/// <summary>The map of the third lesson. In its last part it is as free as any other.</summary>
public sealed class GameMapStateWithTutorialRudoze : TutorialMapState
{
    /// <summary>
    /// False also while no scenario is running, since a null ActiveScenario matches no type.
    /// </summary>
    public bool IsFreeGame => ActiveScenario is IAllowAllHudTutorialScenario;

    protected override bool IsFreeToGo => true;
    protected override bool HearsNews => true;

    public override void OpenUserInfoDialog(IUserInfo userInfo) =>
        StateManager.PushState<UserProfileStateWithTutorial2>(new UserProfileState.PushParams(userInfo, this, GameInfo.World.Name, null));

    public override void OpenBuildingInfoDialog(TileInfo tile, TileBuildingId buildingId, bool isInfoOnly)
    {
        // The tutorial dialog needs the level of a standing building, so a cell without one goes
        // to the base class even in the guided part.
        if (isInfoOnly || IsFreeGame || tile.Building is not { } building) base.OpenBuildingInfoDialog(tile, buildingId, isInfoOnly);
        else
            StateManager.PushState<BuildingInfoDialogWithTutorial>(
                new BuildingInfoDialog.PushParams(tile, buildingId, building.Level, UpgradeDialogViewModeId.Upgrade));
    }

    public override void OpenChooseResourceDialog(TileInfo tile)
    {
        if (IsFreeGame) base.OpenChooseResourceDialog(tile);
        else StateManager.PushState<ChooseResourceStateWithTutorial>(GameInfo, GameCommands, tile);
    }

    public override void OpenRealmUpgradeDialog(TileInfo tile)
    {
        if (IsFreeGame) base.OpenRealmUpgradeDialog(tile);
        else StateManager.PushState<RealmUpgradesStateWithTutorial>(tile, GameCommands);
    }

    protected override ITutorialScenarioFactory CreateFactory(GameInfo gameInfo, SceneObject scenarioRoot) =>
        new TutorialScenarioFactoryRudoze(gameInfo, scenarioRoot);

    protected override void ShowSurface()
    {
        if (GameUi is not { } gameUi) return;
        // The base class calls this when the UI is created and on each activation and
        // deactivation, so mode and notifications follow the scenario running at that moment.
        gameUi.SetDisplayMode(IsFreeGame ? UiDisplayMode.Tutorial3Completed : UiDisplayMode.Tutorial3);
        gameUi.Notifications.Enabled = IsFreeGame;
    }

    protected override void CreateMapViewModule()
    {
        base.CreateMapViewModule();
        MapObjectsManager!.Enabled = IsFreeGame;
    }

    protected override void OnPlayerLevelChanged(object? sender, EventArgs args)
    {
        // In the guided part a step can tell of a new level itself, through ShowLevelUpDialog.
        if (IsFreeGame) base.OnPlayerLevelChanged(sender, args);
    }

    protected override void OnTileBuildingTaskRemoved(TileBuildingConstruction task)
    {
        if (IsFreeGame) base.OnTileBuildingTaskRemoved(task);
    }

    protected override void OnMessageAdded(ITextNotification message)
    {
        // System messages are dropped in the free part too.
        if (!message.IsSystem) base.OnMessageAdded(message);
    }
}
