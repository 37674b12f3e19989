/*
 * Adds the view of a battle to the scene as a new child of the given node, starts it, and hands it
 * back as an interface whose owner ends it with Dispose.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>A battle as it is seen; it follows the server's until it is disposed.</summary>
public interface IAutoBattleView : IMvcView<UnitBattle>, IDisposable;

public static class GameBattleRoot
{
    public static IAutoBattleView InitializeAutoBattle(
        SceneObject rootGo, UnitBattle battle, GameInfo gameInfo, IGameResources gameResources, IAutoBattleSceneObjectManager sceneObjectsManager)
    {
        var view = rootGo.AddChild(nameof(AutoBattleView)).Add(new AutoBattleView
        {
            Model = battle,
            GameInfo = gameInfo,
            GameResources = gameResources,
            SceneObjectsManager = sceneObjectsManager,
        });
        // Runs only after the initializer has set the model and the services.
        view.Initialize();
        return view;
    }
}
