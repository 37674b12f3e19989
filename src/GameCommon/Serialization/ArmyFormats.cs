/*
 * Describes army and hero records as static RecordFormat tables, in which each entry is an Add
 * call that pairs a JSON name with the format of its value. Units ties Group and Hero together
 * into the whole army model. Initializers run from top to bottom, so Group and Hero must stay
 * above it.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Armies, heroes and their battles.</summary>
public static class ArmyFormats
{
    public static readonly RecordFormat<UnitGroupData> Group = new(Replicated)
    {
        { "userId", Int },
        { "position", Cell },
        { "status", NameOr(UnitStatusId.Idle) },
        { "level", Int },
        { "units", JsonKinds.Units },
    };

    public static readonly RecordFormat<HeroInfoData> Hero = new(Replicated)
    {
        { "groupId", Int },
        { "catalogId", Int },
        { "level", Level },
        { "stats", Int.By<BattleStatId>() },
        { "type", NameOr(HeroTypeId.Undefined) },
    };

    public static readonly RecordFormat<HeroStoreItemData> HeroStoreItem = new(Replicated)
    {
        { "heroId", Int },
        { "enabled", FlagOr(true) },
        { "status", NameOr(HeroStoreItemStatusId.NotSpawned) },
        { "level", Level },
        { "stats", Int.By<BattleStatId>() },
        { "type", NameOr(HeroTypeId.Undefined) },
        { "price", Resources },
        { "createTime", Int },
    };

    /// <summary>
    /// Groups and heroes go in one by one through AddGroup and AddHero, and come out through the
    /// Values of the two collections, so no entry replaces a collection as a whole.
    /// </summary>
    public static readonly RecordFormat<UnitManagerData> Units = new()
    {
        { "groups", Group, (units, group) => units.AddGroup(group), units => units.Groups.Values },
        { "heroes", Hero, (units, hero) => units.AddHero(hero), units => units.Heroes.Values },
    };
}
