namespace Brindlemor.GameCommon.Map;

public sealed partial class TileInfo
{
    public const float OuterRadius = 1;
    public const float InnerRadius = 0.8660254f;
    public const float SideLength = 1;
    public const float SizeX = 1.7320508f;
    public const float SizeY = 2;
    public const float TileHeight = 2;

    /// <summary>Between two centres in one row.</summary>
    public const float RowOffsetX = 1.7320508f;

    /// <summary>Between two rows.</summary>
    public const float RowOffsetY = 1.5f;

    public const int SidesCount = 6;

    /// <summary>The centre of the cell on the plane.</summary>
    public void CalcPosition(out float x, out float y) => _map.CalcTilePosition(Position, out x, out y);

    /// <summary>A corner of the cell on the plane; they are numbered clockwise from the top, and side s runs from corner s to the next.</summary>
    public void CalcVertexPosition(int vertexId, out float x, out float y)
    {
        var (dx, dy) = vertexId switch
        {
            0 => (0, OuterRadius),
            1 => (InnerRadius, SideLength / 2),
            2 => (InnerRadius, -SideLength / 2),
            3 => (0, -OuterRadius),
            4 => (-InnerRadius, -SideLength / 2),
            5 => (-InnerRadius, SideLength / 2),
            _ => throw new ArgumentException("Invalid vertex identifier; allowed range is [0,6)", nameof(vertexId)),
        };

        CalcPosition(out x, out y);
        x += dx;
        y += dy;
    }
}
