using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class MarchTests
{
    [Fact]
    public async System.Threading.Tasks.Task Who_comes_too_late_to_a_fight_stops_before_it()
    {
        await using var client = await ServerClient.StartAsync();
        var world = client.Servers.World;
        lock (world.Gate)
        {
            var (gang, places) = world.Armies.Of(-1)
                .Select(gang => (gang, world.Land.Neighbors(gang.Position).Where(world.Wilds.IsFree).GroupBy(cell => cell.Type).MaxBy(cells => cells.Count())?.ToArray() ?? []))
                .First(pair => pair.Item2.Length > 1);
            foreach (var place in places[..2])
            {
                var army = world.Armies.Add(1, place.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)));
                world.Marches.Start(army, [army.Position, gang.Position], [gang.Position]);
            }
        }

        await client.TurnAsync(60);
        var ends = client.Events("RoutesAddedOrUpdated").Select(change => change["tasks"]![0]!);
        Assert.Equal(["Complete Undefined", "Stopped Enemy"], ends.Select(march => $"{march["status"]} {march["stopReason"]}"));
        Assert.Empty(world.State.AttackOrders);
    }
}
