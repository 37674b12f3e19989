namespace Brindlemor.Game.Screens.Social;

/// <summary>War, peace and alliances.</summary>
public class DiplomacyState : MissingScreen;
