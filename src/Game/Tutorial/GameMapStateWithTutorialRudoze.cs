using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.Tutorial;

/// <summary>The realm map of the third world that teaches the game. So far it teaches nothing.</summary>
public sealed class GameMapStateWithTutorialRudoze : GameMapState;
