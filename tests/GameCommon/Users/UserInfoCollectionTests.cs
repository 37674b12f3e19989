/*
 * Checks how records of users are merged and what is derived from them: relations, levels, shields
 * and presence. The player is made from the first record, with stamp 10, and kept apart from the
 * other users, though records for both go through the same calls. Later records need a higher
 * stamp to take effect. Missing parts of a record leave what is known as it is.
 */
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Users;

public sealed class UserInfoCollectionTests : IDisposable
{
    private readonly TestClock _clock = new();
    private readonly UserInfoCollection _users;

    public UserInfoCollectionTests() => _users = new(Record(1, UserRelationTypeId.Player, level: 3), 10, _clock);

    public void Dispose() => _users.Dispose();

    [Fact]
    public void Records_of_the_player_change_the_player_and_are_not_held()
    {
        var levelChanges = 0;
        var changes = 0;
        _users.PlayerLevelChanged += (_, _) => levelChanges++;
        // Counts changes of the player alone, which show that the collection tells of the player
        // although it does not hold him.
        _users.ObjectChanged += (_, args) => changes += args.Object == _users.Player ? 1 : 0;

        _users.AddOrUpdate(Record(1, UserRelationTypeId.Player, level: 4), 11);
        _users.AddOrUpdate(Record(1, UserRelationTypeId.Player, level: 4), 12);
        // Stamp 5 is older than those before, so level 5 is dropped. That leaves two changes, just
        // the first of which raised the level, from 3 to 4.
        _users.AddOrUpdate(Record(1, UserRelationTypeId.Player, level: 5), 5);

        Assert.Equal((4, 1, 2, 0), (_users.Player.Level.Level, levelChanges, changes, _users.Count));
    }

    [Fact]
    public void A_record_without_a_relation_changes_known_users_alone()
    {
        // An unknown user without a relation is not added, as the record does not say where he
        // belongs.
        _users.AddOrUpdate(Record(2, UserRelationTypeId.Undefined), 11);
        Assert.Empty(_users);

        _users.AddOrUpdate(Record(2, UserRelationTypeId.Ally), 12);
        // For a known user the same kind of record brings the new level but must not wipe out the
        // relation.
        _users.AddOrUpdate(Record(2, UserRelationTypeId.Undefined, level: 7), 13);
        Assert.Equal((UserRelationTypeId.Ally, 7), (_users[2].Relation, _users[2].Level.Level));
    }

    [Fact]
    public void A_record_without_a_realm_keeps_what_is_known_of_it()
    {
        var record = Record(2, UserRelationTypeId.Enemy);
        record.RealmInfo = new UserRealmInfo { Upgrades = [4, 0, 0], UnitLevels = [0, 6, 0] };
        // Taken before the second record and read after it, so the same object has to stay in use
        // and keep its values.
        var realm = _users.AddOrUpdate(record, 11)!.Realm;

        _users.AddOrUpdate(Record(2, UserRelationTypeId.Enemy), 12);

        // An upgrade may be at level 0, unlike the unit types below, which start at 1.
        Assert.Equal((4, 0), (realm.WallsLevel, realm.GetUpgradeLevel(RealmUpgradeId.Engineering)));
        // Nobody is below the first level, and nobody need be told of it.
        Assert.Equal([6, 1, 1], [.. ((UnitTypeId[])[UnitTypeId.Warrior, UnitTypeId.Archer, UnitTypeId.Wizard]).Select(realm.GetUnitTypeLevel)]);
    }

    /// <summary>
    /// The cases cover the player himself, an ally, an enemy, an enemy whose realm is destroyed, an
    /// id of -1 that counts as an enemy without any record, and an unknown user, who has no
    /// relation yet may be attacked.
    /// </summary>
    [Theory]
    [InlineData(1, UserRelationTypeId.Player, false)]
    [InlineData(2, UserRelationTypeId.Ally, false)]
    [InlineData(3, UserRelationTypeId.Enemy, true)]
    [InlineData(4, UserRelationTypeId.Enemy, false)]
    [InlineData(-1, UserRelationTypeId.Enemy, true)]
    [InlineData(99, UserRelationTypeId.Undefined, true)]
    public void Relations_and_states_decide_who_may_be_attacked(int userId, UserRelationTypeId relation, bool canAttack)
    {
        _users.AddOrUpdate([Record(2, UserRelationTypeId.Ally), Record(3, UserRelationTypeId.Enemy)], 11);
        _users.AddOrUpdate(Record(4, UserRelationTypeId.Enemy, state: UserStateId.WorldRealmDestroyed), 11);

        Assert.Equal(relation, _users.GetRelation(userId));
        Assert.Equal(canAttack, _users.CanAttack(userId));

        // The player's own state comes first: while he has yet to place his realm he may attack
        // nobody, whatever the answer was before.
        _users.AddOrUpdate(Record(1, UserRelationTypeId.Player, state: UserStateId.WorldInitRealmLocation), 12);
        Assert.False(_users.CanAttack(userId));
    }

    [Fact]
    public void A_shield_protects_to_its_last_second()
    {
        var realm = _users.Player.Realm;
        var start = _clock.UnixNow;
        // The player's first record carried no realm, yet Realm is there to be synced. Its stamp
        // has to be above 10.
        realm.Sync(new UserRealmInfo { Buffs = [new(RealmBuffId.Shield, start, 60)] }, 11);

        // The shield ends at start + 60, and that second still belongs to it; at 61 it is gone.
        _clock.Advance(60);
        Assert.True(realm.IsUnderShieldProtection);
        _clock.Advance(1);
        Assert.False(realm.IsUnderShieldProtection);

        // A start of 0 with the longest possible duration must neither overflow nor protect for
        // ever.
        realm.Sync(new UserRealmInfo { Buffs = [new(RealmBuffId.Shield, 0, long.MaxValue)] }, 12);
        Assert.False(realm.IsUnderShieldProtection);
    }

    [Fact]
    public void Presence_is_told_only_when_it_changes()
    {
        _users.AddOrUpdate(Record(2, UserRelationTypeId.Ally), 11);
        List<IUserInfo> told = [];
        _users.UserChatOnlineStatusChanged += (_, args) => told.Add(args.User);

        // Two entries name user 2, yet he is told of once. User 3 is not held, so his entry raises
        // nothing.
        _users.UpdateChatOnlineStatuses(
            [
                new UserOnlineStatusInfo { UserId = 2, Status = UserOnlineStatusId.Offline },
                new UserOnlineStatusInfo { UserId = 2, MuteState = true },
                new UserOnlineStatusInfo { UserId = 3, Status = UserOnlineStatusId.Online },
            ],
            12);

        Assert.Equal([_users[2]], told);
        Assert.True(_users[2].ChatStatus.MuteState);
    }

    /// <summary>
    /// Leaves the realm out, so a test that needs one sets RealmInfo itself.
    /// </summary>
    private static UserInfoData Record(
        int id, UserRelationTypeId relation, int level = 0, UserStateId state = UserStateId.WorldDefault) =>
        new() { Id = id, Relation = relation, Level = new LevelInfo(level, 0, 0), State = state };
}
