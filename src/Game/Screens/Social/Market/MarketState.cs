namespace Brindlemor.Game.Screens.Social;

/// <summary>Exchanges goods.</summary>
public class MarketState : MissingScreen;
