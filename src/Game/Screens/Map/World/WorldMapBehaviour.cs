namespace Brindlemor.Game.Screens.Map;

/// <summary>Stands on the scene of the world map, which has nothing else to show of its own.</summary>
public sealed class WorldMapBehaviour : QuiltarBehaviour<WorldMapState>;
