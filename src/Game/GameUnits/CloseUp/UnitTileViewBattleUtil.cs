/*
 * Answers two questions about the graph of points on a cell: a path between two places, and a
 * random place on or near the graph. Paths go to a pathfinder built from the same points and
 * matrix, while random places are drawn here from the same Random. Both jobs keep their working
 * lists in fields, so calls on one instance must not overlap.
 */
using System.Numerics;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>Knows the ways on a cell and where one can stand beside them.</summary>
public interface IUnitBattleUtils
{
    Vector3[] CalcFuzzyRandomPath(Vector3 startPoint, Vector3 endPoint);

    /// <param name="isAllowed">None: everywhere.</param>
    /// <exception cref="InvalidOperationException">No point is allowed.</exception>
    Vector3 GetRandomGraphPoint(Predicate<Vector3>? isAllowed);
}

public sealed class UnitTileViewBattleUtil(Vector3[] waypoints, bool[,] matrix, float maxOffset, Random random) : IUnitBattleUtils
{
    private readonly FuzzyRandomWavePathfindingAlgorithm _pathfinder = new FuzzyRandomWavePathfindingAlgorithm(waypoints, matrix, maxOffset, random);

    // Empty between two calls.
    private readonly List<int> _allowedPoints = [];
    private readonly List<int> _allowedEdges = [];

    public Vector3[] CalcFuzzyRandomPath(Vector3 startPoint, Vector3 endPoint) => _pathfinder.CalcPath(startPoint, endPoint);

    public Vector3 GetRandomGraphPoint(Predicate<Vector3>? isAllowed)
    {
        for (var i = 0; i < waypoints.Length; i++)
        {
            if (isAllowed?.Invoke(waypoints[i]) != false) _allowedPoints.Add(i);
        }
        if (_allowedPoints.Count == 0) throw new InvalidOperationException("There's no points satisfies condition");

        var chosen = _allowedPoints[random.Next(_allowedPoints.Count)];
        foreach (var point in _allowedPoints)
        {
            // Takes an edge only if both its ends are allowed. With no such edge the place stays
            // at the chosen point.
            if (matrix[chosen, point]) _allowedEdges.Add(point);
        }
        var place = waypoints[chosen];
        if (_allowedEdges.Count > 0) place = Vector3.Lerp(place, waypoints[_allowedEdges[random.Next(_allowedEdges.Count)]], random.NextSingle());
        _allowedPoints.Clear();
        _allowedEdges.Clear();
        // With a maxOffset of 0.05 and a draw of 0.5 the place moves by (0.025, 0, -0.025).
        var aside = random.NextSingle() * maxOffset;
        return place + new Vector3(aside, 0, -aside);
    }
}
