namespace Brindlemor.Game.Screens.Menu;

/// <summary>What a world is like, and the way into it.</summary>
public sealed class WorldInfoDialogState : MissingScreen;
