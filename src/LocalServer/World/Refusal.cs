namespace Brindlemor.LocalServer.World;

/// <summary>An order that the rules don't allow. The player's game is told why, and nothing has changed.</summary>
internal sealed class Refusal(string reason) : Exception(reason);
