namespace Brindlemor.GameCommon.Map;

public interface ITileBuilding : ITileBoundObject, ITaskOwner<TileBuildingTask>
{
    TileInfo Tile { get; }

    /// <summary>The owner of the building's cell.</summary>
    int UserId { get; }

    /// <summary>0 while the building is first being built.</summary>
    byte Level { get; }

    TileBuildingId Type { get; }
    byte Seed { get; }

    /// <summary>What the building produces. It is set ahead of the server's answer when the player chooses.</summary>
    byte IncomeSchemaIndex { get; set; }
}

public sealed class TileBuildingInfo : TaskOwner<TileBuildingTask>, ITileBuilding
{
    /// <summary>Makes a stand-in for a building that has been ordered; it has no type until the server agrees.</summary>
    internal TileBuildingInfo(TileInfo tile, int level)
    {
        Tile = tile;
        Level = (byte)level;
        tile.SetBuilding(this);
    }

    internal TileBuildingInfo(TileInfo tile, TileBuildingInfoData data, long timestamp)
        : base(data, timestamp)
    {
        Tile = tile;
        tile.SetBuilding(this);
        SyncBuildingData(data);
    }

    public TileInfo Tile { get; }
    public TileId Position => Tile.Position;
    public int UserId => Tile.UserId;
    public byte Level { get; private set; }
    public TileBuildingId Type { get; private set; }
    public byte Seed => Tile.Seed;
    public byte IncomeSchemaIndex { get; set; }

    public override string ToString() => $"{{Id={Id}, Version={Version}:{Timestamp}, Building={Type}({Level}), {Position}}}";

    protected override void SyncState(IRemoteObjectProxy data) => SyncBuildingData((TileBuildingInfoData)data);

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Tile.RemoveBuilding(this);
    }

    private void SyncBuildingData(TileBuildingInfoData data)
    {
        var previousLevel = Level;
        Type = data.Type;
        Level = (byte)data.Level;
        IncomeSchemaIndex = (byte)data.IncomeSchemaIndex;

        // A risen level shows that the work is done, though the task's own record may still be on its way.
        if (Level != previousLevel && Task is TileBuildingConstruction construction && construction.Level == Level) RemoveTaskFromQueue(construction);
    }
}
