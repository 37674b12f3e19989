/*
 * Ties the JSON members of cells, buildings, signs and chests to properties, and gathers the four
 * formats into that of a whole map. Reading a map creates it first and then hands over the records
 * one by one, in the order of the text. TileMap takes the other formats while the class
 * initializes, so they have to stand above it.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;
using static Brindlemor.GameCommon.Serialization.SharedFormats;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Cells and what stands on them.</summary>
public static class MapFormats
{
    /// <summary>
    /// A cell without a type is read as Water, and its missing numbers as 0.
    /// </summary>
    public static readonly RecordFormat<TileInfoData> Tile = new(Replicated)
    {
        { "position", Cell },
        { "type", NameOr(TileTypeId.Water) },
        { "decoration", NameOr(TileDecorationTypeId.None) },
        { "userId", Int },
        { "seed", Int },
        { "level", Int },
        { "roadLevel", Int },
        { "isCapital", Flag },
        { "ridgeId", Int },
        { "ridgePivot", Cell },
    };

    public static readonly RecordFormat<TileBuildingInfoData> Building = new(Replicated)
    {
        { "tileId", Int },
        { "type", NameOr(TileBuildingId.None) },
        { "level", Int },
        { "state", NameOr(TileBuildingStateId.Default) },
        { "incomeSchemaIndex", Int },
    };

    public static readonly RecordFormat<MapSignData> MapSign = new(Replicated)
    {
        { "createTimestamp", Long },
        { "text", Text },
        { "ownerUserId", Int },
        { "recipient", NameOr(UserGroupId.Undefined) },
        { "tileId", Int },
    };

    public static readonly RecordFormat<BonusChestData> BonusChest = new(Replicated)
    {
        { "tileId", Int },
        { "reward", Reward },
    };

    /// <summary>
    /// Null elements are skipped. A list that does not come leaves its collection as the new map
    /// made it, and an empty collection is still written as [].
    /// </summary>
    public static readonly RecordFormat<TileMapData> TileMap = new()
    {
        { "tiles", Tile, (map, tile) => map.AddTile(tile), map => map.Tiles.Values },
        { "buildings", Building, (map, building) => map.AddBuilding(building), map => map.Buildings.Values },
        { "mapSigns", MapSign, (map, sign) => map.Add(sign), map => map.MapSigns },
        { "bonusChests", BonusChest, (map, chest) => map.Add(chest), map => map.BonusChests },
    };
}
