namespace Brindlemor.LocalServer.World.Map;

/// <summary>
/// Makes the land of a new world: regions of one terrain each, cold in the north and hot in the south, lakes, the sea around,
/// and for every realm a home with all it needs to begin.
/// </summary>
internal sealed class LandMaker(Random random)
{
    private const int RegionSide = 9;
    private const int RidgeCount = 34;

    /// <summary>How far from a capital there are no swamps and deserts.</summary>
    private const int HomeSide = 10;

    private static readonly TileTypeId[][] Climates =
    [
        [TileTypeId.Forest, TileTypeId.Mountains, TileTypeId.Hills, TileTypeId.Forest, TileTypeId.FarmingLand, TileTypeId.Mountains],
        [TileTypeId.FarmingLand, TileTypeId.Hills, TileTypeId.Forest, TileTypeId.Swamp, TileTypeId.FarmingLand, TileTypeId.Mountains],
        [TileTypeId.Desert, TileTypeId.Jungle, TileTypeId.Swamp, TileTypeId.Desert, TileTypeId.Jungle, TileTypeId.Hills],
    ];

    /// <summary>The terrains round a capital, side by side.</summary>
    private static readonly TileTypeId[] Home =
    [
        TileTypeId.FarmingLand, TileTypeId.Forest, TileTypeId.Mountains, TileTypeId.FarmingLand, TileTypeId.Hills, TileTypeId.Forest,
    ];

    private readonly Noise _shiftX = new(random, 7);
    private readonly Noise _shiftY = new(random, 7);
    private readonly Noise _height = new(random, 12);
    private readonly Dictionary<(int Column, int Row), (float X, float Y, TileTypeId Type)> _regions = [];

    /// <summary>The places for capitals: the player's in the middle, the others round it.</summary>
    public TileId[] Capitals { get; private set; } = [];

    public Land Make()
    {
        Capitals =
        [
            Near(50, 50), Near(35, 41), Near(66, 38), Near(37, 64), Near(64, 63),
        ];
        var types = new TileTypeId[Land.Side * Land.Side];
        for (var i = 0; i < types.Length; i++) types[i] = GetType(i % Land.Side, i / Land.Side);

        foreach (var capital in Capitals) BuildCauseway(types, capital, Capitals[0]);
        foreach (var capital in Capitals) SettleHome(types, capital);

        var land = new Land(string.Concat(types.Select(type => (int)type)));
        for (var i = 0; i < RidgeCount; i++) RaiseRidge(land);

        return land;
    }

    private TileId Near(int x, int y) => new(x + random.Next(-2, 3), y + random.Next(-2, 3));

    private TileTypeId GetType(int x, int y)
    {
        // 0 in the middle of the map, 1 where the sea must begin.
        var edge = Math.Max(Math.Abs(x - (Land.Side / 2)), Math.Abs(y - (Land.Side / 2))) / (Land.Side / 2f);
        if (edge > 0.97f || (0.34f * _height[x, y]) + MathF.Pow(edge, 4) > 0.62f || _height[x, y] < -0.6f) return TileTypeId.Water;

        // Bent borders look grown, straight ones drawn.
        var (bentX, bentY) = (x + (4 * _shiftX[x, y]), y + (4 * _shiftY[x, y]));
        var (column, row) = ((int)MathF.Floor(bentX / RegionSide), (int)MathF.Floor(bentY / RegionSide));
        return Enumerable.Range(-1, 3)
            .SelectMany(right => Enumerable.Range(-1, 3).Select(down => GetRegion(column + right, row + down)))
            .MinBy(region => MathF.Pow(region.X - bentX, 2) + MathF.Pow(region.Y - bentY, 2))
            .Type;
    }

    private (float X, float Y, TileTypeId Type) GetRegion(int column, int row)
    {
        if (_regions.TryGetValue((column, row), out var region)) return region;

        var (x, y) = ((column + random.NextSingle()) * RegionSide, (row + random.NextSingle()) * RegionSide);
        var climate = Capitals.Any(capital => Math.Abs(capital.X - x) + Math.Abs(capital.Y - y) < HomeSide)
            ? Home
            : Climates[Math.Clamp((int)(y * Climates.Length / Land.Side), 0, Climates.Length - 1)];
        return _regions[(column, row)] = (x, y, climate[random.Next(climate.Length)]);
    }

    /// <summary>No lake may keep two realms apart.</summary>
    private static void BuildCauseway(TileTypeId[] types, TileId from, TileId to)
    {
        while (from != to)
        {
            from = Enumerable.Range(0, TileInfo.SidesCount)
                .Select(side => TileHelpers.GetTileNeighborId(from, side))
                .MinBy(cell => TileHelpers.GetTileDistance(cell, to));
            ref var type = ref types[(from.Y * Land.Side) + from.X];
            type = type == TileTypeId.Water ? TileTypeId.FarmingLand : type;
        }
    }

    private void SettleHome(TileTypeId[] types, TileId capital)
    {
        var turn = random.Next(Home.Length);
        types[(capital.Y * Land.Side) + capital.X] = TileTypeId.FarmingLand;
        for (var side = 0; side < Home.Length; side++)
        {
            // Each terrain fills the slice that opens outward from its side of the capital.
            var edge = TileHelpers.GetTileNeighborId(capital, side);
            for (var width = 1; width <= 2; width++)
            {
                var cell = edge;
                for (var step = 0; step < width; step++)
                {
                    types[(cell.Y * Land.Side) + cell.X] = Home[(side + turn) % Home.Length];
                    cell = TileHelpers.GetTileNeighborId(cell, (side + 2) % Home.Length);
                }
                edge = TileHelpers.GetTileNeighborId(edge, side);
            }
        }
    }

    /// <summary>Ridges stand free on all sides, so none of them ever closes a way.</summary>
    private void RaiseRidge(Land land)
    {
        for (var attempt = 0; attempt < 50; attempt++)
        {
            var pivot = new TileId(random.Next(Land.Side), random.Next(Land.Side));
            var shape = random.Next(RidgeShapes.All.Count);
            TileId[] cells = [.. RidgeShapes.All[shape].Select(way => way.Aggregate(pivot, TileHelpers.GetTileNeighborId))];
            if (!cells.All(cell => IsOpen(land, cell)) || Capitals.Any(capital => TileHelpers.GetTileDistance(capital, pivot) < 8)) continue;

            foreach (var cell in cells.Select(cell => land[cell]))
            {
                cell.RidgeId = shape + 1;
                cell.RidgePivot = pivot;
                cell.Version++;
            }
            return;
        }
    }

    private static bool IsOpen(Land land, TileId position) =>
        Land.IsPassable(land.Find(position)) && land.Neighbors(position).All(Land.IsPassable);
}
