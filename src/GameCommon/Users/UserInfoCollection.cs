/*
 * Keeps the other users of a world by id and the local player beside them. Incoming records pass
 * through OnAddObject, which sends the player's own to SyncPlayer and admits others only with a
 * known relation. Find looks in both places, while TryGetValue sees just the others, so each
 * lookup must choose which it needs. Chat and realm updates change users already held and create
 * none.
 */
namespace Brindlemor.GameCommon.Users;

public sealed class UserEventArgs(IUserInfo user) : EventArgs
{
    public IUserInfo User { get; } = user;
}

/// <summary>The users of a world that the client has seen. The player stands apart and is none of them.</summary>
public interface IUserInfoCollection : IRemoteObjectCollection<IUserInfo, UserInfoData>
{
    event EventHandler? PlayerLevelChanged;

    /// <summary>
    /// Raised for a held user whose presence or mute state has really changed.
    /// </summary>
    event EventHandler<UserEventArgs>? UserChatOnlineStatusChanged;

    IUserInfo Player { get; }

    bool CanAttack(int userId);

    UserRelationTypeId GetRelation(int userId);

    int GetEmblemId(int userId);

    void UpdateChatOnlineStatuses(UserOnlineStatusInfo[] users, long timestamp);

    void UpdateChatOnlineStatus(UserOnlineStatusInfo user, long timestamp);

    void UpdateRealmInfo(UserRealmInfo[] users, long timestamp);
}

public sealed class UserInfoCollection(UserInfoData player, long timestamp, TimeProvider clock)
    : RemoteObjectCollection<IUserInfo, UserInfoData>(256, clock), IUserInfoCollection
{
    public event EventHandler? PlayerLevelChanged;

    public event EventHandler<UserEventArgs>? UserChatOnlineStatusChanged;

    /// <summary>
    /// Made once and then synced in place, so a reference to it stays valid for the life of the
    /// collection.
    /// </summary>
    public IUserInfo Player { get; } = new UserInfo(player, timestamp, clock);

    /// <summary>The player, or another user whom the client has seen.</summary>
    public IUserInfo? Find(int userId) => userId == Player.Id ? Player : GetValue(userId);

    public UserRelationTypeId GetRelation(int userId)
    {
        if (TryGetValue(userId, out var user)) return user.Relation;

        if (userId == Player.Id) return UserRelationTypeId.Player;

        // An unseen id of 0 ends here as Undefined, which CanAttack does not rule out.
        return userId == UserIds.Bandits ? UserRelationTypeId.Enemy : UserRelationTypeId.Undefined;
    }

    /// <summary>Whoever the client has not seen may be attacked: the server knows better.</summary>
    public bool CanAttack(int userId) =>
        Player.State == UserStateId.WorldDefault
        && GetRelation(userId) is not (UserRelationTypeId.Player or UserRelationTypeId.Ally)
        && (!TryGetValue(userId, out var user) || user.State == UserStateId.WorldDefault);

    public int GetEmblemId(int userId) => Find(userId)?.EmblemId ?? 0;

    public void UpdateChatOnlineStatuses(UserOnlineStatusInfo[] users, long timestamp)
    {
        foreach (var user in users) UpdateChatOnlineStatus(user, timestamp);
    }

    public void UpdateChatOnlineStatus(UserOnlineStatusInfo user, long timestamp)
    {
        // Users not held are passed over, and a repeated status raises no event.
        if (!TryGetValue(user.UserId, out var held)
            || (held.ChatStatus.OnlineStatus == user.Status && held.ChatStatus.MuteState == user.MuteState))
        {
            return;
        }

        // Synced before the event, so that handlers read the new status from the user.
        held.ChatStatus.Sync(user);
        UserChatOnlineStatusChanged.RaiseEach(this, new(held));
    }

    public void UpdateRealmInfo(UserRealmInfo[] users, long timestamp)
    {
        // Goes through Find, so the player's realm is updated too; records of unknown users are
        // dropped.
        foreach (var realm in users) Find(realm.UserId)?.Realm.Sync(realm, timestamp);
    }

    protected override IUserInfo CreateObject(UserInfoData data, long timestamp) => new UserInfo(data, timestamp, Clock);

    protected override bool OnAddObject(UserInfoData objData, long timestamp)
    {
        if (objData.Relation == UserRelationTypeId.Player) SyncPlayer(objData, timestamp);

        return objData.Relation is not (UserRelationTypeId.Undefined or UserRelationTypeId.Player);
    }

    protected override void Dispose(bool disposing)
    {
        // The player is no member of the collection and has to be disposed separately.
        Player.Dispose();
        base.Dispose(disposing);
    }

    private void SyncPlayer(UserInfoData data, long timestamp)
    {
        // Must be read before the sync overwrites it. Going from 5 to 6 raises the event; from 0
        // to 5 does not, as 0 means that no level was known yet.
        var level = Player.Level.Level;
        SyncObject(Player, data, timestamp);
        if (level != 0 && level != Player.Level.Level) PlayerLevelChanged.RaiseEach(this);
    }
}
