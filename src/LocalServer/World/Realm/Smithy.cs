/*
 * Raises the level of a unit type for the whole realm, by jobs in a blacksmith. Start checks and
 * charges, PlaySecond or Boost leads to Finish, and Finish stores the level that GetLevel then
 * reports, also to Training for its prices. Unlike research and training, nothing queues here, so
 * no job has to be woken after another.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Better arms for all soldiers of a kind.</summary>
internal sealed class Smithy(GameWorld world)
{
    private Dictionary<int, UnitUpgradeData> Jobs => world.State.Tasks.UnitUpgrades;

    /// <summary>
    /// Levels start at 1: a missing user, missing data and a stored 0 all give 1.
    /// </summary>
    public int GetLevel(int userId, UnitTypeId type) => Math.Max(world.Users.Find(userId)?.RealmInfo?.UnitLevels.At((int)type) ?? 1, 1);

    public UnitUpgradeData Start(int buildingId, UnitTypeId type)
    {
        // No kind of task is named as acceptable here, whereas Research and Training name their
        // own to allow a queue.
        var smithy = world.Buildings.GetFree(buildingId, TileBuildingId.Blacksmith);
        var level = GetLevel(GameWorld.PlayerId, type) + 1;
        if (level > GameRules.GetUnitMaxLevel(type)) throw new Refusal("The highest level is reached");
        if (smithy.Level < world.Rules.GetUnitMinBlacksmithLevel(type, level)) throw new Refusal("The smithy isn't good enough for that");

        var costs = world.Rules.GetUnitUpgradeCosts(type, level);
        // The last step that can refuse for want of stock; the job is made only once it is paid
        // for.
        world.Treasury.Pay(costs.Price.BasePrice);
        var job = new UnitUpgradeData
        {
            Id = world.NextId(),
            BuildingId = buildingId,
            Position = world.Buildings.GetPosition(buildingId),
            Type = type,
            Level = level,
        };
        return Jobs.Begin(job, costs.UpgradeTime);
    }

    public UnitUpgradeData Cancel(int jobId)
    {
        var job = Jobs.End(Jobs.Get(jobId), TaskStatusId.Stopped);
        // The price is looked up again by the job's target level, and without the table's
        // multiplier nothing is returned.
        world.Treasury.Earn(world.Rules.GetUnitUpgradePrice(job.Type, job.Level) * (world.Tables.UnitEstimations?.CancelMultiplier ?? 0));
        return job;
    }

    public UnitUpgradeData Boost(int jobId)
    {
        var job = Jobs.Get(jobId);
        world.Treasury.Pay(world.Rules.GetUnitUpgradeBoostPrice(job.Type, job.Level));
        return Finish(job);
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond()) Finish(job);
    }

    /// <summary>No event tells of a finished upgrade, so its job stays in the lists for a while.</summary>
    private UnitUpgradeData Finish(UnitUpgradeData job)
    {
        (job.Status, job.TimeLeft) = (TaskStatusId.Complete, 0);
        world.Player.RealmInfo!.UnitLevels![(int)job.Type] = job.Level;
        world.Users.PushRealm(world.Player);
        // Experience and rating both grow with the level just reached, not with the number of
        // soldiers.
        world.Fame.Earn(
            GameRules.CalculateSqrEstim(world.Tables.UserEstimations?.XpEstimations?.UnitUpgradeXp.At((int)job.Type), job.Level),
            GameRules.CalculateSqrEstim(world.Tables.RatingEstimations?.UnitUpgradeRating.At((int)job.Type), job.Level));
        return job;
    }
}
