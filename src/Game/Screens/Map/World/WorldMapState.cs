namespace Brindlemor.Game.Screens.Map;

/// <summary>The whole world from above.</summary>
public class WorldMapState : MissingScreen;
