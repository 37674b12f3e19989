using System.Numerics;

namespace Brindlemor.Game.GameUnits.CloseUp;

public interface IPathfindingAlgorithm
{
    /// <summary>The way from one point to another, both included; empty when there is none.</summary>
    Vector3[] CalcPath(Vector3 startPoint, Vector3 endPoint);
}

/// <summary>Searches a fixed graph. One instance serves any number of searches, one after the other.</summary>
public abstract class BasePathfindingAlgorithm(Vector3[] waypoints, bool[,] adjacencyMatrix) : IPathfindingAlgorithm
{
    private protected readonly List<Vector3> ResultPath = [];
    private protected readonly bool[] VisitedPoints = new bool[waypoints.Length];

    /// <summary>From where each point was reached; -1 for none.</summary>
    private protected readonly int[] ParentsMap = new int[waypoints.Length];

    private protected Vector3[] Waypoints => waypoints;
    private protected bool[,] AdjacencyMatrix => adjacencyMatrix;

    public abstract Vector3[] CalcPath(Vector3 startPoint, Vector3 endPoint);

    public virtual void Reset()
    {
        ResultPath.Clear();
        Array.Clear(VisitedPoints);
        Array.Fill(ParentsMap, -1);
    }

    /// <summary>The first of those that are nearest.</summary>
    public int FindClosestWaypointToPoint(Vector3 targetPoint)
    {
        var (closest, least) = (-1, float.MaxValue);
        for (var i = 0; i < waypoints.Length; i++)
        {
            var distance = Vector3.Distance(waypoints[i], targetPoint);
            if (distance < least) (closest, least) = (i, distance);
        }
        return closest;
    }
}
