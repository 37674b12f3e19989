/*
 * Compares the number of entries in the fields of an expanded catalogue with tables keyed by the
 * catalogue's name, one table each for templates, pictures and colours. Check runs the three
 * comparisons and joins their complaints. Families that matched nothing come here with no entries,
 * since CatalogueSource.Expand doesn't report a pattern that ends in "*". Sounds have no table and
 * aren't looked at.
 */
using Brindlemor.Engine.Bundles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;

namespace Brindlemor.Content.Catalogues;

/// <summary>
/// What the game expects in each catalogue. The numbers are the least and the most entries of a field: the ids of its models are counted
/// on from its first, and those of another field follow them. What isn't listed stands for one thing; the game names those that it misses.
/// </summary>
public static class HolderRules
{
    /// <summary>
    /// Field names must match those that CatalogueSource makes from "{land}" and the like; both
    /// take the word from Kinds.NameOf.
    /// </summary>
    private static readonly Dictionary<string, Rule[]> Templates = new()
    {
        ["Map"] =
        [
            new("undefined", 1, 100), new("water", 0, 100), new("ridges", 1, 255), new("ruins", 1, 10),
            new("coasts", 1, 8), new("capitalRoads", 10, 10), new("roads", 10, 10),
            .. Each(Kinds.Lands, "models", 1, 100), .. Each(Kinds.Lands, "neutralPlaceholder", 1, 1),
            .. Each(Kinds.Lands, "buildingPlaceholders", 1, 19), .. Each(Kinds.Lands, "buildingBasements", 1, 20),
            .. Each(Kinds.Lands, "subtiles0", 1, 20), .. Each(Kinds.Lands, "subtiles1", 1, 20),
            .. Each(Kinds.Lands, "subtiles2", 1, 20), .. Each(Kinds.Lands, "subtiles3", 1, 20),
        ],
        ["Units"] = [.. Each(Kinds.Soldiers, "mapModels", 1, 10), .. Each(Kinds.Soldiers, "tileModels", 1, 10)],
        ["Heroes"] = [.. Each(Kinds.Heroes, "mapModel", 1, 1), .. Each(Kinds.Heroes, "tileModel", 1, 1)],
        ["Buildings"] = [.. Each([TileBuildingId.NeutralCamp, .. Kinds.Buildings], "models", 10, 19)],
        ["WorldMap"] = [.. Each([.. Kinds.Lands, TileTypeId.Ridge], "basement", 1, 100), new("undefined.basement", 1, 50), new("water.basement", 1, 12)],
        ["MapObjects"] = [new("borderWall", 11, 11), new("borderTower", 8, 10), new("worldRouteWaypoint", 4, 4)],
    };

    /// <summary>
    /// Fields with int.MaxValue as the most only have to hold something.
    /// </summary>
    private static readonly Dictionary<string, Rule[]> Pictures = new()
    {
        ["Profile"] = [new("emblems", 1, int.MaxValue), new("avatars", 1, int.MaxValue)],
        ["UI"] =
        [
            new("wallIcons", 10, 10), new("roadIcons", 10, 10), new("landIcons", 9, 9), new("campIcons", 10, 10),
            new("seeOtherArmyDetailsIcons", 10, 10), new("seeArmyOnNeighborTilesIcons", 10, 10), new("worldIcons", 1, int.MaxValue),
            .. Each(Kinds.Heroes, "previewIcon", 1, 1), .. Each(Kinds.Heroes, "icon", 1, 1),
            .. Each(Kinds.Soldiers, "previewIcon", 1, 10), .. Each(Kinds.Soldiers, "icon", 1, 10), .. Each(Kinds.Soldiers, "armorIcon", 1, 10),
        ],
        ["Buildings"] = [.. Each(Kinds.Buildings, "previewImages", 10, 19)],
    };

    private static readonly Dictionary<string, Rule[]> Colours = new() { ["Map"] = [new("playerColors", 4, 4)] };

    /// <summary>
    /// Both bounds are inclusive; equal ones demand an exact number.
    /// </summary>
    private readonly record struct Rule(string Field, int Least, int Most);

    /// <summary>Names each field that is missing, too short or too long.</summary>
    public static IEnumerable<string> Check(Catalogue catalogue) =>
        Check(catalogue.Name, catalogue.Templates, Templates)
            .Concat(Check(catalogue.Name, catalogue.Pictures, Pictures))
            .Concat(Check(catalogue.Name, catalogue.Colours, Colours));

    private static IEnumerable<string> Check<T>(string holder, IReadOnlyDictionary<string, IReadOnlyList<T>> fields, Dictionary<string, Rule[]> allRules)
    {
        // A catalogue without rules, such as "Audio", gets an empty list, so its fields all fall
        // under the default below.
        var rules = allRules.GetValueOrDefault(holder, []);
        // Fields that no rule names must have exactly one entry, so a new field with several
        // entries needs a rule of its own.
        var others = fields.Keys.Except(rules.Select(rule => rule.Field)).Select(field => new Rule(field, 1, 1));
        foreach (var (field, least, most) in rules.Concat(others))
        {
            // The -1 tells an absent field from an empty one: "water" in "Map" may have 0 entries,
            // but leaving it out is still a problem. With 3 entries, "playerColors" gives "has 3
            // entries, but needs 4"; 9 building models give "needs 10 to 19".
            int count = fields.TryGetValue(field, out var entries) ? entries.Count : -1;
            if (count < 0) yield return $"\"{field}\" is missing";
            else if (count < least || count > most) yield return $"\"{field}\" has {count} entries, but needs {(least == most ? least : $"{least} to {most}")}";
        }
    }

    /// <summary>
    /// Makes one rule for each kind, with the name of the kind, a dot and the field, in the form of
    /// "water.basement".
    /// </summary>
    private static IEnumerable<Rule> Each<T>(IEnumerable<T> kinds, string field, int least, int most)
        where T : struct, Enum => kinds.Select(kind => new Rule($"{Kinds.NameOf(kind)}.{field}", least, most));
}
