/*
 * Runs the benchmark named by the one argument in this process; without arguments it hands the
 * names to OwnProcess.Run one after another, in the order of the table.
 */
using Brindlemor.Benchmarks;
using Brindlemor.Benchmarks.Battle;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Benchmarks.Map;

Dictionary<string, Action> benchmarks = new()
{
    ["battle"] = BattleBenchmark.Run,
    ["close"] = CloseBenchmark.Run,
    ["field"] = FieldBenchmark.Run,
    ["land"] = LandBenchmark.Run,
    ["map"] = MapBenchmark.Run,
    ["path"] = PathBenchmark.Run,
    ["payload"] = PayloadBenchmark.Run,
    ["start"] = StartBenchmark.Run,
    ["world"] = WorldBenchmark.Run,
};

// Names are case-sensitive. An unknown name, or more than one argument, falls through to the list
// of names and exit code 1.
if (args is [var name] && benchmarks.TryGetValue(name, out var run))
{
    run();
    return 0;
}
if (args is [])
{
    foreach (var each in benchmarks.Keys)
    {
        Console.WriteLine($"== {each}");
        OwnProcess.Run(each);
    }
    return 0;
}

Console.Error.WriteLine($"Name one benchmark, or none for all: {string.Join(", ", benchmarks.Keys)}");
return 1;
