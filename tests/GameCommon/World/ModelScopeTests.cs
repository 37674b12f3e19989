/*
 * Checks that the shared GameInfo.Instance and GameInfo.GlobalPlayer belong to the newest world:
 * ending an older one leaves them alone, and ending the newest clears them.
 */
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.World;

public sealed class ModelScopeTests
{
    [Fact]
    public void A_world_that_ends_late_leaves_the_next_one_in_place()
    {
        var clock = new TestClock();
        GameInfo last;
        using (new ModelScope(clock, _ => { }))
        {
            GameInfo.SyncGlobalPlayer(new UserInfoData { Id = SampleWorld.Player }, 1);
            var previous = SampleWorld.Create(clock);
            var current = SampleWorld.Create(clock);

            previous.Dispose();
            Assert.Equal((current, SampleWorld.Player), (GameInfo.Instance, GameInfo.GlobalPlayer?.Id));
            Assert.Equal(clock.UnixNow, DateTimeHelpers.UnixNow);

            current.Dispose();
            Assert.Equal((null, null), (GameInfo.Instance, GameInfo.GlobalPlayer));
            last = SampleWorld.Create(clock);
        }

        // Nobody disposed this world, so it is the end of the ModelScope that has to take it out
        // of GameInfo.Instance.
        Assert.NotSame(last, GameInfo.Instance);
    }
}
