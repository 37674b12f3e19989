using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>What kind of world it is. Each world has a data file of its own.</summary>
internal sealed class WorldPlan
{
    public const int LastLesson = WorldTypeId.Tutorial3 - WorldTypeId.Tutorial1 + 1;

    private static readonly RecordFormat<WorldPlan> Format = new()
    {
        { "id", Int },
        { "type", NameOr(WorldTypeId.Game) },
        { "icon", Int },
        { "minutes", Int },
        { "minLevel", IntOr(1) },
        { "rewards", WorldFormats.Reward.List() },
        { "neighbors", PlainText.Array() },
        { "newcomers", PlainText.Array() },
        { "strangers", Int },
        { "bestRating", Int },
        { "siegeAfter", Int },
        { "unlockedHero", NameOr(HeroTypeId.Undefined) },
        { "climates", NameOr(TileTypeId.FarmingLand).Array().Array() },
        { "homes", NameOr(TileTypeId.Undefined).By<TileTypeId>() },
        { "changes", RuleChanges.Format },
        { "scene", Scene.Format },
    };

    /// <summary>All worlds, in the order in which they are listed.</summary>
    public static IReadOnlyList<WorldPlan> All { get; } = [.. RuleTables.Names("Worlds").Select(Read).OrderBy(plan => plan.Id)];

    /// <summary>Names the world in its address and its file.</summary>
    public string Key { get; private set; } = "";

    public int Id { get; set; }
    public WorldTypeId Type { get; set; }
    public int Icon { get; set; }

    /// <summary>How long the world lasts; 0 for one whose end stays as far away as it is.</summary>
    public int Minutes { get; set; }

    public int MinLevel { get; set; }

    /// <summary>What the player gets in the end, the best places first.</summary>
    public WorldReward[]? Rewards { get; set; }

    /// <summary>The names of those who live there.</summary>
    public string[]? Neighbors { get; set; }

    /// <summary>The names of those who come when one of the others has lost his realm.</summary>
    public string[]? Newcomers { get; set; }

    /// <summary>How many rule so far away that only the ranking tells of them.</summary>
    public int Strangers { get; set; }

    /// <summary>The rating of the first among them, in the end.</summary>
    public int BestRating { get; set; }

    /// <summary>After so many hours enemies come for the palace, too; 0 for never.</summary>
    public int SiegeAfter { get; set; }

    /// <summary>Who goes along into all worlds once the lesson is over.</summary>
    public HeroTypeId UnlockedHero { get; set; }

    /// <summary>The terrains from the cold to the hot end; none for the usual ones.</summary>
    public TileTypeId[]?[]? Climates { get; set; }

    /// <summary>By terrain: what lies round palaces in its place; undefined where nothing changes.</summary>
    public TileTypeId[]? Homes { get; set; }

    /// <summary>How its rules differ from the common ones.</summary>
    public RuleChanges? Changes { get; set; }

    /// <summary>How a lesson begins; none for worlds that are made by chance.</summary>
    public Scene? Scene { get; set; }

    /// <summary>Which lesson it is, counted from 1.</summary>
    public int Lesson => Type - WorldTypeId.Tutorial1 + 1;

    public bool IsLesson => Lesson > 0;

    private static WorldPlan Read(string name)
    {
        var plan = RuleTables.Read($"Worlds.{name}", Format);
        plan.Key = name.ToLowerInvariant();
        return plan;
    }
}
