/*
 * Reserves the fixed ids that mark bandits, nobody and the player.
 */
namespace Brindlemor.LocalServer.World;

internal static class UserIds
{
    public const int Bandits = -1;
    public const int Nobody = 0;
    public const int Player = 1;
}
