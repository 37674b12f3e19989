/*
 * Holds the buildings of the map and answers which of them a user has. The queries scan the whole
 * collection and compare the type and the owner; the owner is read from the building's cell, so a
 * cell that changes hands changes the answers without a new building record.
 */
namespace Brindlemor.GameCommon.Map;

public interface ITileBuildingCollection : IRemoteObjectCollection<ITileBuilding, TileBuildingInfoData>
{
    /// <summary>Tells whether a user has such a building that is finished.</summary>
    bool Contains(TileBuildingId buildingType, int userId);

    int GetBuildingsCount(TileBuildingId buildingType, int userId);

    ITileBuilding[] GetBuildings(TileBuildingId buildingType, int userId);

    ITileBuilding? GetBuilding(TileBuildingId buildingType, int userId);
}

public sealed class TileBuildingCollection(TileMap map, TimeProvider clock)
    : TileBoundCollection<ITileBuilding, TileBuildingInfoData>(clock), ITileBuildingCollection
{
    public bool Contains(TileBuildingId buildingType, int userId)
    {
        foreach (var building in this)
        {
            // Level 0 marks a building still being built for the first time. A user whose only
            // Farm is at level 0 gets false here, while GetBuildingsCount gives 1.
            if (building.Type == buildingType && building.Level != 0 && building.UserId == userId) return true;
        }

        return false;
    }

    public int GetBuildingsCount(TileBuildingId buildingType, int userId)
    {
        var count = 0;
        foreach (var building in this) count += building.Type == buildingType && building.UserId == userId ? 1 : 0;
        return count;
    }

    /// <summary>
    /// The result is a new array, empty when nothing matches; buildings added later do not appear
    /// in it.
    /// </summary>
    public ITileBuilding[] GetBuildings(TileBuildingId buildingType, int userId) =>
        [.. this.Where(building => building.Type == buildingType && building.UserId == userId)];

    /// <summary>
    /// With several matches the first in enumeration order wins, finished or not.
    /// </summary>
    public ITileBuilding? GetBuilding(TileBuildingId buildingType, int userId)
    {
        foreach (var building in this)
        {
            if (building.Type == buildingType && building.UserId == userId) return building;
        }

        return null;
    }

    protected override ITileBuilding? CreateObject(TileBuildingInfoData data, long timestamp) =>
        map.Find(data.TileId) is { } tile ? new TileBuildingInfo(tile, data, timestamp) : null;
}
