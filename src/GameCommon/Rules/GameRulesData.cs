namespace Brindlemor.GameCommon.Rules;

/// <summary>
/// The rule tables of a world as its server sends them once per login. Nothing changes them afterwards. Arrays are either lists,
/// where row level - 1 belongs to a level, or tables with one slot per member of an enumeration, empty where the server sent nothing.
/// </summary>
public sealed class GameRulesData
{
    public UserEstimations? UserEstimations { get; set; }
    public RatingEstimations? RatingEstimations { get; set; }
    public TileEstimations? TileEstimations { get; set; }
    public TileBuildingEstimations? BuildingEstimations { get; set; }
    public TileRoadEstimations? RoadEstimations { get; set; }
    public RealmUpgradeEstimations? RealmUpgradeEstimations { get; set; }
    public MarketEstimations? MarketEstimations { get; set; }
    public InternalStoreWorkerEstimations? InternalStoreEstimations { get; set; }
    public UnitEstimations? UnitEstimations { get; set; }
    public HeroEstimations? HeroEstimations { get; set; }
    public BattleEstimations? BattleEstimations { get; set; }
}

/// <summary>The rules that the main server keeps for all worlds.</summary>
public sealed class GlobalGameRulesData
{
    public ResourceArray FbLoginBonus { get; set; }
}
