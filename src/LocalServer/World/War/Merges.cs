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

    public void Stop(int[] jobIds)
    {
        foreach (var job in jobIds.Select(id => Jobs.Get(id)).ToArray()) Jobs.End(job, TaskStatusId.Stopped);
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond())
        {
            Jobs.End(job);
            Join(world.State.Armies.Groups[job.TargetGroupId], world.State.Armies.Groups[job.GroupId], job);
        }
        JoinIdle();
    }

    /// <summary>Recruits who came while the army before them had an order join it as soon as both have none.</summary>
    private void JoinIdle()
    {
        foreach (var cell in world.Armies.Of(GameWorld.PlayerId).Where(group => group.Status == UnitStatusId.Idle).GroupBy(group => group.Position).ToArray())
        {
            if (cell.Count() > 1 && cell.Where(group => !world.Armies.IsBusy(group)).ToArray() is [var first, var second, ..]
                && (world.Armies.FindHero(first) == null || world.Armies.FindHero(second) == null))
            {
                Join(first, second);
            }
        }
    }

    private void Join(UnitGroupData target, UnitGroupData group, params UnitMergeData[] jobs)
    {
        target.Units = Armies.Join(target.Units, group.Units);
        world.Touch(target);
        HeroInfoData[] heroes = world.Armies.FindHero(group) is { } hero ? [hero] : [];
        foreach (var moved in heroes)
        {
            moved.GroupId = target.Id;
            world.Touch(moved);
        }
        world.Push("MergesAddedOrUpdated", new JsonBody()
            .Add("tasks", TaskFormats.Merge.List(), jobs)
            .Add("groups", ArmyFormats.Group.List(), [target, world.Armies.Remove(group)])
            .Add("heroes", ArmyFormats.Hero.List(), heroes));
    }
}
