/*
 * Checks how RealmStatistics takes over the server's data and moves resources from a tile's
 * storage into the stock. Sync has to come first, because it brings the stock, the limits and the
 * storages that the other calls work on.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Xunit;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.GameCommon.Economy;

public class RealmStatisticsTests
{
    private static readonly TileId Farm = new(3, 4);

    [Fact]
    public void Collecting_moves_what_fits_and_leaves_the_rest()
    {
        var statistics = new RealmStatistics();
        // Farm is listed twice and the later entry wins, so its single Iron is gone. Quilcoins
        // take no room, which leaves 100 - 95 = 5.
        statistics.Sync(new RealmStatisticsData
        {
            Resources = new(new ResourceValue(Iron, 95), new ResourceValue(Quilcoins, 7)),
            Limits = new RealmLimits { StorageLimits = new(0, 100) },
            Storage = [new(Farm, new(new ResourceValue(Iron, 1))), new(Farm, new(new ResourceValue(Stone, 10), new ResourceValue(Wood, 3)))],
        });

        Assert.True(statistics.CollectResources(Farm));

        // Filling starts at the last entry: all 3 Wood, then 2 of the 10 Stone, so 8 Stone stay
        // behind.
        Assert.Equal(new(new(Iron, 95), new(Quilcoins, 7), new(Stone, 2), new(Wood, 3)), statistics.Resources);
        Assert.Equal(new(new ResourceValue(Stone, 8)), statistics.GetStorage(Farm));
        Assert.False(statistics.CanCollectResources(statistics.GetStorage(Farm)));
        Assert.True(statistics.CanCollectResources(new(new ResourceValue(Quilnite, 1))));
        // True even though nothing fits any more; only a tile without storage gives false.
        Assert.True(statistics.CollectResources(Farm));
        Assert.Equal(100, statistics.StorageFilling);
        Assert.False(statistics.CollectResources(new TileId(0, 0)));
    }

    [Fact]
    public void Limits_are_zero_until_the_server_sends_them()
    {
        var statistics = new RealmStatistics();
        var synced = 0;
        statistics.Synced += (_, _) => synced++;

        Assert.Equal((0, 0, 0), (statistics.Limit, statistics.AvailableBuilders, statistics.TotalStorageCapacity));
        statistics.Sync(new RealmStatisticsData { Limits = new RealmLimits { BuilderLimits = new(3, 2) } });
        // Availability is 2 - 3 and is not cut off at zero.
        Assert.Equal(-1, statistics.AvailableBuilders);
        statistics.Sync(new RealmStatisticsData());
        Assert.Equal(0, statistics.AvailableBuilders);
        statistics.RealmSize = 5;
        // Two calls of Sync and the change of RealmSize raise the event once each.
        Assert.Equal(3, synced);
    }
}
