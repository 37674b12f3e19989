using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World.Map;
using Brindlemor.LocalServer.World.Realm;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The computer's realms. They follow their timetables and plan nothing.</summary>
internal sealed class Neighbors(GameWorld world)
{
    private const int FirstId = GameWorld.PlayerId + 1;
    private const int HighestLevel = 7;
    private const float Spoils = 0.1f;
    private const int PatrolRange = 5;

    private static readonly UnitArray Patrol = new(new UnitTypeCountPair(UnitTypeId.Warrior, 4));

    /// <summary>How strong raiders are beside the player's own soldiers.</summary>
    private const float RaidersPerSoldier = 0.6f;

    private readonly Neighbor[] _all = Neighbor.Find(world.Plan.Neighbors ?? []);

    private IEnumerable<(Neighbor Ruler, UserInfoData User)> Living =>
        from pair in _all.Select((ruler, index) => (Ruler: ruler, User: world.Users.Find(FirstId + index)))
        where pair.User is { State: UserStateId.WorldDefault }
        select (pair.Ruler, pair.User);

    public Neighbor? Find(int userId) => _all.ElementAtOrDefault(userId - FirstId);

    /// <summary>Gives every neighbor a realm in a new world.</summary>
    public void Settle(IReadOnlyList<TileId> capitals)
    {
        foreach (var (ruler, index) in _all.Select((ruler, index) => (ruler, index)))
        {
            var user = new UserInfoData
            {
                Id = FirstId + index,
                Version = 1,
                Name = ruler.Name,
                Relation = ruler.Relation,
                AvatarId = ruler.AvatarId,
                EmblemId = ruler.EmblemId,
                Level = new LevelInfo(ruler.Level, 0, world.Fame.GetLevelXp(ruler.Level)),
                Rating = ruler.Level * 40,
                RealmInfo = Founding.NewRealm(FirstId + index, capitals[index]),
            };
            user.RealmInfo.Upgrades![(int)RealmUpgradeId.Walls] = ruler.Walls;
            world.State.Users.Add(user);
            foreach (var building in world.Founding.Claim(user.Id, capitals[index], ruler.Buildings!, ruler.Land))
                world.Land.Find(building.TileId)!.RoadLevel = ruler.Roads;

            var guards = world.Armies.Add(user.Id, capitals[index], ruler.Soldiers, UnitStatusId.InGarrison);
            world.Armies.AddHero(world.Tables.HeroEstimations!.CatalogEstimations!.First(offer => offer.Type == ruler.Hero)).GroupId = guards.Id;
        }
    }

    public void PlaySecond()
    {
        foreach (var (ruler, user) in Living)
        {
            if (IsDue(ruler.BuildEvery, user)) Build(user);
            if (IsDue(ruler.AttackEvery, user) && user.Relation == UserRelationTypeId.Enemy) Raid(user);
            if (IsDue(ruler.PatrolEvery, user)) SendPatrol(user);
            if (ruler.GreetingAfter > 0 && world.State.Now == world.State.StartTime + ruler.GreetingAfter) world.Chat.Say(user.Id, ruler.Greeting);
            if (IsDue(ruler.OfferEvery, user)) world.Diplomacy.OfferFriendship(user);
        }
        SendHome();
    }

    /// <summary>What a raid on the player's land costs: goods, and a level of the building that was attacked.</summary>
    public void Plunder(TileBuildingInfoData? building)
    {
        world.Treasury.Lose(new ResourceArray([.. world.Treasury.Stock.Where(entry => entry.IsStorable)]) * Spoils);
        if (building is not { Level: > 1 } || building.Type == TileBuildingId.Palace) return;
        building.Level--;
        world.Touch(building);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [building]));
    }

    /// <summary>What lies in a foreign building: as much as its level cost.</summary>
    public ResourceArray GetHoard(TileBuildingInfoData building) =>
        world.Rules.GetBuildingUpgradePrice(building.Type, building.Level, isBuildingExist: true);

    /// <summary>Ends a realm whose capital was taken, and gives the cells that are free now.</summary>
    public IReadOnlyList<TileInfoData> Fall(int userId)
    {
        var user = world.Users.Find(userId)!;
        user.State = UserStateId.WorldRealmDestroyed;
        world.Users.Push(user);
        return world.Founding.Abandon(userId);
    }

    /// <summary>Neighbors with the same rhythm still don't act in the same second.</summary>
    private bool IsDue(int period, UserInfoData user) => period > 0 && (world.State.Now - world.State.StartTime + (user.Id * period / 5)) % period == 0;

    private void Build(UserInfoData user)
    {
        var palace = world.Buildings.GetLevel(user.Id, TileBuildingId.Palace);
        var building = world.Buildings.Of(user.Id).Where(building => !world.Buildings.GetTasks(building).Any()).MinBy(building => building.Level);
        if (building == null || building.Level >= HighestLevel || (building.Level >= palace && building.Type != TileBuildingId.Palace)) return;

        var work = world.Construction.Begin(building);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("tasks", TaskFormats.Construction.List(), [work.Task!]));
    }

    private void Raid(UserInfoData user)
    {
        var target = world.Buildings.Of(GameWorld.PlayerId).Where(building => building is { Level: > 0, Type: not TileBuildingId.Palace })
            .Select(building => world.Buildings.GetPosition(building.Id))
            .OrderBy(position => TileHelpers.GetTileDistance(position, user.RealmInfo!.Capital))
            .FirstOrDefault(TileId.Invalid);
        if (target == TileId.Invalid || world.Users.IsShielded(GameWorld.PlayerId) || world.Player.State != UserStateId.WorldDefault
            || WayFinder.Find(world, user.Id, user.RealmInfo!.Capital, target) is not { Length: > 2 } way)
        {
            return;
        }

        // They set out from the edge of their land.
        var start = Math.Max(1, Array.FindLastIndex(way, cell => world.Land[cell].UserId == user.Id));
        var soldiers = Math.Max(4, (int)(RaidersPerSoldier * world.Armies.Of(GameWorld.PlayerId).Sum(group => group.Units.Count)));
        var raiders = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, soldiers));
        March(world.Armies.Add(user.Id, way[start], raiders), way[start..], [target]);
    }

    /// <summary>A few soldiers look what is new in the country.</summary>
    private void SendPatrol(UserInfoData user)
    {
        var capital = user.RealmInfo!.Capital;
        var target = world.Land.Around(capital, PatrolRange).Where(world.Wilds.IsFree).MinBy(_ => world.Random.Next());
        if (target != null && WayFinder.Find(world, user.Id, capital, target.Position) is { Length: > 2 } way)
            March(world.Armies.Add(user.Id, capital, Patrol), way, []);
    }

    private void March(UnitGroupData group, TileId[] way, TileId[] targets)
    {
        var march = world.Marches.Start(group, way, targets);
        world.Push("RoutesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Route.List(), [march])
            .Add("groups", ArmyFormats.Group.List(), [group]));
    }

    /// <summary>Soldiers with nothing left to do go home, where nobody sees them any more.</summary>
    private void SendHome()
    {
        UnitGroupData[] idle =
        [
            .. world.State.Armies.Groups.Values.Where(group => group.UserId >= FirstId && group.Status == UnitStatusId.Idle && !world.Armies.IsBusy(group)),
        ];
        List<UnitGroupData> gone = [];
        foreach (var group in idle)
        {
            var home = world.Users.Find(group.UserId)!.RealmInfo!.Capital;
            if (TileHelpers.GetTileDistance(group.Position, home) > 1 && WayFinder.Find(world, group.UserId, group.Position, home) is { } way) March(group, way, []);
            else gone.Add(world.Armies.Remove(group));
        }
        if (gone.Count > 0) world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [.. gone]));
    }
}
