namespace Brindlemor.Game.GameLogic;

/// <summary>The orders that only developers have: at present none.</summary>
public interface IGameCommands_Debug;
