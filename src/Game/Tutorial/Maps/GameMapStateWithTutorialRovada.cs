/*
 * Runs a lesson on TutorialMapState, which plays scenarios in turn and keeps the current one in
 * ActiveScenario. The building and market dialogs check its type when they are opened: if it names
 * a building or resource, the tutorial dialog gets that target; otherwise, or with no scenario,
 * the base dialog opens. Map objects stay off from the moment the map view is created.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Tutorial;

/// <summary>The map of the second lesson, which is about building and trade.</summary>
public sealed class GameMapStateWithTutorialRovada : TutorialMapState
{
    /// <summary>
    /// A cell can be selected only while the running scenario names it as its TargetTilePosition.
    /// </summary>
    protected override bool IsFreeToSelect => false;

    public override void OpenUserInfoDialog(IUserInfo userInfo) =>
        StateManager.PushState<UserProfileStateWithTutorial2>(new UserProfileState.PushParams(userInfo, this, GameInfo.World.Name, null));

    public override void OpenCreateNewBuildingDialog(TileInfo tile)
    {
        if (ActiveScenario is ICreateBuildingTutorialScenario scenario)
            StateManager.PushState<CreateBuildingDialogStateWithTutorial>(tile, GameInfo, GameCommands, scenario.TargetBuilding);
        else base.OpenCreateNewBuildingDialog(tile);
    }

    public override void OpenMarketDialog(TileInfo tile)
    {
        if (ActiveScenario is IMarketTutorialScenario scenario)
            StateManager.PushState<MarketStateWithTutorial>(tile, GameInfo, GameCommands, scenario.TargetResource);
        else base.OpenMarketDialog(tile);
    }

    protected override ITutorialScenarioFactory CreateFactory(GameInfo gameInfo, SceneObject scenarioRoot) =>
        new TutorialScenarioFactoryRovada(gameInfo, scenarioRoot);

    protected override void ShowSurface() => GameUi?.SetDisplayMode(UiDisplayMode.Tutorial2);

    /// <summary>What waits in the buildings is the last surprise.</summary>
    protected override void CreateMapViewModule()
    {
        base.CreateMapViewModule();
        // The base call must come first, for the manager has to exist here.
        MapObjectsManager!.Enabled = false;
    }

    protected override void OnActivate(bool firstActivate)
    {
        CurrentPlayerState = GameInfo.Player.State;
        base.OnActivate(firstActivate);
    }
}
