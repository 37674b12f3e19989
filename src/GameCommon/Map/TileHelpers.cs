namespace Brindlemor.GameCommon.Map;

/// <summary>
/// The geometry of the six-sided grid. Odd rows are shifted right by half a cell;
/// the sides of a cell are numbered clockwise from the upper right.
/// </summary>
public static class TileHelpers
{
    private static ReadOnlySpan<sbyte> EvenRowStepsX => [0, 1, 0, -1, -1, -1];
    private static ReadOnlySpan<sbyte> OddRowStepsX => [1, 1, 1, 0, -1, 0];
    private static ReadOnlySpan<sbyte> StepsY => [-1, 0, 1, 1, 0, -1];
    private static ReadOnlySpan<byte> OppositeSides => [3, 4, 5, 0, 1, 2];

    /// <summary>The centre of a cell on the plane, whose y grows upward, seen from the centre of <paramref name="pivotTileId"/>.</summary>
    public static void GetTilePosition2d(TileId tileId, TileId pivotTileId, out float x, out float y)
    {
        x = ((tileId.X - pivotTileId.X) * TileInfo.RowOffsetX) + RowShift(tileId.Y) - RowShift(pivotTileId.Y);
        y = (pivotTileId.Y - tileId.Y) * TileInfo.RowOffsetY;
    }

    /// <summary>The cell at a point of the plane.</summary>
    public static TileId GetTileId(TileId pivotTileId, float x, float y)
    {
        var row = pivotTileId.Y + Convert.ToInt32(y / -TileInfo.RowOffsetY);
        var column = (x - RowShift(row) + RowShift(pivotTileId.Y)) / TileInfo.RowOffsetX;
        return new TileId(pivotTileId.X + Convert.ToInt32(column), row);
    }

    public static TileId GetTileNeighborId(TileId tileId, int sideId) =>
        new(tileId.X + StepsX(tileId)[sideId], tileId.Y + StepsY[sideId]);

    /// <summary>The side across which a neighbour sees this cell.</summary>
    public static int GetTileNeighborSideId(int sideId) => OppositeSides[sideId];

    /// <summary>The side of <paramref name="tile"/> across which its neighbour lies.</summary>
    public static int GetTileNeighborSideId(TileId tile, TileId neighborTile)
    {
        for (var sideId = 0; sideId < TileInfo.SidesCount; sideId++)
        {
            if (GetTileNeighborId(tile, sideId) == neighborTile) return sideId;
        }

        throw new ArgumentException($"Is not Neighbor tiles {tile} {neighborTile}");
    }

    public static bool IsNeighborTiles(TileId tile1, TileId tile2) => GetTileDistance(tile1, tile2) == 1;

    /// <summary>The number of steps between two cells.</summary>
    public static int GetTileDistance(TileId tileId1, TileId tileId2)
    {
        var dx = Math.Abs(tileId2.X - tileId1.X);
        var dy = Math.Abs(tileId2.Y - tileId1.Y);
        if (dy >= 2 * dx) return dy;

        // On an odd number of rows, a step that starts on an even row does not go right.
        var left = tileId1.X < tileId2.X ? tileId1 : tileId2;
        return dx + (dy / 2) + (IsOdd(dy) && !IsOdd(left.Y) ? 1 : 0);
    }

    public static bool IsNotWaterAndUnreachableTile(TileTypeId tileType) =>
        tileType is not (TileTypeId.Unreachable or TileTypeId.Water);

    private static ReadOnlySpan<sbyte> StepsX(TileId tileId) => IsOdd(tileId.Y) ? OddRowStepsX : EvenRowStepsX;

    private static float RowShift(int row) => IsOdd(row) ? TileInfo.InnerRadius : 0;

    private static bool IsOdd(int value) => (value & 1) != 0;
}
