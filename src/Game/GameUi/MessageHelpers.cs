/*
 * Turns ids of buildings, cells, units, heroes and realm upgrades, and the levels of camps, into
 * localized texts. Static tables hold a pair of text keys for each kind, made from the enum
 * member's own name, so renaming a member changes the keys that it looks for. The public methods
 * find the pair and localize it anew at each call. Buildings and cells without an entry throw;
 * camps, units, heroes and upgrades fall back to Nothing.
 */
using System.Text.Json;

namespace Brindlemor.Game.GameUi;

/// <summary>
/// Both parts are null for a type without an entry, because Describe then returns default.
/// GetLocalizedArmyName turns such a null name into an empty text.
/// </summary>
public readonly record struct UnitLocalizedDescription(string? Name, string? Description);

/// <summary>What the screens call the things of the model, in the player's language.</summary>
public static partial class MessageHelpers
{
    private static readonly TextKeys Nothing = new("", "");

    /// <summary>
    /// The order is the rule here: level 1 is the first entry, "rebels", and level 10 the last,
    /// "cave_of_death". An entry put in between would rename the camps of all levels after it.
    /// </summary>
    private static readonly TextKeys[] Camps =
    [
        Key("rebels"), Key("pasture"), Key("nomad_camp"), Key("barbarians_camp"), Key("apostates"), Key("mysterious_pirates"),
        Key("castle_ruins"), Key("fargot_henchmen"), Key("ancient_tree"), Key("cave_of_death"),
    ];

    /// <summary>
    /// Palace becomes "game.palace" and "game.palace_desc": the empty third argument leaves the
    /// name without an ending.
    /// </summary>
    private static readonly Dictionary<TileBuildingId, TextKeys> Buildings = Keys(TileBuildingId.Palace, "game.", "", "_desc");
    private static readonly Dictionary<TileTypeId, TextKeys> Tiles = Keys(TileTypeId.Water, "game.tiles.", ".name", ".description");
    private static readonly Dictionary<UnitTypeId, TextKeys> Units = Keys(UnitTypeId.Warrior, "units.", ".name", ".description");
    private static readonly Dictionary<HeroTypeId, TextKeys> Heroes = Keys(HeroTypeId.Barbarian, "heros.", ".name", ".description");

    /// <summary>
    /// The generated table is copied so that one entry can be replaced. By the pattern Walls would
    /// look for "upgrades.walls_name" and "upgrades.walls_desc"; it uses these two keys instead.
    /// </summary>
    private static readonly Dictionary<RealmUpgradeId, TextKeys> RealmUpgrades = new(Keys(RealmUpgradeId.SeeOtherArmyDetails, "upgrades.", "_name", "_desc"))
    {
        [RealmUpgradeId.Walls] = new("upgrades.upgrade_wall_title", "game.wall_desc"),
    };

    /// <param name="neutralBuildingLevel">Camps have a name for each level.</param>
    public static string GetLocalizedBuildingName(TileBuildingId buildingType, int neutralBuildingLevel) => buildingType switch
    {
        TileBuildingId.None => "",
        TileBuildingId.NeutralCamp => GetLocalizedNeutralCampName(neutralBuildingLevel),
        _ => KeysOf(buildingType).Name.Localized(),
    };

    public static string GetLocalizedBuildingDescription(TileBuildingId buildingType) =>
        buildingType == TileBuildingId.None ? "" : KeysOf(buildingType).Description.Localized();

    /// <summary>
    /// Levels count from 1 and the array from 0. Level 0 asks for index -1 and level 11 for index
    /// 10; both give null and so Nothing, not an exception.
    /// </summary>
    public static string GetLocalizedNeutralCampName(int level) => (Camps.ElementAtOrDefault(level - 1) ?? Nothing).Name.Localized();

    public static string GetLocalizedNeutralCampDescription(int level) => (Camps.ElementAtOrDefault(level - 1) ?? Nothing).Description.Localized();

    public static string GetLocalizedTileName(TileTypeId tileType) => KeysOf(tileType).Name.Localized();

    public static string GetLocalizedTileDescription(TileTypeId tileType) => KeysOf(tileType).Description.Localized();

    /// <summary>The hero's name for an army that has one, else its number.</summary>
    public static string GetLocalizedArmyName(UnitGroup unitGroup) =>
        unitGroup.Hero is { } hero ? GetHeroLocalizedDescription(hero.Type).Name ?? "" : "game.army_name".Localized().Fill(unitGroup.Id);

    public static UnitLocalizedDescription GetUnitLocalizedDescription(UnitTypeId unitType) => Describe(Units.GetValueOrDefault(unitType, Nothing));

    public static UnitLocalizedDescription GetHeroLocalizedDescription(HeroTypeId heroType) => Describe(Heroes.GetValueOrDefault(heroType, Nothing));

    public static string GetLocalizedRealmUpgradeName(RealmUpgradeId upgrade) => RealmUpgrades.GetValueOrDefault(upgrade, Nothing).Name.Localized();

    public static string GetLocalizedRealmUpgradeDescription(RealmUpgradeId upgrade) =>
        RealmUpgrades.GetValueOrDefault(upgrade, Nothing).Description.Localized();

    /// <summary>Says which building must be at which level first.</summary>
    public static string GetLocalizedUpgradeBuildingNeed(TileBuildingId upgrade, int targetLevel) =>
        "upgrades.upgrade_building".Localized().Fill(GetLocalizedBuildingName(upgrade, 0), targetLevel);

    /// <summary>
    /// TextKeys is a class, so an id that isn't in the table gives null and ends in the exception.
    /// None has to be sorted out before, as both building methods do.
    /// </summary>
    private static TextKeys KeysOf(TileBuildingId buildingType) =>
        Buildings.GetValueOrDefault(buildingType) ?? throw new ArgumentException($"A building of type {buildingType} has no text", nameof(buildingType));

    private static TextKeys KeysOf(TileTypeId tileType) =>
        Tiles.GetValueOrDefault(tileType) ?? throw new ArgumentException($"A cell of type {tileType} has no text", nameof(tileType));

    /// <summary>
    /// Nothing marks a missing entry, and records compare by value, so any pair of two empty keys
    /// counts as missing too.
    /// </summary>
    private static UnitLocalizedDescription Describe(TextKeys keys) => keys == Nothing ? default : new(keys.Name.Localized(), keys.Description.Localized());

    /// <summary>Of all kinds from this one on: "see_other_army_details" with this around it.</summary>
    private static Dictionary<T, TextKeys> Keys<T>(T first, string prefix, string name, string description)
        where T : struct, Enum => Kinds.From(first).ToDictionary(
            kind => kind, kind => Key(JsonNamingPolicy.SnakeCaseLower.ConvertName(kind.ToString()), prefix, name, description));

    /// <summary>
    /// The defaults suit the camps: Key("rebels") gives "game.tiles.rebels.name" and
    /// "game.tiles.rebels.description".
    /// </summary>
    private static TextKeys Key(string thing, string prefix = "game.tiles.", string name = ".name", string description = ".description") =>
        new(prefix + thing + name, prefix + thing + description);

    private sealed record TextKeys(string Name, string Description);
}
