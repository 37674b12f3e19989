using System.Numerics;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>
/// The ways on a cell and its six neighbors, in the space of the cell's ground: two rings of points about each middle. People walk along
/// the inner ring and, where two cells meet, from one outer point to the other.
/// </summary>
internal static class CellWaypoints
{
    /// <summary>How far the points of a cell are from its middle.</summary>
    public const float InnerRing = 0.45f, OuterRing = 0.7f;

    /// <summary>The distance between two neighbors.</summary>
    public const float CellDistance = 1.732f;

    private const int Sides = TileInfo.SidesCount, PerCell = 2 * Sides;

    public static Vector3[] Create()
    {
        var points = new Vector3[PerCell * (1 + Sides)];
        for (var i = 0; i < points.Length; i++)
        {
            var (cell, point) = (i / PerCell, i % PerCell);
            var middle = cell == 0 ? Vector3.Zero : Towards(cell - 1) * CellDistance;
            points[i] = middle + Towards(point % Sides) * (point < Sides ? InnerRing : OuterRing);
        }
        return points;
    }

    /// <summary>Which points are joined by a way.</summary>
    public static bool[,] CreateWays()
    {
        const int count = PerCell * (1 + Sides);
        var ways = new bool[count, count];
        for (var first = 0; first < count; first += PerCell)
        {
            for (var i = 0; i < Sides; i++)
            {
                Join(first + i, first + (i + 1) % Sides);
                Join(first + i, first + Sides + i);
            }
        }
        for (var side = 0; side < Sides; side++) Join(Sides + side, PerCell * (side + 1) + Sides + (side + Sides / 2) % Sides);
        return ways;

        void Join(int a, int b) => ways[a, b] = ways[b, a] = true;
    }

    private static Vector3 Towards(int side)
    {
        var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
        return new Vector3(sin, 0, cos);
    }
}
