/*
 * Searches a graph of waypoints breadth first, with a variant that shifts the path sideways.
 * CalcPath resets the state of the last call, turns both places into waypoints, lets Search fill
 * ParentsMap and walks the parents back from the end. The variant works on that result. One
 * instance holds one search at a time.
 */
using System.Numerics;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>Finds the way with the fewest points.</summary>
public class WavePathfindingAlgorithm(Vector3[] waypoints, bool[,] adjacencyMatrix) : BasePathfindingAlgorithm(waypoints, adjacencyMatrix)
{
    private readonly Queue<int> _wave = new();

    public override Vector3[] CalcPath(Vector3 startPoint, Vector3 endPoint)
    {
        Reset();
        var (start, end) = (FindClosestWaypointToPoint(startPoint), FindClosestWaypointToPoint(endPoint));
        // Without a connection the path is empty; not even the two given places are in it.
        if (!Search(start, end)) return [];
        ResultPath.Add(endPoint);
        // Search writes no parent for the start, so the walk ends there, provided Reset left a
        // negative number.
        for (var point = end; point >= 0; point = ParentsMap[point]) ResultPath.Add(Waypoints[point]);
        ResultPath.Add(startPoint);
        ResultPath.Reverse();
        return [.. ResultPath];
    }

    public override void Reset()
    {
        base.Reset();
        _wave.Clear();
    }

    private bool Search(int start, int end)
    {
        VisitedPoints[start] = true;
        _wave.Enqueue(start);
        while (_wave.TryDequeue(out var point))
        {
            if (point == end) return true;
            for (var next = 0; next < Waypoints.Length; next++)
            {
                if (!AdjacencyMatrix[point, next] || VisitedPoints[next]) continue;
                // Marked when queued, not when taken out, so a point is queued once and keeps the
                // parent that reached it first.
                VisitedPoints[next] = true;
                ParentsMap[next] = point;
                _wave.Enqueue(next);
            }
        }
        return false;
    }
}

/// <summary>Moves each way a little to the side, so that people who share one don't walk in each other.</summary>
public class FuzzyRandomWavePathfindingAlgorithm(Vector3[] waypoints, bool[,] adjacencyMatrix, float maxOffset, Random random)
    : WavePathfindingAlgorithm(waypoints, adjacencyMatrix)
{
    public override Vector3[] CalcPath(Vector3 startPoint, Vector3 endPoint)
    {
        var path = base.CalcPath(startPoint, endPoint);
        // Leaves out the first waypoint if the angle there is below 90 degrees. On a line with
        // start 1, waypoint 0 and next point 3 the sum is 1 + 9 - 4 = 6, so it goes; with start -1
        // it is 1 + 9 - 16 = -6, so it stays.
        if (path.Length >= 3 && TurnsBack(path[0], path[1], path[2])) path = [path[0], .. path[2..]];
        var offset = random.NextSingle() * maxOffset * (random.NextSingle() > 0.5f ? 1 : -1);
        // One offset serves the whole path, which keeps its shape; the first and last points stay
        // exactly where the caller asked.
        for (var i = 1; i < path.Length - 1; i++) path[i] += new Vector3(offset, 0, -offset);
        return path;
    }

    /// <summary>Nobody walks back to the nearest point only to begin there.</summary>
    private static bool TurnsBack(Vector3 from, Vector3 by, Vector3 to) =>
        Vector3.DistanceSquared(from, by) + Vector3.DistanceSquared(by, to) - Vector3.DistanceSquared(from, to) > 0;
}
