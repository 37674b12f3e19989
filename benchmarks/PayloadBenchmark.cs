/*
 * Compares the game's reading and merging of a large answer with JsonDocument on the same bytes.
 * WritePayload makes the text once; each round then parses it both ways, merges the result into an
 * empty world and merges it there a second time. Report adds reading to merging and sets the sum
 * against the median of the plain parse, leaving the first half of the rounds out.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks;

/// <summary>Reads and merges the answer that tells of a whole world, beside the standard library's parser on the same text.</summary>
internal static class PayloadBenchmark
{
    private const int Side = 100;
    private const int Rounds = 200;

    public static void Run()
    {
        var text = WritePayload();
        var parse = new double[Rounds];
        var read = new double[Rounds];
        var merge = new double[Rounds];
        var mergeAgain = new double[Rounds];
        var allocated = 0L;
        for (var i = 0; i < Rounds; i++)
        {
            // Disposing belongs to the measured time, since it gives the rented buffers back.
            parse[i] = Time(() => JsonDocument.Parse(text).Dispose());

            SyncData? payload = null;
            read[i] = Time(() => payload = TaskFormats.Sync.Parse(text));

            // A new world for each round, or the first merge would find the tiles of the round
            // before.
            using var game = MakeWorld();
            merge[i] = Time(() => game.Sync(payload!, 1));

            // Counts this thread alone. Each round overwrites the figure, so the last one is
            // printed, when everything is warm.
            var before = GC.GetAllocatedBytesForCurrentThread();
            mergeAgain[i] = Time(() => game.Sync(payload!, 2));
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        var parsed = Median(parse);
        Console.WriteLine($"A world of {Side * Side} cells, {text.Length / 1024} KB; medians of {Rounds / 2} rounds after as many to warm up");
        Console.WriteLine($"JsonDocument.Parse  {parsed:F2} ms");
        Report("read and merge", merge);
        Report("the same again", mergeAgain);
        Console.WriteLine($"Merging the same again allocates {allocated} bytes.");

        void Report(string name, double[] merging)
        {
            // Adds up within each round before taking the median, so the total need not equal the
            // sum of the two medians. A total of 6 ms beside a parse of 4 ms is a ratio of 1.50.
            var total = Median([.. read.Zip(merging, (a, b) => a + b)]);
            Console.WriteLine($"{name}      {total:F2} ms, ratio {total / parsed:F2} (of it merging {Median(merging):F2} ms)");
        }
    }

    private static GameInfo MakeWorld() => new(
        new UserInfoData { Id = 7, RealmInfo = new UserRealmInfo { UserId = 7 } },
        new WorldInfo { Size = new(0, 0, Side - 1, Side - 1) },
        1,
        TimeProvider.System);

    private static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Takes rounds 100 to 199, sorts them and picks index 50 of the 100. The array must have
    /// Rounds entries.
    /// </summary>
    private static double Median(double[] times) => times[(Rounds / 2)..].Order().ElementAt(Rounds / 4);

    /// <summary>As the servers write it, with every member, not with the game's own writer.</summary>
    private static byte[] WritePayload()
    {
        string[] terrains = ["FarmingLand", "Forest", "Hills", "Mountains", "Water"];
        string[] buildings = ["Farm", "Sawmill", "Barracks", "Storage"];
        var cells = Enumerable.Range(0, Side * Side).ToArray();
        // All values follow from i: 203 becomes id 204 at (3, 2), version 6, Mountains, user 3.
        var tiles = cells.Select(i =>
            $$$"""
            {"id":{{{i + 1}}},"version":{{{(i % 9) + 1}}},"removed":false,"position":{"x":{{{i % Side}}},"y":{{{i / Side}}}},"type":"{{{terrains[i % 5]}}}",
            "decoration":"None","userId":{{{i % 40}}},"seed":{{{i * 7 % 100}}},"level":0,"roadLevel":{{{i % 3}}},"isCapital":false,"ridgeId":0,
            "ridgePivot":{"x":0,"y":0}}
            """);
        // Every fifth cell has a building, 2,000 in all, under the id of its tile. Dividing by 5
        // first lets the four types take turns: i = 15 gives Storage.
        var houses = cells.Where(i => i % 5 == 0).Select(i =>
            $$$"""
            {"id":{{{i + 1}}},"version":{{{(i % 9) + 1}}},"removed":false,"tileId":{{{i + 1}}},"type":"{{{buildings[i / 5 % 4]}}}","level":{{{(i % 10) + 1}}},
            "state":"Default","incomeSchemaIndex":0}
            """);
        // One cell in 20 has a group, 500 in all. The remainder 1 keeps the warriors above zero: i
        // = 21 gives 21, and i = 101 gives 1.
        var groups = cells.Where(i => i % 20 == 1).Select(i =>
            $$$"""
            {"id":{{{i + 1}}},"version":{{{(i % 9) + 1}}},"removed":false,"userId":{{{i % 40}}},"position":{"x":{{{i % Side}}},"y":{{{i / Side}}}},
            "status":"Idle","level":1,"units":{"Warrior":{{{i % 50}}},"Archer":12}}
            """);
        var payload =
            $$$"""
            {"viewRect":{"leftTopCorner":{"x":0,"y":0},"rightBottomCorner":{"x":{{{Side - 1}}},"y":{{{Side - 1}}}}},
            "tiles":[{{{string.Join(',', tiles)}}}],"buildings":[{{{string.Join(',', houses)}}}],"groups":[{{{string.Join(',', groups)}}}]}
            """;
        // The line breaks only serve the templates. None lies inside a value, so removing them
        // leaves the same data on one line.
        return Encoding.UTF8.GetBytes(payload.ReplaceLineEndings(""));
    }
}
