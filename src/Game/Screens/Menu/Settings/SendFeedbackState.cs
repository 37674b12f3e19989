namespace Brindlemor.Game.Screens.Menu;

/// <summary>A letter to those who make the game.</summary>
public sealed class SendFeedbackState : MissingScreen;
