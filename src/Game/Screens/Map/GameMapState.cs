namespace Brindlemor.Game.Screens.Map;

/// <summary>The player's realm and the land around it.</summary>
public class GameMapState : MapBaseState;
