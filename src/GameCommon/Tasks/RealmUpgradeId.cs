/*
 * Names the realm upgrades; inserting one in the middle renumbers those after it.
 */
namespace Brindlemor.GameCommon.Tasks;

public enum RealmUpgradeId
{
    Walls,
    SeeOtherArmyDetails,
    SeeArmyOnNeighborTiles,
    Logistics,
    Pillager,
    Farming,
    Mining,
    Foresting,
    Engineering,
}
