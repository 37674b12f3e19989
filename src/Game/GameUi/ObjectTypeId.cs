/*
 * Numbers the kinds of map objects and the looks of two sorts of markers, in three independent
 * enums. Each counts up from 0 without gaps, so a variable that was never set reads as a real
 * member, such as SubtileData, and not as "none". The numbers are written out, so moving a line
 * changes no value.
 */
namespace Brindlemor.Game.GameUi;

/// <summary>Single things on the maps, effects among them.</summary>
public enum ObjectTypeId
{
    SubtileData = 0,
    SubtileScaffolding = 1,
    SubtileStorage = 2,
    MapSign = 3,
    BonusChest = 4,
    DestroyBuildingEffect = 5,
    TileScaffolding = 6,
    TileBattleDust = 7,
    TileStorage = 8,
    TileSelection = 9,
    WorldTileSelection = 10,
    WorldUnit = 11,
    WorldHero = 12,
    WorldMapSign = 13,
    WorldBonusChest = 14,
    AutoBattleFriendlyGroup = 15,
    AutoBattleEnemyGroup = 16,
    MapWater = 17,
    UnitRouteSegment = 18,
    UnitRouteSegmentNode = 19,
    UnitRealmSelectSegment = 20,
    DamageRangeIntermediateSelection = 21,
    DamageRangeFinalSelection = 22,
    WallsScaffolding = 23,
    GarrisonFrame = 24,
    WallExplosionEffect = 25,
    FriendlyUnitExplosionEffect = 26,
    EnemyUnitExplosionEffect = 27,
    ArrowEffect = 28,
    FireballEffect = 29,
    MoveInstantlyPoint = 30,
    MapMist = 31,
    MapLeaves = 32,
}

/// <summary>The looks of a route's stones.</summary>
public enum WaypointMaterialTypeId
{
    Default = 0,
    DefaultPreview = 1,
    Highlight = 2,
    /// <summary>
    /// Warning is 3 here but 2 in RealmSelectPointMaterialTypeId, so a number from one enum must
    /// not be cast to the other.
    /// </summary>
    Warning = 3,
    DefaultTransperent = 4,
}

/// <summary>The looks of the cells where a realm may be founded.</summary>
public enum RealmSelectPointMaterialTypeId
{
    DefaultInerCircle = 0,
    DefaultOutCircle = 1,
    Warning = 2,
}
