using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.Tutorial;

/// <summary>So far it teaches nothing.</summary>
public sealed class GameMapStateWithTutorialRudoze : GameMapState;
