namespace Brindlemor.LocalServer.World.Map;

/// <summary>Tidies the land of a new world up.</summary>
internal sealed class Shores(TileTypeId[] types, TileId[] capitals)
{
    private const int Rounds = 3;

    /// <summary>A cell with hardly any of its kind beside it becomes what most of its neighbors are.</summary>
    public void Smooth()
    {
        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < types.Length; i++)
            {
                var cell = new TileId(i % Land.Side, i / Land.Side);
                TileTypeId[] around = [.. Neighbors(cell).Select(Get)];
                if (around.Count(type => type == types[i]) > 1 || capitals.Any(capital => TileHelpers.GetTileDistance(capital, cell) <= 1)) continue;
                types[i] = around.GroupBy(type => type).MaxBy(group => group.Count())!.Key;
            }
        }
    }

    /// <summary>Whatever nobody could ever walk to lies below the sea.</summary>
    public void SinkIslands()
    {
        HashSet<TileId> reached = [capitals[0]];
        var open = new Queue<TileId>(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in Neighbors(cell).Where(next => Get(next) != TileTypeId.Water && reached.Add(next))) open.Enqueue(next);
        }
        for (var i = 0; i < types.Length; i++)
        {
            if (!reached.Contains(new TileId(i % Land.Side, i / Land.Side))) types[i] = TileTypeId.Water;
        }
    }

    private static IEnumerable<TileId> Neighbors(TileId cell) =>
        Enumerable.Range(0, TileInfo.SidesCount).Select(side => TileHelpers.GetTileNeighborId(cell, side)).Where(Land.Bounds.Contains);

    private TileTypeId Get(TileId cell) => types[(cell.Y * Land.Side) + cell.X];
}
