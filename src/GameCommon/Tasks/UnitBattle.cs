namespace Brindlemor.GameCommon.Tasks;

/// <summary>
/// A battle: the armies prepare, then they fight. The clock stops at the end of both, since only the server can tell how it goes on.
/// </summary>
public sealed class UnitBattle : UnitTask
{
    private int[] _otherBuildingIds = [];

    internal UnitBattle(UnitGroupManager groups)
        : base(UnitTaskTypeId.Attack, groups)
    {
    }

    internal UnitBattle(UnitGroup group, UnitGroup targetGroup, bool manual)
        : base(UnitTaskTypeId.Attack, group, targetGroup)
    {
        IsManual = manual;
    }

    internal UnitBattle(UnitGroup group, TileId targetPosition, bool manual)
        : base(UnitTaskTypeId.Attack, group)
    {
        TargetPosition = targetPosition;
        IsManual = manual;
    }

    public TileId AttackerPosition => Position;
    public TileId DefenderPosition => TargetPosition;

    /// <summary>The attacking user.</summary>
    public int UserId { get; private set; }

    /// <summary>The defending user.</summary>
    public int TargetUserId { get; private set; }

    /// <summary>Units and heroes of the attacker.</summary>
    public int UnitCount { get; private set; }

    /// <summary>Units and heroes of the defender.</summary>
    public int TargetUnitCount { get; private set; }

    /// <summary>Seconds before the fight starts.</summary>
    public int PreparationTime { get; private set; }

    public bool PreparationEnded { get; private set; }

    /// <summary>The player ordered this attack himself.</summary>
    public bool IsManual { get; }

    public BattleState State { get; private set; }

    /// <summary>None while the battle is undecided.</summary>
    public BattleResult? Result { get; private set; }

    public BattleResultStatusId ResultStatus => Result?.Status ?? BattleResultStatusId.Undefined;
    public override int TimeToNextEvent => ElapsedTime < PreparationTime ? PreparationTime - ElapsedTime : base.TimeToNextEvent;
    protected override bool CanUpdateProgress => PreparationEnded ? base.CanUpdateProgress : ElapsedTime < PreparationTime;

    public bool ContainsBuilding(int buildingId) => _otherBuildingIds.Contains(buildingId);

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);

        var record = (UnitBattleData)data;
        UserId = record.UserId;
        TargetUserId = record.TargetUserId;
        PreparationTime = record.PreparationTime;
        PreparationEnded = ElapsedTime >= PreparationTime;
        Result = record.Result;
        State = record.State;
        UnitCount = CountUnits(State.ArmyState);
        TargetUnitCount = CountUnits(State.TargetArmyState);
        _otherBuildingIds = record.OtherBuildingIds ?? [];
    }

    private static int CountUnits(BattleArmyState? army) => (army?.Units?.Sum() ?? 0) + (army?.Heroes?.Sum() ?? 0);
}
