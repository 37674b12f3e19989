/*
 * Builds the formats for the unit, hero and battle rule tables from the inside out: level rows and
 * offers first, then types, then the tables that hold them. Static initializers run in the order
 * of the text, so a format moved below one that uses it would still be null there. Tables by type
 * go through By with an enumeration, and per-level data goes through Rows.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The rules for units, heroes and battles.</summary>
public static class ArmyRuleFormats
{
    public static readonly RecordFormat<UnitLevelEstimations> UnitLevel = new(Costs)
    {
        { "stats", Int.By<BattleStatId>() },
        { "minBlacksmithLevel", Int },
    };

    /// <summary>
    /// UnitUpgradeEstimations adds nothing to UpgradeCosts, so the shared Costs part is all it
    /// needs.
    /// </summary>
    public static readonly RecordFormat<UnitUpgradeEstimations> UnitUpgrade = new(Costs);

    public static readonly RecordFormat<RequiredBuildingData> RequiredBuilding = new()
    {
        { "type", NameOr(TileBuildingId.None) },
        { "level", Int },
    };

    /// <summary>
    /// Order matters in the level rows: LevelTables.AtLevel takes the row for level 3 from index 2.
    /// </summary>
    public static readonly RecordFormat<UnitTypeEstimations> UnitType = new()
    {
        { "levelEstimations", UnitLevel.Rows() },
        { "upgradeEstimations", UnitUpgrade.Rows() },
        { "moveSpeedMultiplier", Int },
        { "requiredBuildings", RequiredBuilding.List() },
        { "enabledForPlayer", FlagOr(true) },
        { "limit", Int },
    };

    public static readonly RecordFormat<UnitEstimations> Units = new()
    {
        { "typeEstimations", UnitType.By<UnitTypeId>() },
        { "dismissMultiplier", Float },
        { "cancelMultiplier", Float },
        { "basicMoveSpeed", Int },
    };

    /// <summary>
    /// A hero type holds a formula per battle statistic, not a number: with A = 1, B = 2 and C = 3,
    /// CalculateSqrEstim gives 3 + 4 * (2 + 4 * 1) = 27 for x = 4.
    /// </summary>
    public static readonly RecordFormat<HeroTypeEstimations> HeroType = new()
    {
        { "statEstimations", Formula.By<BattleStatId>() },
        { "moveSpeedMultiplier", Int },
        { "captureTime", Int },
        { "limit", Int },
    };

    /// <summary>
    /// Unlike a hero type, an offer has a fixed level and plain numbers as statistics.
    /// </summary>
    public static readonly RecordFormat<HeroCatalogItem> HeroOffer = new()
    {
        { "id", Int },
        { "enabled", FlagOr(true) },
        { "level", IntOr(1) },
        { "stats", Int.By<BattleStatId>() },
        { "type", NameOr(HeroTypeId.Undefined) },
        { "price", Price },
        { "createTime", Int },
        { "minAltarLevel", Int },
    };

    public static readonly RecordFormat<HeroXpEstimations> HeroXp = new()
    {
        { "captureTileXp", Int },
        { "levelXp", Formula },
        { "battleXp", Formula },
    };

    public static readonly RecordFormat<HeroEstimations> Heroes = new()
    {
        { "typeEstimations", HeroType.By<HeroTypeId>() },
        { "catalogEstimations", HeroOffer.List() },
        { "xpEstimations", HeroXp },
        { "dismissMultiplier", Float },
        { "cancelMultiplier", Float },
        { "basicMoveSpeed", Int },
    };

    public static readonly RecordFormat<BattleEstimations> Battles = new()
    {
        { "xpA", Float },
        { "xpC", Float },
        { "quilcoinsA", Float },
        { "quilcoinsC", Float },
        { "resourceN", Float },
        { "destroyResourceN", Float },
        { "destroyAllResourceN", Float },
        { "quilniteProbability", Float.Array() },
    };
}
