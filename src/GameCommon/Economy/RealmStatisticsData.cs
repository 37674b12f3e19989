namespace Brindlemor.GameCommon.Economy;

/// <summary>The server's record of the player's stock, limits and waiting resources.</summary>
public sealed class RealmStatisticsData
{
    public ResourceArray Resources { get; set; }
    public RealmLimits? Limits { get; set; }
    public TileBuildingStorageInfo[]? Storage { get; set; }
}

public sealed class RealmLimits
{
    public LimitedValue UnitLimits { get; set; }
    public LimitedValue BuilderLimits { get; set; }
    public LimitedValue StorageLimits { get; set; }
    public LimitedValue MapSignLimits { get; set; }
}

/// <summary>The resources that wait in the storage of one building.</summary>
public record struct TileBuildingStorageInfo(TileId Position, ResourceArray Resources);

/// <summary>One item of a request to collect resources.</summary>
public record struct BuildingResources(TileId Position, ResourceArray Resources);
