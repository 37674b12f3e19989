using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World.War;

/// <summary>The soldiers of the computer's realms when they are abroad: raiders, patrols, and those who go home.</summary>
internal sealed class Raids(GameWorld world)
{
    private const float Spoils = 0.1f;
    private const int PatrolRange = 5;

    /// <summary>How long nobody attacks a realm that was plundered.</summary>
    private const int Mercy = 7 * 3600;

    /// <summary>How long no house loses another level: what raiders tear down, builders must have time to put up again.</summary>
    private const int RuinEvery = 3 * 24 * 3600;

    /// <summary>How strong raiders are beside the player's own soldiers.</summary>
    private const float RaidersPerSoldier = 0.6f;

    private const int FewestRaiders = 4;

    /// <summary>More of them don't come for a palace, so that whoever has more soldiers, walls and towers than others is safer.</summary>
    private const float RaidersPerPalace = 8;

    /// <summary>As many as a realm begins with, who often stay where they are. A few more, with better swords, a hero and towers, beat many.</summary>
    private const int MostResidents = 12;

    private static readonly UnitArray Patrol = new(new UnitTypeCountPair(UnitTypeId.Warrior, 4));

    /// <summary>By army: the place that it was sent to plunder.</summary>
    private Dictionary<int, RaidOrder> Orders => world.State.RaidOrders;

    public bool IsRaider(UnitGroupData group) => Orders.ContainsKey(group.Id);

    /// <summary>Whether raiders who set out in so many seconds would find somebody to rob.</summary>
    public bool IsPlayerOpen(int ahead) => world.Player.State == UserStateId.WorldDefault && !world.Users.IsShielded(GameWorld.PlayerId, ahead);

    /// <summary>
    /// Whether somebody's raiders who set out in so many seconds would come for the palace: in some worlds, once everybody had time to
    /// prepare, unless houses stand all round it. Armies don't count: whoever is told to guard another house would open the way by that.
    /// </summary>
    public bool IsSiege(UserInfoData user, int ahead) =>
        world.Plan.SiegeAfter > 0 && world.Age + ahead >= world.Plan.SiegeAfter * 3600L
        && WayFinder.Find(world, user.Id, user.RealmInfo!.Capital, world.Player.RealmInfo!.Capital, isThroughArmies: true) != null;

    /// <summary>Sends raiders to the house of the player's that is nearest to theirs and can be reached, or to the palace.</summary>
    /// <returns>Whether they have set out.</returns>
    public bool Start(UserInfoData user)
    {
        if (!IsPlayerOpen(ahead: 0)) return false;
        var (isSiege, home, soldiers) = (IsSiege(user, ahead: 0), user.RealmInfo!.Capital, CountRaiders());
        var way = world.Buildings.Of(GameWorld.PlayerId).Where(building => building.Level > 0 && building.Type == TileBuildingId.Palace == isSiege)
            .Select(building => world.Buildings.GetPosition(building.Id))
            .OrderBy(position => TileHelpers.GetTileDistance(position, home))
            // Whoever was warned has put his soldiers into one of the nearest houses, and can't know of another. A few who live there are no guards.
            .ThenByDescending(position => CountGuards(position) is var guards && guards <= MostResidents && 2 * guards < soldiers ? 0 : guards)
            .Select(position => FindWay(user.Id, home, position)).FirstOrDefault(way => way is { Length: > 2 });
        if (way == null) return false;

        // They set out from the edge of their land.
        var start = Math.Max(1, Array.FindLastIndex(way, cell => world.Land[cell].UserId == user.Id));
        var raiders = world.Armies.Add(user.Id, way[start], new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, soldiers)));
        Orders.Add(raiders.Id, new RaidOrder { GroupId = raiders.Id, Target = way[^1] });
        March(raiders, way[start..], [way[^1]]);
        return true;
    }

    /// <summary>What raiders take who have won a house of the player's: goods, which it tells, and once in some days a level of the house.</summary>
    public ResourceArray Plunder(UnitBattleData battle, TileBuildingInfoData building)
    {
        Orders.Remove(battle.GroupId);
        world.Founding.Shield(Mercy);
        world.Users.Push(world.Player);
        var goods = new ResourceArray([.. world.Treasury.Stock.Where(entry => entry.IsStorable)]) * Spoils;
        world.Treasury.Lose(goods);
        // Builders who are at work there would undo it, and the player would read of a level that his house doesn't have.
        if (building is { Level: > 1, Type: not TileBuildingId.Palace } && world.Age >= world.State.NextRuin
            && !world.Buildings.GetTasks(building).OfType<TileBuildingConstructionData>().Any())
        {
            world.State.NextRuin = world.Age + RuinEvery;
            building.Level--;
            world.Touch(building);
            world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [building]));
        }
        return goods;
    }

    /// <summary>A few soldiers look what is new in the country.</summary>
    public void SendPatrol(UserInfoData user)
    {
        var capital = user.RealmInfo!.Capital;
        var target = world.Land.Around(capital, PatrolRange).Where(world.Wilds.IsFree).MinBy(_ => world.Random.Next());
        if (target != null && WayFinder.Find(world, user.Id, capital, target.Position) is { Length: > 2 } way)
            March(world.Armies.Add(user.Id, capital, Patrol), way, []);
    }

    /// <summary>
    /// Sends the soldiers of others home at once: founders don't wait until these have walked across their place, and are no match for
    /// raiders, wherever those are.
    /// </summary>
    public void Clear(IEnumerable<TileId> cells)
    {
        UnitGroupData[] guests = [.. cells.SelectMany(world.Armies.At).Where(group => group is { UserId: > GameWorld.PlayerId, Status: UnitStatusId.Idle })];
        foreach (var group in world.State.Armies.Groups.Values.Where(IsRaider).Union(guests).ToArray()) world.Armies.Remove(group);
    }

    /// <summary>Who was held up goes on; who has nothing left to do goes home, where nobody sees him any more.</summary>
    public void PlaySecond()
    {
        List<UnitGroupData>? idle = null;
        foreach (var group in world.State.Armies.Groups.Values)
        {
            if (group is { UserId: > GameWorld.PlayerId, Status: UnitStatusId.Idle } && !world.Armies.IsBusy(group)) (idle ??= []).Add(group);
        }
        if (idle == null) return;

        List<UnitGroupData> gone = [];
        foreach (var group in idle)
        {
            if (Orders.TryGetValue(group.Id, out var order))
            {
                if (!world.Users.IsShielded(GameWorld.PlayerId) && world.Battles.IsHeldAgainst(group.UserId, order.Target)
                    && FindWay(group.UserId, group.Position, order.Target) is { Length: > 1 } onward)
                {
                    March(group, onward, [order.Target]);
                    continue;
                }
                Orders.Remove(group.Id);
            }
            var home = world.Users.Find(group.UserId)!.RealmInfo!.Capital;
            if (TileHelpers.GetTileDistance(group.Position, home) > 1 && WayFinder.Find(world, group.UserId, group.Position, home) is { } way)
                March(group, way, []);
            else gone.Add(world.Armies.Remove(group));
        }
        if (gone.Count > 0) world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [.. gone]));
    }

    /// <summary>Round everybody, or else through the soldiers who bar the way: raiders who were announced come.</summary>
    private TileId[]? FindWay(int userId, TileId from, TileId to) =>
        WayFinder.Find(world, userId, from, to) ?? WayFinder.Find(world, userId, from, to, isThroughArmies: true);

    private int CountRaiders()
    {
        var army = RaidersPerSoldier * world.Armies.Of(GameWorld.PlayerId).Sum(group => group.Units.Count);
        var most = RaidersPerPalace * MathF.Pow(world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace), 1.3f);
        // Some lessons have no palace.
        return (int)Math.Max(FewestRaiders, Math.Min(army, most));
    }

    private int CountGuards(TileId position) => world.Armies.Of(GameWorld.PlayerId).Where(army => army.Position == position).Sum(army => army.Units.Count);

    private void March(UnitGroupData group, TileId[] way, TileId[] targets)
    {
        var march = world.Marches.Start(group, way, targets);
        world.Push("RoutesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Route.List(), [march])
            .Add("groups", ArmyFormats.Group.List(), [group]));
    }
}
