namespace Brindlemor.LocalServer.World.Map;

/// <summary>Finds ways for armies that no player leads.</summary>
internal static class WayFinder
{
    /// <summary>A shortest way round everybody who stands in it, both ends included; none when there is none.</summary>
    /// <param name="isThroughArmies">Whether only houses bar the way, which stay where they are.</param>
    public static TileId[]? Find(GameWorld world, int userId, TileId from, TileId to, bool isThroughArmies = false)
    {
        var cameFrom = new Dictionary<TileId, TileId> { [to] = to };
        var open = new Queue<TileId>([to]);
        while (open.TryDequeue(out var cell) && cell != from)
        {
            foreach (var next in world.Land.Neighbors(cell).Where(next => !cameFrom.ContainsKey(next.Position)))
            {
                if (next.Position != from && (!Land.IsPassable(next) || IsBarred(next))) continue;
                cameFrom.Add(next.Position, cell);
                open.Enqueue(next.Position);
            }
        }
        if (!cameFrom.ContainsKey(from)) return null;

        List<TileId> way = [from];
        while (way[^1] != to) way.Add(cameFrom[way[^1]]);
        return [.. way];

        bool IsBarred(TileInfoData cell) => isThroughArmies
            ? world.Buildings.At(cell) != null && !world.Users.AreAllies(userId, cell.UserId)
            : world.Marches.IsBlocked(userId, cell.Position);
    }
}
