using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World.War;

/// <summary>Armies on their way, cell by cell.</summary>
internal sealed class Marches(GameWorld world)
{
    private Dictionary<int, UnitRouteData> Jobs => world.State.Tasks.Routes;

    /// <param name="group">Who marches.</param>
    /// <param name="route">All cells, the army's own first.</param>
    /// <param name="attackTargets">Those where the army may fight. Before any other resistance it stops.</param>
    public UnitRouteData Start(UnitGroupData group, TileId[] route, TileId[] attackTargets)
    {
        if (route.Length < 2 || route[0] != group.Position || route.Distinct().Count() < route.Length
            || !route.Skip(1).All(cell => Land.IsPassable(world.Land.Find(cell)))
            || !route.Zip(route.Skip(1)).All(step => TileHelpers.IsNeighborTiles(step.First, step.Second)))
        {
            throw new Refusal("There is no such way");
        }

        var times = Array.ConvertAll(route, cell => GetTimeToPass(group, world.Land[cell]));
        UnitRouteWaypoint[] waypoints =
        [
            .. route.Select((cell, i) => i == route.Length - 1 ? 0 : Math.Max(1, (times[i] + times[i + 1]) / 2))
                .Select((seconds, i) => new UnitRouteWaypoint { Position = route[i], TimeToNextTile = seconds, EstimateTime = seconds }),
        ];
        var job = new UnitRouteData
        {
            Id = world.NextId(),
            GroupId = group.Id,
            Position = group.Position,
            InitialPosition = group.Position,
            TargetPosition = route[^1],
            Route = waypoints,
        };
        world.State.AttackOrders[job.Id] = new AttackOrder { MarchId = job.Id, Targets = attackTargets };
        if (group.UserId == GameWorld.PlayerId) world.Quests.Count(DailyQuestTypeId.MoveArmy);
        return Jobs.Begin(job, waypoints.Sum(waypoint => waypoint.EstimateTime));
    }

    public void Stop(int[] jobIds)
    {
        foreach (var job in jobIds.Select(id => Jobs.Get(id)).ToArray())
        {
            if (world.State.Armies.Groups[job.GroupId].UserId != GameWorld.PlayerId) throw new Refusal("This army isn't yours");
            End(job, TaskStatusId.Stopped);
        }
    }

    public void PlaySecond()
    {
        if (Jobs.Count == 0) return;
        // A battle that one of them begins may halt those behind it.
        foreach (var job in Jobs.Values.ToArray().Where(job => job.Status == TaskStatusId.InProgress)) Walk(job);
    }

    /// <summary>Whether an army of the user would have to stop before a cell.</summary>
    public bool IsBlocked(int userId, TileId position) =>
        world.Battles.IsHeldAgainst(userId, position) || world.Armies.At(position).Any(group => group.Status == UnitStatusId.Idle);

    private void Walk(UnitRouteData job)
    {
        var (way, place) = (job.Route!, FindPlace(job));
        job.TimeLeft--;
        if (--way[place].TimeToNextTile > 0) return;

        var next = FindNext(job);
        var passed = Array.FindIndex(way, place + 1, next - place - 1, waypoint => waypoint.TimeToNextTile > 0);
        if (passed < 0)
        {
            Step(job, way[next].Position);
            return;
        }
        var seconds = way[passed].TimeToNextTile;
        (way[passed].TimeToNextTile, way[passed].EstimateTime) = (0, 0);
        Delay(job, seconds);
    }

    private void Step(UnitRouteData job, TileId next)
    {
        var group = world.State.Armies.Groups[job.GroupId];
        // Nobody fights across friends who stand between.
        var isHeld = world.Battles.IsHeldAgainst(group.UserId, next) && TileHelpers.IsNeighborTiles(group.Position, next);
        // Raiders fight whoever bars their way.
        var mayFight = world.State.AttackOrders[job.Id].Targets.Contains(next) || (world.Raids.IsRaider(group) && ConcernsPlayer(next));
        if (isHeld && mayFight && world.Battles.CanAttack(group.UserId, next) && !world.Battles.IsFoughtOver(next))
        {
            Push(End(job, TaskStatusId.Complete), group);
            if (world.Plan.Scene is not { HaltsBeforeFights: true }) world.Battles.Push(world.Battles.Start(group, next));
        }
        else if (!IsBarred(group, next))
        {
            Enter(job, next);
        }
        else if (FindFriend(group, next) is { } friend && FindMarch(friend) is { } ahead)
        {
            if (FindRing(job) is { } ring) ring.ForEach(one => Enter(one.Job, one.Next));
            else Delay(job, Math.Max(1, ahead.Route![FindPlace(ahead)].TimeToNextTile));
        }
        else
        {
            job.StopReason = isHeld ? UnitRouteStopReasonId.Enemy : UnitRouteStopReasonId.Obstacle;
            Push(End(job, TaskStatusId.Stopped), group);
        }
    }

    private void Enter(UnitRouteData job, TileId next)
    {
        var group = world.State.Armies.Groups[job.GroupId];
        job.Route![FindPlace(job)].TimeToNextTile = 0;
        group.Position = job.Position = next;
        world.Touch(group);
        Push(next == job.TargetPosition ? End(job, TaskStatusId.Complete) : job, group);
        world.Wilds.Search(group);
    }

    /// <summary>Lets an army stay where it is for a while. The game is told, or it would take the march for one that can't be stopped.</summary>
    private void Delay(UnitRouteData job, int seconds)
    {
        var place = FindPlace(job);
        job.Route![place].EstimateTime += seconds;
        job.Route[place].TimeToNextTile = seconds;
        job.TimeLeft = job.Route.Sum(waypoint => waypoint.TimeToNextTile);
        Push(job, world.State.Armies.Groups[job.GroupId]);
    }

    private static int FindPlace(UnitRouteData job) => Array.FindIndex(job.Route!, waypoint => waypoint.Position == job.Position);

    /// <summary>
    /// Where an army goes next. Friends who rest on the way are passed by: it stays before them as long as their cells take, and then stands
    /// behind them. So nobody who is stopped or attacked shares a cell.
    /// </summary>
    private int FindNext(UnitRouteData job)
    {
        var (next, group) = (FindPlace(job) + 1, world.State.Armies.Groups[job.GroupId]);
        while (next < job.Route!.Length - 1 && FindFriend(group, job.Route[next].Position) is { } friend && FindMarch(friend) == null) next++;
        return next;
    }

    /// <summary>Those who would wait for each other for ever, and where each of them wants to go. They change places.</summary>
    private List<(UnitRouteData Job, TileId Next)>? FindRing(UnitRouteData job)
    {
        List<(UnitRouteData Job, TileId Next)> ring = [];
        var one = job;
        do
        {
            if (ring.Exists(other => other.Job == one)) return null;
            var next = one.Route![FindNext(one)].Position;
            ring.Add((one, next));
            if (FindFriend(world.State.Armies.Groups[one.GroupId], next) is not { } friend || FindMarch(friend) is not { } ahead) return null;
            one = ahead;
        }
        while (one != job);
        return ring;
    }

    /// <summary>Who bars an army's way without being its enemy. Of several the one who rests.</summary>
    private UnitGroupData? FindFriend(UnitGroupData group, TileId position) =>
        IsBarred(group, position) && !world.Battles.IsHeldAgainst(group.UserId, position)
            ? world.Armies.At(position).Where(other => other.Status == UnitStatusId.Idle).MinBy(other => FindMarch(other) != null)
            : null;

    /// <summary>None when the army rests, fights or takes land.</summary>
    private UnitRouteData? FindMarch(UnitGroupData group) => Jobs.Values.FirstOrDefault(job => job.GroupId == group.Id);

    private bool IsBarred(UnitGroupData group, TileId position) =>
        IsBlocked(group.UserId, position) && (group.UserId == GameWorld.PlayerId || ConcernsPlayer(position));

    /// <summary>Among themselves the computer's armies make room, else any gang on the road would end a raid.</summary>
    private bool ConcernsPlayer(TileId position) =>
        world.Land[position].UserId == GameWorld.PlayerId || world.Armies.At(position).Any(group => group.UserId == GameWorld.PlayerId);

    private UnitRouteData End(UnitRouteData job, TaskStatusId status)
    {
        world.State.AttackOrders.Remove(job.Id);
        return Jobs.End(job, status);
    }

    private void Push(UnitRouteData job, UnitGroupData group) => world.Push("RoutesAddedOrUpdated", new JsonBody()
        .Add("tasks", TaskFormats.Route.List(), [job])
        .Add("groups", ArmyFormats.Group.List(), [group]));

    private int GetTimeToPass(UnitGroupData group, TileInfoData cell)
    {
        var (units, heroes) = (world.Tables.UnitEstimations, world.Tables.HeroEstimations);
        var hero = world.Armies.FindHero(group);
        return MovementRules.GetTimeToPassTile(
            world.Tables.TileEstimations?.TypeEstimations.At((int)cell.Type)?.MoveSpeedMultiplier ?? 1,
            cell.RoadLevel,
            Math.Max(
                group.Units.Select(pair => units?.TypeEstimations.At((int)pair.Type)?.MoveSpeedMultiplier ?? 1).DefaultIfEmpty().Max(),
                hero == null ? 0 : heroes?.TypeEstimations.At((int)hero.Type)?.MoveSpeedMultiplier ?? 1),
            Math.Max(units?.BasicMoveSpeed ?? 1, hero == null ? 0 : heroes?.BasicMoveSpeed ?? 1),
            world.Research.GetBonus(group.UserId, RealmUpgradeId.Logistics));
    }
}
