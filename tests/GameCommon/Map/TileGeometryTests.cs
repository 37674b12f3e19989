/*
 * Checks the geometry of the hexagonal map: neighbours, distances, the cell under a point, and
 * rectangles of tiles. Expected values are worked out independently where possible, by
 * trigonometry for the neighbours and by a breadth-first search for the distances. The rectangle
 * tests concentrate on the limits of short and on the empty rectangle.
 */
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Map;

public sealed class TileGeometryTests
{
    /// <summary>
    /// Reaches to both sides of zero, so that odd, even and negative coordinates are all covered.
    /// </summary>
    private static readonly TileIdRect Region = new(-7, -7, 7, 7);

    [Fact]
    public void Neighbours_lie_clockwise_from_the_upper_right_and_see_back_across_the_opposite_side()
    {
        foreach (var tile in Region)
        {
            for (var side = 0; side < TileInfo.SidesCount; side++)
            {
                var neighbor = TileHelpers.GetTileNeighborId(tile, side);
                TileHelpers.GetTilePosition2d(neighbor, tile, out var x, out var y);

                // Angles run clockwise from the y axis, hence sine for x and cosine for y. Side 0
                // lies at 30 degrees, side 1 at 90.
                var angle = (30 + (60 * side)) * MathF.PI / 180;
                Assert.Equal(TileInfo.SizeX * MathF.Sin(angle), x, 0.0001f);
                Assert.Equal(TileInfo.SizeX * MathF.Cos(angle), y, 0.0001f);
                Assert.Equal(side, TileHelpers.GetTileNeighborSideId(tile, neighbor));
                // With one argument the method gives the opposite side, which must lead back to
                // the start.
                Assert.Equal(tile, TileHelpers.GetTileNeighborId(neighbor, TileHelpers.GetTileNeighborSideId(side)));
            }
        }

        // One step on both axes is not a neighbour here, so the call has to throw.
        var error = Assert.Throws<ArgumentException>(() => TileHelpers.GetTileNeighborSideId(TileId.Zero, new TileId(1, 1)));
        Assert.Equal("Is not Neighbor tiles (0,0) (1,1)", error.Message);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(-1, -1)]
    public void The_distance_is_the_length_of_the_shortest_way(int x, int y)
    {
        var start = new TileId(x, y);
        var steps = new Dictionary<TileId, int> { [start] = 0 };
        var open = new Queue<TileId>([start]);
        // The queue hands out tiles in order of their steps, so the first count noted for a tile
        // is its shortest way.
        while (open.TryDequeue(out var tile))
        {
            Assert.Equal(steps[tile], TileHelpers.GetTileDistance(start, tile));
            Assert.Equal(steps[tile], TileHelpers.GetTileDistance(tile, start));
            for (var side = 0; side < TileInfo.SidesCount; side++)
            {
                var next = TileHelpers.GetTileNeighborId(tile, side);
                // The limit of 9 steps ends the search, and TryAdd lets each tile into the queue
                // only once.
                if (steps[tile] < 9 && steps.TryAdd(next, steps[tile] + 1)) open.Enqueue(next);
            }
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, -5)]
    public void Every_point_near_a_centre_belongs_to_its_cell(int pivotX, int pivotY)
    {
        var pivot = new TileId(pivotX, pivotY);
        foreach (var tile in Region)
        {
            TileHelpers.GetTilePosition2d(tile, pivot, out var x, out var y);
            // The point lies about 0.72 from the centre, so it tests more than the centre itself.
            Assert.Equal(tile, TileHelpers.GetTileId(pivot, x + 0.6f, y - 0.4f));
        }
    }

    [Fact]
    public void Rectangles_run_column_by_column()
    {
        Assert.Equal("(0,0) (0,1) (0,2) (1,0) (1,1) (1,2)", string.Join(' ', new TileIdRect(0, 0, 1, 2)));
        Assert.Empty(TileIdRect.Empty);

        // A short counter would wrap around after MaxValue, so walking this corner must still end
        // after 4 tiles.
        var corner = new TileIdRect(short.MaxValue - 1, short.MinValue, short.MaxValue, short.MinValue + 1);
        Assert.Equal((4, 4), (corner.TileCount, corner.Count()));
    }

    /// <summary>
    /// A bound that is already a multiple of 10 still moves a step out, 10 to 20, but 0 stays. In
    /// the last row -32770 would leave the range of short and is cut to -32768.
    /// </summary>
    [Theory]
    [InlineData(-10, 3, 10, 7, "{Min=(-20,0), Max=(20,10)}")]
    [InlineData(-5, -1, 0, 5, "{Min=(-10,-10), Max=(0,10)}")]
    [InlineData(-32765, 0, 32765, 0, "{Min=(-32768,0), Max=(32767,0)}")]
    public void Aligned_rectangles_grow_outward_and_stay_in_the_world(int xMin, int yMin, int xMax, int yMax, string expected)
    {
        var rect = new TileIdRect(xMin, yMin, xMax, yMax);
        Assert.Equal(expected, rect.Aligned(10).ToString());
        Assert.True(rect.Aligned(10).Contains(rect));
    }

    [Fact]
    public void An_empty_rectangle_contains_nothing_and_equals_only_another_empty_one()
    {
        var rect = TileIdRect.Empty;
        Assert.Equal((false, 0, 0), (rect.Contains(TileId.Zero), rect.TileCount, rect.GetHashCode()));
        Assert.False(new TileIdRect(-1, -1, 1, 1).Contains(rect));
        // The rectangle from 0 to 0 holds one tile, so it must differ from the empty one.
        Assert.NotEqual(rect, new TileIdRect(0, 0, 0, 0));

        // The first tile added sets all bounds; the origin must not slip in as a corner.
        rect.Add(new TileId(5, 5));
        rect.Add(new TileId(3, 8));
        Assert.Equal(new TileIdRect([new TileId(3, 5), new TileId(5, 8)]), rect);
    }
}
