using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameLogic;

/// <summary>Makes the services of the game's logic, each on an object of its own below the given one.</summary>
public static class GameLogicRoot
{
    public static IGameCommands InitializeGameCommands(SceneObject serviceRoot) => serviceRoot.CreateServiceManager<GameCommands>();

    public static IGameSettings InitializeGameSettings(SceneObject serviceRoot) => serviceRoot.CreateServiceManager<GameSettings>();
}
