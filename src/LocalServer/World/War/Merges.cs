/*
 * Joins and divides idle armies. A merge ordered through Start waits as a job until PlaySecond
 * ends it with Join, while Split acts at once and only reports a finished job. After the ordered
 * merges, PlaySecond may also call JoinIdle, which clears cells where several idle armies of the
 * player stand. Both ways of joining end in Join, where the target takes over soldiers and hero
 * and the other group is removed.
 */
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World.War;

/// <summary>Armies that join another one beside them.</summary>
internal sealed class Merges(GameWorld world)
{
    private const int Seconds = 5;

    private Dictionary<int, UnitMergeData> Jobs => world.State.Tasks.Merges;

    public UnitMergeData Start(int groupId, int targetGroupId)
    {
        var (group, target) = (world.Armies.GetIdle(groupId), world.Armies.GetIdle(targetGroupId));
        if (!TileHelpers.IsNeighborTiles(group.Position, target.Position) || !Land.IsPassable(world.Land[target.Position]))
            throw new Refusal("The armies don't stand side by side");
        if (world.Armies.FindHero(group) != null && world.Armies.FindHero(target) != null) throw new Refusal("Two heroes never lead together");

        var job = new UnitMergeData
        {
            Id = world.NextId(),
            GroupId = groupId,
            TargetGroupId = targetGroupId,
            Position = group.Position,
            InitialPosition = group.Position,
            TargetPosition = target.Position,
        };
        return Jobs.Begin(job, Seconds);
    }

    /// <summary>Sends a part of an army to a cell beside it, at once.</summary>
    public UnitUnmergeData Split(int groupId, UnitArray units, int[] heroIds, TileId target)
    {
        var group = world.Armies.GetIdle(groupId);
        // A hero who isn't in this army drops out here. The array is then shorter than heroIds,
        // and the check below refuses the order.
        var heroes = world.State.Armies.Heroes.Values.Where(hero => heroIds.Contains(hero.Id) && hero.GroupId == groupId).ToArray();
        var rest = group.Units - units;
        if (!TileHelpers.IsNeighborTiles(group.Position, target) || !world.Wilds.IsPassableAndFree(target)) throw new Refusal("They can't go there");
        // Somebody must go and somebody must stay. From 10 soldiers with a hero, all 10 may be
        // sent, as the hero remains; sending him too, or all 10 of an army without a hero, is
        // refused.
        if (!units.All(pair => group.Units[pair.Type] >= pair.Count) || heroes.Length < heroIds.Length || units.Count + heroes.Length == 0
            || (rest.Count == 0 && (heroes.Length > 0 || world.Armies.FindHero(group) == null)))
        {
            throw new Refusal("The army can't be divided like that");
        }

        var part = world.Armies.Add(GameWorld.PlayerId, target, units);
        group.Units = rest;
        world.Touch(group);
        foreach (var hero in heroes)
        {
            hero.GroupId = part.Id;
            world.Touch(hero);
        }
        // Complete from the start and not added to Jobs, so PlaySecond doesn't meet it; it only
        // carries the news to the game.
        var job = new UnitUnmergeData
        {
            Id = world.NextId(),
            Status = TaskStatusId.Complete,
            GroupId = groupId,
            TargetGroupId = part.Id,
            Position = group.Position,
            InitialPosition = group.Position,
            TargetPosition = target,
        };
        world.Push("UnmergesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Unmerge.List(), [job])
            .Add("groups", ArmyFormats.Group.List(), [group, part])
            .Add("heroes", ArmyFormats.Hero.List(), heroes));
        return job;
    }

    public void Stop(int[] jobIds)
    {
        foreach (var job in jobIds.Select(id => Jobs.Get(id)).ToArray()) Jobs.End(job, TaskStatusId.Stopped);
    }

    /// <summary>
    /// The status is tested lazily, when the loop reaches each job and the joins before it are
    /// done. With a ToArray after the filter, a merge stopped by an earlier one would still get
    /// through and look for an army that is gone.
    /// </summary>
    public void PlaySecond()
    {
        // One that ends may take along the army that another one is about.
        foreach (var job in Jobs.PlaySecond().Where(job => job.Status == TaskStatusId.InProgress))
        {
            Jobs.End(job);
            Join(world.State.Armies.Groups[job.TargetGroupId], world.State.Armies.Groups[job.GroupId], job);
        }
        if (!world.IsHurried) JoinIdle();
    }

    /// <summary>
    /// Recruits who came while the army before them had an order join it as soon as both have none. A second hero leads his people aside.
    /// </summary>
    private void JoinIdle()
    {
        // Copied first, because the loop removes or moves the armies that are being grouped.
        foreach (var cell in world.Armies.Of(GameWorld.PlayerId).Where(group => group.Status == UnitStatusId.Idle).GroupBy(group => group.Position).ToArray())
        {
            // One pair for each cell in a call: of three free armies the first two join now, and
            // the third has its turn in a later second.
            if (cell.Count() < 2 || cell.Where(group => !world.Armies.IsBusy(group)).ToArray() is not [var first, var second, ..]) continue;
            // One hero at most means that they can join. With two, the second army needs a free
            // cell beside it; if there is none, both stay and the next call tries again.
            if (world.Armies.FindHero(first) == null || world.Armies.FindHero(second) == null) Join(first, second);
            else if (world.Land.Neighbors(cell.Key).FirstOrDefault(next => world.Wilds.IsPassableAndFree(next.Position)) is { } next) GoAside(second, next);
        }
    }

    private void GoAside(UnitGroupData group, TileInfoData cell)
    {
        group.Position = cell.Position;
        world.Touch(group);
        world.Push("UnitsAddedOrUpdated", new JsonBody().Add("groups", ArmyFormats.Group.List(), [group]));
    }

    /// <summary>
    /// Start and JoinIdle both check that the two armies don't each have a hero. JoinIdle passes no
    /// jobs, so the game then gets the changed groups with an empty list of tasks.
    /// </summary>
    private void Join(UnitGroupData target, UnitGroupData group, params UnitMergeData[] jobs)
    {
        target.Units = Armies.Join(target.Units, group.Units);
        world.Touch(target);
        HeroInfoData[] heroes = world.Armies.FindHero(group) is { } hero ? [hero] : [];
        foreach (var moved in heroes)
        {
            // Comes before Remove below, or the hero would still belong to a group that is gone.
            moved.GroupId = target.Id;
            world.Touch(moved);
        }
        world.Push("MergesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Merge.List(), jobs)
            .Add("groups", ArmyFormats.Group.List(), [target, world.Armies.Remove(group)])
            .Add("heroes", ArmyFormats.Hero.List(), heroes));
    }
}
