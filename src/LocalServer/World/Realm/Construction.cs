/*
 * Runs the work on buildings from payment to the finished level. Create and Upgrade check and
 * charge the player, then hand over to Begin, which starts a timed job; Boost and PlaySecond both
 * complete it through Finish, and Cancel stops it. The building's level changes only in Finish, so
 * a new building stands on the map at level 0 until then. The job table also holds the work of
 * other realms, which is why ownership is asked for in several places.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Buildings that are being built, upgraded or pulled down.</summary>
internal sealed class Construction(GameWorld world)
{
    private Dictionary<int, TileBuildingConstructionData> Jobs => world.State.Tasks.Buildings;
    public int BusyBuilders => Jobs.Values.Count(job => IsPlayers(job));

    public TileBuildingState Create(int cellId, TileBuildingId type)
    {
        var cell = world.Land.Find(cellId);
        // A cell that doesn't exist has no owner to compare, so it fails the first test and the
        // rest can rely on it.
        if (cell?.UserId != GameWorld.PlayerId || cell.IsCapital || world.Buildings.At(cell) != null) throw new Refusal("Nothing can be built here");

        var limit = world.Rules.GetMaxBuildingNumber(type, world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace));
        // Buildings at level 0 count too, so several started at once can't exceed the limit.
        if (world.Buildings.Of(GameWorld.PlayerId).Count(building => building.Type == type) >= limit) throw new Refusal($"The palace allows {limit} of {type}");
        // The income of the highest level is handed over, so that a yield which opens only later
        // counts as well.
        if (!ProductionRules.FitsTerrain(world.Rules.GetBuildingEstimations(type, TileInfo.MaxLevel).Income, world.Rules.GetTileDeposits(cell.Type)))
            throw new Refusal($"{type} yields nothing on {cell.Type}");

        world.Treasury.RequireBuilder();
        // Payment comes before the building is added, so a refusal leaves no empty site on the
        // map.
        world.Treasury.Pay(world.Rules.GetBuildingUpgradePrice(type, 1, isBuildingExist: false));
        return Begin(world.Buildings.Add(cell, type, level: 0));
    }

    public TileBuildingState Upgrade(int buildingId)
    {
        var building = world.Buildings.GetOwn(buildingId);
        // Asked with the building's own type, this can refuse only for level 0 or for other work
        // in it.
        world.Buildings.GetFree(buildingId, building.Type);
        if (building.Level >= TileInfo.MaxLevel) throw new Refusal("The highest level is reached");
        // With a palace of level 5, a house of level 4 may still grow to 5, but then has to wait.
        // The palace itself is exempt, or nothing could ever grow.
        if (building.Type != TileBuildingId.Palace && building.Level >= world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace))
            throw new Refusal("No building can outgrow the palace");

        world.Treasury.RequireBuilder();
        world.Treasury.Pay(world.Rules.GetBuildingUpgradePrice(building.Type, building.Level + 1, isBuildingExist: true));
        return Begin(building);
    }

    /// <summary>Starts work on the next level; whoever pays has paid.</summary>
    public TileBuildingState Begin(TileBuildingInfoData building)
    {
        var level = building.Level + 1;
        // Time is taken from the level aimed at and multiplied by the owner's bonus, whoever that
        // is: 600 seconds at a bonus of 0.9 make 540.
        var seconds = world.Rules.GetBuildingEstimations(building.Type, level).UpgradeTime
            * world.Research.GetBonus(world.Buildings.GetOwner(building), RealmUpgradeId.Engineering);
        var job = new TileBuildingConstructionData
        {
            Id = world.NextId(),
            BuildingId = building.Id,
            Position = world.Buildings.GetPosition(building.Id),
            Type = building.Type,
            Level = level,
        };
        return new TileBuildingState { Building = building, Task = Jobs.Begin(job, GameRules.MathRound(seconds)) };
    }

    public TileBuildingState Cancel(int buildingId)
    {
        var building = world.Buildings.GetOwn(buildingId);
        var job = Jobs.Values.FirstOrDefault(job => job.BuildingId == buildingId) ?? throw new Refusal("Nobody works here any more");
        Jobs.End(job, TaskStatusId.Stopped);
        world.Treasury.Earn(world.Rules.GetBuildingCancelPrice(job.Type, job.Level));
        // A stopped upgrade leaves the old level standing. Level 0 means the first level was never
        // finished, so the site goes too, and the empty state tells that nothing is left.
        if (building.Level > 0) return new TileBuildingState { Building = building };

        world.Buildings.Remove(building);
        return new TileBuildingState();
    }

    public TileBuildingState Remove(int buildingId)
    {
        var building = world.Buildings.GetOwn(buildingId);
        if (building.Type == TileBuildingId.Palace) throw new Refusal("A realm without a palace is none");
        if (building.Level == 0 || Jobs.Values.Any(job => job.BuildingId == buildingId)) throw new Refusal("There is still work under way");
        if (world.Armies.At(world.Buildings.GetPosition(buildingId)).Any(group => group.Status == UnitStatusId.InGarrison))
            throw new Refusal("There are still soldiers inside");

        // What lay in it must find room elsewhere, like what is paid back.
        var (content, harvest) = (world.Treasury.GetContent(building), world.Production.GetHarvest(building));
        // Content and harvest had to be read before this, since removal forgets what waits in the
        // building and GetHarvest would then return nothing.
        world.Buildings.Remove(building);
        // The content leaves the stock and is earned again with the payback, so that Earn can fit
        // it to the room that is left without this building.
        world.Treasury.Lose(content);
        world.Treasury.Earn(world.Rules.GetBuildingDestroyPrice(building.Type, building.Level) + content);
        // Nobody was promised that, so it comes last.
        world.Treasury.Earn(harvest);
        return new TileBuildingState();
    }

    public TileBuildingState Boost(int jobId)
    {
        var job = Jobs.Get(jobId);
        // Called only for its refusal: the job id may belong to another realm's work, which the
        // player can't boost.
        world.Buildings.GetOwn(job.BuildingId);
        world.Treasury.Pay(world.Rules.GetBuildingBoostPrice(job.Type, job.Level));
        return Finish(job);
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond())
        {
            var done = Finish(job);
            world.Push("TileBuildingsAddedOrUpdated", new JsonBody()
                .Add("tasks", TaskFormats.Construction.List(), [done.Task!])
                .Add("buildings", MapFormats.Building.List(), [done.Building!]));
        }
    }

    /// <summary>
    /// Whoever holds the land at this moment counts, not whoever started the work.
    /// </summary>
    private bool IsPlayers(TileBuildingConstructionData job) => world.Land[job.Position].UserId == GameWorld.PlayerId;

    private TileBuildingState Finish(TileBuildingConstructionData job)
    {
        var building = world.State.Map.Buildings[job.BuildingId];
        // The level comes from the job and isn't counted up, so it is the one that was priced and
        // timed at the start.
        building.Level = job.Level;
        world.Touch(building);
        // Fame and market growth are for the player alone; for any other owner, Growth takes over
        // from here.
        if (IsPlayers(job))
        {
            var xp = world.Tables.UserEstimations?.XpEstimations?.BuildingUpgradeXp.At((int)job.Type);
            world.Fame.Earn(GameRules.CalculateSqrEstim(xp, job.Level), world.Rules.GetRatingForBuildingUpgraded(job.Type, job.Level));
            if (job.Type == TileBuildingId.Market) world.Market.Grow(job.Level);
        }
        else
        {
            world.Growth.Finish(building);
        }
        return new TileBuildingState { Building = building, Task = Jobs.End(job) };
    }
}
