using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>What kind of world it is. Each world has a data file of its own.</summary>
internal sealed class WorldPlan
{
    private static readonly RecordFormat<WorldPlan> Format = new()
    {
        { "id", Int },
        { "name", PlainText },
        { "description", PlainText },
        { "type", NameOr(WorldTypeId.Game) },
        { "days", Int },
        { "neighbors", PlainText.Array() },
        { "newcomers", PlainText.Array() },
    };

    /// <summary>All worlds, in the order in which they are listed.</summary>
    public static IReadOnlyList<WorldPlan> All { get; } = [.. RuleTables.Names("Worlds").Select(Read).OrderBy(plan => plan.Id)];

    /// <summary>Names the world in its address and its file.</summary>
    public string Key { get; private set; } = "";

    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public WorldTypeId Type { get; set; }

    /// <summary>How long the world lasts.</summary>
    public int Days { get; set; }

    /// <summary>The names of those who live there.</summary>
    public string[]? Neighbors { get; set; }

    /// <summary>The names of those who come when one of the others has lost his realm.</summary>
    public string[]? Newcomers { get; set; }

    private static WorldPlan Read(string name)
    {
        var plan = RuleTables.Read($"Worlds.{name}", Format);
        plan.Key = name.ToLowerInvariant();
        return plan;
    }
}
