using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>A player in the world of the local servers, with all that its dialogs show, and no screen open yet.</summary>
public abstract class DialogFixture : IDisposable
{
    protected DialogFixture()
    {
        Play.EnterWorld();
        Play.LoadContent();
        Play.Stage.Log.Written += (_, text) => Logged.Add(text);
    }

    protected TestGame Play { get; } = new();
    protected List<string> Logged { get; } = [];
    protected GameInfo World => Play.World;
    protected TileInfo Field => World.Map.First(t => t.UserId == World.Player.Id && t.Type == TileTypeId.FarmingLand && t.Building == null);

    public void Dispose()
    {
        Play.Dispose();
        Assert.Empty(Play.Errors);
        GC.SuppressFinalize(this);
    }
}
