using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.Tutorial;

/// <summary>The realm map of the first world that teaches the game. So far it teaches nothing.</summary>
public sealed class GameMapStateWithTutorialRuravu : GameMapState;
