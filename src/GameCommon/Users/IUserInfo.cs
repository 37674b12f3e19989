namespace Brindlemor.GameCommon.Users;

/// <summary>
/// A user as the model knows them. The setters change this copy only: the screens use them after the server agreed to a change.
/// </summary>
public interface IUserInfo : IRemoteObjectInstance
{
    string Name { get; set; }
    string Email { get; }
    string FacebookId { get; }
    LevelInfo Level { get; }
    int GlobalRank { get; }
    int GlobalRating { get; }
    int PvpRating { get; }
    int AvatarId { get; set; }
    int EmblemId { get; set; }
    UserRelationTypeId Relation { get; set; }
    UserStateId State { get; }
    int TutorialProgress { get; }
    bool IsPlayer { get; }
    bool IsEnemy { get; }
    bool IsAlly { get; }
    IUserRealmInfo Realm { get; }
    IUserChatStatusInfo ChatStatus { get; }
    IDailyBonusInfo DailyBonus { get; }
}

/// <summary>A user's realm in the world being played.</summary>
public interface IUserRealmInfo
{
    TileId CapitalPosition { get; }
    int WallsLevel { get; }
    int Rating { get; }
    int Rank { get; }
    bool IsUnderShieldProtection { get; }
    string EnemyPlayerName { get; }

    int GetUnitTypeLevel(UnitTypeId unitType);

    int GetMinBuildingConstructionLevel(TileBuildingId buildingType);

    bool TryGetBuff(RealmBuffId buffId, out RealmBuffInfo buff);

    int GetUpgradeLevel(RealmUpgradeId upgradeId);

    /// <summary>Enters the level that work has led to, unless a higher one is known.</summary>
    void RaiseLevel(RealmUpgradeId upgradeId, int level);

    /// <inheritdoc cref="RaiseLevel(RealmUpgradeId, int)"/>
    void RaiseLevel(UnitTypeId unitType, int level);

    bool Sync(UserRealmInfo data, long timestamp);
}

public interface IUserChatStatusInfo
{
    UserOnlineStatusId OnlineStatus { get; }
    bool MuteState { get; }

    void Sync(UserOnlineStatusInfo? data);
}

public interface IDailyBonusInfo
{
    /// <summary>The current day of the series.</summary>
    int Day { get; }

    /// <summary>The rewards of the series, one per day.</summary>
    ResourceArray[] Resources { get; }

    bool IsAvailable { get; }
}
