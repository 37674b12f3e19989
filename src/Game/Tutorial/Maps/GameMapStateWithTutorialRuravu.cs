using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The map of the first lesson: nothing but land, armies and an old king.</summary>
public sealed class GameMapStateWithTutorialRuravu : TutorialMapState
{
    public override void OpenUserInfoDialog(IUserInfo userInfo) =>
        StateManager.PushState<UserProfileStateWithTutorial>(new Screens.Menu.UserProfileState.PushParams(userInfo, this, GameInfo.World.Name, null));

    public override void OpenGarrisonDialog(TileInfo tile) => StateManager.PushState<GarrisonDialogWithTutorial>(GameCommands, tile);

    public override void OpenAutoBattleView(UnitBattle unitBattle) =>
        StateManager.PushState<GameAutoBattleStateWithTutorial>(unitBattle, GameInfo, GameCommands);

    // The counters of a realm that is not yet the player's would only be in the way.
    public override void Step(float seconds)
    {
    }

    protected override ITutorialScenarioFactory CreateFactory(GameInfo gameInfo, SceneObject scenarioRoot) =>
        new TutorialScenarioFactoryRuravu(gameInfo, scenarioRoot);

    protected override void ShowSurface() => GameUi?.SetDisplayMode(UiDisplayMode.NoHud);

    protected override bool IsBuildingMenuAvailable(int ownerId) => false;

    protected override void CreateUiModule()
    {
        base.CreateUiModule();
        GameUi!.MapFrames.Enabled = false;
    }

    protected override void CreateMapViewModule()
    {
        base.CreateMapViewModule();
        MapObjectsManager!.Enabled = false;
    }
}
