/*
 * Mirrors one hero from the server and ties him to the army that his record names. SyncState links
 * the two, or JoinLate does when the army turns up afterwards. From then on the army pushes its
 * cell, owner and status through Follow, while tasks are read straight from it.
 */
namespace Brindlemor.GameCommon.Units;

/// <summary>A hero. He goes with an army, and shares its cell, owner and tasks.</summary>
public sealed class HeroInfo : RemoteObject, IUnit, ITaskOwner<UnitTask>
{
    private readonly HeroInfoCollection _heroes;
    private readonly UnitGroupManager _groups;
    private int _groupId;
    private UnitGroup? _group;
    private LevelInfo _level;

    internal HeroInfo(HeroInfoCollection heroes, UnitGroupManager groups)
    {
        _heroes = heroes;
        _groups = groups;
    }

    public HeroTypeId Type { get; private set; }
    public int Level => _level.Level;

    /// <summary>None while the server hasn't told.</summary>
    public BattleStats? Stats { get; private set; }

    public TileId Position { get; private set; } = TileId.Invalid;

    /// <summary>0 while the hero is with no army.</summary>
    public int UserId { get; private set; }

    public UnitStatusId Status { get; private set; }
    public UnitTask? Task => _group?.Task;
    public UnitTask[] QueuedTasks => _group?.QueuedTasks ?? [];
    public bool IsTaskAssigned => _group is { IsTaskAssigned: true };
    public bool IsSuspended => _group is { IsSuspended: true };

    internal void Follow(UnitGroup group)
    {
        // Called before Position changes, so the hero still carries his old cell during the call.
        if (Position != group.Position) _heroes.OnUnitPositionWillChange(this, group.Position);

        Position = group.Position;
        UserId = group.UserId;
        Status = group.Status;
    }

    /// <summary>For a group of which the server told later than of its hero.</summary>
    internal void JoinLate(UnitGroup group)
    {
        // SyncState keeps _groupId even when it finds no such army, which is what lets this match
        // later.
        if (_group != null || _groupId != group.Id) return;

        _group = group;
        group.AddHero(this);
    }

    internal void LeaveGroup()
    {
        _group?.RemoveHero(this);
        _group = null;
        UserId = 0;
        Status = UnitStatusId.Idle;
    }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (HeroInfoData)data;
        var previousLevel = Level;
        Type = record.Type;
        _level = record.Level;
        if (record.Stats.At((int)BattleStatId.Health) > 0) (Stats ??= new BattleStats()).Sync(record.Stats);
        // Level 0 means no level was known, so 0 to 3 is silent and 3 to 4 is reported. Listeners
        // still see the old army, as the link changes only below.
        if (previousLevel != 0 && previousLevel != Level) _heroes.OnHeroLevelChanged(this);

        _groupId = record.GroupId;
        var group = _groups.GetValue(_groupId);
        if (group == _group) return;

        // Leaving comes first, since it works on the old _group and resets the owner and status
        // that Follow then sets again.
        LeaveGroup();
        _group = group;
        group?.AddHero(this);
    }

    protected override void Dispose(bool disposing)
    {
        LeaveGroup();
        base.Dispose(disposing);
    }
}
