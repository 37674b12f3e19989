/*
 * Checks that the search for visible cells stays bounded when the player's capital lies at the
 * greatest number a short can hold, far outside a world of 0 to 99.
 */
using System.Numerics;
using Brindlemor.Benchmarks.Map;
using Brindlemor.Engine;
using Brindlemor.Game.GameMap;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

public sealed class MapSightTests
{
    [Fact]
    public void Whoever_looks_across_the_edge_of_all_numbers_does_not_see_every_cell_there_is()
    {
        var clock = new TestClock();
        using var stage = new Stage(clock, new Random(1));
        var player = new UserInfoData { Id = 1, RealmInfo = new UserRealmInfo { UserId = 1, Capital = new TileId(short.MaxValue, 50) } };
        var world = new GameInfo(player, new WorldInfo { Size = new TileIdRect(0, 0, 99, 99) }, 1, clock);
        var seen = MapSight.FindTiles(new MapStage(stage).Camera, stage.Scenes.Active.Add("Map"), 0, world.Map, new Vector3[4]);
        // One row across the full range of a short would already be 65,536 cells, more than this
        // limit.
        Assert.InRange(seen.TileCount, 0, 50_000);
    }
}
