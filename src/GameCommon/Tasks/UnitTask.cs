namespace Brindlemor.GameCommon.Tasks;

/// <summary>What an army does on the map. The army moves only when the server says so.</summary>
public abstract class UnitTask : Task
{
    // None for a task that was made here: it stays with the armies that it was made for.
    private readonly UnitGroupManager? _groups;

    private protected UnitTask(UnitTaskTypeId type, UnitGroupManager groups)
        : base(TileId.Invalid)
    {
        Type = type;
        _groups = groups;
    }

    private protected UnitTask(UnitTaskTypeId type, UnitGroup group, UnitGroup? targetGroup = null)
        : base(group.Position)
    {
        Type = type;
        Group = group;
        TargetGroup = targetGroup;
        InitialPosition = group.Position;
        TargetPosition = targetGroup?.Position ?? group.Position;
        group.ResetTaskReference(this);
        targetGroup?.ResetTaskReference(this);
    }

    /// <summary>Makes a task of nobody, to show what could be done.</summary>
    private protected UnitTask(UnitTaskTypeId type, TileId position)
        : base(position)
    {
        Type = type;
    }

    public UnitTaskTypeId Type { get; }

    /// <summary>The army that acts, when it is held.</summary>
    public UnitGroup? Group { get; private set; }

    /// <summary>The army that is merged with or attacked.</summary>
    public UnitGroup? TargetGroup { get; private set; }

    public TileId InitialPosition { get; private set; }
    public TileId TargetPosition { get; private protected set; }
    public override ITaskOwner? Owner => Group;

    internal override void LeaveOwner()
    {
        Group?.RemoveTaskFromQueue(this);
        TargetGroup?.RemoveTaskFromQueue(this);
    }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);

        var record = (UnitTaskData)data;
        InitialPosition = record.InitialPosition;
        TargetPosition = record.TargetPosition;
        if (_groups == null) return;

        Group = Link(Group, _groups.GetValue(record.GroupId));
        TargetGroup = Link(TargetGroup, _groups.GetValue(record.TargetGroupId));
    }

    // A group that has found something newer to do keeps doing that.
    private UnitGroup? Link(UnitGroup? previous, UnitGroup? group)
    {
        if (group != previous) previous?.RemoveTaskFromQueue(this);
        if (group is { Task: null } || (group != previous && group?.Task?.Timestamp <= Timestamp)) group.ResetTaskReference(this);
        return group;
    }
}
