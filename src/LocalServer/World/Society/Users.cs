using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The player and the rulers of the other realms.</summary>
internal sealed class Users(GameWorld world)
{
    // Asked for so often while a night is played after it that a search with a function would be felt.
    public UserInfoData? Find(int id)
    {
        foreach (var user in world.State.Users)
        {
            if (user.Id == id) return user;
        }
        return null;
    }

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
        Find(userId)?.RealmInfo?.Buffs is { } buffs
            && buffs.Any(buff => buff.Type == RealmBuffId.Shield && buff.CreateTime + buff.Timeout > world.State.Now + ahead);

    public void Push(params UserInfoData[] users)
    {
        foreach (var user in users) world.Touch(user);
        world.Push("UsersAddedOrUpdated", new JsonBody().Add("users", UserFormats.User.List(), users));
    }

    public void PushRealm(UserInfoData user) =>
        world.Push("UsersRealmUpdated", new JsonBody().Add("users", UserFormats.Realm.List(), [user.RealmInfo!]));

    /// <summary>One page of the world's ranking, the best first.</summary>
    public UserRankInfo[] GetRating(int start, int count) => Ranking.GetPage(
        [.. world.State.Users.Select(user => Ranking.Describe(user, user.RealmInfo!.Rating)), .. Strangers.Of(world.Plan, world.Ending.Age)], start, count);
}
