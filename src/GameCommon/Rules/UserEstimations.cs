namespace Brindlemor.GameCommon.Rules;

/// <summary>What a new realm starts with, and how players and realms grow.</summary>
public sealed class UserEstimations
{
    public ResourceArray StartResources { get; set; }

    /// <summary>The bonus for logging in with a social-network account.</summary>
    public ResourceArray FbLoginResources { get; set; }

    public TileBuildingId[]? StartBuildings { get; set; }
    public UserXpEstimations? XpEstimations { get; set; }

    /// <summary>The largest realm, over the palace level.</summary>
    public SqrEstimations? RealmSizeEstimations { get; set; }

    public UserShieldEstimations? ShieldSettings { get; set; }
}

public sealed class UserShieldEstimations
{
    public int FirstLoginTime { get; set; }
    public int ResetTime { get; set; }
}

public sealed class UserXpEstimations
{
    public int CaptureTileXp { get; set; }
    public SqrEstimations? RealmUpgradeXp { get; set; }

    /// <summary>By unit type, like the next two.</summary>
    public SqrEstimations?[]? UnitKillXp { get; set; }

    public SqrEstimations?[]? UnitUpgradeXp { get; set; }
    public SqrEstimations?[]? UnitCreateXp { get; set; }

    /// <summary>By building type.</summary>
    public SqrEstimations?[]? BuildingUpgradeXp { get; set; }

    public SqrEstimations? LevelXp { get; set; }
    public SqrEstimations? BattleWinXp { get; set; }
    public SqrEstimations? BattleLostXp { get; set; }
}

/// <summary>The rating points that deeds earn.</summary>
public sealed class RatingEstimations
{
    public int CaptureTileRating { get; set; }
    public int CreateHeroRating { get; set; }
    public SqrEstimations? RoadUpgradeRating { get; set; }

    /// <summary>By realm upgrade.</summary>
    public SqrEstimations?[]? RealmUpgradeRating { get; set; }

    /// <summary>By unit type, like the next one.</summary>
    public SqrEstimations?[]? UnitCreateRating { get; set; }

    public SqrEstimations?[]? UnitUpgradeRating { get; set; }

    /// <summary>By building type, over the building's level.</summary>
    public SqrEstimations?[]? BuildingUpgradeRating { get; set; }
}
