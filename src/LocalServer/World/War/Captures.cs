/*
 * Lets an army with a hero turn the cell it stands on into the player's land after a wait. Start
 * checks the hero, the border and the palace's limit before it begins a job. PlaySecond hands over
 * the cell when the time is up, rewards hero and realm and tells the game; it doesn't check border
 * or limit again.
 */
namespace Brindlemor.LocalServer.World.War;

/// <summary>Land that heroes take for their realm.</summary>
internal sealed class Captures(GameWorld world)
{
    private Dictionary<int, UnitCaptureData> Jobs => world.State.Tasks.Captures;

    public UnitCaptureData Start(int groupId)
    {
        var group = world.Armies.GetIdle(groupId);
        if (world.Armies.FindHero(group) is not { } hero) throw new Refusal("Only a hero can take land");
        if (!IsFrontier(group.Position)) throw new Refusal("This land doesn't lie at your border alone");

        // Captures under way count as land already won, so several heroes can't pass the limit
        // together: with a limit of 10, 9 cells and 1 running capture refuse another.
        var size = world.Land.Cells.Count(cell => cell.UserId == GameWorld.PlayerId) + Jobs.Count;
        if (size >= world.Rules.GetRealmSizeLimit(world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace)))
            throw new Refusal("The palace can't look after more land");

        var job = new UnitCaptureData
        {
            Id = world.NextId(),
            GroupId = groupId,
            Position = group.Position,
            InitialPosition = group.Position,
            TargetPosition = group.Position,
        };
        // Takes 1 second when the tables hold no entry for this type of hero.
        return Jobs.Begin(job, world.Tables.HeroEstimations?.TypeEstimations.At((int)hero.Type)?.CaptureTime ?? 1);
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
            var cell = world.Land[job.Position];
            cell.UserId = GameWorld.PlayerId;
            world.Touch(cell);

            var group = world.State.Armies.Groups[job.GroupId];
            if (world.Armies.FindHero(group) is { } hero) world.Armies.Praise(hero, world.Tables.HeroEstimations?.XpEstimations?.CaptureTileXp ?? 0);
            world.Fame.Earn(
                world.Tables.UserEstimations?.XpEstimations?.CaptureTileXp ?? 0,
                world.Tables.RatingEstimations?.CaptureTileRating ?? 0);
            world.Push("CapturesAddedOrUpdated", new JsonBody()
                .Add("tasks", TaskFormats.Capture.List(), [job])
                .Add("groups", ArmyFormats.Group.List(), [group])
                .Add("tiles", MapFormats.Tile.List(), [cell]));
        }
    }

    /// <summary>Land beside the player's own and nobody else's.</summary>
    private bool IsFrontier(TileId position)
    {
        // Unowned neighbours don't matter. Player, player and nobody shrink to the player alone
        // and pass; a second owner, or no owned neighbour at all, fails the pattern below.
        int[] owners = [.. world.Land.Neighbors(position).Select(cell => cell.UserId).Where(owner => owner != UserIds.Nobody).Distinct()];
        return world.Land[position].UserId != GameWorld.PlayerId && owners is [GameWorld.PlayerId];
    }
}
