namespace Brindlemor.GameCommon.Tasks;

/// <summary>Work on a cell or in its building.</summary>
public abstract class TileTask(TileId position) : Task(position);

/// <summary>Builds the roads of a cell, or takes them away.</summary>
public sealed class TileRoadsConstruction : TileTask
{
    internal TileRoadsConstruction(TileInfo tile, int level)
        : base(tile.Position)
    {
        Tile = tile;
        Level = level;
        tile.ResetTaskReference(this);
    }

    public TileInfo Tile { get; }

    /// <summary>The level that the roads will have.</summary>
    public int Level { get; private set; }

    public override ITaskOwner Owner => Tile;

    internal override void LeaveOwner() => Tile.RemoveTaskFromQueue(this);

    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);
        Level = ((TileRoadsConstructionData)data).Level;
    }
}
