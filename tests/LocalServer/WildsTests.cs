/*
 * Drives a seeded world in memory and reads the JSON news that it pushes. Both tests put a handler
 * on Pushed, which keeps only the news of one name, and then act. Searching a chest tells its news
 * within the call itself, while a fallen sign is told only after the world has played on.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>What lies and stands on land that belongs to nobody.</summary>
public sealed class WildsTests
{
    /// <summary>What is told flies to the counters.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_chest_tells_what_found_room(int room)
    {
        var world = new PlayedWorld("brindlemor", seed: 1).World;
        // With room 30 the ore begins 30 below the storage limit, with room 0 exactly at it. What
        // is told besides Quilcoins and Quilnite must add up to just that; the 15 Quilcoins are
        // told either way.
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

    /// <summary>A house would be built round it.</summary>
    [Theory]
    [InlineData("brindlemor")]
    [InlineData("ownland")]
    public void Who_takes_land_takes_its_sign_down(string name)
    {
        var played = new PlayedWorld(name, seed: 1);
        var world = played.World;
        List<string> told = [];
        MapSignData[] signs =
        [
            .. world.Land.Cells.Where(world.Wilds.IsFree).Take(3).Select(cell => world.Wilds.WriteSign(cell.Position, UserGroupId.All, "Mine soon")),
        ];
        world.Pushed += (news, text) =>
        {
            if (news != "MapSignsAddedOrUpdated") return;
            told.AddRange(JsonNode.Parse(text)!["data"]!["mapSigns"]!.AsArray().Select(sign => $"{sign!["id"]} {sign["removed"]}"));
        };
        // The owners become 0, 1 and 2. Owner 0 is nobody, so the first sign stays and only the
        // other two are expected.
        for (var i = 0; i < signs.Length; i++) world.Land.Find(signs[i].TileId)!.UserId = i;
        played.Play(1);
        Assert.Equal(signs.Skip(1).Select(sign => $"{sign.Id} true"), told);
    }
}
