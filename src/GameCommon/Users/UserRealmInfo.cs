namespace Brindlemor.GameCommon.Users;

/// <summary>The server's record of a user's realm in one world.</summary>
public sealed class UserRealmInfo
{
    public int UserId { get; set; }

    /// <summary>By unit type.</summary>
    public int[]? UnitLevels { get; set; }

    /// <summary>By building type.</summary>
    public int[]? BuildingLevels { get; set; }

    /// <summary>By realm upgrade.</summary>
    public int[]? Upgrades { get; set; }

    public int Rating { get; set; }
    public int Rank { get; set; }
    public TileId Capital { get; set; }
    public RealmBuffInfo[]? Buffs { get; set; }
    public string EnemyPlayerName { get; set; } = "";
    public string WorldUrl { get; set; } = "";

    /// <summary>The rewards of the daily-bonus series, one per day.</summary>
    public ResourceArray[]? DailyBonusArray { get; set; }

    /// <summary>The current day of the series.</summary>
    public int DailyBonusMultiplier { get; set; }

    public bool DailyBonusAvailable { get; set; }
}

/// <summary>A timed buff: its start as the server dates it, and its length in seconds.</summary>
public record struct RealmBuffInfo(RealmBuffId Type, long CreateTime, long Timeout);
