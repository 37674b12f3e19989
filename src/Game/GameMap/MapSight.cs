using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Finds out which part of a map a camera sees.</summary>
internal static class MapSight
{
    /// <summary>So many cells beyond the world are still shown: more than a window holds.</summary>
    private const int Beyond = 100;

    private static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    /// <summary>The cells that the camera sees, and one more on each side. None when it looks past the map.</summary>
    /// <param name="seen">Takes the points of the world where the corners of the window meet the ground.</param>
    public static TileIdRect FindTiles(Camera camera, SceneObject mapRoot, float ground, TileMap map, Span<Vector3> seen)
    {
        var height = mapRoot.WorldPosition.Y + ground;
        var farthest = FindFarthest(camera);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        var meetsMap = false;
        for (var i = 0; i < Corners.Length; i++)
        {
            var ray = camera.ViewportRay(Corners[i].X, Corners[i].Y);
            var meets = ray.MeetsHeight(height, out var point);
            meetsMap |= meets;
            // A corner that looks above the horizon, or far over the land, ends where the camera's sight does.
            if (!meets || Vector3.Distance(ray.Origin, point) > farthest) point = ray.At(farthest) with { Y = height };
            seen[i] = point;
            var place = TavroTileHelpers.Tavro2TilePosition(mapRoot.InverseTransformPoint(point));
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        if (!meetsMap) return TileIdRect.Empty;

        var tiles = new TileIdRect(map.CalcTileId(min.X, min.Y), map.CalcTileId(max.X, max.Y));
        tiles.Normalize();
        tiles.Inflate(1, 1);
        return Cut(tiles, map.MaxRect);
    }

    /// <summary>The cell whose middle is nearest to a point of the plane.</summary>
    public static TileId FindTile(TileMap map, Vector2 point)
    {
        // The quick answer takes cells for rectangles, so it may be a neighbour.
        var first = map.CalcTileId(point.X, point.Y);
        var (nearest, least) = (first, DistanceTo(first));
        for (var side = 0; side < TileInfo.SidesCount; side++)
        {
            var next = TileHelpers.GetTileNeighborId(first, side);
            var distance = DistanceTo(next);
            if (distance < least) (nearest, least) = (next, distance);
        }
        return nearest;

        float DistanceTo(TileId tileId)
        {
            map.CalcTilePosition(tileId, out var x, out var y);
            return Vector2.DistanceSquared(point, new Vector2(x, y));
        }
    }

    /// <summary>Where the numbers of cells end, they begin anew, and a view across that edge would hold all there are.</summary>
    private static TileIdRect Cut(TileIdRect tiles, TileIdRect world)
    {
        if (world.IsEmpty) return tiles;
        world.Inflate(Beyond, Beyond);
        var (left, top) = (Math.Max(tiles.Min.X, world.Min.X), Math.Max(tiles.Min.Y, world.Min.Y));
        var (right, bottom) = (Math.Min(tiles.Max.X, world.Max.X), Math.Min(tiles.Max.Y, world.Max.Y));
        return left > right || top > bottom ? TileIdRect.Empty : new TileIdRect(left, top, right, bottom);
    }

    /// <summary>From the camera to a corner of the last thing that it sees.</summary>
    private static float FindFarthest(Camera camera)
    {
        if (camera.Orthographic) return camera.Far;
        var half = camera.Far * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        return new Vector3(half * camera.Stage.Screen.Aspect, half, camera.Far).Length();
    }
}
