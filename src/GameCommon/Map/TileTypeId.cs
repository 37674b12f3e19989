/*
 * Undefined, being 0, is also the type of a record that names none.
 */
namespace Brindlemor.GameCommon.Map;

public enum TileTypeId
{
    Undefined,
    Unreachable,
    Water,
    FarmingLand,
    Forest,
    Jungle,
    Hills,
    Mountains,
    Swamp,
    Desert,
    Ridge,
}
