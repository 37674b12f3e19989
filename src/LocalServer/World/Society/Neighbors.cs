using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World.Realm;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The computer's realms. They follow their timetables and plan nothing.</summary>
internal sealed class Neighbors(GameWorld world)
{
    private const int FirstId = GameWorld.PlayerId + 1;

    /// <summary>So often somebody new comes when a realm has fallen.</summary>
    private const int NewcomerEvery = 1800;

    /// <summary>So often each of them has something to say to whoever passes by.</summary>
    private const int SignEvery = 9600;

    /// <summary>Whoever was away for so long is welcomed back, by one neighbor after the other.</summary>
    private const int LongAbsence = 3600;

    private const int WelcomeAfter = 40;
    private const int WelcomeEvery = 270;

    /// <summary>So long before raiders set out their drums are heard, so that whoever listens can send an army.</summary>
    private const int RaidNotice = 300;

    private const int NewcomerFrom = 10;
    private const int NewcomerTo = 24;

    /// <summary>Those who live here first, then those who may come later.</summary>
    private readonly Neighbor[] _all = Neighbor.Find([.. world.Plan.Neighbors ?? [], .. world.Plan.Newcomers ?? []]);

    /// <summary>How many seconds were played without the player.</summary>
    private int _missed;

    /// <summary>How old the world was when the player came back from a long absence.</summary>
    private long _returnAge;

    private IEnumerable<UserInfoData> Living => world.State.Users.Where(user => user.State == UserStateId.WorldDefault && Find(user) != null);

    public Neighbor? Find(int userId) => world.Users.Find(userId) is { } user ? Find(user) : null;

    /// <summary>Gives every neighbor a realm in a new world.</summary>
    public void Settle(IReadOnlyList<TileId> capitals)
    {
        for (var i = 0; i < world.Plan.Neighbors?.Length; i++) Settle(_all[i], FirstId + i, capitals[i]);
    }

    /// <summary>Makes a neighbor known whose land and houses somebody else sets up.</summary>
    public void Introduce(int id, TileId capital) => Introduce(_all[id - FirstId], id, capital);

    public void PlaySecond()
    {
        if (world.IsLate) _missed++;
        else if (_missed > 0) (_missed, _returnAge) = (0, _missed >= LongAbsence ? world.Age : 0);
        foreach (var user in world.State.Users.ToArray())
        {
            if (user.State != UserStateId.WorldDefault || Find(user) is not { } ruler) continue;
            if (IsDue(ruler.BuildEvery, user)) world.Growth.Work(ruler, user);
            if (IsDue(ruler.AttackEvery, user, RaidNotice) && user.Relation == UserRelationTypeId.Enemy && world.Raids.IsPlayerOpen(RaidNotice)) Announce(user);
            if (IsDue(ruler.AttackEvery, user) && user.Relation == UserRelationTypeId.Enemy) world.Raids.Start(user);
            if (!world.IsLate && IsDue(ruler.PatrolEvery, user)) world.Raids.SendPatrol(user);
            if (IsDue(SignEvery, user)) world.Wilds.LeaveSign(user);
            if (IsDue(ruler.TalkEvery, user) && !world.Chat.IsWriting(user.Id)) world.Chat.Plan(user.Id, speech => speech.Talk);
            // Who was no enemy until the player made him one has nothing kind to say.
            var isWronged = user.Relation == UserRelationTypeId.Enemy && ruler.Relation != UserRelationTypeId.Enemy;
            if (!isWronged && _returnAge > 0 && world.Age == _returnAge + WelcomeAfter + (WelcomeEvery * (user.Id - FirstId))) Welcome(user);
            if (!isWronged && ruler.GreetingAfter > 0 && world.Age == ruler.GreetingAfter) world.Chat.Plan(user.Id, speech => speech.Greeting);
            if (IsDue(ruler.PleaEvery, user) && user.Relation != UserRelationTypeId.Enemy) world.Pleas.Ask(user);
            if (IsDue(ruler.OfferEvery, user)) world.Diplomacy.OfferFriendship(user);
        }
        if (world.Age % NewcomerEvery == 0) FillGap();
    }

    /// <summary>What lies in a foreign building: as much as its level cost.</summary>
    public ResourceArray GetHoard(TileBuildingInfoData building) =>
        world.Rules.GetBuildingUpgradePrice(building.Type, building.Level, isBuildingExist: true);

    /// <summary>Ends a realm whose capital was taken, and gives the cells that are free now.</summary>
    public IReadOnlyList<TileInfoData> Fall(int userId, int victorId)
    {
        var user = world.Users.Find(userId)!;
        user.State = UserStateId.WorldRealmDestroyed;
        user.RealmInfo!.EnemyPlayerName = world.Users.Find(victorId)?.Name ?? "";
        if (userId == GameWorld.PlayerId) world.TellOfDefeat();
        world.Users.Push(user);
        world.Diplomacy.Forget(userId);
        world.Chat.Forget(userId);
        return world.Founding.Abandon(userId);
    }

    private Neighbor? Find(UserInfoData user)
    {
        if (user.Id == GameWorld.PlayerId) return null;
        foreach (var ruler in _all)
        {
            if (ruler.Name == user.Name) return ruler;
        }
        return null;
    }

    /// <summary>Neighbors with the same rhythm still don't act in the same second.</summary>
    private bool IsDue(int period, UserInfoData user, int ahead = 0) =>
        period > 0 && (world.Age + ahead + (user.Id * period / 5)) % period == 0;

    private UserInfoData Settle(Neighbor ruler, int id, TileId capital)
    {
        var user = Introduce(ruler, id, capital);
        foreach (var building in world.Founding.Claim(id, capital, ruler.Buildings!, ruler.Land))
            world.Land.Find(building.TileId)!.RoadLevel = ruler.Roads;

        var guards = world.Armies.Add(id, capital, ruler.Soldiers, UnitStatusId.InGarrison);
        world.Armies.AddHero(ruler.Hero).GroupId = guards.Id;
        return user;
    }

    private UserInfoData Introduce(Neighbor ruler, int id, TileId capital)
    {
        var user = new UserInfoData
        {
            Id = id,
            Version = 1,
            Name = ruler.Name,
            Relation = ruler.Relation,
            AvatarId = ruler.AvatarId,
            EmblemId = ruler.EmblemId,
            Level = new LevelInfo(ruler.Level, 0, world.Fame.GetLevelXp(ruler.Level)),
            Rating = ruler.Rating,
            RealmInfo = Founding.NewRealm(id, capital),
        };
        user.RealmInfo.Rating = ruler.Rating;
        user.RealmInfo.Upgrades![(int)RealmUpgradeId.Walls] = ruler.Walls;
        if (ruler.Shield > 0) user.RealmInfo.Buffs = [new RealmBuffInfo(RealmBuffId.Shield, world.State.Now, ruler.Shield)];
        world.State.Users.Add(user);
        return user;
    }

    /// <summary>Who has lost his realm leaves, and somebody else comes: an enemy when there is none left.</summary>
    private void FillGap()
    {
        if (world.State.Users.Find(user => user is { Id: > GameWorld.PlayerId, State: UserStateId.WorldRealmDestroyed }) is not { } fallen
            || world.Player.State != UserStateId.WorldDefault
            || world.Founding.FindSite(NewcomerFrom, NewcomerTo) is not { } site)
        {
            return;
        }

        var isPeaceful = !Living.Any(user => user.Relation == UserRelationTypeId.Enemy);
        var newcomer = _all.Where(ruler => !world.State.Users.Exists(user => user.Name == ruler.Name))
            .OrderByDescending(ruler => isPeaceful == (ruler.Relation == UserRelationTypeId.Enemy)).FirstOrDefault() ?? Find(fallen.Id)!;
        var id = world.State.Users.Max(user => user.Id) + 1;
        world.Wilds.RemoveSigns(fallen.Id);
        world.Chat.ForgetTalk(fallen.Id);
        world.State.Users.Remove(fallen);
        world.Push("UsersRemoved", new JsonBody().Add("users", [fallen.Id]));

        var user = Settle(newcomer, id, site.Position);
        world.Fame.Rank();
        world.Users.Push(user);
        world.Chat.Plan(user.Id, speech => speech.Greeting);
        world.PushCells([.. world.Land.Cells.Where(cell => cell.UserId == user.Id)]);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [.. world.Buildings.Of(user.Id)]));
    }

    /// <summary>Who came while nobody played hasn't introduced himself yet.</summary>
    private void Welcome(UserInfoData user)
    {
        if (world.Chat.IsWriting(user.Id)) return;
        // He may have done so in another language, or in the words of an earlier version.
        var isKnown = world.State.Talk.Exists(line => line.SenderId == user.Id);
        world.Chat.Plan(user.Id, speech => !isKnown && speech.Greeting?.Any(world.State.Said.ContainsKey) == false ? speech.Greeting : speech.Welcome);
    }

    /// <summary>Raiders make a noise, and an ally who hears it writes, or else somebody who is no enemy.</summary>
    private void Announce(UserInfoData raider)
    {
        world.Chat.Plan(raider.Id, speech => speech.Threat);
        var witness = Living.Where(user => user.Relation != UserRelationTypeId.Enemy).MaxBy(user => user.Relation == UserRelationTypeId.Ally);
        // Whoever comes before they set out still reads it in time.
        if (witness == null || world.Lag >= RaidNotice) return;
        if (world.Raids.IsSiege(raider, RaidNotice)) world.Letters.Tell(witness.Id, "siege_seen", raider.Name);
        else if (!world.Letters.Write(witness.Id, speech => speech.Warnings, raider.Name)) world.Letters.Tell(witness.Id, "raiders_seen", raider.Name);
    }
}
