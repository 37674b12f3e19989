namespace Brindlemor.GameCommon.Users;

/// <summary>The server's record of an account.</summary>
public sealed class UserInfoData : RemoteObjectData
{
    public string Name { get; set; } = "";
    public string Email { get; set; } = "";

    /// <summary>The social-network account, empty when none is bound.</summary>
    public string FacebookId { get; set; } = "";

    public int TestGroupId { get; set; }
    public UserRelationTypeId Relation { get; set; }
    public LevelInfo Level { get; set; }
    public int AvatarId { get; set; }
    public int EmblemId { get; set; }
    public UserStateId State { get; set; }
    public int Rating { get; set; }
    public int Rank { get; set; }
    public int PvpRating { get; set; }
    public UserNotificationId[]? Notifications { get; set; }

    /// <summary>Pushed records may lack it.</summary>
    public UserRealmInfo? RealmInfo { get; set; }

    public int TutorialProgress { get; set; }
}
