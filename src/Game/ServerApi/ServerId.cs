namespace Brindlemor.Game.ServerApi;

public enum ServerId
{
    Production = 0,
    Development = 1,
    Development2 = 2,
    Stage = 3,

    /// <summary>The content server, which the latest login named.</summary>
    GameResources = 4,
}
