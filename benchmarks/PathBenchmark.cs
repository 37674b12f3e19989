/*
 * Times GamePathfinder between two fixed cells on several generated worlds. Run describes each
 * world by a function that gives a sign for a cell, and Measure has MakeWorld turn the signs into
 * tiles and foreign armies. It then adds the player's army, times one first search and repeats the
 * same search with the same finder.
 */
using System.Diagnostics;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameLogic.Paths;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks;

/// <summary>Finds ways to targets up to 100 cells away on a world of 250,000 cells.</summary>
internal static class PathBenchmark
{
    private const int Side = 500;
    private const int Foe = 2;
    private const int Rounds = 60;

    private static readonly TileId Start = new(250, 250);

    public static void Run()
    {
        Console.WriteLine($"A world of {Side * Side} cells, targets 100 cells away; medians and longest of {Rounds} rounds");
        // MakeWorld knows '~' for water, 'f' for the foe's land and 'A' for his army; any other
        // sign, like 'm' or '.', is land with user id 0.
        Measure("free land", (_, _) => 'm');
        Measure("a foe's realm around the target", (x, y) => Distance(x, y, 350, 250) < 30 ? 'f' : '.');
        Measure("a foe's realm from here to there", (x, _) => x > 260 ? 'f' : '.');
        // The water is a ring three cells wide, at distances 21 to 23, with the target on dry land
        // inside.
        Measure("an island", (x, y) => Distance(x, y, 350, 250) is > 20 and < 24 ? '~' : '.');
        Measure("armies close around the target", (x, y) => Distance(x, y, 350, 250) == 3 ? 'A' : '.');
        Measure("armies far around the target", (x, y) => Distance(x, y, 350, 250) == 60 ? 'A' : '.');
    }

    private static int Distance(int x, int y, int toX, int toY) => TileHelpers.GetTileDistance(new TileId(x, y), new TileId(toX, toY));

    private static void Measure(string name, Func<int, int, char> draw)
    {
        using var world = MakeWorld(draw);
        var army = AddArmy(world, 1, Start, 1);
        var finder = new GamePathfinder();
        finder.Initialize(world);

        var start = Stopwatch.GetTimestamp();
        // The first search is kept out of the rounds, as it also pays for compiling and for
        // whatever the finder sets up once. Its path tells whether there is a way at all; null
        // means none.
        var path = finder.GetPath(army, new TileId(350, 250), PathfinderFlags.None);
        var first = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var times = new double[Rounds];
        for (var i = 0; i < Rounds; i++)
        {
            start = Stopwatch.GetTimestamp();
            finder.GetPath(army, new TileId(350, 250), PathfinderFlags.None);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        // The times are sorted, so index 30 of 60 is the median and the last one the longest.
        Console.WriteLine(
            $"{name,-34} {times[Rounds / 2],5:F1} ms, {times[^1],5:F1} ms, the very first {first,5:F1} ms  "
            + $"({(path == null ? "no way" : $"{path.Length} cells")})");
    }

    private static GameInfo MakeWorld(Func<int, int, char> draw)
    {
        var world = new GameInfo(
            new UserInfoData { Id = 1, Relation = UserRelationTypeId.Player, RealmInfo = new() { UserId = 1 } },
            new WorldInfo { Size = new(0, 0, Side - 1, Side - 1) },
            1,
            TimeProvider.System);
        // One entry for each enum value, in the order of the values. Speeds of land run from 1 to
        // 4, so that ways differ in cost: a type of value 5 gets 1 + 5 % 4 = 2.
        world.Rules.Sync(new GameRulesData
        {
            TileEstimations = new()
            {
                TypeEstimations = [.. Enum.GetValues<TileTypeId>().Select(type => new TileTypeEstimations { MoveSpeedMultiplier = 1 + ((int)type % 4) })],
            },
            UnitEstimations = new()
            {
                BasicMoveSpeed = 3,
                TypeEstimations = [.. Enum.GetValues<UnitTypeId>().Select(type => new UnitTypeEstimations { MoveSpeedMultiplier = 4 })],
            },
        });

        // As on the local servers' maps, the terrain changes every few cells.
        var random = new Random(1);
        // Goes row by row: i = 1203 is the cell (203, 2) with id 1204.
        for (var i = 0; i < Side * Side; i++)
        {
            int x = i % Side, y = i / Side;
            var sign = draw(x, y);
            // Next leaves out its upper bound, so Ridge is never drawn. Water draws no number, so
            // the island's world has other terrain than the rest from its first water cell on.
            world.Map.AddOrUpdate(new TileInfoData
            {
                Id = i + 1,
                Position = new TileId(x, y),
                Type = sign == '~' ? TileTypeId.Water : (TileTypeId)random.Next((int)TileTypeId.FarmingLand, (int)TileTypeId.Ridge),
                UserId = sign == 'f' ? Foe : 0,
            }, 1);
            // Ids of these armies start at 2, as Measure gives 1 to the player's.
            if (sign == 'A') AddArmy(world, i + 2, new TileId(x, y), Foe);
        }
        return world;
    }

    private static UnitGroup AddArmy(GameInfo world, int id, TileId position, int owner) => world.UnitManager.Groups.AddOrUpdate(
        new UnitGroupData { Id = id, Position = position, UserId = owner, Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)) }, 1)!;
}
