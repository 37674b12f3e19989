/*
 * Times the start of the built game for two lengths of absence. Run plays two parts, told apart by
 * the variable of Visit: the outer process calls Time, which starts this program again to fill a
 * player's folder, and that child only makes the visit and ends. Time then plays from a new copy
 * of the folder in each round, so that no start profits from what an earlier one has written.
 */
using System.Diagnostics;
using System.Globalization;

namespace Brindlemor.Benchmarks.Map;

/// <summary>
/// How soon players are on their map: the program that ./play has built, from the start of the process to the third picture. Some come back
/// after a minute, others after a night, which the servers then have to make up for.
/// </summary>
internal static class StartBenchmark
{
    private const int Times = 10;
    private const string HoursVariable = "BRINDLEMOR_HOURS_AGO";

    private static readonly string Game = Path.GetFullPath("out/game/Brindlemor.Game.dll");

    public static void Run()
    {
        if (Environment.GetEnvironmentVariable(Visit.FolderVariable) is { } visited)
        {
            // The constructor does the whole visit. HoursVariable has to be set along with the
            // folder, or the parsing throws.
            using var first = new Visit(visited, new EarlierClock(int.Parse(Environment.GetEnvironmentVariable(HoursVariable)!, CultureInfo.InvariantCulture)));
            return;
        }
        if (!OperatingSystem.IsLinux() || !File.Exists(Game))
        {
            Console.WriteLine("It times what ./play has built, on Linux and from the folder above this one: play once before");
            return;
        }
        Time("after a minute", 0);
        Time("after a night", 9);
    }

    private static void Time(string when, int hours)
    {
        var folder = Directory.CreateTempSubdirectory("brindlemor").FullName;
        try
        {
            var (player, copy) = (Path.Combine(folder, "player"), Path.Combine(folder, "copy"));
            // The driver keeps its shaders in the cache, too.
            OwnProcess.Run(
                "start", (Visit.FolderVariable, player), (HoursVariable, hours.ToString(CultureInfo.InvariantCulture)), ("XDG_CACHE_HOME", CacheOf(player)));
            var seconds = new List<double>();
            // The copy has to be gone before the next round, since File.Copy refuses to overwrite.
            while (seconds.Count < Times)
            {
                Copy(player, copy);
                seconds.Add(Play(copy));
                Directory.Delete(copy, recursive: true);
            }
            seconds.Sort();
            // Of ten sorted times, index 5 is the upper of the two in the middle.
            Console.WriteLine($"  {when}: median {seconds[Times / 2]:0.00} s, from {seconds[0]:0.00} to {seconds[^1]:0.00} s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Visit uses the same folder name for its cache; with another one here the game would not find
    /// what the visit has stored.
    /// </summary>
    private static string CacheOf(string folder) => Path.Combine(folder, "cache");

    private static double Play(string folder)
    {
        var start = new ProcessStartInfo("dotnet", [Game, "--time"]) { RedirectStandardOutput = true };
        (start.Environment["XDG_DATA_HOME"], start.Environment["XDG_CACHE_HOME"]) = (folder, CacheOf(folder));
        using var game = Process.Start(start)!;
        // The game measures itself. Reading lasts until it closes its output, which may hold
        // nothing but one number, or the parsing throws.
        return double.Parse(game.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var folder in Directory.EnumerateDirectories(from)) Copy(folder, Path.Combine(to, Path.GetFileName(folder)));
        foreach (var file in Directory.EnumerateFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    private sealed class EarlierClock(int hours) : TimeProvider
    {
        /// <summary>
        /// Only the time of day moves, so with 9 hours 20:00 becomes 11:00; timestamps for
        /// measuring run on as usual.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddHours(-hours);
    }
}
