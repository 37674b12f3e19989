namespace Brindlemor.GameCommon.Users;

/// <summary>A user's presence in the chat.</summary>
public sealed class UserOnlineStatusInfo
{
    public int UserId { get; set; }
    public UserOnlineStatusId Status { get; set; }
    public bool MuteState { get; set; }
}

/// <summary>One row of a rating list.</summary>
public sealed class UserRankInfo
{
    public int UserId { get; set; }
    public string Name { get; set; } = "";
    public int Level { get; set; }
    public int AvatarId { get; set; }
    public int Rating { get; set; }
    public int PvpRating { get; set; }
    public int Rank { get; set; }
}

/// <summary>What the account keeps outside the worlds.</summary>
public sealed class UserBankInfo
{
    public ResourceArray Resources { get; set; }
    public HeroInfoData[]? Heroes { get; set; }
}

/// <summary>The answer to founding a realm.</summary>
public sealed class RealmStateInfo
{
    public UserInfoData? User { get; set; }
    public TileInfoData[]? Tiles { get; set; }
    public TileBuildingInfoData[]? Buildings { get; set; }
}

/// <summary>Carries nothing; the answer tells success or failure alone.</summary>
public sealed class RealmInfoData;
