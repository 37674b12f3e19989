/*
 * Numbers the building types by position from None = 0; inserting one renumbers those after it.
 */
namespace Brindlemor.GameCommon.Map;

public enum TileBuildingId
{
    None,
    NeutralCamp,
    Palace,
    Market,
    Barracks,
    Altar,
    Academy,
    Blacksmith,
    Farm,
    Mine,
    Sawmill,
    Storage,
    Embassy,
    Garrison,
    Watchtower,
}
