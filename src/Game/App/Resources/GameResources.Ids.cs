/*
 * Computes the numbers that tie a wanted model to its template. The holders call these methods
 * while they fill the map, and a number computed in the same way can then be given to GetResource,
 * so a changed formula moves both sides together. Most formulas add a fixed step per type and an
 * index within it, and the step limits how many models fit. Where a seed picks among models,
 * Variant reduces it by a count from _mapResources or _worldMapResources, which must be set by
 * then.
 */
namespace Brindlemor.Game.App.Resources;

/// <content>The numbers under which models are known. Each kind has a range of its own; within it they follow one another.</content>
public sealed partial class GameResources
{
    /// <summary>The first number of each kind.</summary>
    public enum ResourceTypeGroupId
    {
        Default = 0,
        Tile = 1000,
        TileBuilding = 2000,
        TileBuildingPlaceholders = 3000,
        TileRoads = 4000,
        TileBattles = 5000,
        TileDecorations = 6000,
        TilePatches = 7000,
        TileBuildingBasement = 10000,
        Units = 101000,
        BattleDust = 102000,
        UnitsHero = 103000,
        BattleHeroDust = 104000,
        UnitWorldRoutes = 105000,
        UnitTent = 106000,
        BattleTent = 107000,
        UnitSelectionMark = 108000,
        Objects = 201000,
        Flags = 202000,
        Borders = 203000,
        /// <summary>
        /// Walls use 203010 to 203020 for levels 0 to 10 and 203021 for the one under construction,
        /// which keeps them clear of the towers from 203030 on.
        /// </summary>
        Walls = 203010,
        Towers = 203030,
        Ridge = 205000,
        WorldTile = 301000,
    }

    /// <summary>
    /// Passed as the count for a type that has no models of its own kind, so a seed from 0 to 1000
    /// passes through Variant unchanged.
    /// </summary>
    private const int RidgeModels = 1001;
    /// <summary>
    /// These two offsets lie inside the first hundred of the world tiles, so a type with value 0
    /// has to keep its variants below 50.
    /// </summary>
    private const int WorldCapital = 50;
    private const int WorldNeutralCamp = 75;

    /// <summary>
    /// With type 3, seed 7 and five models, the variant is 2 and the number 1312. Each type has
    /// room for 100 models.
    /// </summary>
    public int GetTileTypeId(TileTypeId type, int seed) =>
        (int)ResourceTypeGroupId.Tile + 10 + (100 * (int)type) + Variant(seed, _mapResources.GetTileModelsCount(type, RidgeModels));

    /// <summary>
    /// The stronghold is the same everywhere, so type and seed are ignored and it takes the bare
    /// base number. Coasts follow from 1002 and tiles from 1010, which leaves room for eight
    /// coasts.
    /// </summary>
    public int GetTileStrongholdTypeId(TileTypeId type, int seed) => (int)ResourceTypeGroupId.Tile;

    public int GetTileCoastsTypeId(TileTypeId type, int seed, int sideId) => (int)ResourceTypeGroupId.Tile + 2 + Variant(seed, _mapResources.CoastModelsCount);

    /// <summary>
    /// Level 0 is treated as level 1. Steps of 20 leave room for levels 1 to 20; level 21 would be
    /// level 1 of the next building.
    /// </summary>
    public int GetTileBuildingTypeId(TileBuildingId buildingId, int level, int seed) =>
        (int)ResourceTypeGroupId.TileBuilding + (20 * (int)buildingId) + Math.Max(level, 1);

    /// <summary>
    /// Offset 0 of each type is kept for the neutral placeholder, which leaves 19 for the others. A
    /// type that is no land throws, unless the neutral one is asked for.
    /// </summary>
    public int GetTileBuildingPlaceholderTypeId(TileTypeId type, int seed, bool isNeutral) =>
        (int)ResourceTypeGroupId.TileBuildingPlaceholders + (20 * (int)type)
            + (isNeutral ? 0 : 1 + Variant(seed, _mapResources.GetBuildingPlaceholdersCount(type)));

    public int GetTileBuildingBasementTypeId(TileTypeId type, int seed) =>
        (int)ResourceTypeGroupId.TileBuildingBasement + 1 + (20 * (int)type) + Variant(seed, _mapResources.GetBuildingBasementsCount(type));

    public int GetTileDecorationTypeId(TileTypeId type, TileDecorationTypeId decorationId, int seed) =>
        (int)ResourceTypeGroupId.TileDecorations + (10 * (int)decorationId) + Variant(seed, _mapResources.RuinsCount);

    /// <summary>
    /// Each type has 200 numbers and each group 20 of them: type 2, group 1, variant 4 gives 7424.
    /// More than 20 models in a group would run into the next one.
    /// </summary>
    public int GetTilePatchTypeId(TileTypeId type, int groupId, int seed) =>
        (int)ResourceTypeGroupId.TilePatches + (200 * (int)type) + (20 * groupId) + Variant(seed, _mapResources.GetSubtilesCount(type, groupId));

    /// <summary>
    /// The capital uses offsets 1 to 10 directly; ordinary roads start 20 higher, with another 20
    /// for each further set.
    /// </summary>
    public int GetTileRoadsTypeId(TileTypeId type, int level, int seed, bool stronghold) =>
        (int)ResourceTypeGroupId.TileRoads + level + (stronghold ? 0 : 20 + (20 * Variant(seed, _mapResources.RoadsCount)));

    public int GetTileWorldTypeId(TileTypeId type, int seed, bool isCapital, bool isNeutralCamp)
    {
        // The capital is checked first, so it wins if both flags are set, and neither special tile
        // depends on type or seed.
        if (isCapital) return (int)ResourceTypeGroupId.WorldTile + WorldCapital;
        if (isNeutralCamp) return (int)ResourceTypeGroupId.WorldTile + WorldNeutralCamp;
        // The open sea is calm: only a few cells have something in it.
        var variant = type == TileTypeId.Water && seed > 11 ? 0 : Variant(seed, _worldMapResources.GetBasementLength(type));
        // With five water models, seed 7 gives variant 2, while seed 12 and above give variant 0.
        return (int)ResourceTypeGroupId.WorldTile + (100 * (int)type) + variant;
    }

    public int GetRidgeTypeId(int ridgeId, int seed) => (int)ResourceTypeGroupId.Ridge - 1 + ridgeId;

    public int GetWorldMapBorderTypeId() => (int)ResourceTypeGroupId.Borders;

    public int GetWorldMapRouteTypeId(int deltaSides) => (int)ResourceTypeGroupId.UnitWorldRoutes + deltaSides;

    public int GetBorderWallTypeId(int level) => (int)ResourceTypeGroupId.Walls + level;

    public int GetBorderTowerTypeId(int level) => (int)ResourceTypeGroupId.Towers + level;

    public int GetBorderConstructionTypeId() => (int)ResourceTypeGroupId.Walls + 11;

    /// <summary>
    /// Unit 2 at level 3 is 101023 on the map and 101203 on a tile, as the step per unit is 10 in
    /// one view and 100 in the other.
    /// </summary>
    public int GetUnitTypeId(UnitTypeId unitType, int level, bool mapView) => (int)ResourceTypeGroupId.Units + level + ((int)unitType * (mapView ? 10 : 100));

    public int GetUnitTypeId(HeroTypeId heroType, bool mapView) => (int)ResourceTypeGroupId.UnitsHero + (int)heroType + (mapView ? 0 : 10);

    public int GetUnitSelectionMarkTypeId(UnitTypeId unitType) => (int)ResourceTypeGroupId.UnitSelectionMark + (int)unitType;

    /// <summary>
    /// Shares the range of the soldiers' marks, moved up by 100, so soldier values have to stay
    /// below 100.
    /// </summary>
    public int GetUnitSelectionMarkTypeId(HeroTypeId heroType) => (int)ResourceTypeGroupId.UnitSelectionMark + 100 + (int)heroType;

    public int GetUnitTentTypeId(UnitTypeId unitType) => (int)ResourceTypeGroupId.UnitTent + (int)unitType;

    public int GetBattleDustTypeId(UnitTypeId unitType) => (int)ResourceTypeGroupId.BattleDust + (int)unitType;

    public int GetBattleDustTypeId(HeroTypeId heroType) => (int)ResourceTypeGroupId.BattleHeroDust + (int)heroType;

    public int GetObjectTypeId(ObjectTypeId objectType) => (int)ResourceTypeGroupId.Objects + (int)objectType;

    /// <summary>
    /// Tiles without a battle share 5000, and battle tiles follow from 5001 by type. Battlefield
    /// parts start at 5100, in the same range.
    /// </summary>
    public int GetTileBattleTypeId(TileTypeId tileType, bool isBattleTile) => (int)ResourceTypeGroupId.TileBattles + (isBattleTile ? 1 + (int)tileType : 0);

    public int GetBattlefieldTypeId(BattlefieldPartId part) => (int)ResourceTypeGroupId.TileBattles + 100 + (int)part;

    public int GetBattleTentTypeId() => (int)ResourceTypeGroupId.BattleTent;

    /// <summary>
    /// A count below 1 gives 0, which avoids a division by zero. Seeds are expected to be zero or
    /// more, since % keeps the sign.
    /// </summary>
    private static int Variant(int seed, int count) => count < 1 ? 0 : seed % count;
}
