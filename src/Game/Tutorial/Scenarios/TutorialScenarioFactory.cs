/*
 * Holds what the lesson factories share. A subclass reads the state of the game in GetNextScenario
 * and picks the scenario that fits; the Select methods give it the first match or null, and Create
 * puts its choice into the scene.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

public abstract class TutorialScenarioFactory(GameInfo gameInfo, SceneObject scenarioRootGo) : ITutorialScenarioFactory
{
    protected GameInfo GameInfo => gameInfo;
    protected IUserInfo Player => gameInfo.Player;

    public abstract ITutorialScenario? GetNextScenario(ITutorialHelpTools helpTools);

    /// <param name="userId">Bandits have one, too.</param>
    public UnitGroup? SelectGroup(int userId, Func<UnitGroup, bool> condition) =>
        gameInfo.UnitManager.Groups.FirstOrDefault(group => group.UserId == userId && condition(group));

    public UnitBattle? SelectBattle(Func<UnitBattle, bool> condition) => gameInfo.TaskManager.Battles.FirstOrDefault(condition);

    public ITileBuilding? SelectBuilding(int userId, Func<ITileBuilding, bool> condition) =>
        gameInfo.Map.Buildings.FirstOrDefault(building => building.UserId == userId && condition(building));

    protected T Create<T>(T scenario, ITutorialHelpTools helpTools)
        where T : TutorialScenarioBase
    {
        // The scenario enters the scene, under a child named after its type, before it is given
        // the tools.
        scenarioRootGo.AddChild(typeof(T).Name).Add(scenario);
        scenario.Initialize(helpTools);
        return scenario;
    }
}
