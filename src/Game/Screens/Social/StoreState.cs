namespace Brindlemor.Game.Screens.Social;

/// <summary>Where Quilnite and workers are bought.</summary>
public sealed class StoreState : MissingScreen;
