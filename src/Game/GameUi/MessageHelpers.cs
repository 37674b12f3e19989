namespace Brindlemor.Game.GameUi;

public readonly record struct UnitLocalizedDescription(string? Name, string? Description);

/// <summary>What the screens call the things of the model, in the player's language.</summary>
public static partial class MessageHelpers
{
    private static readonly TextKeys[] Buildings = Keys(
        "game.", "", "_desc",
        "palace", "market", "barracks", "altar", "academy", "blacksmith", "farm", "mine", "sawmill", "storage", "embassy", "garrison", "watchtower");

    private static readonly TextKeys[] Camps = Keys(
        "game.tiles.", ".name", ".description",
        "rebels", "pasture", "nomad_camp", "barbarians_camp", "apostates", "mysterious_pirates",
        "castle_ruins", "fargot_henchmen", "ancient_tree", "cave_of_death");

    private static readonly TextKeys[] Tiles = Keys(
        "game.tiles.", ".name", ".description",
        "water", "farming_land", "forest", "jungle", "hills", "mountains", "swamp", "desert", "ridge");

    private static readonly TextKeys[] Units = Keys("units.", ".name", ".description", "warrior", "archer", "wizard", "spy", "cavalry", "bandit");

    private static readonly TextKeys[] Heroes = Keys(
        "heros.", ".name", ".description",
        "barbarian", "general", "assassin", "defender", "hunter", "engineer", "alchemist");

    private static readonly TextKeys[] RealmUpgrades =
    [
        new("upgrades.upgrade_wall_title", "game.wall_desc"),
        .. Keys(
            "upgrades.", "_name", "_desc",
            "see_other_army_details", "see_army_on_neighbor_tiles", "logistics", "pillager", "farming", "mining", "foresting", "engineering"),
    ];

    /// <param name="neutralBuildingLevel">Camps have a name for each level.</param>
    public static string GetLocalizedBuildingName(TileBuildingId buildingType, int neutralBuildingLevel) => buildingType switch
    {
        TileBuildingId.None => "",
        TileBuildingId.NeutralCamp => GetLocalizedNeutralCampName(neutralBuildingLevel),
        _ => KeysOf(buildingType).Name.Localized(),
    };

    public static string GetLocalizedBuildingDescription(TileBuildingId buildingType) =>
        buildingType == TileBuildingId.None ? "" : KeysOf(buildingType).Description.Localized();

    public static string GetLocalizedNeutralCampName(int level) => Find(Camps, level - 1).Name.Localized();

    public static string GetLocalizedNeutralCampDescription(int level) => Find(Camps, level - 1).Description.Localized();

    public static string GetLocalizedTileName(TileTypeId tileType) => KeysOf(tileType).Name.Localized();

    public static string GetLocalizedTileDescription(TileTypeId tileType) => KeysOf(tileType).Description.Localized();

    /// <summary>The hero's name for an army that has one, else its number.</summary>
    public static string GetLocalizedArmyName(UnitGroup unitGroup) =>
        unitGroup.Hero is { } hero ? GetHeroLocalizedDescription(hero.Type).Name ?? "" : "game.army_name".Localized().Fill(unitGroup.Id);

    public static UnitLocalizedDescription GetUnitLocalizedDescription(UnitTypeId unitType) => Describe(Find(Units, unitType - UnitTypeId.Warrior));

    public static UnitLocalizedDescription GetHeroLocalizedDescription(HeroTypeId heroType) => Describe(Find(Heroes, heroType - HeroTypeId.Barbarian));

    public static string GetLocalizedRealmUpgradeName(RealmUpgradeId upgrade) => Find(RealmUpgrades, (int)upgrade).Name.Localized();

    public static string GetLocalizedRealmUpgradeDescription(RealmUpgradeId upgrade) => Find(RealmUpgrades, (int)upgrade).Description.Localized();

    /// <summary>Says which building must be at which level first.</summary>
    public static string GetLocalizedUpgradeBuildingNeed(TileBuildingId upgrade, int targetLevel) =>
        "upgrades.upgrade_building".Localized().Fill(GetLocalizedBuildingName(upgrade, 0), targetLevel);

    private static TextKeys KeysOf(TileBuildingId buildingType) => Find(Buildings, buildingType - TileBuildingId.Palace) is { Name.Length: > 0 } keys
        ? keys
        : throw new ArgumentException($"A building of type {buildingType} has no text", nameof(buildingType));

    private static TextKeys KeysOf(TileTypeId tileType) => Find(Tiles, tileType - TileTypeId.Water) is { Name.Length: > 0 } keys
        ? keys
        : throw new ArgumentException($"A cell of type {tileType} has no text", nameof(tileType));

    private static UnitLocalizedDescription Describe(TextKeys keys) =>
        keys.Name.Length == 0 ? default : new(keys.Name.Localized(), keys.Description.Localized());

    private static TextKeys Find(TextKeys[] keys, int index) => (uint)index < keys.Length ? keys[index] : new("", "");

    private static TextKeys[] Keys(string prefix, string name, string description, params string[] things) =>
        [.. things.Select(thing => new TextKeys(prefix + thing + name, prefix + thing + description))];

    private readonly record struct TextKeys(string Name, string Description);
}
