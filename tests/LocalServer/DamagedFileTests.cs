/*
 * Checks that the servers survive damaged save files and don't take sound ones for damaged. The
 * first test plays until there is much to save, keeps the text of both files, and then restarts
 * the same server once for each seed with one letter changed. A file that can't be used is set
 * aside under a name with "-unreadable-", and the player gets a message about it, so the tests
 * count these files and messages.
 */
using System.Globalization;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.World;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.Tests.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>A letter of a kept file goes bad. DAMAGED=from:to tries others than the usual ones, as many as wanted.</summary>
public sealed class DamagedFileTests
{
    private const string Player = "player.json";
    private const string World = "brindlemor.json";

    /// <summary>
    /// The end is not included: 0:20 runs the seeds 0 to 19, and 7:8 runs seed 7 alone.
    /// </summary>
    private static readonly int[] Seeds =
        [.. (Environment.GetEnvironmentVariable("DAMAGED") ?? "0:20").Split(':').Select(text => int.Parse(text, CultureInfo.InvariantCulture))];

    [Fact]
    public async System.Threading.Tasks.Task Whatever_letter_goes_bad_the_player_comes_into_a_world_and_hears_what_was_put_aside()
    {
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        GreatRealm.Found(client.Servers.World);
        // A file that tells of work, marches and a raid has more places where a bad letter can
        // matter.
        Employ(client.Servers.World);
        await client.TurnAsync(13);
        var (player, world) = (await File.ReadAllTextAsync(client.Files(Player).Single()), await File.ReadAllTextAsync(client.Files(World).Single()));

        for (var seed = Seeds[0]; seed < Seeds[1]; seed++)
        {
            // File, place and letter all come from this one generator, so the seed of a failure
            // leads to the same damage again as long as the saved text is the same.
            var random = new Random(seed);
            var isPlayer = random.Next(4) == 0;
            var (damaged, place) = Damage(isPlayer ? player : world, random);
            // The server goes on from seed to seed and the files and messages pile up, so only the
            // difference counts.
            var (aside, told) = (CountAside(), CountTold());
            try
            {
                // Both files are replaced, the sound one too, so that nothing from the seed before
                // is left.
                await client.RestartAsync(secondsLater: 1, (Player, isPlayer ? damaged : player), (World, isPlayer ? world : damaged));
                // A wrong value may load well and do harm only when it is used, so the world is
                // looked at, asked and played for a while.
                await client.LookAsync(50);
                await client.OrderAsync("/game/realm/get-statistics");
                await client.TurnAsync(60);
                await client.LookAsync(50);
                // As many messages as files set aside. None of either is fine too, for many a
                // changed letter leaves a file that can be read.
                Assert.Equal(CountAside() - aside, CountTold() - told);
            }
            catch (Exception error)
            {
                // Failed assertions come through here as well, and get the seed and the place
                // added.
                throw new InvalidOperationException($"Seed {seed}, {place}: {error.Message}", error);
            }
        }

        int CountAside() => client.Files("*-unreadable-*").Length;

        int CountTold() => client.Events("MessagesAddedOrUpdated").Count(letter => (string?)letter["messages"]![0]!["text"] is "new_player" or "new_world");
    }

    [Theory]
    [InlineData("tiles")]
    [InlineData("buildings")]
    [InlineData("users")]
    public async System.Threading.Tasks.Task Where_a_whole_list_is_missing_nobody_goes_on_without_it(string list)
    {
        await using var client = await ServerClient.StartAsync();
        await client.TurnAsync(10);
        var world = await File.ReadAllTextAsync(client.Files(World).Single());
        // Renames the list and leaves the JSON valid: "tiles" becomes "_iles". Only a check for
        // the missing list can notice that.
        await client.RestartAsync(secondsLater: 1, (World, world.Replace($"\"{list}\":[", $"\"_{list[1..]}\":[", StringComparison.Ordinal)));
        Assert.Single(client.Files("*-unreadable-*"));
    }

    [Fact]
    public async System.Threading.Tasks.Task No_world_is_taken_for_damaged_however_long_it_is_played()
    {
        await using var client = await ServerClient.StartAsync();
        var worlds = (await client.OrderAsync("/main/world/get-worlds"))["worlds"]!.AsArray();
        foreach (var path in worlds.Select(world => new Uri((string)world!["url"]!).AbsolutePath))
        {
            // Keeps just the path of the listed address and puts it after the address of the
            // test's own server.
            await client.EnterAsync(new Uri(client.Servers.Address, path).AbsoluteUri);
            await client.TurnAsync(8 * 3600);
            await client.RestartAsync(secondsLater: 8 * 3600);
            Assert.Empty(client.Files("*-unreadable-*"));
        }
    }

    /// <summary>Lets people work in every house and march on every road, so that the file tells of many things.</summary>
    private static void Employ(GameWorld world)
    {
        lock (world.Gate)
        {
            world.Training.Start(Find(TileBuildingId.Barracks), UnitTypeId.Warrior, 3);
            foreach (var type in new[] { TileBuildingId.Market, TileBuildingId.Embassy }) world.Construction.Upgrade(Find(type));
            // Starting a march changes what the query looks at, so the armies are collected first.
            foreach (var army in world.Armies.Of(GameWorld.PlayerId).Where(army => army.Status == UnitStatusId.Idle).ToArray())
            {
                // Takes the first cell with a way of at least three cells. An army that finds none
                // stays where it is.
                var way = world.Land.Around(army.Position, 4).Reverse()
                    .Select(cell => WayFinder.Find(world, GameWorld.PlayerId, army.Position, cell.Position)).FirstOrDefault(way => way?.Length > 2);
                if (way != null) world.Marches.Start(army, way, [way[^1]]);
            }
            world.Player.RealmInfo!.Buffs = [];
            world.Raids.Start(world.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy));
        }

        int Find(TileBuildingId type) => world.Buildings.Of(GameWorld.PlayerId).First(building => building.Type == type).Id;
    }

    /// <summary>
    /// Changes exactly one letter. It flips one of the lower seven bits, as from 1 to 9, or puts in
    /// any printable ASCII character or a digit; digits often leave valid JSON with a wrong number.
    /// The loop goes on until the letter really differs. The text mustn't be empty.
    /// </summary>
    private static (string Text, string Place) Damage(string text, Random random)
    {
        var at = random.Next(text.Length);
        var old = text[at];
        var letter = old;
        while (letter == old)
        {
            letter = random.Next(3) switch
            {
                0 => (char)(old ^ (1 << random.Next(7))),
                1 => (char)random.Next(' ', 127),
                _ => (char)random.Next('0', '9' + 1),
            };
        }
        // The place shows up to 30 letters before the damage, fewer near the beginning.
        return ($"{text[..at]}{letter}{text[(at + 1)..]}", $"{text[Math.Max(0, at - 30)..at]}[{old} became {letter}]");
    }
}
