using Brindlemor.LocalServer.Rules;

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

    /// <param name="userId">Whose realm it is.</param>
    /// <param name="ahead">In how many seconds.</param>
    public bool IsShielded(int userId, int ahead = 0) =>
        Find(userId)?.RealmInfo?.Buffs is { } buffs && buffs.Any(buff => buff.Type == RealmBuffId.Shield && buff.CreateTime + buff.Timeout > world.State.Now + ahead);

    public void Push(params UserInfoData[] users)
    {
        foreach (var user in users) world.Touch(user);
        world.Push("UsersAddedOrUpdated", new JsonBody().Add("users", UserFormats.User.List(), users));
    }

    public void PushRealm(UserInfoData user) =>
        world.Push("UsersRealmUpdated", new JsonBody().Add("users", UserFormats.Realm.List(), [user.RealmInfo!]));

    /// <summary>One page of the rating list, the best first.</summary>
    public UserRankInfo[] GetRating(int start, int count)
    {
        UserRankInfo[] all =
        [
            .. world.State.Users.Select(user => new UserRankInfo
            {
                UserId = user.Id,
                Name = user.Name,
                Level = user.Level.Level,
                AvatarId = user.AvatarId,
                Rating = user.Rating,
                PvpRating = user.PvpRating,
            }),
            .. Strangers.Of(world.Plan, world.Ending.Age),
        ];
        UserRankInfo[] page = [.. all.OrderByDescending(row => row.Rating).Skip(Math.Max(start, 0)).Take(Math.Clamp(count, 0, 100))];
        for (var i = 0; i < page.Length; i++) page[i].Rank = start + i + 1;
        return page;
    }
}
