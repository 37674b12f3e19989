using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models;

/// <summary>
/// Every model of the game. What the game takes by level or variant is a family: models with the same name and a number, as
/// "building_farm_1" to "building_farm_10".
/// </summary>
public static class ModelLibrary
{
    private static readonly string[]
        Lands = ["farming_land", "forest", "jungle", "hills", "mountains", "swamp", "desert"],
        Buildings = ["neutral_camp", "palace", "market", "barracks", "altar", "blacksmith", "farm", "mine", "sawmill", "storage", "embassy", "garrison", "watchtower"],
        Soldiers = ["warrior", "archer", "wizard", "spy", "cavalry", "bandit"],
        Heroes = ["barbarian", "general", "assassin", "defender", "hunter", "engineer", "alchemist"];

    public static IReadOnlyList<ModelRecipe> All { get; } = [.. Land(), .. Borders(), .. People(), .. Things(), .. World(), .. Battle()];

    /// <summary>The names of a family by their numbers; a model without a number is a family of its own.</summary>
    public static IReadOnlyList<string> Names(string family) =>
        [.. All.Select(model => model.Name).Where(name => name == family || name.StartsWith(family + "_", StringComparison.Ordinal) && int.TryParse(name.AsSpan(family.Length + 1), out _))];

    private static IEnumerable<ModelRecipe> Land() =>
    [
        .. One("ground_capital"), .. One("ground_ridge"), .. Many("ground_undefined", 1), .. One("water"), .. Many("coast", 4), .. Many("ruin", 3), .. Many("ridge", 10),
        .. Many("road", 10), .. Many("road_capital", 10),
        .. Lands.SelectMany(land => (IEnumerable<ModelRecipe>)
        [
            .. Many($"ground_{land}", 3), .. One($"wild_{land}"), .. Many($"plot_{land}", 2), .. Many($"foundation_{land}", 2),
            .. Many($"patch_{land}_0", land == "farming_land" ? 11 : 5), .. Many($"patch_{land}_1", 1), .. Many($"patch_{land}_2", 1), .. Many($"patch_{land}_3", 1),
        ]),
    ];

    private static IEnumerable<ModelRecipe> Borders() => [.. Many("wall", 11, 0), .. Many("tower", 8, 3), .. One("wall_capture"), .. One("wall_scaffold")];

    private static IEnumerable<ModelRecipe> People() =>
    [
        .. Soldiers.SelectMany(kind => Many($"figure_{kind}", 10).Concat(Many($"soldier_{kind}", 10))), .. Heroes.SelectMany(kind => One($"figure_{kind}").Concat(One($"soldier_{kind}"))),
    ];

    private static IEnumerable<ModelRecipe> Things() =>
    [
        .. Buildings.SelectMany(kind => Many($"building_{kind}", 10)),
        .. Each(
            "tent_warrior", "tent_archer", "tent_wizard", "tent_cavalry", "scaffold_building", "scaffold_road", "demolition", "resource_box", "garrison_board", "map_sign", "bonus_chest",
            "mark_cell", "mark_foot", "mark_mounted", "mark_hero", "route_node", "route_stone", "realm_place", "move_point", "range_inner", "range_outer",
            "dust_battle", "dust_foot", "dust_mounted"),
    ];

    private static IEnumerable<ModelRecipe> World() =>
    [
        .. Lands.Concat(["water", "ridge", "undefined"]).SelectMany(land => Many($"world_{land}", 3)), .. Many("world_route", 4),
        .. Each("world_capital", "world_camp", "world_sign", "world_chest", "world_mark", "world_border", "world_army", "world_hero"),
    ];

    private static IEnumerable<ModelRecipe> Battle() =>
        Each("battle_own", "battle_enemy", "battle_arrow", "battle_fireball", "battle_strike_wall", "battle_strike_own", "battle_strike_enemy");

    private static IEnumerable<ModelRecipe> One(string name) => [new(name, () => new Shape().Box(Palette.Wood, 0, 0, 0, 0.2f, 0.2f, 0.2f))];

    private static IEnumerable<ModelRecipe> Each(params string[] names) => names.SelectMany(One);

    private static IEnumerable<ModelRecipe> Many(string family, int count, int first = 1) => Enumerable.Range(first, count).SelectMany(number => One($"{family}_{number}"));
}
