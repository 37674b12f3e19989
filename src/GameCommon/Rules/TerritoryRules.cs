namespace Brindlemor.GameCommon.Rules;

/// <summary>The ground that a new realm needs: a cell and all within two steps of it.</summary>
public static class TerritoryRules
{
    public const int RealmLocationSize = 19;

    /// <summary>One of the cells, the centre first.</summary>
    public static TileId GetRealmLocationTile(TileId center, int index)
    {
        if (index == 0) return center;

        var sideId = (index - 1) / 3;
        var neighbor = TileHelpers.GetTileNeighborId(center, sideId);
        return ((index - 1) % 3) switch
        {
            0 => neighbor,
            1 => TileHelpers.GetTileNeighborId(neighbor, sideId),
            _ => TileHelpers.GetTileNeighborId(neighbor, (sideId + 1) % TileInfo.SidesCount),
        };
    }
}
