namespace Brindlemor.GameCommon.Tasks;

public enum UnitTaskTypeId
{
    Idle,
    Move,
    Merge,
    CaptureTile,
    Attack,
}

/// <summary>Why a march stopped.</summary>
public enum UnitRouteStopReasonId
{
    Undefined,
    Enemy,
    Obstacle,
}

public struct UnitRouteWaypoint
{
    public TileId Position { get; set; }

    /// <summary>Seconds still to go from this cell to the next.</summary>
    public int TimeToNextTile { get; set; }

    /// <summary>Seconds the step from this cell to the next takes in all.</summary>
    public int EstimateTime { get; set; }
}

public class UnitTaskData : TaskData
{
    public TileId InitialPosition { get; set; }
    public TileId TargetPosition { get; set; }
    public int GroupId { get; set; }

    /// <summary>0 when there is none.</summary>
    public int TargetGroupId { get; set; }
}

public class UnitRouteData : UnitTaskData
{
    public UnitRouteStopReasonId StopReason { get; set; }
    public UnitRouteWaypoint[]? Route { get; set; }
}

public class UnitNpcRouteData : UnitTaskData;

public class UnitMergeData : UnitTaskData;

public class UnitUnmergeData : UnitTaskData;

public class UnitCaptureData : UnitTaskData;

public class UnitBattleData : UnitTaskData
{
    /// <summary>The attacking user.</summary>
    public int UserId { get; set; }

    /// <summary>The defending user.</summary>
    public int TargetUserId { get; set; }

    /// <summary>Seconds before the fight starts.</summary>
    public int PreparationTime { get; set; }

    public BattleState State { get; set; }

    /// <summary>None while the battle is undecided.</summary>
    public BattleResult? Result { get; set; }

    public int[]? OtherGroupIds { get; set; }
    public int[]? OtherBuildingIds { get; set; }
}
