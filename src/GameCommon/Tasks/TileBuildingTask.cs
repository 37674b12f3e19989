/*
 * Models the work of buildings: construction, realm and unit upgrades, training and hero spawns. A
 * task joins its building's queue in the constructor, and each record merged later settles its
 * place there or moves it to another building. The derived types take their own fields from the
 * record and then call the base, which does the queue work.
 */
namespace Brindlemor.GameCommon.Tasks;

/// <summary>Work that a building does, or that is done on it.</summary>
public abstract class TileBuildingTask : TileTask
{
    private protected TileBuildingTask(TileBuildingInfo building)
        : base(building.Position)
    {
        Building = building;
        // The building holds the task from here on, before any record is merged and before the
        // derived constructor has set its fields. It becomes the current task if there is none, or
        // else waits.
        building.AddTaskToQueue(this);
    }

    public TileBuildingInfo Building { get; private set; }
    public override ITaskOwner Owner => Building;

    internal override void LeaveOwner() => Building.RemoveTaskFromQueue(this);

    protected override void SyncState(IRemoteObjectProxy data)
    {
        // Goes first, because the status it merges decides the place in the queue below.
        base.SyncState(data);

        // The task may have been ordered for a stand-in whose place the server's building has taken since.
        var buildings = Building.Tile.Map.Buildings;
        var isDropped = !Building.Holds(this);
        // Another building under the record's id wins even when the old one had dropped the task:
        // it leaves the one and joins the other. If the id finds nothing, a task that is still
        // held stays with its present building.
        if (buildings.GetValue(((TileBuildingTaskData)data).BuildingId) is TileBuildingInfo building && building != Building)
        {
            LeaveOwner();
            Building = building;
        }
        // The building has shown by its level that this work is done, and an older record can't begin it anew.
        else if (isDropped)
        {
            return;
        }

        // With task 9 current and 10 waiting, a record that says 10 is in progress makes 10
        // current and puts 9 back in the queue. Any other unfinished status only gives a place by
        // id: a suspended 10 goes between 9 and 12. Finished tasks get no place, as their
        // collection removes them.
        if (Status == TaskStatusId.InProgress) Building.MakeCurrent(this);
        else if (!IsFinished) Building.AddTaskToQueue(this);
    }
}

/// <summary>Builds, upgrades or demolishes a building.</summary>
public sealed class TileBuildingConstruction : TileBuildingTask
{
    internal TileBuildingConstruction(TileBuildingInfo building, TileBuildingId buildingType, int level)
        : base(building)
    {
        BuildingType = buildingType;
        Level = level;
    }

    /// <summary>None for a demolition.</summary>
    public TileBuildingId BuildingType { get; private set; }

    /// <summary>The level that the building will have.</summary>
    public int Level { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (TileBuildingConstructionData)data;
        BuildingType = record.Type;
        Level = record.Level;
        // Comes after the fields, since the base may return early or hand the task to another
        // building; by then type and level are already those of the record.
        base.SyncState(data);
    }
}

public sealed class RealmUpgrade : TileBuildingTask
{
    /// <summary>
    /// Type and level given here hold until a record is merged, which replaces both.
    /// </summary>
    internal RealmUpgrade(TileBuildingInfo building, RealmUpgradeId upgradeType, int targetLevel)
        : base(building)
    {
        Type = upgradeType;
        TargetLevel = targetLevel;
    }

    public RealmUpgradeId Type { get; private set; }
    public int TargetLevel { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (RealmUpgradeData)data;
        Type = record.Type;
        TargetLevel = record.Level;
        base.SyncState(data);
    }
}

/// <summary>Raises the level of a unit type.</summary>
public sealed class UnitUpgrade : TileBuildingTask
{
    internal UnitUpgrade(TileBuildingInfo building, UnitTypeId unitType, int level)
        : base(building)
    {
        UnitType = unitType;
        Level = level;
    }

    public UnitTypeId UnitType { get; private set; }
    public int Level { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (UnitUpgradeData)data;
        UnitType = record.Type;
        Level = record.Level;
        base.SyncState(data);
    }
}

/// <summary>Trains units.</summary>
public sealed class UnitSpawn : TileBuildingTask
{
    internal UnitSpawn(TileBuildingInfo building, UnitTypeId unitType, int count)
        : base(building)
    {
        UnitType = unitType;
        Count = count;
    }

    public UnitTypeId UnitType { get; private set; }
    public int Count { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (UnitSpawnData)data;
        UnitType = record.Type;
        // Taken as it stands, so a later record can lower the count as well as raise it.
        Count = record.Count;
        base.SyncState(data);
    }
}

/// <summary>Brings a hero to the realm.</summary>
public sealed class HeroSpawn : TileBuildingTask
{
    internal HeroSpawn(TileBuildingInfo building, HeroTypeId heroType, int catalogId)
        : base(building)
    {
        HeroType = heroType;
        CatalogId = catalogId;
    }

    public HeroTypeId HeroType { get; private set; }
    public int CatalogId { get; private set; }

    protected override void SyncState(IRemoteObjectProxy data)
    {
        var record = (HeroSpawnData)data;
        HeroType = record.Type;
        CatalogId = record.CatalogId;
        base.SyncState(data);
    }
}
