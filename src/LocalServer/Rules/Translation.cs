using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>All that is told of the worlds, and said in them, in one language. Each language has a data file that is named after its culture.</summary>
internal sealed class Translation
{
    /// <summary>For players in whose language nobody has written anything yet.</summary>
    private const string CommonCulture = "en-US";

    private static readonly RecordFormat<Translation> Format = new()
    {
        { "newcomer", PlainText },
        { "isPlayed", PlainText },
        { "isFaulty", PlainText },
        { "worlds", WorldTexts.Format.List() },
        { "rulers", Speech.Format.List() },
    };

    private static readonly Translation[] All = [.. RuleTables.Names("Translations").OrderByDescending(name => name == CommonCulture).Select(Read)];

    private string _language = "";
    private HashSet<char> _letters = [];

    /// <summary>What somebody is called who hasn't said his name yet.</summary>
    public string Newcomer { get; set; } = "";

    /// <summary>Why a second program can't open the worlds in a folder.</summary>
    public string IsPlayed { get; set; } = "";

    /// <summary>Why a program that can't begin anything new leaves all files as they are.</summary>
    public string IsFaulty { get; set; } = "";

    public WorldTexts[]? Worlds { get; set; }
    public Speech[]? Rulers { get; set; }

    /// <param name="culture">The name of a culture; the country doesn't matter.</param>
    public static Translation Of(string culture) => Array.Find(All, other => culture.StartsWith(other._language, StringComparison.Ordinal)) ?? All[0];

    /// <summary>The language whose letters somebody writes; this one when it may be.</summary>
    public Translation Recognize(string text) => All.Prepend(this).MaxBy(other => text.Count(other._letters.Contains))!;

    public WorldTexts Find(WorldPlan plan) => Array.Find(Worlds!, texts => texts.World == plan.Key) ?? new WorldTexts();

    public Speech Find(Neighbor ruler) => Array.Find(Rulers!, speech => speech.Name == ruler.Name) ?? new Speech();

    private static Translation Read(string culture)
    {
        var translation = RuleTables.Read($"Translations.{culture}", Format);
        translation._language = culture[..culture.IndexOf('-')];
        translation._letters = [.. translation.Worlds!.SelectMany(world => world.Description).Where(char.IsLetter)];
        return translation;
    }
}

/// <summary>What a player reads of a world.</summary>
internal sealed class WorldTexts
{
    public static readonly RecordFormat<WorldTexts> Format = new()
    {
        { "world", PlainText },
        { "name", PlainText },
        { "description", PlainText },
        { "goal", PlainText },
    };

    /// <summary>The world's key.</summary>
    public string World { get; set; } = "";

    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Goal { get; set; } = "";
}
