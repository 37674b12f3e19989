/*
 * Calls GameAnalyticServiceManager as the game would and compares the texts that reach the stage's
 * analytics. The handler collects them in Told, and Taken hands over what has gathered since it
 * was last called.
 */
using Brindlemor.Game.App;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.Tests.Game.Foundation;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class GameAnalyticsTests : FrameworkFixture
{
    private readonly GameAnalyticServiceManager _service;

    public GameAnalyticsTests()
    {
        // Listening starts before the service exists, so nothing it tells from its creation on is
        // missed.
        Stage.Analytics.Told += Told.Add;
        _service = Root.Host.CreateServiceManager<GameAnalyticServiceManager>();
    }

    /// <summary>
    /// A number without a group, such as 27 or -1, is told as Error, while 0 is a group of its own,
    /// None. With user 0 neither user nor group is told.
    /// </summary>
    [Theory]
    [InlineData(42, 2, "start, user 42, User:TestId:B")]
    [InlineData(42, 0, "start, user 42, User:TestId:None")]
    [InlineData(42, 27, "start, user 42, User:TestId:Error")]
    [InlineData(42, -1, "start, user 42, User:TestId:Error")]
    [InlineData(0, 3, "start")]
    public void Who_plays_is_told_once_the_statistics_are_ready(int userId, int testGroup, string told)
    {
        _service.StartGame(userId, testGroup);
        _service.RealmInit();
        Frames(3);
        Assert.Equal(told, Taken());
    }

    [Fact]
    public void What_players_do_has_fixed_names()
    {
        Frames(3);
        // Throws away what the start has told, so the comparison below holds only the calls that
        // follow.
        _ = Taken();
        _service.LoginWorld(null);
        _service.LoginWorld("Europe");
        _service.ExitWorld("");
        _service.CaptureTileClicked(TileTypeId.FarmingLand);
        _service.RealmUpgradeClicked(RealmUpgradeId.SeeOtherArmyDetails);
        _service.MarketTradeSaleComplete(ResourceTypeId.Stone, 500);
        _service.MarketOfferBuyComplete(ResourceTypeId.Iron, 7);
        // A null world is told as "none" but an empty one stays empty. Names are lower case, and
        // the sign of an amount follows the player's stock: selling 500 is -500, buying 7 is +7.
        Assert.Equal(
            "World:Login:none, World:Login:europe, World:Exit:, Tile:farmingland:Capture, Realm:Upgrade:seeotherarmydetails, " +
            "-500 Stone trades market, +7 Iron offers market",
            Taken());

        Stack.PushState<A>();
        Frames();
        Assert.Contains("LoadScene:A", Taken());
        // Once destroyed, the service must no longer follow the stack, or opening B would be told
        // as opening A was.
        _service.Host.Destroy();
        Frames(1);
        Stack.PushState<B>();
        Frames();
        Assert.DoesNotContain("LoadScene", Taken());
    }
}
