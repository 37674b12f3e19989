/*
 * Runs realm-wide upgrades as timed jobs kept in the world state. Start checks building, level and
 * price and adds a job, which waits if its building already has work. PlaySecond completes the
 * jobs that are due, and Boost completes one at once for a price; both go through Finish, which
 * writes the level to the player's realm and wakes the building's next job. A finished job is
 * marked Complete rather than ended, so counts over the jobs have to look at the status.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Upgrades of whole realms, one after another in the building that works on them.</summary>
internal sealed class Research(GameWorld world)
{
    private Dictionary<int, RealmUpgradeData> Jobs => world.State.Tasks.RealmUpgrades;
    /// <summary>
    /// Walls are the one upgrade that takes a builder, and a job still waiting takes none yet.
    /// </summary>
    public int BusyBuilders => Jobs.Values.Count(job => job is { Type: RealmUpgradeId.Walls, Status: TaskStatusId.InProgress });

    /// <summary>
    /// An unknown user, or one without realm data, counts as level 0.
    /// </summary>
    public int GetLevel(int userId, RealmUpgradeId upgrade) => world.Users.Find(userId)?.RealmInfo?.Upgrades.At((int)upgrade) ?? 0;

    /// <summary>What an upgrade does to times or incomes; 1 without it.</summary>
    public float GetBonus(int userId, RealmUpgradeId upgrade) => world.Rules.GetRealmUpgradeBonusMultiplier(upgrade, GetLevel(userId, upgrade));

    public RealmUpgradeData Start(int buildingId, RealmUpgradeId upgrade)
    {
        // The table names the building that works on this upgrade; without a row the type is None.
        var place = world.Tables.RealmUpgradeEstimations?.Upgrades?.FirstOrDefault(row => row.Type == upgrade)?.Building ?? TileBuildingId.None;
        var building = world.Buildings.GetFree(buildingId, place, task => task is RealmUpgradeData);
        // Open jobs of the same type count as levels already reached: at level 2 with one running
        // and one waiting, the new job leads to 2 + 2 + 1 = 5. Complete ones are left out because
        // GetLevel already includes them.
        var level = GetLevel(GameWorld.PlayerId, upgrade) + Jobs.Values.Count(job => job.Type == upgrade && job.Status != TaskStatusId.Complete) + 1;
        if (!world.Rules.TryGetRealmUpgradeData(upgrade, level, out var row)) throw new Refusal("The highest level is reached");
        if (building.Level < row.BuildingLevel) throw new Refusal($"This needs a {place} of level {row.BuildingLevel}");
        if (upgrade == RealmUpgradeId.Walls) world.Treasury.RequireBuilder();

        // Pay throws when the stock is too small, so it comes after the other checks and before
        // the job exists.
        world.Treasury.Pay(row.Price.BasePrice);
        var job = new RealmUpgradeData
        {
            Id = world.NextId(),
            BuildingId = buildingId,
            Position = world.Buildings.GetPosition(buildingId),
            Type = upgrade,
            Level = level,
        };
        return Jobs.Begin(job, row.UpgradeTime, waits: world.Buildings.GetTasks(building).Any());
    }

    /// <summary>
    /// With jobs for levels 4, 5 and 6 of one type, cancelling 5 turns the 6 into a 5 and leaves
    /// the 4 alone.
    /// </summary>
    public RealmUpgradeData Cancel(int jobId)
    {
        var job = Jobs.End(Jobs.Get(jobId), TaskStatusId.Stopped);
        // The refund is a share of the price, nothing without the table, and Earn keeps only what
        // the storage has room for.
        world.Treasury.Earn(world.Rules.GetRealmUpgradePrice(job.Type, job.Level) * (world.Tables.RealmUpgradeEstimations?.CancelMultiplier ?? 0));

        // Those behind it lead to a level less now.
        foreach (var later in Jobs.Values.Where(later => later.Type == job.Type && later.Level > job.Level)) later.Level--;
        Jobs.WakeNext(job.BuildingId);
        return job;
    }

    public RealmUpgradeData Boost(int jobId)
    {
        var job = Jobs.Get(jobId);
        world.Treasury.Pay(world.Rules.GetRealmUpgradeBoostPrice(job.Type, job.Level));
        return Finish(job);
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond()) Finish(job);
    }

    /// <summary>No event tells of a finished upgrade, so its job stays in the lists for a while.</summary>
    private RealmUpgradeData Finish(RealmUpgradeData job)
    {
        (job.Status, job.TimeLeft) = (TaskStatusId.Complete, 0);
        // The job carries the level to reach, so it is stored as it is and not added to the old
        // one.
        world.Player.RealmInfo!.Upgrades![(int)job.Type] = job.Level;
        world.Users.PushRealm(world.Player);
        Jobs.WakeNext(job.BuildingId);
        world.Fame.Earn(
            GameRules.CalculateSqrEstim(world.Tables.UserEstimations?.XpEstimations?.RealmUpgradeXp, job.Level),
            GameRules.CalculateSqrEstim(world.Tables.RatingEstimations?.RealmUpgradeRating.At((int)job.Type), job.Level));
        return job;
    }
}
