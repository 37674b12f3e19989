namespace Brindlemor.LocalServer.World.Map;

/// <summary>Bandits, in camps and on the road. Who is beaten comes back somewhere else.</summary>
internal sealed class Camps(GameWorld world)
{
    private const int CampCount = 40;
    private const int GangCount = 20;
    private const int NewcomersEvery = 300;
    private const int WanderEvery = 90;
    private const int WanderTime = 12;
    private const int HighestLevel = 10;

    /// <summary>Up to this level a palace draws nobody.</summary>
    private const int PoorPalace = 2;

    private const int StrongCount = 4;
    private const int StrongWithin = 7;
    private const float BanditsPerSoldier = 0.5f;
    private const int BanditsPerLevel = 10;

    /// <summary>The nearest ones, in steps from the player's capital.</summary>
    private const int Nearest = 4;

    /// <summary>Newcomers settle where the player's armies look for them.</summary>
    private const int NewcomersWithin = 12;

    private IEnumerable<TileBuildingInfoData> All => world.Buildings.Of(UserIds.Bandits);
    private Dictionary<int, UnitNpcRouteData> Walks => world.State.Tasks.RoutesNpc;
    private IEnumerable<UnitGroupData> Gangs => world.Armies.Of(UserIds.Bandits).Where(group => group.Status == UnitStatusId.Idle);

    public void Populate()
    {
        // The first two are easy prey, and one of them is seen from the palace.
        var capital = world.Player.RealmInfo!.Capital;
        PitchCamp(world.Land.Around(capital, Nearest)
            .Where(cell => cell.Type == TileTypeId.FarmingLand && cell.Position.Y == capital.Y - Nearest + 1 && world.Wilds.IsFree(cell))
            .MaxBy(cell => TileHelpers.GetTileDistance(cell.Position, capital)));
        PitchCamp(Nearest + 1, Nearest + 2);
        AddGang(Nearest - 1, Nearest + 1);
        // There is more to find round the player's realm than at the end of the world.
        while (All.Count() < CampCount) PitchCamp(Nearest + 2, All.Count() % 2 == 0 ? Land.Side : Land.Side / 5);
        while (Gangs.Count() < GangCount) AddGang(Nearest, Land.Side);
    }

    /// <summary>Lets bandits settle near somebody's palace, unless there are some already.</summary>
    /// <returns>Whether there are any now to whom the player finds a way.</returns>
    public bool Bother(TileId capital, int within)
    {
        var home = world.Player.RealmInfo!.Capital;
        if (world.Armies.Of(UserIds.Bandits).Any(group => TileHelpers.GetTileDistance(group.Position, capital) <= within && IsReached(group.Position)))
            return true;

        var camp = PitchCamp(world.Land.Around(capital, within).Where(world.Wilds.IsFree)
            .OrderBy(cell => TileHelpers.GetTileDistance(cell.Position, home)).FirstOrDefault(cell => IsReached(cell.Position)));
        if (camp != null) Push(camp);
        return camp != null;

        bool IsReached(TileId position) => WayFinder.Find(world, GameWorld.PlayerId, home, position) != null;
    }

    public void PlaySecond()
    {
        foreach (var walk in Walks.PlaySecond()) Arrive(walk);
        if (world.Age % WanderEvery == 0) Wander();
        if (world.Age % NewcomersEvery != 0) return;
        if (All.Count() < CampCount && PitchCamp(Nearest + 1, NewcomersWithin) is { } camp) Push(camp);
        // Every other gang has heard of the player's largest army and brings enough people to matter.
        var isStrong = world.Age / NewcomersEvery % 2 == 0;
        var army = isStrong ? world.Armies.Of(GameWorld.PlayerId).Select(group => group.Units.Count).DefaultIfEmpty().Max() : 0;
        var (within, most) = isStrong ? (StrongWithin, GangCount + StrongCount) : (NewcomersWithin, GangCount);
        if (Gangs.Count() < most && AddGang(Nearest, within, (int)(army * BanditsPerSoldier)) is { } gang)
            world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [gang]));
    }

    /// <summary>Bandits are bolder far from the palace, and the richer it is, the stronger are some of those who come to it.</summary>
    private int GetLevel(TileInfoData cell)
    {
        var wealth = Math.Max(0, world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace) - PoorPalace);
        return Math.Clamp(
            1 + world.Random.Next(wealth + 1) + ((TileHelpers.GetTileDistance(cell.Position, world.Player.RealmInfo!.Capital) - Nearest) / 4), 1, HighestLevel);
    }

    /// <summary>A gang near the player's realm strolls to the next cell, but never away from somebody who comes to fight.</summary>
    private void Wander()
    {
        var gang = Gangs.Where(gang => !world.Armies.IsBusy(gang) && !world.State.AttackOrders.Values.Any(order => order.Targets.Contains(gang.Position)))
            .MinBy(gang => TileHelpers.GetTileDistance(gang.Position, world.Player.RealmInfo!.Capital) + world.Random.Next(Nearest));
        if (gang == null || world.Land.Neighbors(gang.Position).Where(world.Wilds.IsFree).MinBy(_ => world.Random.Next()) is not { } next) return;

        var walk = new UnitNpcRouteData
        {
            Id = world.NextId(),
            GroupId = gang.Id,
            Position = gang.Position,
            InitialPosition = gang.Position,
            TargetPosition = next.Position,
        };
        Push(Walks.Begin(walk, WanderTime), gang);
    }

    private void Arrive(UnitNpcRouteData walk)
    {
        var gang = world.State.Armies.Groups[walk.GroupId];
        if (world.Wilds.IsFree(world.Land[walk.TargetPosition]))
        {
            gang.Position = walk.TargetPosition;
            world.Touch(gang);
        }
        Push(Walks.End(walk), gang);
    }

    private void Push(TileInfoData camp)
    {
        world.PushCells(camp);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [world.Buildings.At(camp)!]));
    }

    private void Push(UnitNpcRouteData walk, UnitGroupData gang) => world.Push("NpcRoutesAddedOrUpdated", new JsonBody()
        .Add("tasks", TaskFormats.NpcRoute.List(), [walk])
        .Add("groups", ArmyFormats.Group.List(), [gang]));

    private static UnitArray Bandits(int count) => new(new UnitTypeCountPair(UnitTypeId.Bandit, count));

    private TileInfoData? PitchCamp(int from, int to) => PitchCamp(world.Wilds.FindPlace(from, to));

    private TileInfoData? PitchCamp(TileInfoData? cell)
    {
        if (cell == null) return null;
        var level = GetLevel(cell);
        cell.UserId = UserIds.Bandits;
        cell.Decoration = TileDecorationTypeId.None;
        world.Touch(cell);
        world.Buildings.Add(cell, TileBuildingId.NeutralCamp, level);
        world.Armies.Add(UserIds.Bandits, cell.Position, Bandits(5 + (level * (level + 5) / 2)), UnitStatusId.InGarrison, level);
        return cell;
    }

    private UnitGroupData? AddGang(int from, int to, int size = 0)
    {
        if (world.Wilds.FindPlace(from, to) is not { } cell) return null;
        var level = Math.Clamp(size / BanditsPerLevel, GetLevel(cell), HighestLevel);
        return world.Armies.Add(UserIds.Bandits, cell.Position, Bandits(Math.Max(size, 3 + (2 * level))), level: level);
    }
}
