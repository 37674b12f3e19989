/*
 * Goes through the holders one by one: reads the source of a catalogue, expands its name patterns
 * against the models and pictures that exist, stores the result in the bundle and collects
 * problems. HolderRules judges the number of entries, ModelRules the models behind the templates.
 * Problems don't stop the run, so one build tells of them together.
 */
using System.Collections.Concurrent;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Models;

namespace Brindlemor.Content.Catalogues;

/// <summary>Adds the catalogues to a bundle that holds everything they refer to, and tells what they ask for in vain.</summary>
public sealed class CatalogueBuild(ContentSources sources, ConcurrentDictionary<string, byte[]> bundle)
{
    private static readonly string[] Holders = ["Profile", "Audio", "UI", "Map", "Units", "Heroes", "Buildings", "WorldMap", "Effects", "MapObjects"];

    /// <summary>
    /// Taken from the bundle when the object is created, so models and portraits must be in it by
    /// then; later ones would count as missing.
    /// </summary>
    private readonly HashSet<string> _models = [.. Names(bundle.Keys, ResourceBundle.ModelsFolder)];

    /// <summary>
    /// Icons and people go by their bare name, portraits by their folder and name.
    /// </summary>
    private readonly HashSet<string> _pictures =
    [
        .. sources.Files("Pictures/Icons", ".svg").Concat(sources.Files("Pictures/People", ".svg")).Select(file => file.Name),
        .. Names(bundle.Keys, ResourceBundle.PortraitsFolder).Select(name => ResourceBundle.PortraitsFolder + name),
    ];

    /// <returns>A line for each problem, with the file and the item.</returns>
    public IReadOnlyList<string> Run() => [.. Holders.SelectMany(Add)];

    private List<string> Add(string holder)
    {
        var file = sources.File($"Catalogues/{holder}.json");
        var problems = new List<string>();
        var catalogue = CatalogueSource.Read(file)
            .Expand(holder, _models, _pictures, (field, name) => problems.Add($"\"{field}\" asks for \"{name}\", which doesn't exist"));
        bundle[$"{ResourceBundle.CataloguesFolder}{holder}.json"] = catalogue.Write();

        problems.AddRange(HolderRules.Check(catalogue));
        problems.AddRange(catalogue.Sounds.Values.Where(sound => !bundle.ContainsKey($"{ResourceBundle.SoundsFolder}{sound}.ogg"))
            .Select(sound => $"sound \"{sound}\" doesn't exist"));
        // Expand lets through only names from _models, so the model is looked up without a check.
        // Distinct spares a repeated entry a second check.
        foreach (var entry in catalogue.Templates.Values.SelectMany(entries => entries).Distinct())
            problems.AddRange(ModelRules.Check(entry, Model.Read(entry.Model, bundle[ResourceBundle.PathOfModel(entry.Model)])));
        return problems.ConvertAll(problem => ContentSources.Problem(file, problem));
    }

    private static IEnumerable<string> Names(IEnumerable<string> files, string folder) =>
        files.Where(file => file.StartsWith(folder, StringComparison.Ordinal)).Select(file => Path.GetFileNameWithoutExtension(file));
}
