using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class MarchTests
{
    [Fact]
    public async System.Threading.Tasks.Task An_army_is_divided_at_once_and_nobody_is_lost()
    {
        await using var client = await ServerClient.StartAsync();
        var world = client.Servers.World;
        UnitGroupData army;
        string target;
        lock (world.Gate)
        {
            army = world.Armies.Of(1).Single();
            var cell = world.Land.Neighbors(army.Position).First(world.Wilds.IsFree).Position;
            target = $"\"targetTileId\":{{\"x\":{cell.X},\"y\":{cell.Y}}}";
        }
        var count = army.Units.Count;
        await client.GetRefusalAsync("/game/unmerge/create", $$"""{"groupId":{{army.Id}},"targetUnits":{"Warrior":900},"targetHeroes":[],{{target}}}""");
        var split = await client.OrderAsync("/game/unmerge/create", $$"""{"groupId":{{army.Id}},"targetUnits":{"Warrior":3},"targetHeroes":[],{{target}}}""");
        await client.TurnAsync(1);
        Assert.Equal((int)split["id"]!, (int)client.Events("UnmergesAddedOrUpdated").Single()["tasks"]![0]!["id"]!);
        Assert.Equal([count - 3, 3], world.Armies.Of(1).Select(group => group.Units.Count));
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_comes_too_late_to_a_fight_stops_before_it()
    {
        await using var client = await ServerClient.StartAsync();
        var world = client.Servers.World;
        lock (world.Gate)
        {
            var (gang, places) = world.Armies.Of(-1)
                .Select(gang => (gang,
                    world.Land.Neighbors(gang.Position).Where(world.Wilds.IsFree).GroupBy(cell => cell.Type).MaxBy(cells => cells.Count())?.ToArray() ?? []))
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
