namespace Brindlemor.GameCommon.Tasks;

/// <summary>What the server tells about the part of the world that the player sees.</summary>
public class SyncData
{
    /// <summary>The cells that the payload describes; empty when it did not say.</summary>
    public TileIdRect ViewRect { get; set; }

    public TileMapData TileData { get; set; } = new();
    public UnitManagerData UnitData { get; set; } = new();
    public TaskManagerData TaskData { get; set; } = new();
}

/// <summary>The tasks of a payload, by their ids.</summary>
public class TaskManagerData
{
    public Dictionary<int, HeroSpawnData> HeroSpawns { get; } = [];
    public Dictionary<int, UnitSpawnData> UnitSpawns { get; } = [];
    public Dictionary<int, UnitRouteData> Routes { get; } = [];
    public Dictionary<int, UnitNpcRouteData> RoutesNpc { get; } = [];
    public Dictionary<int, UnitCaptureData> Captures { get; } = [];
    public Dictionary<int, UnitMergeData> Merges { get; } = [];
    public Dictionary<int, UnitBattleData> Battles { get; } = [];
    public Dictionary<int, TileRoadsConstructionData> Roads { get; } = [];
    public Dictionary<int, TileBuildingConstructionData> Buildings { get; } = [];
    public Dictionary<int, RealmUpgradeData> RealmUpgrades { get; } = [];
    public Dictionary<int, UnitUpgradeData> UnitUpgrades { get; } = [];
}
