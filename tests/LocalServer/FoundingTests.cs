/*
 * Drives the founding of realms directly on the parts of a world, such as Founding, Armies and
 * Raids, and lets game time pass through PlayedWorld.Play; the last test goes through a server and
 * its client instead. Where a ruined realm is needed, Attack strips the player of armies and buffs
 * and sends an enemy at his palace. Founding.Restart then leaves him a single army of founders.
 * Settles tries one place for them and turns a Refusal into false, so that a test can go through
 * many places until one is accepted.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Whoever begins anew can build wherever he settles, and loses nothing to whoever comes after him.</summary>
public sealed class FoundingTests
{
    private const int Sight = 12;
    private const int TwoHours = 2 * 3600;

    /// <summary>
    /// The flag chooses how each of the 24 rounds begins: false gives up a realm that still stands,
    /// true first lets an enemy fight for the palace for 30 seconds.
    /// </summary>
    [Theory]
    [InlineData("brindlemor", 103, false)]
    [InlineData("saltmarch", 110, true)]
    public void A_realm_grows_wherever_its_founders_settle(string name, int seed, bool isDefeated)
    {
        var played = new PlayedWorld(name, seed);
        var (world, random) = (played.World, new Random(seed));
        for (var i = 0; i < 24; i++)
        {
            if (isDefeated) Attack(played, seconds: 30);
            world.Founding.Restart();
            // Single is a check as well: after a restart the player must have exactly one army,
            // whatever he had before.
            var founders = world.Armies.Of(GameWorld.PlayerId).Single();
            // Shuffled and collected before the first try, because Settles moves the founders and
            // changes the land while the places are gone through.
            TileId[] places = [.. world.Land.Around(founders.Position, Sight).Select(cell => cell.Position).OrderBy(_ => random.Next())];
            // Stops at the first place that Settles accepts, so one realm has been founded once
            // this line is passed, and the places after it stay untried.
            Assert.Contains(places, place => Settles(world, founders.Id, place));

            var capital = world.Player.RealmInfo!.Capital;
            // The expected part comes first: the cells next to the palace must offer wood, stone
            // and bread between them, and may offer more.
            Assert.Superset(
                new HashSet<ResourceTypeId> { ResourceTypeId.Wood, ResourceTypeId.Stone, ResourceTypeId.Bread },
                world.Land.Neighbors(capital).SelectMany(cell => world.Rules.GetTileDeposits(cell.Type)).ToHashSet());
            // Sorted by enum value and compared as a whole, so a building left over from the round
            // before would fail here.
            Assert.Equal(
                [TileBuildingId.Palace, TileBuildingId.Farm, TileBuildingId.Sawmill],
                world.Buildings.Of(GameWorld.PlayerId).Select(building => building.Type).Order());
        }
        // Played in the last of the 24 realms only: it must be good enough to bring the palace to
        // level 3 within two hours.
        new EveningPlayer(played, Taste.Splendor).Play(TwoHours);
        Assert.InRange(world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace), 3, TileInfo.MaxLevel);
    }

    /// <summary>The others still fight for the palace then, or are on their way home across its place.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(45)]
    public void Who_begins_anew_finds_the_old_place_free_and_all_builders_idle(int secondsAfterAttack)
    {
        var played = new PlayedWorld("saltmarch", seed: 3);
        var world = played.World;
        // Kept from before the attack, so that the place compared at the end is that of the old
        // palace, whatever the restart writes into the record.
        var capital = world.Player.RealmInfo!.Capital;
        world.State.Map.BonusChests.Clear();
        world.Wilds.WriteSign(world.Land.Around(capital, Sight).First(world.Wilds.IsFree).Position, UserGroupId.All, "Mine");
        var road = world.Land.Neighbors(capital).First();
        world.State.Stock = new ResourceArray([.. Enum.GetValues<ResourceTypeId>().Select(type => new ResourceValue(type, 1000))]);
        world.Roads.Upgrade(road.Id);
        Attack(played, secondsAfterAttack);
        world.Founding.Restart();

        Assert.Equal(capital, world.Armies.Of(GameWorld.PlayerId).Single().Position);
        // The road work and the sign from above must no longer count against him, though he gave
        // up while both were there.
        Assert.Equal((0, 0), (world.Treasury.Builders.Value, world.Treasury.Signs.Value));
        Assert.Empty(world.State.Tasks.Battles);
    }

    /// <summary>Founders have no shield yet, and too few soldiers.</summary>
    [Theory]
    [InlineData("brindlemor", 15, 15)]
    [InlineData("brindlemor", 2, 53)]
    public void Raiders_who_were_on_their_way_to_the_old_realm_leave_its_founders_alone(string name, int seed, int secondsBefore)
    {
        var played = new PlayedWorld(name, seed);
        var world = played.World;
        // No buffs, sixty warriors and houses of level 5 come before the raid, as the test needs
        // Raids.Start to return true.
        world.Player.RealmInfo!.Buffs = [];
        world.Armies.Of(GameWorld.PlayerId).First().Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60));
        foreach (var house in world.Buildings.Of(GameWorld.PlayerId)) house.Level = 5;
        Assert.True(world.Raids.Start(world.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy)));
        played.Play(secondsBefore);
        // Orders must still be open after 15 or 53 seconds; otherwise the restart would meet no
        // raiders, and the test would prove nothing.
        Assert.NotEmpty(world.State.RaidOrders);

        world.Founding.Restart();
        played.Play(400);
        // One army, still with 12 soldiers: a single loss in a fight would show as 11.
        Assert.Equal(12, Assert.Single(world.Armies.Of(GameWorld.PlayerId)).Units.Count);
    }

    /// <summary>
    /// Six rulers fall one after another beside a player with a large realm. After each half hour
    /// his land must be whole, the fallen ruler gone, and the cell where his army rests still
    /// unowned.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Newcomers_settle_on_land_that_is_nobodys(int seed)
    {
        var played = new PlayedWorld("brindlemor", seed);
        var world = played.World;
        // As large as a great palace allows.
        foreach (var cell in world.Land.Around(world.Player.RealmInfo!.Capital, 6).Where(world.Wilds.IsFree)) cell.UserId = GameWorld.PlayerId;
        // Holds the cells he owns at the start, while their UserId is read afresh after each fall.
        // A query run again each time would simply leave out a lost cell, and the check would
        // pass.
        TileInfoData[] land = [.. world.Land.Cells.Where(cell => cell.UserId == GameWorld.PlayerId)];
        Assert.InRange(land.Length, 60, world.Rules.GetRealmSizeLimit(TileInfo.MaxLevel));

        for (var fall = 0; fall < 6; fall++)
        {
            // Looked up on each pass, since the last one has left the list by then.
            var ruler = world.State.Users.First(user => user.Id > GameWorld.PlayerId && user.State == UserStateId.WorldDefault);
            world.Neighbors.Fall(ruler.Id, GameWorld.PlayerId);
            // Somebody rests where the next palace would be.
            var place = world.Founding.FindSite(from: 10, to: 24)!;
            world.Armies.Add(GameWorld.PlayerId, place.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)));
            played.Play(1800);
            Assert.Equal(UserIds.Nobody, place.UserId);
            Assert.DoesNotContain(ruler, world.State.Users);
            Assert.All(land, cell => Assert.Equal(GameWorld.PlayerId, cell.UserId));
        }
    }

    /// <summary>The Barbarian leads the first founders, the Engineer was hired later.</summary>
    [Theory]
    [InlineData(HeroTypeId.Barbarian)]
    [InlineData(HeroTypeId.Engineer)]
    public void Who_comes_back_with_somebody_who_served_him_here_finds_him_as_he_was(HeroTypeId type)
    {
        var world = new PlayedWorld("brindlemor", seed: 1).World;
        world.Founding.Arrive(HeroTypeId.Barbarian);
        world.Armies.AddHero(HeroTypeId.Engineer).GroupId = world.Armies.Add(GameWorld.PlayerId, world.Player.RealmInfo!.Capital, default).Id;
        // Each hero is given his own LevelXp as experience; the level 2 expected below comes from
        // that and tells him from one made anew.
        foreach (var hero in Heroes()) world.Armies.Praise(hero, hero.Level.LevelXp);
        world.Founding.GiveUp();
        world.Founding.Arrive(type);

        // Both must be there exactly once, so whoever comes back is the old hero and not a second
        // one beside him.
        Assert.Equal([(HeroTypeId.Barbarian, 2), (HeroTypeId.Engineer, 2)], Heroes().Select(hero => (hero.Type, hero.Level.Level)));
        Assert.Equal(type, world.Armies.FindHero(world.Armies.Of(GameWorld.PlayerId).Single())!.Type);

        IEnumerable<HeroInfoData> Heroes() =>
            world.State.Armies.Heroes.Values.Where(hero => world.Armies.GetOwner(hero) == GameWorld.PlayerId).OrderBy(hero => hero.Type);
    }

    /// <summary>Before and after, the store names the usual one.</summary>
    [Fact]
    public void A_builder_has_his_special_price_from_the_founding_until_the_player_comes_back()
    {
        var world = new PlayedWorld("brindlemor", seed: 1).World;
        world.Founding.Restart();
        Assert.False(world.State.IsWorkerOnSale);
        var founders = world.Armies.Of(GameWorld.PlayerId).Single();
        Assert.Contains(world.Land.Around(founders.Position, Sight).Select(cell => cell.Position).ToArray(), place => Settles(world, founders.Id, place));
        Assert.True(world.State.IsWorkerOnSale);
        world.Founding.Arrive(HeroTypeId.Undefined);
        Assert.False(world.State.IsWorkerOnSale);
    }

    /// <summary>The map file tells of the land as it was when the world began.</summary>
    [Fact]
    public async System.Threading.Tasks.Task Land_that_was_made_for_a_new_realm_stays_as_it_is()
    {
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/game/user/game-reset");
        await client.LogInAsync();
        var world = client.Servers.World;
        TileId site;
        // The server works on the same world, so it is read and changed under its gate. An await
        // can't stand inside a lock, which is why the order to create the realm follows after it.
        lock (world.Gate)
        {
            var founders = world.Armies.Of(GameWorld.PlayerId).Single();
            // All land within three cells must be free and of one type. Where more types are found
            // after the founding, it must have made them.
            site = world.Land.Around(founders.Position, Land.Side).First(cell =>
                world.Land.Around(cell.Position, 3).All(near => near.Type == cell.Type && world.Wilds.IsFree(near))).Position;
            world.Founding.Move(founders.Id, site);
        }
        var realm = await client.OrderAsync("/game/realm/create", $$"""{"position":{"x":{{site.X}},"y":{{site.Y}} } }""");
        var made = GetLand(realm);
        Assert.True(made.Values.Distinct().Count() > 2);
        await client.TurnAsync(10);
        var map = new Uri((string)client.Login["worldMap"]!["url"]!).AbsolutePath;

        await client.RestartAsync(secondsLater: 1);
        // Compared without host and port. With the map at the same path as before, the changed
        // cells have to be seen in the view itself.
        Assert.Equal(map, new Uri((string)client.Login["worldMap"]!["url"]!).AbsolutePath);
        var seen = GetLand(await client.LookAsync());
        Assert.All(made, cell => Assert.Equal(cell.Value, seen[cell.Key]));

        static Dictionary<int, string> GetLand(JsonNode view) =>
            view["tiles"]!.AsArray().ToDictionary(cell => (int)cell!["id"]!, cell => (string)cell!["type"]!);
    }

    /// <summary>
    /// Tells whether a realm could be founded at the place. The move is left out when the founders
    /// stand there already. Only a Refusal counts as a no; any other exception ends the test.
    /// </summary>
    private static bool Settles(GameWorld world, int founders, TileId place)
    {
        try
        {
            if (world.State.Armies.Groups[founders].Position != place) world.Founding.Move(founders, place);
            world.Founding.Found(place);
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }

    /// <summary>An enemy comes for the palace, which falls within half a minute.</summary>
    private static void Attack(PlayedWorld played, int seconds)
    {
        var world = played.World;
        world.Player.RealmInfo!.Buffs = [];
        // Copied first, because Remove changes the armies that are being gone through.
        foreach (var army in world.Armies.Of(GameWorld.PlayerId).ToArray()) world.Armies.Remove(army);
        var enemy = world.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy);
        var capital = world.Player.RealmInfo.Capital;
        // A neighboring cell without an army, so that the battle can start at once, with no march
        // before it.
        var camp = world.Land.Neighbors(capital).First(cell => !world.Armies.At(cell.Position).Any());
        world.Battles.Start(world.Armies.Add(enemy.Id, camp.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60))), capital);
        played.Play(seconds);
    }
}
