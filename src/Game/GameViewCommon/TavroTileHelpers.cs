using System.Numerics;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Places what stands on the map's plane in space: the plane's y becomes the depth, and the height is added.</summary>
public static class TavroTileHelpers
{
    /// <summary>The height at which the views of cells hang.</summary>
    public const float RootHeight = -1.8f;

    /// <summary>The height of the ground.</summary>
    public const float BasementHeight = 0.2f;

    public static Vector3 Tile2TavroPosition(Vector2 point, float height) => new(point.X, height, point.Y);

    public static Vector2 Tavro2TilePosition(Vector3 point) => new(point.X, point.Z);

    public static Vector3 CalcTilePosition3d(TileInfo tile)
    {
        tile.CalcPosition(out var x, out var y);
        return new Vector3(x, RootHeight, y);
    }

    public static Vector3 CalcTileBasementPosition3d(TileInfo tile)
    {
        tile.CalcPosition(out var x, out var y);
        return new Vector3(x, BasementHeight, y);
    }

    public static Vector3 CalcTileBasementPosition3d(TileMap map, TileId tileId)
    {
        map.CalcTilePosition(tileId, out var x, out var y);
        return new Vector3(x, BasementHeight, y);
    }
}
