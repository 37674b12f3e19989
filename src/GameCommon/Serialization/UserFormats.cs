/*
 * Describes the JSON of users, their realms, ranks, online states and banks. The records nest:
 * User holds Realm under "realmInfo", and Realm holds a list of Buff. Static fields are set from
 * top to bottom, so Buff must stay above Realm and Realm above User, or the outer format would be
 * given null. Bank takes the format of its heroes from ArmyFormats.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Accounts and realms.</summary>
public static class UserFormats
{
    public static readonly RecordFormat<RealmBuffInfo> Buff = new()
    {
        { "type", NameOr(RealmBuffId.Shield) },
        { "createTime", Long },
        { "timeout", Long },
    };

    /// <summary>
    /// The levels and upgrades are tables with a number for each key of an enumeration, while buffs
    /// and daily bonuses are arrays.
    /// </summary>
    public static readonly RecordFormat<UserRealmInfo> Realm = new()
    {
        { "userId", Int },
        { "unitLevels", Int.By<UnitTypeId>() },
        { "buildingLevels", Int.By<TileBuildingId>() },
        { "upgrades", Int.By<RealmUpgradeId>() },
        { "rating", Int },
        { "rank", Int },
        { "capital", Cell },
        { "buffs", Buff.Array() },
        { "enemyPlayerName", Text },
        { "worldUrl", Text },
        { "dailyBonusArray", Resources.Array() },
        { "dailyBonusMultiplier", Int },
        { "dailyBonusAvailable", Flag },
    };

    /// <summary>
    /// Replicated adds id, version and removed, as for other server objects. Rating and rank occur
    /// here and again inside "realmInfo"; they are separate values, and setting one leaves the
    /// other as it is.
    /// </summary>
    public static readonly RecordFormat<UserInfoData> User = new(SharedFormats.Replicated)
    {
        { "name", Text },
        { "email", Text },
        { "facebookId", Text },
        { "testGroupId", Int },
        { "relation", NameOr(UserRelationTypeId.Undefined) },
        { "level", SharedFormats.Level },
        { "avatarId", Int },
        { "emblemId", Int },
        { "state", NameOr(UserStateId.WorldDefault) },
        { "rating", Int },
        { "rank", Int },
        { "pvpRating", Int },
        { "notifications", NameOr(UserNotificationId.Disconnected).Array() },
        { "realmInfo", Realm },
        { "tutorialProgress", Int },
    };

    /// <summary>
    /// An unreadable status counts as Offline.
    /// </summary>
    public static readonly RecordFormat<UserOnlineStatusInfo> OnlineStatus = new()
    {
        { "userId", Int },
        { "status", NameOr(UserOnlineStatusId.Offline) },
        { "muteState", Flag },
    };

    /// <summary>
    /// Here the level is a bare number, while in User it is a record that also holds the experience
    /// points.
    /// </summary>
    public static readonly RecordFormat<UserRankInfo> Rank = new()
    {
        { "userId", Int },
        { "name", Text },
        { "level", Int },
        { "avatarId", Int },
        { "rating", Int },
        { "pvpRating", Int },
        { "rank", Int },
    };

    public static readonly RecordFormat<UserBankInfo> Bank = new()
    {
        { "resources", Resources },
        { "heroes", ArmyFormats.Hero.List() },
    };

    /// <summary>Tells success or failure alone.</summary>
    public static readonly RecordFormat<RealmInfoData> RealmInfo = [];
}
