/*
 * Checks hired builders by setting the world's clock values directly: how long one counts after
 * his term, and which are offered in a short world.
 */
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class WorkerTests
{
    [Fact]
    public void Whoever_is_at_work_when_his_time_is_up_counts_until_he_has_finished()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        world.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Quilnite, 500));
        world.Workers.Hire(1);
        // The work lasts 20 but the hire ends after 10. At 15 three of three builders are still
        // busy; at 25 the work is done, so none is busy and two are left.
        foreach (var house in world.Buildings.Of(1).Take(3).ToArray()) world.Construction.Begin(house).Task!.TimeLeft = 20;
        world.State.WorkerUntil = world.State.Now + 10;
        played.Play(15);
        Assert.Equal(new LimitedValue(3, 3), world.Treasury.Builders);
        played.Play(10);
        Assert.Equal(new LimitedValue(0, 2), world.Treasury.Builders);
    }

    [Fact]
    public void Where_the_world_ends_first_only_the_cheapest_builder_is_for_hire()
    {
        var world = new PlayedWorld("shortsummer", seed: 1).World;
        var worker = Assert.Single(world.Tables.InternalStoreEstimations!.Workers!);
        Assert.Equal(("1", 50 * 60), (worker.Id, worker.Time));
        Assert.Equal(0, world.Workers.Describe().Items!.Single().Timeout);
        // Earlier versions hired out the others, too.
        (world.State.WorkerId, world.State.WorkerUntil) = ("3", world.State.Now + 259200);
        // The timeout shown is the offered worker's own 3000 seconds, not the 259200 that were
        // left.
        Assert.Equal(50 * 60, world.Workers.Describe().Items!.Single().Timeout);
    }
}
