using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>What lies and stands on land that belongs to nobody.</summary>
public sealed class WildsTests
{
    private readonly PlayedWorld _played = new("brindlemor", seed: 1);

    /// <summary>What is told flies to the counters.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_chest_tells_what_found_room(int room)
    {
        var world = _played.World;
        world.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Ore, world.Treasury.Storage.MaxValue - room));
        JsonObject? told = null;
        world.Pushed += (name, text) =>
        {
            if (name == "BonusChestsCollected") told = JsonNode.Parse(text)!["data"]!["bonusChests"]![0]!["reward"]!["resources"]!.AsObject();
        };
        var place = world.Land.Find(world.State.Map.BonusChests[0].TileId)!.Position;
        world.Wilds.Search(world.Armies.Add(1, place, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 1))));
        Assert.Equal(15, (int)told!["Quilcoins"]!);
        Assert.Equal(room, told.Where(entry => entry.Key is not ("Quilcoins" or "Quilnite")).Sum(entry => (int)entry.Value!));
    }
}
