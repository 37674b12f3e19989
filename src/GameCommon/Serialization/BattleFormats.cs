/*
 * Describes battle states and results, including the starting units and heroes that both kinds of
 * record share. Army and Result pass Initial to their constructors for these shared members and
 * list only their own. State uses Army for both sides and Wall for the walls, so it must stay
 * below those two fields.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

public static class BattleFormats
{
    public static readonly RecordFormat<BattleArmyState> Army = new(Initial)
    {
        { "score", Int },
        { "units", Int.By<UnitTypeId>() },
        { "heroes", Int.By<HeroTypeId>() },
        { "buildings", Int.By<TileBuildingId>() },
        { "tileBuildingId", Int },
        { "tileBuildingHealth", Int },
    };

    public static readonly RecordFormat<BattleWallState> Wall = new()
    {
        { "health", Int },
    };

    public static readonly RecordFormat<BattleState> State = new()
    {
        { "seed", Int },
        { "armyState", Army },
        { "targetArmyState", Army },
        { "wallState", Wall },
    };

    public static readonly RecordFormat<BattleResult> Result = new(Initial)
    {
        { "unitsLost", Int.By<UnitTypeId>() },
        { "heroesLost", Int.By<HeroTypeId>() },
        { "targetUnitsLost", Int.By<UnitTypeId>() },
        { "targetHeroesLost", Int.By<HeroTypeId>() },
        { "unitLevels", Int.By<UnitTypeId>() },
        { "targetUnitLevels", Int.By<UnitTypeId>() },
        { "targetInitialUnits", Int.By<UnitTypeId>() },
        { "targetInitialHeroes", Int.By<HeroTypeId>() },
        { "status", NameOr(BattleResultStatusId.Undefined) },
        { "rewards", Reward },
    };

    /// <summary>
    /// The constraint lets one method serve Army and Result, whose records both have the
    /// BattleStateBase members. A member added here lands in both formats, so it must belong to
    /// that base type.
    /// </summary>
    private static void Initial<T>(RecordFormat<T> record)
        where T : BattleStateBase
    {
        record.Add("initialUnits", Int.By<UnitTypeId>());
        record.Add("initialHeroes", Int.By<HeroTypeId>());
    }
}
