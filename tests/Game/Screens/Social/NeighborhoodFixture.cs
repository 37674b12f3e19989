using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

/// <summary>A ruler with a market and an embassy, whose neighbors live in the world of the local servers. No screen is open yet.</summary>
public abstract class NeighborhoodFixture : IDisposable
{
    protected NeighborhoodFixture()
    {
        GreatRealm.Found(Server);
        Play.EnterWorld();
        Play.LoadContent();
    }

    protected TestGame Play { get; } = new();
    protected GameInfo World => Play.World;
    private protected GameWorld Server => Play.Servers.World;

    public void Dispose()
    {
        Play.Dispose();
        Assert.Empty(Play.Errors);
        GC.SuppressFinalize(this);
    }
}
