/*
 * Ties the name of each game model to the code that builds its shape. The private lists each cover
 * one subject, and All joins them into one list. They rest on Family, Ranks and Person, which put
 * the names together and wrap the builders in delegates, so a shape is made only when a recipe's
 * Build is called. Names then searches All by text: a member is the family's own name, or that
 * name with an underscore and a whole number.
 */
using Brindlemor.Content.Models.Battle;
using Brindlemor.Content.Models.Borders;
using Brindlemor.Content.Models.Buildings;
using Brindlemor.Content.Models.Figures;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Marks;
using Brindlemor.Content.Models.Objects;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Content.Models.World;
using Brindlemor.GameCommon.Map;

namespace Brindlemor.Content.Models;

/// <summary>
/// Every model of the game. What the game takes by level or variant is a family: models with the same name and a number, as
/// "building_farm_1" to "building_farm_10".
/// </summary>
public static class ModelLibrary
{
    /// <summary>
    /// The spreads run the lists once, here, so Names reads finished records. What the lists read
    /// as they run, such as Lands.All and BuildingKind.All, has to be ready by then.
    /// </summary>
    public static IReadOnlyList<ModelRecipe> All { get; } =
        [.. Ground(), .. Patches(), .. Walled(), .. Housed(), .. People(), .. Things(), .. Marked(), .. Worldwide(), .. Fought()];

    /// <summary>The names of a family by their numbers; a model without a number is a family of its own.</summary>
    public static IReadOnlyList<string> Names(string family) =>
        [.. All.Select(model => model.Name)
            .Where(name => name == family || name.StartsWith(family + "_", StringComparison.Ordinal) && int.TryParse(name.AsSpan(family.Length + 1), out _))];

    /// <summary>
    /// Numbers begin at 1 but the land builders count from 0, hence i - 1: grounds 1 to 3 are
    /// variants 0 to 2. Of the coasts, only number 4 has rocks. Land.Ground is written out, since
    /// plain Ground would mean this method.
    /// </summary>
    private static IEnumerable<ModelRecipe> Ground() =>
    [
        new("water", Coast.Sea), new("ground_capital", Land.Ground.Capital), new("ground_ridge", () => Land.Ground.Cell(Lands.Ridge, 0)),
        .. Family("ground_undefined", 1, i => Land.Ground.Of(Lands.Undefined, i)), .. Family("ground_water", 1, WorldCells.Water),
        .. Family("coast", 4, i => i < 4 ? Coast.Of(i) : Coast.WithRocks(i)), .. Family("ridge", RidgeShapes.All.Count, Ridges.Of),
        .. Family("ruin", [Ruins.Temple, Ruins.Tower, Ruins.House]), .. Family("road", 10, level => Roads.Set(level, false)),
        .. Family("road_capital", 10, level => Roads.Set(level, true)),
        .. Lands.All.SelectMany(land => (IEnumerable<ModelRecipe>)
        [
            .. Family($"ground_{land.Name}", 3, i => Land.Ground.Cell(land, i - 1)),
            .. Family($"foundation_{land.Name}", 2, i => Land.Ground.Foundation(land, i - 1)),
            .. Family($"plot_{land.Name}", 2, i => Land.Ground.Plot(land, i - 1)), new($"wild_{land.Name}", land.Wild),
        ]),
    ];

    /// <summary>Each in its four groups: wild, then in ever more use.</summary>
    private static IEnumerable<ModelRecipe> Patches() => Lands.All.SelectMany(land => (IEnumerable<ModelRecipe>)
        [.. Family($"patch_{land.Name}_0", land.WildPatches), .. land.UsedPatches.SelectMany((patch, i) => Family($"patch_{land.Name}_{i + 1}", [patch]))]);

    /// <summary>
    /// Walls run from wall_0 to wall_10, towers from tower_3 to tower_10. Names("wall") passes over
    /// wall_capture, as no number follows its underscore.
    /// </summary>
    private static IEnumerable<ModelRecipe> Walled() =>
        [.. Family("wall", 11, Walls.Of, 0), .. Family("tower", 8, Walls.Tower, 3), new("wall_capture", Walls.Capture), new("wall_scaffold", Walls.Scaffold)];

    private static IEnumerable<ModelRecipe> Housed() => BuildingKind.All.SelectMany(kind => Family($"building_{kind.Name}", 10, kind.Of));

    /// <summary>A "figure" stands for an army on the map, a "soldier" is one man in the near view.</summary>
    private static IEnumerable<ModelRecipe> People() =>
    [
        .. Ranks("warrior", Soldiers.Warrior), .. Ranks("archer", Soldiers.Archer), .. Ranks("wizard", Soldiers.Wizard), .. Ranks("cavalry", Soldiers.Cavalry),
        .. Person("spy_1", Soldiers.Spy), .. Person("bandit_1", Soldiers.Bandit), .. Person("barbarian", Heroes.Barbarian),
        .. Person("general", Heroes.General), .. Person("assassin", Heroes.Assassin),
        .. Person("defender", Heroes.Defender), .. Person("hunter", Heroes.Hunter), .. Person("engineer", Heroes.Engineer),
        .. Person("alchemist", Heroes.Alchemist),
    ];

    private static IEnumerable<ModelRecipe> Things() =>
    [
        new("tent_warrior", Tents.Warrior), new("tent_archer", Tents.Archer), new("tent_wizard", Tents.Wizard), new("tent_cavalry", Tents.Cavalry),
        new("scaffold_building", Works.Scaffold), new("scaffold_road", Works.Road), new("demolition", Dust.Demolition),
        new("resource_box", ResourceBox.Of), new("bonus_chest", Chest.Closed), new("map_sign", Signs.Map), new("garrison_board", Signs.Garrison),
    ];

    /// <summary>
    /// Build takes no argument, so lambdas fix the flags. mark_mounted and mark_hero share one
    /// ring: a change to Frames.Army(true) shows in both.
    /// </summary>
    private static IEnumerable<ModelRecipe> Marked() =>
    [
        new("mark_cell", Frames.Cell), new("mark_foot", () => Frames.Army(false)), new("mark_mounted", () => Frames.Army(true)),
        new("mark_hero", () => Frames.Army(true)),
        new("route_node", () => Frames.RouteStone(true)), new("route_stone", () => Frames.RouteStone(false)), new("realm_place", Frames.RealmPlace),
        new("move_point", Frames.MovePoint),
        new("range_outer", () => Frames.RangeEdge(true)), new("range_inner", () => Frames.RangeEdge(false)),
        new("mist", Drift.Mist), new("leaf", Drift.Leaf), new("dust_battle", Dust.Battle), new("dust_foot", () => Dust.Army(false)),
        new("dust_mounted", () => Dust.Army(true)),
    ];

    /// <summary>
    /// Ridge and Undefined are appended to get world cells too. Lands are given variants 0 to 2,
    /// but WorldCells.Water gets the number itself, and routes are numbered 0 to 3.
    /// </summary>
    private static IEnumerable<ModelRecipe> Worldwide() =>
    [
        .. Lands.All.Append(Lands.Ridge).Append(Lands.Undefined).SelectMany(land => Family($"world_{land.Name}", 3, i => WorldCells.Of(land, i - 1))),
        .. Family("world_water", 3, WorldCells.Water),
        new("world_capital", WorldCells.Capital), new("world_camp", WorldCells.Camp), new("world_border", WorldCells.Border),
        .. Family("world_route", 4, WorldMarks.Route, 0),
        new("world_mark", WorldMarks.Selection), new("world_sign", WorldMarks.Sign), new("world_chest", WorldMarks.Treasure),
        new("world_army", WorldMarks.Army), new("world_hero", WorldMarks.Hero),
    ];

    /// <summary>
    /// The tone "#3FA7D6" is written out for both battle_own and battle_strike_own; change them
    /// together, or plate and strike will differ.
    /// </summary>
    private static IEnumerable<ModelRecipe> Fought() =>
    [
        new("battle_field", Battlefield.Meadow), new("battle_wall", Battlefield.Wall), new("battle_wall_far", () => Battlefield.Fallen(true)),
        new("battle_wall_near", () => Battlefield.Fallen(false)),
        new("battle_own", () => BattleEffects.Plate("#3FA7D6")), new("battle_enemy", () => BattleEffects.Plate(Palette.Red)),
        new("battle_arrow", BattleEffects.Arrow), new("battle_fireball", BattleEffects.Fireball),
        new("battle_strike_wall", () => BattleEffects.Strike(Palette.StoneLight, Palette.Stone, Palette.GoldLight, 0.5f)),
        new("battle_strike_own", () => BattleEffects.Strike(Palette.Cream, "#3FA7D6", Palette.GoldLight, 0.4f)),
        new("battle_strike_enemy", () => BattleEffects.Strike(Palette.GoldLight, Palette.Ember, Palette.Red, 0.4f)),
    ];

    /// <summary>
    /// The last number is first + count - 1: eight towers from 3 end at 10. The number goes into
    /// the name and, when the model is built, to the builder.
    /// </summary>
    private static IEnumerable<ModelRecipe> Family(string name, int count, Func<int, Shape> build, int first = 1) =>
        Enumerable.Range(first, count).Select(number => new ModelRecipe($"{name}_{number}", () => build(number)));

    /// <summary>
    /// The list counts from 0 and the names from 1, hence number - 1: ruin_1 is builds[0], the
    /// temple.
    /// </summary>
    private static IEnumerable<ModelRecipe> Family(string name, IReadOnlyList<Func<Shape>> builds) =>
        Family(name, builds.Count, number => builds[number - 1]());

    /// <summary>
    /// A rank gives twenty recipes, ten for the map and ten for the near view. Each calls person
    /// for itself when it is built.
    /// </summary>
    private static IEnumerable<ModelRecipe> Ranks(string name, Func<int, Figure> person) =>
        [.. Family($"figure_{name}", 10, level => person(level).ForMap()), .. Family($"soldier_{name}", 10, level => person(level).ForCloseUp())];

    /// <summary>
    /// No number is added, so a name brings its own: "spy_1" becomes figure_spy_1, found under
    /// figure_spy, while figure_barbarian is found only by its full name.
    /// </summary>
    private static IEnumerable<ModelRecipe> Person(string name, Func<Figure> person) =>
        [new($"figure_{name}", () => person().ForMap()), new($"soldier_{name}", () => person().ForCloseUp())];
}
