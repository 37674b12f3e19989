using System.Text.Json;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Reads the tables of the world's rules, one file for each.</summary>
internal static class RuleTables
{
    /// <summary>The rules of one world.</summary>
    public static GameRulesData Load(WorldPlan plan)
    {
        var tables = Load();
        plan.Changes?.Apply(tables);
        if (plan.Minutes > 0) SendHome(tables.InternalStoreEstimations!, plan.Minutes * 60);
        return tables;
    }

    /// <summary>Finds slips of the pen before anything that was kept is touched, also in tables that nobody needs before evening.</summary>
    /// <exception cref="InvalidDataException">Names the table and the line.</exception>
    public static void Check()
    {
        foreach (var name in typeof(RuleTables).Assembly.GetManifestResourceNames().Where(name => name.EndsWith(".json", StringComparison.Ordinal)))
        {
            using var file = Open(name);
            Check(name, file);
        }
    }

    public static void Check(string name, Stream file)
    {
        try
        {
            JsonDocument.Parse(file).Dispose();
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{name} can't be read: {error.Message}", error);
        }
    }

    /// <summary>No builder stays longer than the world, and of those who would, nobody needs a dearer one.</summary>
    private static void SendHome(InternalStoreWorkerEstimations store, int end)
    {
        foreach (var worker in store.Workers!) worker.Time = Math.Min(worker.Time, end);
        store.Workers = [.. store.Workers.DistinctBy(worker => worker.Time)];
    }

    private static GameRulesData Load() => new()
    {
        UserEstimations = Read("Players", RuleFormats.Users),
        RatingEstimations = Read("Ratings", RuleFormats.Ratings),
        TileEstimations = Read("Land", BuildingRuleFormats.Tiles),
        BuildingEstimations = Read("Buildings", BuildingRuleFormats.Buildings),
        RoadEstimations = Read("Roads", BuildingRuleFormats.Roads),
        RealmUpgradeEstimations = Read("RealmUpgrades", BuildingRuleFormats.RealmUpgrades),
        MarketEstimations = Read("Market", RuleFormats.Market),
        InternalStoreEstimations = Read("Workers", RuleFormats.Workers),
        UnitEstimations = Read("Units", ArmyRuleFormats.Units),
        HeroEstimations = Read("Heroes", ArmyRuleFormats.Heroes),
        BattleEstimations = Read("Battles", ArmyRuleFormats.Battles),
    };

    /// <summary>The names of all tables of a folder.</summary>
    public static IEnumerable<string> Names(string folder) =>
        from file in typeof(RuleTables).Assembly.GetManifestResourceNames()
        where file.StartsWith($"{folder}.", StringComparison.Ordinal)
        select file[(folder.Length + 1)..^".json".Length];

    public static T Read<T>(string name, JsonKind<T?> kind)
        where T : class
    {
        using var file = Open($"{name}.json");
        var text = new byte[file.Length];
        file.ReadExactly(text);
        return kind.Parse(text) ?? throw new InvalidDataException($"{name}.json is empty");
    }

    private static Stream Open(string name) =>
        typeof(RuleTables).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"The rules lack {name}");
}
