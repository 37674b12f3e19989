/*
 * Models a march as an array of waypoints, readable as a list. A route starts from bare cells or
 * from a record, and each record replaces the array and its times. Every full second the task
 * clock counts down the current waypoint only; at zero the task is suspended, and the index moves
 * on only when the next record is merged.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Tasks;

/// <summary>A march from cell to cell. The clock runs to the next cell only; then the server tells where the army is.</summary>
public sealed class UnitRoute : UnitTask, IReadOnlyList<UnitRouteWaypoint>
{
    private UnitRouteWaypoint[] _waypoints = [];

    internal UnitRoute(UnitGroupManager groups)
        : base(UnitTaskTypeId.Move, groups)
    {
    }

    internal UnitRoute(UnitGroup group, TileId[] path)
        : base(UnitTaskTypeId.Move, group)
    {
        SetPath(path);
    }

    /// <summary>Makes a route that no army goes, to show the way.</summary>
    public UnitRoute(TileId[] path)
        : base(UnitTaskTypeId.Move, path is [var start, ..] ? start : TileId.Invalid)
    {
        SetPath(path);
    }

    /// <summary>The waypoint where the army stands.</summary>
    public int CurrentWaypointIndex { get; private set; }

    public UnitRouteStopReasonId StopReason { get; private set; }
    public int Count => _waypoints.Length;
    /// <summary>
    /// Builds a new array at each read, so a loop should keep the result.
    /// </summary>
    public TileId[] Path => CellsFrom(0);

    /// <summary>From where the army stands to the end.</summary>
    public TileId[] PathLeft => CellsFrom(CurrentWaypointIndex);

    public TileId StartTile => TileAt(0);
    public TileId EndTile => TileAt(Count - 1);
    public TileId CurrentTile => TileAt(CurrentWaypointIndex);
    /// <summary>
    /// Throws at the last waypoint: with 3 waypoints and the army at index 2, it asks for waypoint
    /// 3.
    /// </summary>
    public TileId NextTile => TileAt(CurrentWaypointIndex + 1);
    /// <summary>
    /// Replaces the base test, which goes by the whole time of the task. An empty route gives
    /// false, since index 0 is not below a count of 0.
    /// </summary>
    protected override bool CanUpdateProgress => CurrentWaypointIndex < Count && _waypoints[CurrentWaypointIndex].TimeToNextTile > 0;

    public UnitRouteWaypoint this[int index] => _waypoints[index];

    public IEnumerator<UnitRouteWaypoint> GetEnumerator() => ((IEnumerable<UnitRouteWaypoint>)_waypoints).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Runs only after CanUpdateProgress was true, so the index is in range and the time above 0.
    /// The element is changed in place.
    /// </summary>
    protected override void AdvanceProgress(int seconds) => _waypoints[CurrentWaypointIndex].TimeToNextTile -= seconds;

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);

        var record = (UnitRouteData)data;
        StopReason = record.StopReason;
        // The record's array is taken over without a copy, so the countdown writes into it.
        _waypoints = record.Route ?? [];
        CurrentWaypointIndex = 0;
        // Without waypoints, the times that the base took from the record stand.
        if (Count == 0) return;

        ElapsedTime = 0;
        EstimatedTime = 0;
        for (var i = 0; i < Count; i++)
        {
            var waypoint = _waypoints[i];
            // If the route crosses the army's cell twice, the later waypoint counts; if no
            // waypoint matches, the index stays 0.
            if (waypoint.Position == Position) CurrentWaypointIndex = i;

            EstimatedTime += waypoint.EstimateTime;
            // Adds the time already spent on this waypoint, never less than 0. An estimate of 10
            // with 4 left adds 6, with -2 left it adds 10, and with 12 left it adds 0.
            ElapsedTime += Math.Max(waypoint.EstimateTime - Math.Max(waypoint.TimeToNextTile, 0), 0);
        }
    }

    private void SetPath(TileId[] path) => _waypoints = [.. path.Select(tileId => new UnitRouteWaypoint { Position = tileId })];

    private TileId[] CellsFrom(int index) => [.. _waypoints.Skip(index).Select(waypoint => waypoint.Position)];

    private TileId TileAt(int index) => index >= 0 && index < Count
        ? _waypoints[index].Position
        : throw new InvalidOperationException($"Route {this} has no waypoint {index}");
}
