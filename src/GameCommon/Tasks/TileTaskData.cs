/*
 * Carries the server's records of work on cells and in buildings, on top of the position, status
 * and times of TaskData. Building records name their building apart from their own id, because
 * several tasks can queue at one building.
 */
namespace Brindlemor.GameCommon.Tasks;

public class TileTaskData : TaskData;

/// <summary>A road task has the id of the cell it runs on.</summary>
public class TileRoadsConstructionData : TileTaskData
{
    public int Level { get; set; }
}

public class TileBuildingTaskData : TileTaskData
{
    /// <summary>
    /// Looked up at each merge, so a record with a new value moves the task to that building.
    /// </summary>
    public int BuildingId { get; set; }
}

public class TileBuildingConstructionData : TileBuildingTaskData
{
    public int Level { get; set; }
    public TileBuildingId Type { get; set; }
}

public class RealmUpgradeData : TileBuildingTaskData
{
    public RealmUpgradeId Type { get; set; }
    /// <summary>
    /// Becomes the task's TargetLevel: the level to reach.
    /// </summary>
    public int Level { get; set; }
}

public class UnitUpgradeData : TileBuildingTaskData
{
    public UnitTypeId Type { get; set; }
    public int Level { get; set; }
}

public class UnitSpawnData : TileBuildingTaskData
{
    public int Count { get; set; }
    public UnitTypeId Type { get; set; }
}

public class HeroSpawnData : TileBuildingTaskData
{
    public int CatalogId { get; set; }
    public HeroTypeId Type { get; set; }
}
