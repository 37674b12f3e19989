namespace Brindlemor.Game.GameUi;

/// <summary>What a battle is fought on and over.</summary>
public enum BattlefieldPartId
{
    Ground,
    Wall,
    DestroyedWallTop,
    DestroyedWallBottom,
}

/// <summary>
/// The numbers under which the models of the maps are known. A seed is a cell's own: it picks one of several models of a kind.
/// </summary>
public interface IGameResources_ResourceTypes
{
    int GetTileTypeId(TileTypeId type, int seed);

    int GetTileStrongholdTypeId(TileTypeId type, int seed);

    int GetTileCoastsTypeId(TileTypeId type, int seed, int sideId);

    int GetTileBuildingTypeId(TileBuildingId buildingId, int level, int seed);

    int GetTileBuildingPlaceholderTypeId(TileTypeId type, int seed, bool isNeutral);

    int GetTileBuildingBasementTypeId(TileTypeId type, int seed);

    int GetTileDecorationTypeId(TileTypeId type, TileDecorationTypeId decorationId, int seed);

    int GetTilePatchTypeId(TileTypeId type, int groupId, int seed);

    int GetTileRoadsTypeId(TileTypeId type, int level, int seed, bool stronghold);

    int GetTileWorldTypeId(TileTypeId type, int seed, bool isCapital, bool isNeutralCamp);

    /// <param name="ridgeId">From 1.</param>
    int GetRidgeTypeId(int ridgeId, int seed);

    int GetWorldMapBorderTypeId();

    /// <param name="deltaSides">How far the piece bends.</param>
    int GetWorldMapRouteTypeId(int deltaSides);

    int GetBorderWallTypeId(int level);

    int GetBorderTowerTypeId(int level);

    int GetBorderConstructionTypeId();

    /// <param name="mapView">The small figure of the realm map; otherwise that of the close-up.</param>
    int GetUnitTypeId(UnitTypeId unitType, int level, bool mapView);

    /// <inheritdoc cref="GetUnitTypeId(UnitTypeId, int, bool)"/>
    int GetUnitTypeId(HeroTypeId heroType, bool mapView);

    int GetUnitSelectionMarkTypeId(UnitTypeId unitType);

    int GetUnitSelectionMarkTypeId(HeroTypeId heroType);

    int GetUnitTentTypeId(UnitTypeId unitType);

    int GetBattleDustTypeId(UnitTypeId unitType);

    int GetBattleDustTypeId(HeroTypeId heroType);

    int GetObjectTypeId(ObjectTypeId objectType);

    int GetBattlefieldTypeId(BattlefieldPartId part);
}
