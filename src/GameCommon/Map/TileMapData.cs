/*
 * Gathers the records of one payload for TileMap.Sync, which merges the cells before what stands
 * on them.
 */
namespace Brindlemor.GameCommon.Map;

/// <summary>The cells of a payload and what stands on them.</summary>
public class TileMapData
{
    public Dictionary<int, TileInfoData> Tiles { get; } = new(512);
    public Dictionary<int, TileBuildingInfoData> Buildings { get; } = new(512);
    public List<MapSignData> MapSigns { get; } = new(64);
    public List<BonusChestData> BonusChests { get; } = new(64);

    public void AddTile(TileInfoData data)
    {
        // A record without a number is dropped; a second one with the same number makes
        // Dictionary.Add throw.
        if (data.Id != 0) Tiles.Add(data.Id, data);
    }

    public void AddBuilding(TileBuildingInfoData data)
    {
        if (data.Id != 0) Buildings.Add(data.Id, data);
    }

    public void Add(MapSignData data) => MapSigns.Add(data);

    public void Add(BonusChestData data) => BonusChests.Add(data);
}
