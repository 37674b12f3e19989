namespace Brindlemor.GameCommon.Tasks;

/// <summary>The march of an army without a player.</summary>
public sealed class UnitNpcRoute : UnitTask
{
    internal UnitNpcRoute(UnitGroupManager groups)
        : base(UnitTaskTypeId.Move, groups)
    {
    }
}

/// <summary>An army joins another one.</summary>
public sealed class UnitMerge : UnitTask
{
    internal UnitMerge(UnitGroupManager groups)
        : base(UnitTaskTypeId.Merge, groups)
    {
    }

    internal UnitMerge(UnitGroup group, UnitGroup targetGroup)
        : base(UnitTaskTypeId.Merge, group, targetGroup)
    {
    }
}

/// <summary>An army takes the cell that it stands on.</summary>
public sealed class UnitCapture : UnitTask
{
    internal UnitCapture(UnitGroupManager groups)
        : base(UnitTaskTypeId.CaptureTile, groups)
    {
    }

    internal UnitCapture(UnitGroup group)
        : base(UnitTaskTypeId.CaptureTile, group)
    {
    }
}

/// <summary>An army is somewhere else at once. It lasts only as long as the server is asked.</summary>
public sealed class UnitMoveInstantly : UnitTask
{
    internal UnitMoveInstantly(UnitGroup group, TileId targetTile)
        : base(UnitTaskTypeId.Move, group)
    {
        TargetTile = targetTile;
    }

    public TileId TargetTile { get; }
}
