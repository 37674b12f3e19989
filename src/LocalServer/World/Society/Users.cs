namespace Brindlemor.LocalServer.World.Society;

/// <summary>The player and the rulers of the other realms.</summary>
internal sealed class Users(GameWorld world)
{
    public UserInfoData? Find(int id) => world.State.Users.Find(user => user.Id == id);

    /// <summary>Bandits are nobody's friends; the computer's realms leave each other alone.</summary>
    public bool AreAllies(int first, int second)
    {
        if (first == UserIds.Bandits || second == UserIds.Bandits) return false;
        var other = first == GameWorld.PlayerId ? second : first;
        return other != GameWorld.PlayerId && (first != GameWorld.PlayerId && second != GameWorld.PlayerId || Find(other)?.Relation == UserRelationTypeId.Ally);
    }

    public bool IsShielded(int userId) =>
        Find(userId)?.RealmInfo?.Buffs is { } buffs && buffs.Any(buff => buff.Type == RealmBuffId.Shield && buff.CreateTime + buff.Timeout > world.State.Now);

    public void Push(params UserInfoData[] users)
    {
        foreach (var user in users) world.Touch(user);
        world.Push("UsersAddedOrUpdated", new JsonBody().Add("users", UserFormats.User.List(), users));
    }

    public void PushRealm(UserInfoData user) =>
        world.Push("UsersRealmUpdated", new JsonBody().Add("users", UserFormats.Realm.List(), [user.RealmInfo!]));

    /// <summary>One page of the rating list, the best first.</summary>
    public UserRankInfo[] GetRating(int start, int count) =>
    [
        .. world.State.Users.OrderByDescending(user => user.Rating).Skip(start).Take(Math.Clamp(count, 0, 100)).Select((user, place) => new UserRankInfo
        {
            UserId = user.Id,
            Name = user.Name,
            Level = user.Level.Level,
            AvatarId = user.AvatarId,
            Rating = user.Rating,
            PvpRating = user.PvpRating,
            Rank = start + place + 1,
        }),
    ];
}
