/*
 * Checks one template entry against its model: the kind of the entry decides which parts the tree
 * of nodes must have, its machine which clips. Problems come as lines, at most one for parts and
 * one for clips, each listing what is missing.
 */
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Models;

namespace Brindlemor.Content.Catalogues;

/// <summary>The parts and clips that a model must have to serve as a template.</summary>
public static class ModelRules
{
    /// <summary>
    /// Keyed by the kind of the entry. A kind that isn't listed, or none at all, asks for no parts.
    /// </summary>
    private static readonly Dictionary<string, string[]> Parts = new()
    {
        ["TileBasement"] = ["pivot"],
        ["TileBuildingBasement"] = ["pivot"],
        ["TileBuilding"] = ["spawn"],
        ["TileRoads"] = ["center_road", "road_side_01", "road_side_02", "road_side_03", "road_side_04", "road_side_05", "road_side_06"],
        ["BonusChest"] = ["volume"],
        ["ResourceBox"] = ["intractablebox", "notintractablebox"],
    };

    /// <summary>
    /// Keyed by the machine of the entry. Clip names are compared exactly, including case, so the
    /// spelling here must be that in the models.
    /// </summary>
    private static readonly Dictionary<string, string[]> Clips = new()
    {
        ["figure"] = ["idle", "walk", "fight", "capturre", "death", "victory", "rear", "marge"],
        ["soldier"] = ["idle", "look", "rest", "walk", "run", "attack", "blow", "flinch"],
        ["loop"] = [], // buildings without moving parts stand still
        ["resourceBox"] = ["idle", "open", "close"],
        ["bonusChest"] = ["idle", "open", "AlmostOpened", "Opened"],
        ["strike"] = ["strike"],
    };

    public static IEnumerable<string> Check(CatalogueEntry entry, Model model)
    {
        var parts = Names(model.Root).ToList();
        // A node answers when its name contains the part, whatever the case: "Center_Road_A" would
        // do for "center_road".
        var missing = Parts.GetValueOrDefault(entry.Kind ?? "", []).Where(part => !parts.Any(name => name.Contains(part, StringComparison.OrdinalIgnoreCase)))
            .ToList();
        if (missing.Count > 0) yield return $"model \"{entry.Model}\" has no part named {string.Join(", ", missing)}";

        if (entry.Machine == null) yield break;
        if (!Clips.TryGetValue(entry.Machine, out var clips))
        {
            // Unlike an unknown kind, an unknown machine is a problem.
            yield return $"model \"{entry.Model}\" has the unknown machine \"{entry.Machine}\"";
            yield break;
        }
        missing = [.. clips.Except(model.Clips.Select(clip => clip.Name))];
        if (missing.Count > 0) yield return $"model \"{entry.Model}\" has no clip named {string.Join(", ", missing)}";
    }

    /// <summary>
    /// The node itself, then its descendants at all depths.
    /// </summary>
    private static IEnumerable<string> Names(ModelNode node) => node.Children.SelectMany(Names).Prepend(node.Name);
}
