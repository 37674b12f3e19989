using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.LocalServer;
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Short cuts for tests that can't wait until a realm is rich.</summary>
internal static class Helpers
{
    /// <summary>Gives the player so much of every resource.</summary>
    public static void MakeRich(this LocalServers servers, int amount)
    {
        lock (servers.World.Gate)
            servers.World.State.Stock = new ResourceArray([.. Enum.GetValues<ResourceTypeId>().Select(type => new ResourceValue(type, amount))]);
    }

    /// <summary>Leaves the player so many crystals.</summary>
    public static void SetCrystals(this LocalServers servers, int count)
    {
        lock (servers.World.Gate)
        {
            var state = servers.World.State;
            state.Stock = new ResourceArray(
                [.. state.Stock.Where(entry => entry.Type != ResourceTypeId.Quilnite), new ResourceValue(ResourceTypeId.Quilnite, count)]);
        }
    }

    /// <summary>Puts finished buildings on free cells of the player's land.</summary>
    public static void Build(this LocalServers servers, params TileBuildingId[] types)
    {
        var world = servers.World;
        lock (world.Gate)
        {
            foreach (var type in types)
                world.Buildings.Add(world.Land.Cells.First(cell => cell.UserId == 1 && world.Buildings.At(cell) == null), type, level: 1);
        }
    }

    public static void FinishQuests(this LocalServers servers)
    {
        lock (servers.World.Gate)
        {
            foreach (var quest in servers.World.State.Quests.Quests ?? []) quest.ProgressArg1 = quest.Arg1;
        }
    }

    /// <summary>A way for the player's armies, both ends included.</summary>
    public static TileId[] FindWay(this LocalServers servers, TileId from, TileId to)
    {
        lock (servers.World.Gate) return WayFinder.Find(servers.World, 1, from, to) ?? throw new InvalidOperationException($"No way from {from} to {to}");
    }
}
