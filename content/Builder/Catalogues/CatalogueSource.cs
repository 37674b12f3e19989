using System.Text.Json;
using System.Text.Json.Serialization;
using Brindlemor.Engine.Bundles;
using Brindlemor.GameCommon.Rules;

namespace Brindlemor.Content.Catalogues;

/// <summary>
/// A catalogue as a person writes it: one line a family. "{land}" in the name of a field repeats the line for each kind of land; in names
/// of models and pictures it stands for the same word with underscores. How a name stands for several: <see cref="NamePattern"/>.
/// </summary>
public sealed record CatalogueSource
{
    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    private static readonly Dictionary<string, string[]> Lists = new()
    {
        ["land"] = Names(Kinds.Lands),
        ["building"] = Names(Kinds.Buildings),
        ["unit"] = Names(Kinds.Soldiers),
        ["tent"] = Names(Kinds.Tents),
        ["hero"] = Names(Kinds.Heroes),
    };

    public Dictionary<string, CatalogueEntry> Templates { get; init; } = [];
    public Dictionary<string, string[]> Pictures { get; init; } = [];
    public Dictionary<string, string[]> Colours { get; init; } = [];
    public Dictionary<string, string> Sounds { get; init; } = [];

    public static CatalogueSource Read(string path) =>
        ContentSources.Read(
            path, static path => JsonSerializer.Deserialize<CatalogueSource>(File.ReadAllBytes(path), Options) ?? throw new JsonException("it is empty"));

    /// <param name="models">The names of all models.</param>
    /// <param name="pictures">The names of all pictures.</param>
    /// <param name="missing">Told the field and the name that nothing answers; a family without members is a matter of <see cref="HolderRules"/>.</param>
    public Catalogue Expand(string name, IReadOnlySet<string> models, IReadOnlySet<string> pictures, Action<string, string> missing)
    {
        IReadOnlyList<string> Find(string field, string pattern, IReadOnlySet<string> names)
        {
            var found = NamePattern.Expand(pattern, names);
            if (found.Count == 0 && !pattern.EndsWith('*')) missing(field, pattern);
            return found;
        }

        return new()
        {
            Name = name,
            Templates = Repeat(Templates, (field, entry, fill) =>
                (IReadOnlyList<CatalogueEntry>)[.. Find(field, fill(entry.Model), models).Select(model => entry with { Model = model })]),
            Pictures = Repeat(
                Pictures, (field, patterns, fill) => (IReadOnlyList<string>)[.. patterns.SelectMany(pattern => Find(field, fill(pattern), pictures))]),
            Colours = Repeat(Colours, (_, colours, _) => (IReadOnlyList<string>)colours),
            Sounds = Repeat(Sounds, (_, sound, _) => sound),
        };
    }

    private static string[] Names<T>(IEnumerable<T> kinds)
        where T : struct, Enum => [.. kinds.Select(Kinds.NameOf)];

    private static SortedDictionary<string, TResult> Repeat<T, TResult>(Dictionary<string, T> fields, Func<string, T, Func<string, string>, TResult> expand)
    {
        var result = new SortedDictionary<string, TResult>(StringComparer.Ordinal);
        foreach (var (field, value) in fields)
        {
            var (list, words) = Lists.FirstOrDefault(list => field.Contains($"{{{list.Key}}}"));
            if (words == null)
            {
                result.Add(field, expand(field, value, text => text));
                continue;
            }
            foreach (var word in words)
            {
                var name = field.Replace($"{{{list}}}", word);
                result.Add(name, expand(name, value, text => text.Replace($"{{{list}}}", JsonNamingPolicy.SnakeCaseLower.ConvertName(word))));
            }
        }
        return result;
    }
}
