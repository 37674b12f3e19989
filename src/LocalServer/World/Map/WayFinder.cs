namespace Brindlemor.LocalServer.World.Map;

/// <summary>Finds ways for armies that no player leads.</summary>
internal static class WayFinder
{
    /// <summary>A shortest way round everybody who stands in it, both ends included; none when there is none.</summary>
    public static TileId[]? Find(GameWorld world, int userId, TileId from, TileId to)
    {
        var cameFrom = new Dictionary<TileId, TileId> { [to] = to };
        var open = new Queue<TileId>([to]);
        while (open.TryDequeue(out var cell) && cell != from)
        {
            foreach (var next in world.Land.Neighbors(cell).Where(next => !cameFrom.ContainsKey(next.Position)))
            {
                if (next.Position != from && (!Land.IsPassable(next) || world.Marches.IsBlocked(userId, next.Position))) continue;
                cameFrom.Add(next.Position, cell);
                open.Enqueue(next.Position);
            }
        }
        if (!cameFrom.ContainsKey(from)) return null;

        List<TileId> way = [from];
        while (way[^1] != to) way.Add(cameFrom[way[^1]]);
        return [.. way];
    }
}
