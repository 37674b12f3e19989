/*
 * Trains soldiers in barracks, where each order is one job and further orders wait behind it.
 * Start checks the count, required buildings, provisions and price; PlaySecond or Boost then calls
 * Finish, which ends the job and hands all its soldiers to the armies at once. After a job ends,
 * the next one in its barracks is woken and reported with the result. Prices and rewards depend on
 * the smithy's level at the moment they are worked out, which may have risen since the order.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Soldiers in training, order by order in each barracks.</summary>
internal sealed class Training(GameWorld world)
{
    private Dictionary<int, UnitSpawnData> Jobs => world.State.Tasks.UnitSpawns;

    /// <summary>The provisions that recruits already take.</summary>
    public int Appetite => Jobs.Values.Sum(job => job.Count * world.Rules.GetUnitLimit(job.Type));

    public UnitSpawnData Start(int buildingId, UnitTypeId type, int count)
    {
        var barracks = world.Buildings.GetFree(buildingId, TileBuildingId.Barracks, task => task is UnitSpawnData);
        // Both 1 and 1000 are allowed.
        if (count is < 1 or > 1000 || !world.Rules.IsUnitEnabledForPlayer(type)) throw new Refusal("Nobody can be trained for that");
        if (Array.Find(world.Rules.GetUnitRequiredBuildings(type), required => !IsMet(required)) is { } missing)
            throw new Refusal($"This needs a {missing.Type} of level {missing.Level}");

        var costs = world.Rules.GetUnitSpawnCosts(type, world.Smithy.GetLevel(GameWorld.PlayerId, type));
        // The whole order must be fed from the start: 10 soldiers with a unit limit of 2 need 20
        // free provisions. Waiting orders already count, since Appetite sums the jobs without
        // looking at their status.
        world.Treasury.RequireProvisions(count * world.Rules.GetUnitLimit(type));
        world.Treasury.Pay(costs.Price.BasePrice * count);
        var job = new UnitSpawnData
        {
            Id = world.NextId(),
            BuildingId = buildingId,
            Position = world.Buildings.GetPosition(buildingId),
            Type = type,
            Count = count,
        };
        // Time grows with the count, so an UpgradeTime of 30 and 5 soldiers make one job of 150,
        // with nobody ready before its end.
        return Jobs.Begin(job, costs.UpgradeTime * count, waits: world.Buildings.GetTasks(barracks).Any());

        // For the barracks' own type the level of this very building decides, not what GetLevel
        // tells of the realm.
        bool IsMet(RequiredBuildingData required) =>
            (required.Type == barracks.Type ? barracks.Level : world.Buildings.GetLevel(GameWorld.PlayerId, required.Type)) >= required.Level;
    }

    public UnitSpawnState Cancel(int jobId)
    {
        var job = Jobs.End(Jobs.Get(jobId), TaskStatusId.Stopped);
        // The refund covers the full count, however long the order has been running.
        var price = world.Rules.GetUnitSpawnPrice(job.Type, world.Smithy.GetLevel(GameWorld.PlayerId, job.Type)) * job.Count;
        world.Treasury.Earn(price * (world.Tables.UnitEstimations?.CancelMultiplier ?? 0));
        return new UnitSpawnState { NextTask = Jobs.WakeNext(job.BuildingId) };
    }

    public UnitSpawnState Boost(int[] jobIds)
    {
        // A repeated id would otherwise be paid for and finished twice. The array is filled here,
        // so that every job is looked up before anything is paid.
        UnitSpawnData[] jobs = [.. jobIds.Distinct().Select(id => Jobs.Get(id))];
        if (jobs.Length == 0) throw new Refusal("Nothing to speed up");

        // One payment for the sum: either the stock covers all the orders or none is finished.
        world.Treasury.Pay(jobs.Aggregate(default(ResourceArray), (sum, job) => sum + GetBoostPrice(job)));
        // Several orders may join the same group, which is then reported once.
        UnitGroupData[] groups = [.. jobs.Select(Finish).Distinct()];
        return new UnitSpawnState { Tasks = jobs, NextTask = Jobs.WakeNext(jobs[0].BuildingId), Groups = groups };
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond())
        {
            var group = Finish(job);
            // The woken order is sent along with the finished one, so the game learns that it has
            // begun.
            UnitSpawnData[] tasks = Jobs.WakeNext(job.BuildingId) is { } next ? [job, next] : [job];
            world.Push("UnitsAddedOrUpdated", new JsonBody()
                .Add("groups", ArmyFormats.Group.List(), [group])
                .Add("tasks", TaskFormats.UnitSpawn.List(), tasks));
        }
    }

    /// <summary>
    /// The price depends on the count and the smithy's level, not on the time left.
    /// </summary>
    private ResourceArray GetBoostPrice(UnitSpawnData job) =>
        world.Rules.GetUnitSpawnCosts(job.Type, world.Smithy.GetLevel(GameWorld.PlayerId, job.Type)).Price.BoostPrice * job.Count;

    private UnitGroupData Finish(UnitSpawnData job)
    {
        Jobs.End(job);
        var level = world.Smithy.GetLevel(GameWorld.PlayerId, job.Type);
        world.Quests.Count(DailyQuestTypeId.BuildUnits, job.Count);
        world.Fame.Earn(
            job.Count * GameRules.CalculateSqrEstim(world.Tables.UserEstimations?.XpEstimations?.UnitCreateXp.At((int)job.Type), level),
            job.Count * GameRules.CalculateSqrEstim(world.Tables.RatingEstimations?.UnitCreateRating.At((int)job.Type), level));
        return world.Armies.Reinforce(job.Position, new UnitArray(new UnitTypeCountPair(job.Type, job.Count)));
    }
}
