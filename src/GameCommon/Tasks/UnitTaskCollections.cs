/*
 * Keeps the army tasks that the server reports, sorted by kind into separate collections. Each
 * collection creates its tasks with the shared group manager, and a task looks up its armies there
 * by id when a record is synced into it. The battle collection also answers questions about users,
 * cells and buildings by walking through its battles.
 */
namespace Brindlemor.GameCommon.Tasks;

public sealed class UnitRouteTaskCollection(UnitGroupManager groups, TimeProvider clock) : TaskCollection<UnitRoute, UnitRouteData>(clock)
{
    protected override UnitRoute Create(UnitRouteData data) => new(groups);
}

public sealed class UnitNpcRouteTaskCollection(UnitGroupManager groups, TimeProvider clock) : TaskCollection<UnitNpcRoute, UnitNpcRouteData>(clock)
{
    protected override UnitNpcRoute Create(UnitNpcRouteData data) => new(groups);
}

public sealed class UnitMergeTaskCollection(UnitGroupManager groups, TimeProvider clock) : TaskCollection<UnitMerge, UnitMergeData>(clock)
{
    /// <summary>
    /// The task starts without armies; UnitTask.SyncState links both of them from GroupId and
    /// TargetGroupId.
    /// </summary>
    protected override UnitMerge Create(UnitMergeData data) => new(groups);
}

public sealed class UnitCaptureTaskCollection(UnitGroupManager groups, TimeProvider clock) : TaskCollection<UnitCapture, UnitCaptureData>(clock)
{
    protected override UnitCapture Create(UnitCaptureData data) => new(groups);
}

public sealed class UnitBattleTaskCollection(UnitGroupManager groups, TimeProvider clock) : TaskCollection<UnitBattle, UnitBattleData>(clock)
{
    public bool ContainsBuildingInBattle(int buildingId)
    {
        foreach (var battle in this)
        {
            // Status is not tested in this loop, unlike in the two queries below.
            if (battle.ContainsBuilding(buildingId)) return true;
        }

        return false;
    }

    /// <summary>Tells whether two users fight each other right now.</summary>
    public bool ContainsBattleBetweenUsers(int firstUserId, int secondUserId)
    {
        foreach (var battle in this)
        {
            // Either user may be the attacker: for 3 and 7, a battle of 3 against 7 matches, and
            // so does one of 7 against 3.
            if (battle.Status == TaskStatusId.InProgress
                && ((battle.UserId == firstUserId && battle.TargetUserId == secondUserId)
                    || (battle.UserId == secondUserId && battle.TargetUserId == firstUserId)))
                return true;
        }

        return false;
    }

    /// <summary>Tells whether a cell is fought on or from right now.</summary>
    public bool ContainsTile(TileId tilePosition)
    {
        foreach (var battle in this)
        {
            if (battle.Status == TaskStatusId.InProgress
                && (battle.TargetPosition == tilePosition || battle.Position == tilePosition))
                return true;
        }

        return false;
    }

    protected override UnitBattle Create(UnitBattleData data) => new(groups);
}
