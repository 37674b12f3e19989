namespace Brindlemor.Game.GameLogic;

/// <summary>Orders about cells: their buildings, roads and signs, and what waits there to be collected.</summary>
public interface IGameCommands_Tiles
{
    /// <summary>Loads what the map does not hold yet.</summary>
    void GetTiles(TileIdRect[] rects);

    /// <inheritdoc cref="GetTiles(TileIdRect[])"/>
    IAsyncWaitHandle GetTiles(TileId[] tiles);

    /// <summary>Takes as much of what waits in the cell's building as the storages hold.</summary>
    void CollectResources(TileInfo tile);
    void CollectResources(TileInfo tile, ResourceArray resources);
    void CollectAllResources();

    void CreateBuilding(TileInfo tile, TileBuildingId buildingType, int level);
    void UpgradeBuilding(TileInfo tile);
    void DestroyBuilding(TileInfo tile);

    /// <summary>Gives up a construction or an upgrade.</summary>
    void CancelBuilding(TileInfo tile);

    /// <summary>Chooses what a building produces.</summary>
    void SetIncomeSchemaForBuilding(ITileBuilding building, int incomeSchemaIndex);

    void CreateOrUpgradeRoads(TileInfo tile);
    void DestroyRoads(TileInfo tile);
    void CancelRoads(TileInfo tile);

    /// <summary>Puts up a sign on a cell that belongs to no realm, in place of the player's own one there.</summary>
    void CreateMapSign(TileInfo tile, string message, UserGroupId target);
}
