/*
 * Adds nothing to CommandFamily but the IGameCommands_Debug interface.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class DebugCommands : CommandFamily, IGameCommands_Debug;
