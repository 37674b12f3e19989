/*
 * Holds a user's account and realm in one object, which also stands for its own realm, chat status
 * and daily bonus: Realm, ChatStatus and DailyBonus return the object itself. Account fields are
 * copied out of each UserInfoData by SyncData, for the constructor and for later syncs alike.
 * Realm and bonus members read through to the current UserRealmInfo instead, so replacing that
 * record changes them all at once. Presence comes by a way of its own, from the chat.
 */
namespace Brindlemor.GameCommon.Users;

/// <summary>The local player or another user: an account joined with its realm in the world being played.</summary>
public sealed class UserInfo : RemoteObject, IUserInfo, IUserRealmInfo, IUserChatStatusInfo, IDailyBonusInfo
{
    private readonly TimeProvider _clock;
    /// <summary>
    /// Starts as an empty record, so that the realm members can be read for an account that came
    /// without a realm.
    /// </summary>
    private UserRealmInfo _realm = new();

    public UserInfo(UserInfoData data, long timestamp, TimeProvider clock)
        : base(data, timestamp)
    {
        _clock = clock;
        SyncData(data);
    }

    public string Name { get; set; } = "";
    public string Email { get; private set; } = "";
    public string FacebookId { get; private set; } = "";
    public LevelInfo Level { get; private set; }
    public int GlobalRank { get; private set; }
    public int GlobalRating { get; private set; }
    public int PvpRating { get; private set; }
    public int AvatarId { get; set; }
    public int EmblemId { get; set; }
    public UserRelationTypeId Relation { get; set; }
    public UserStateId State { get; private set; }
    public int TutorialProgress { get; private set; }
    public bool IsPlayer => Relation == UserRelationTypeId.Player;
    public bool IsEnemy => Relation == UserRelationTypeId.Enemy;
    public bool IsAlly => Relation == UserRelationTypeId.Ally;
    public IUserRealmInfo Realm => this;
    public IUserChatStatusInfo ChatStatus => this;
    public IDailyBonusInfo DailyBonus => this;
    public TileId CapitalPosition => _realm.Capital;
    public int WallsLevel => GetUpgradeLevel(RealmUpgradeId.Walls);
    public int Rating => _realm.Rating;
    public int Rank => _realm.Rank;

    /// <summary>
    /// The last second still counts: a shield made at 1000 with a timeout of 60 protects at 1060
    /// and no longer at 1061. A start of 0 means no shield, whatever its length.
    /// </summary>
    public bool IsUnderShieldProtection =>
        TryGetBuff(RealmBuffId.Shield, out var shield)
        && shield.CreateTime != 0
        && DateTimeHelpers.GetEnd(shield.CreateTime, shield.Timeout) >= _clock.GetUtcNow().ToUnixTimeSeconds();

    public string EnemyPlayerName => _realm.EnemyPlayerName;
    public UserOnlineStatusId OnlineStatus { get; private set; }
    public bool MuteState { get; private set; }
    public int Day => _realm.DailyBonusMultiplier;
    public ResourceArray[] Resources => _realm.DailyBonusArray ?? [];
    public bool IsAvailable => _realm.DailyBonusAvailable;

    /// <summary>All soldiers begin at 1, whether or not the server says so.</summary>
    public int GetUnitTypeLevel(UnitTypeId unitType) => Math.Max(_realm.UnitLevels.At((int)unitType), 1);

    public int GetMinBuildingConstructionLevel(TileBuildingId buildingType) => _realm.BuildingLevels.At((int)buildingType);

    public int GetUpgradeLevel(RealmUpgradeId upgradeId) => _realm.Upgrades.At((int)upgradeId);

    /// <summary>
    /// Writes into the array of the held record itself, so the raise lasts until another record
    /// replaces it. A missing array, or one too short for the upgrade, makes the comparison with
    /// Length false and nothing is entered.
    /// </summary>
    public void RaiseLevel(RealmUpgradeId upgradeId, int level)
    {
        if (level > GetUpgradeLevel(upgradeId) && (int)upgradeId < _realm.Upgrades?.Length) _realm.Upgrades[(int)upgradeId] = level;
    }

    public void RaiseLevel(UnitTypeId unitType, int level)
    {
        // The known level reads as at least 1, so a stored 0 is left alone by a raise to 1 and
        // overwritten by a raise to 2.
        if (level > GetUnitTypeLevel(unitType) && (int)unitType < _realm.UnitLevels?.Length) _realm.UnitLevels[(int)unitType] = level;
    }

    public bool TryGetBuff(RealmBuffId buffId, out RealmBuffInfo buff)
    {
        // The first buff of the type wins; a record without buffs counts as an empty list.
        foreach (var held in _realm.Buffs ?? [])
        {
            if (held.Type == buffId)
            {
                buff = held;
                return true;
            }
        }

        // The default value has type 0, which is Shield, so only the returned false tells that
        // nothing was found.
        buff = default;
        return false;
    }

    public bool Sync(UserRealmInfo data, long timestamp)
    {
        // The record is taken over by reference and as a whole, without a look at the timestamp.
        _realm = data;
        return true;
    }

    public void Sync(UserOnlineStatusInfo? data)
    {
        if (data == null || data.UserId != Id) return;

        OnlineStatus = data.Status;
        MuteState = data.MuteState;
    }

    protected override void SyncState(IRemoteObjectProxy data) => SyncData((UserInfoData)data);

    private void SyncData(UserInfoData data)
    {
        Name = data.Name;
        Email = data.Email;
        FacebookId = data.FacebookId;
        AvatarId = data.AvatarId;
        EmblemId = data.EmblemId;
        Level = data.Level;
        State = data.State;
        // The account's rank and rating go to the Global members; Rank and Rating of this class
        // come from the realm record.
        GlobalRank = data.Rank;
        GlobalRating = data.Rating;
        PvpRating = data.PvpRating;
        TutorialProgress = data.TutorialProgress;

        // Once the relation is Player, no record changes it. An Undefined one leaves the known
        // relation: an ally stays an ally.
        if (!IsPlayer && data.Relation != UserRelationTypeId.Undefined) Relation = data.Relation;

        // Pushed accounts may come without their realm: what is known of it stays.
        _realm = data.RealmInfo ?? _realm;
    }
}
