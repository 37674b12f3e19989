using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Map;

/// <summary>
/// Makes the land of a new world: one continent in the sea, with ranges of mountains and regions of one terrain each,
/// cold in the north and hot in the south, and a home for every realm.
/// </summary>
internal sealed class LandMaker(Random random, WorldPlan plan)
{
    private const int RegionSide = 9;
    private const int RidgeCount = 34;
    private const int Middle = Land.Side / 2;

    private static readonly TileTypeId[][] UsualClimates =
    [
        [TileTypeId.Forest, TileTypeId.FarmingLand, TileTypeId.Hills, TileTypeId.Forest, TileTypeId.Mountains],
        [TileTypeId.FarmingLand, TileTypeId.Forest, TileTypeId.Hills, TileTypeId.FarmingLand, TileTypeId.Swamp],
        [TileTypeId.Desert, TileTypeId.Jungle, TileTypeId.Hills, TileTypeId.Desert, TileTypeId.Swamp],
    ];

    private readonly TileTypeId[]?[] _climates = plan.Climates ?? UsualClimates;
    private readonly Noise _shiftX = new(random, 7);
    private readonly Noise _shiftY = new(random, 7);
    private readonly Noise _height = new(random, 14);
    private readonly Noise _coast = new(random, 5);
    private readonly Noise _range = new(random, 17);
    private readonly Dictionary<(int Column, int Row), (float X, float Y, TileTypeId Type)> _regions = [];

    /// <summary>The places for capitals: the player's in the middle, the first neighbor's within sight of it, the others round them.</summary>
    public TileId[] Capitals { get; private set; } = [];

    public Land Make()
    {
        var side = random.Next(2) == 0 ? 1 : -1;
        var first = new TileId(Middle + random.Next(-2, 3), Middle + 2 + random.Next(-2, 3));
        Capitals =
        [
            first, new(first.X + 1, first.Y - 8), Near(-15 * side, -9), Near(13 * side, 13), Near(-12 * side, 14),
        ];

        var types = new TileTypeId[Land.Side * Land.Side];
        for (var i = 0; i < types.Length; i++) types[i] = GetType(i % Land.Side, i / Land.Side);
        foreach (var capital in Capitals[1..]) new HomeLand(capital, side, _shiftX) { Terrains = plan.Homes }.Paint(types);
        new HomeLand(first, side: 1, _shiftX) { Reach = 8.5f, HasBay = true, Terrains = plan.Homes }.Paint(types);
        var shores = new Shores(types, Capitals);
        shores.Smooth();
        shores.SinkIslands();

        var land = new Land(string.Concat(types.Select(type => (int)type)));
        RaiseRidges(land);
        return land;
    }

    private TileId Near(int x, int y) => new(Middle + x + random.Next(-2, 3), Middle + y + random.Next(-2, 3));

    private TileTypeId GetType(int x, int y)
    {
        // From 0 in the middle of the map to 1 where the sea must have begun.
        var (right, down) = ((x - Middle) / (float)Middle, (y - Middle) / (float)Middle);
        var remoteness = (right * right) + (down * down);
        var height = (0.65f * _height[x, y]) + (0.35f * _coast[x, y]);
        if (remoteness - (0.3f * height) > 0.66f || (height < -0.42f && remoteness > 0.2f)) return TileTypeId.Water;

        // Bent borders look grown, straight ones drawn.
        var (bentX, bentY) = (x + (4 * _shiftX[x, y]), y + (4 * _shiftY[x, y]));
        var slope = Math.Abs(_range[(int)bentX + RegionSide, (int)bentY + RegionSide]);
        if (slope < 0.1f) return TileTypeId.Mountains;
        if (slope < 0.17f) return TileTypeId.Hills;

        var (column, row) = ((int)MathF.Floor(bentX / RegionSide), (int)MathF.Floor(bentY / RegionSide));
        return Enumerable.Range(-1, 3)
            .SelectMany(across => Enumerable.Range(-1, 3).Select(along => GetRegion(column + across, row + along)))
            .MinBy(region => MathF.Pow(region.X - bentX, 2) + MathF.Pow(region.Y - bentY, 2))
            .Type;
    }

    private (float X, float Y, TileTypeId Type) GetRegion(int column, int row)
    {
        if (_regions.TryGetValue((column, row), out var region)) return region;

        var (x, y) = ((column + random.NextSingle()) * RegionSide, (row + random.NextSingle()) * RegionSide);
        var climate = _climates[Math.Clamp((int)((y + random.Next(-6, 7)) * _climates.Length / Land.Side), 0, _climates.Length - 1)]!;
        // Counted like this, neighbors seldom are of one kind.
        return _regions[(column, row)] = (x, y, climate[(column + (2 * row) + Land.Side) % climate.Length]);
    }

    /// <summary>Ridges crown the high land, several in a row. They stand free on all sides, so none of them ever closes a way.</summary>
    private void RaiseRidges(Land land)
    {
        var last = TileId.Invalid;
        for (var (count, attempt) = (0, 0); count < RidgeCount && attempt < 4000; attempt++)
        {
            var isNext = last != TileId.Invalid && attempt % 3 != 0;
            var pivot = isNext
                ? new TileId(last.X + random.Next(-4, 5), last.Y + random.Next(-4, 5))
                : new TileId(random.Next(Land.Side), random.Next(Land.Side));
            var shape = random.Next(RidgeShapes.All.Count);
            TileId[] cells = [.. RidgeShapes.All[shape].Select(way => way.Aggregate(pivot, TileHelpers.GetTileNeighborId))];
            if (!cells.All(cell => IsOpen(land, cell)) || Capitals.Any(capital => TileHelpers.GetTileDistance(capital, pivot) < 8)) continue;

            foreach (var cell in cells.Select(cell => land[cell]))
            {
                cell.RidgeId = shape + 1;
                cell.RidgePivot = pivot;
                cell.Version++;
            }
            last = pivot;
            count++;
        }
    }

    private static bool IsOpen(Land land, TileId position) =>
        land.Find(position) is { Type: TileTypeId.Mountains or TileTypeId.Hills or TileTypeId.Desert } cell
        && Land.IsPassable(cell) && land.Neighbors(position).All(Land.IsPassable);
}
