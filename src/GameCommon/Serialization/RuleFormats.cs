/*
 * Maps the JSON of a world's rules to objects, through one table of member names and value kinds
 * for each record. Rules is the root: reading it goes down into users, ratings, market and workers
 * here, and into BuildingRuleFormats and ArmyRuleFormats for the rest, while GlobalRules stands
 * outside that tree. Static fields are set from top to bottom, so a format must stand above the
 * one that names it. If UserXp were moved below Users, Users would be handed null.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>The rules of a world, of which the tables for buildings and armies stand apart.</summary>
public static class RuleFormats
{
    /// <summary>
    /// A plain Formula is one set of a, b and c, while Formula.By holds one set for each key of the
    /// enumeration. So levelXp is a single formula, and unitKillXp has one for each unit type.
    /// </summary>
    public static readonly RecordFormat<UserXpEstimations> UserXp = new()
    {
        { "captureTileXp", Int },
        { "realmUpgradeXp", Formula },
        { "unitKillXp", Formula.By<UnitTypeId>() },
        { "unitUpgradeXp", Formula.By<UnitTypeId>() },
        { "unitCreateXp", Formula.By<UnitTypeId>() },
        { "buildingUpgradeXp", Formula.By<TileBuildingId>() },
        { "levelXp", Formula },
        { "battleWinXp", Formula },
        { "battleLostXp", Formula },
    };

    public static readonly RecordFormat<UserShieldEstimations> Shield = new()
    {
        { "firstLoginTime", Int },
        { "resetTime", Int },
    };

    /// <summary>
    /// A start building whose name can't be read becomes None.
    /// </summary>
    public static readonly RecordFormat<UserEstimations> Users = new()
    {
        { "startResources", Resources },
        { "fbLoginResources", Resources },
        { "startBuildings", NameOr(TileBuildingId.None).Array() },
        { "xpEstimations", UserXp },
        { "realmSizeEstimations", Formula },
        { "shieldSettings", Shield },
    };

    /// <summary>
    /// The shapes differ from those in UserXp: realmUpgradeRating has a formula for each realm
    /// upgrade, where realmUpgradeXp has a single one for them all.
    /// </summary>
    public static readonly RecordFormat<RatingEstimations> Ratings = new()
    {
        { "captureTileRating", Int },
        { "createHeroRating", Int },
        { "roadUpgradeRating", Formula },
        { "realmUpgradeRating", Formula.By<RealmUpgradeId>() },
        { "unitCreateRating", Formula.By<UnitTypeId>() },
        { "unitUpgradeRating", Formula.By<UnitTypeId>() },
        { "buildingUpgradeRating", Formula.By<TileBuildingId>() },
    };

    public static readonly RecordFormat<MarketResourceExchangeRate> ExchangeRate = new()
    {
        { "value1", Int },
        { "value2", Int },
    };

    /// <summary>
    /// Together with Market this makes a table in two steps: the first resource picks an entry of
    /// "resources", the second picks the rate inside its "tradeValues".
    /// </summary>
    public static readonly RecordFormat<MarketResourceEstimations> ExchangeRates = new()
    {
        { "tradeValues", ExchangeRate.By<ResourceTypeId>() },
    };

    public static readonly RecordFormat<MarketEstimations> Market = new()
    {
        { "resources", ExchangeRates.By<ResourceTypeId>() },
        { "resetOffersPrice", Price },
    };

    /// <summary>
    /// The fallbacks matter here: an unreadable type becomes Worker, and enabled falls back to
    /// true, so a worker is switched off only by data that says so.
    /// </summary>
    public static readonly RecordFormat<InternalStoreWorkerInfo> Worker = new()
    {
        { "id", Text },
        { "type", NameOr(MarketWorkerTypeId.Worker) },
        { "price", Resources },
        { "salePrice", Resources },
        { "time", Int },
        { "enabled", FlagOr(true) },
    };

    public static readonly RecordFormat<InternalStoreWorkerEstimations> Workers = new()
    {
        { "workers", Worker.List() },
    };

    /// <summary>
    /// Naming the formats of another class here runs that class's static initializers first. Those
    /// must not use a format of this class in turn, since it could still be null at that moment.
    /// </summary>
    public static readonly RecordFormat<GameRulesData> Rules = new()
    {
        { "userEstimations", Users },
        { "ratingEstimations", Ratings },
        { "tileEstimations", BuildingRuleFormats.Tiles },
        { "buildingEstimations", BuildingRuleFormats.Buildings },
        { "roadEstimations", BuildingRuleFormats.Roads },
        { "realmUpgradeEstimations", BuildingRuleFormats.RealmUpgrades },
        { "marketEstimations", Market },
        { "internalStoreEstimations", Workers },
        { "unitEstimations", ArmyRuleFormats.Units },
        { "heroEstimations", ArmyRuleFormats.Heroes },
        { "battleEstimations", ArmyRuleFormats.Battles },
    };

    /// <summary>What the main server fixes for all worlds.</summary>
    public static readonly RecordFormat<GlobalGameRulesData> GlobalRules = new()
    {
        { "fbLoginBonus", Resources },
    };
}
