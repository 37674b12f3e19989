using Brindlemor.Engine.Bundles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;

namespace Brindlemor.Content.Catalogues;

/// <summary>
/// What the game expects in each catalogue. The numbers are the least and the most entries of a field: the ids of its models are counted
/// on from its first, and those of another field follow them.
/// </summary>
public static class HolderRules
{
    private static readonly Dictionary<string, Rule[]> Templates = new()
    {
        ["Map"] =
        [
            .. One("tileCollider", "worldTileCollider", "stronghold.models", "ridgeBasement"),
            new("undefined", 1, 100), new("water", 0, 100), new("ridges", 1, 255), new("ruins", 1, 10), new("coasts", 1, 8), new("capitalRoads", 10, 10), new("roads", 10, 10),
            .. Each(Kinds.Lands, "models", 1, 100), .. Each(Kinds.Lands, "neutralPlaceholder", 1, 1),
            .. Each(Kinds.Lands, "buildingPlaceholders", 1, 19), .. Each(Kinds.Lands, "buildingBasements", 1, 20),
            .. Each(Kinds.Lands, "subtiles0", 1, 20), .. Each(Kinds.Lands, "subtiles1", 1, 20), .. Each(Kinds.Lands, "subtiles2", 1, 20), .. Each(Kinds.Lands, "subtiles3", 1, 20),
        ],
        ["Units"] =
        [
            .. Each(Kinds.Soldiers, "mapModels", 1, 10), .. Each(Kinds.Soldiers, "tileModels", 1, 10),
            .. One("worldUnit", "autoBattleFriendlyGroup", "autoBattleEnemyGroup"),
        ],
        ["Heroes"] = [.. Each(Kinds.Heroes, "mapModel", 1, 1), .. Each(Kinds.Heroes, "tileModel", 1, 1), .. One("worldHero")],
        ["Buildings"] = [.. Each([TileBuildingId.NeutralCamp, .. Kinds.Buildings], "models", 10, 19)],
        ["WorldMap"] =
        [
            .. Each([.. Kinds.Lands, TileTypeId.Ridge], "basement", 1, 100), new("undefined.basement", 1, 50), new("water.basement", 1, 12),
            .. One("capital", "neutralCamp", "mapSign", "bonusChest"),
        ],
        ["Effects"] = One(
            "water", "wallDamage", "friendlyUnitExplosion", "enemyUnitExplosion", "arrow", "fireball",
            "battleGround", "battleWall", "battleWallTop", "battleWallBottom", "mapMist", "mapLeaves", "battleFog", "mapWarriorDust", "mapCavalryDust",
            "unitKnightSelectionMark", "unitWarriorSelectionMark", "heroSelectionMark", "tileSelectionMark", "worldTileSelectionMark"),
        ["MapObjects"] =
        [
            .. One(
                "scaffoldings", "mapSign", "destroyBuildingScaffoldings", "roadScaffoldings", "storage", "garrisonFrame", "bonusChest",
                "worldMapBorder", "buildingWall", "wallsScaffolding", "routeBig", "routeSmall", "realmSelectTileHighlight", "moveInstantlyPointModel",
                "realmDamageRangeIntermediateSelection", "realmDamageRangeFinalSelection"),
            new("borderWall", 11, 11), new("borderTower", 8, 10), new("worldRouteWaypoint", 4, 4),
            .. Kinds.Tents.Select(unit => new Rule(Kinds.NameOf(unit) + "Tent", 1, 1)),
        ],
    };

    private static readonly Dictionary<string, Rule[]> Pictures = new()
    {
        ["Profile"] = [new("emblems", 1, int.MaxValue), new("avatars", 1, int.MaxValue), .. One("banditsAvatar")],
        ["UI"] =
        [
            new("wallIcons", 10, 10), new("roadIcons", 10, 10), new("landIcons", 9, 9), new("campIcons", 10, 10), .. One("chestIcon"), new("seeOtherArmyDetailsIcons", 10, 10), new("seeArmyOnNeighborTilesIcons", 10, 10), new("worldIcons", 1, int.MaxValue),
            .. One(
                "wallMultiplayerIcon", "seeOtherArmyDetailsMultiplayerIcon", "seeArmyOnNeighborTilesMultiplayerIcon",
                "attackRange", "attackStrength", "defenseStrength", "health", "mapSpeed", "xpIcon", "ratingIcon"),
            .. Each(Kinds.Heroes, "previewIcon", 1, 1), .. Each(Kinds.Heroes, "icon", 1, 1),
            .. Each(Kinds.Soldiers, "previewIcon", 1, 10), .. Each(Kinds.Soldiers, "icon", 1, 10), .. Each(Kinds.Soldiers, "armorIcon", 1, 10),
            .. One([.. Kinds.Resources.Select(Kinds.NameOf)]),
        ],
        ["Buildings"] = [.. Each(Kinds.Buildings, "previewImages", 10, 19)],
    };

    private static readonly Dictionary<string, Rule[]> Colours = new()
    {
        ["Map"] = [new("playerColors", 4, 4)],
        ["MapObjects"] = One(
            "playerColor", "allyColor", "neutralColor", "enemyColor", "enemyCampColor", "waypointDefault", "waypointDefaultPreview", "waypointHighlight", "waypointWarning",
            "waypointDefaultTransparent", "realmSelectInnerCircle", "realmSelectOuterCircle", "realmSelectWarning"),
    };

    private readonly record struct Rule(string Field, int Least, int Most);

    /// <summary>Names each field that is missing, unknown, too short or too long.</summary>
    public static IEnumerable<string> Check(Catalogue catalogue) =>
        Check(catalogue.Name, catalogue.Templates, Templates).Concat(Check(catalogue.Name, catalogue.Pictures, Pictures)).Concat(Check(catalogue.Name, catalogue.Colours, Colours));

    private static IEnumerable<string> Check<T>(string holder, IReadOnlyDictionary<string, IReadOnlyList<T>> fields, Dictionary<string, Rule[]> allRules)
    {
        var rules = allRules.GetValueOrDefault(holder, []);
        foreach (var (field, least, most) in rules)
        {
            int count = fields.TryGetValue(field, out var entries) ? entries.Count : -1;
            if (count < 0) yield return $"\"{field}\" is missing";
            else if (count < least || count > most) yield return $"\"{field}\" has {count} entries, but needs {(least == most ? least : $"{least} to {most}")}";
        }
        foreach (var field in fields.Keys.Except(rules.Select(rule => rule.Field))) yield return $"\"{field}\" is nothing that the game asks for";
    }

    private static Rule[] One(params string[] fields) => [.. fields.Select(field => new Rule(field, 1, 1))];

    private static IEnumerable<Rule> Each<T>(IEnumerable<T> kinds, string field, int least, int most)
        where T : struct, Enum => kinds.Select(kind => new Rule($"{Kinds.NameOf(kind)}.{field}", least, most));
}
