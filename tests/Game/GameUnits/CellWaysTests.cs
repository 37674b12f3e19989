/*
 * Checks the waypoint graph of a cell: the paths found through it, and the random resting points
 * chosen on it. Both tests share the points and ways created once for the class.
 */
using System.Numerics;
using Brindlemor.Game.GameUnits.CloseUp;
using Xunit;

namespace Brindlemor.Tests.Game.GameUnits;

public sealed class CellWaysTests
{
    private static readonly Vector3[] Points = CellWaypoints.Create();
    private static readonly bool[,] Ways = CellWaypoints.CreateWays();

    /// <summary>Where a way begins and ends, and the points by which it leads.</summary>
    [Theory]
    [InlineData(0, 3, new[] { 0, 1, 2, 3 })]
    [InlineData(6, 21, new[] { 6, 21 })]
    [InlineData(0, 15, new[] { 0, 6, 21, 15 })]
    [InlineData(9, 9, new[] { 9 })]
    public void People_go_round_the_middle_and_cross_to_a_neighbor_where_both_meet(int from, int to, int[] by)
    {
        var path = new WavePathfindingAlgorithm(Points, Ways).CalcPath(Points[from], Points[to]);
        // The path holds the exact start and end positions around the graph points, so from 0 to 3
        // gives 0, 0, 1, 2, 3, 3, and a way from 9 to itself gives three entries.
        Assert.Equal([Points[from], .. by.Select(point => Points[point]), Points[to]], path);
    }

    [Fact]
    public void Who_rests_does_so_on_his_own_cell_and_nowhere_where_nothing_is_allowed()
    {
        var ways = new UnitTileViewBattleUtil(Points, Ways, 0.05f, new Random(1));
        // The filter alone would allow lengths from 0 to 0.866; the narrower range also keeps
        // resters off the very middle.
        for (var i = 0; i < 200; i++) Assert.InRange(ways.GetRandomGraphPoint(static point => point.Length() < 0.866f).Length(), 0.3f, 0.8f);
        Assert.Throws<InvalidOperationException>(() => ways.GetRandomGraphPoint(static _ => false));
        // A search that failed leaves nothing to the next one.
        Assert.InRange(ways.GetRandomGraphPoint(null).Length(), 0.3f, 2.6f);
    }
}
