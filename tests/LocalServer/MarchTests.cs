/*
 * Checks that armies split, fight and march without losses or collisions. The first two tests go
 * through a ServerClient: they set up or read the world under world.Gate, let time pass with
 * TurnAsync, and then compare the client's events with the world's state. The last one needs no
 * server; it plays its own world second by second and looks at positions after each.
 */
using Brindlemor.GameCommon.Map;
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
        // Asking for 900 warriors must fail without touching the army: had it taken anyone, the
        // counts compared at the end would no longer add up to the count read before.
        await client.GetRefusalAsync("/game/unmerge/create", $$"""{"groupId":{{army.Id}},"targetUnits":{"Warrior":900},"targetHeroes":[],{{target}}}""");
        var split = await client.OrderAsync("/game/unmerge/create", $$"""{"groupId":{{army.Id}},"targetUnits":{"Warrior":3},"targetHeroes":[],{{target}}}""");
        await client.TurnAsync(1);
        Assert.Equal((int)split["id"]!, (int)client.Events("UnmergesAddedOrUpdated").Single()["tasks"]![0]!["id"]!);
        // The old group comes first and keeps the rest, so an army of 10 would read 7 and 3.
        Assert.Equal([count - 3, 3], world.Armies.Of(1).Select(group => group.Units.Count));
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_comes_too_late_to_a_fight_stops_before_it()
    {
        await using var client = await ServerClient.StartAsync();
        var world = client.Servers.World;
        lock (world.Gate)
        {
            // Takes a gang's free neighbor cells of the commonest type, so both armies start from
            // like ground. MaxBy gives null for a gang with no free neighbor, hence the empty
            // array, and First demands the two cells sliced below.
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
        // Both routes are one step long. The first army completes its march, the second is
        // stopped, and no attack order may remain from either.
        Assert.Equal(["Complete Undefined", "Stopped Enemy"], ends.Select(march => $"{march["status"]} {march["stopReason"]}"));
        Assert.Empty(world.State.AttackOrders);
    }

    /// <summary>Armies on a row of cells. Each is sent from one number to another; who stays has the same twice.</summary>
    [Theory]
    [InlineData("10 21 32", "0 1 2")] // One after another, the last one first.
    [InlineData("03 30", "3 0")]
    [InlineData("01 10", "1 0")]
    [InlineData("05 31", "5 1")]
    [InlineData("05 22 33", "5 2 3")]
    [InlineData("04 33 44", "2 3 4")]
    [InlineData("02 42", "2 3")]
    [InlineData("03 14 30 41", "3 4 0 1")]
    public void Armies_of_one_ruler_get_by_each_other_and_never_share_a_cell(string orders, string ends)
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        foreach (var group in world.State.Armies.Groups.Values.ToArray()) world.Armies.Remove(group);
        // The digits in the orders run from 0 to 5, so six open cells in a row are needed.
        var start = world.Land.Cells.First(cell => Enumerable.Range(0, 6).All(x => IsOpen(At(cell.Position, x)))).Position;
        var armies = Array.ConvertAll(orders.Split(' '), order =>
            world.Armies.Add(1, At(start, order[0] - '0'), new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5))));
        foreach (var (army, order) in armies.Zip(orders.Split(' ')))
        {
            var (from, to) = (order[0] - '0', order[1] - '0');
            // "31" gives steps 0 to 2 with sign -1, hence cells 3, 2, 1. "22" gives a single cell,
            // and no march is started.
            var way = Enumerable.Range(0, Math.Abs(to - from) + 1).Select(step => At(start, from + (step * Math.Sign(to - from)))).ToArray();
            if (way.Length > 1) world.Marches.Start(army, way, []);
        }

        for (var second = 0; second < 200; second++)
        {
            played.Play(1);
            // Looked at every second, since a cell shared only in passing would not show in the
            // final positions.
            Assert.Distinct(armies.Select(army => army.Position));
        }
        // An army whose goal is taken stops short: in "02 42" the second wants 2, finds the first
        // there and ends on 3.
        Assert.Equal(ends, string.Join(' ', armies.Select(army => army.Position.X - start.X)));

        static TileId At(TileId start, int x) => new(start.X + x, start.Y);

        bool IsOpen(TileId position) => world.Land.Find(position) is { Type: TileTypeId.FarmingLand } cell && world.Wilds.IsFree(cell);
    }
}
