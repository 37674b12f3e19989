/*
 * Builds roads on the player's own cells, one level per job. Upgrade checks the cell, the palace
 * and the builders, takes the price and begins a job; PlaySecond or Boost later brings it to
 * Finish, which raises the cell's level and sends the cell out. A job's key is its cell id, so a
 * cell has at most one job, and Upgrade and Remove both refuse while it is there.
 */
using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World.Realm;

/// <summary>Roads of the player's land. Their work has the id of its cell.</summary>
internal sealed class Roads(GameWorld world)
{
    private Dictionary<int, TileRoadsConstructionData> Jobs => world.State.Tasks.Roads;
    /// <summary>
    /// Each entry takes a builder whatever its status, as road jobs are begun without waiting for
    /// others.
    /// </summary>
    public int BusyBuilders => Jobs.Count;

    public TileRoadsConstructionData Upgrade(int cellId)
    {
        var cell = GetOwn(cellId);
        if (Jobs.ContainsKey(cellId) || !Land.IsPassable(cell)) throw new Refusal("No road can be built here now");
        // The road may rise to the palace's level but not above: with a palace of level 3, a road
        // of level 2 can still be upgraded and one of level 3 can't, provided MaxRoadsLevel is no
        // lower.
        if (cell.RoadLevel >= Math.Min(TileInfo.MaxRoadsLevel, world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace)))
            throw new Refusal("No road can be better than the palace");

        var costs = world.Rules.GetRoadsCosts(cell.RoadLevel + 1);
        world.Treasury.RequireBuilder();
        world.Treasury.Pay(costs.Price.BasePrice);
        var job = new TileRoadsConstructionData { Id = cellId, Position = cell.Position, Level = cell.RoadLevel + 1 };
        return Jobs.Begin(job, costs.UpgradeTime);
    }

    public void Cancel(int cellId)
    {
        // Called only for its check, which throws before the job is touched.
        GetOwn(cellId);
        var job = Jobs.End(Jobs.Get(cellId), TaskStatusId.Stopped);
        world.Treasury.Earn(world.Rules.GetRoadsCancelPrice(job.Level));
    }

    public void Remove(int cellId)
    {
        var cell = GetOwn(cellId);
        // A running job holds a level worked out from the present road, and Finish would write it
        // over the removed one.
        if (cell.RoadLevel == 0 || Jobs.ContainsKey(cellId)) throw new Refusal("There is no road to remove");

        world.Treasury.Earn(world.Rules.GetRoadsDestroyPrice(cell.RoadLevel));
        cell.RoadLevel = 0;
        world.Touch(cell);
        world.PushCells(cell);
    }

    public TileRoadsConstructionData Boost(int cellId)
    {
        GetOwn(cellId);
        var job = Jobs.Get(cellId);
        world.Treasury.Pay(world.Rules.GetRoadsBoostPrice(job.Level));
        Finish(job);
        return job;
    }

    public void PlaySecond()
    {
        foreach (var job in Jobs.PlaySecond())
        {
            Finish(job);
            // Boost hands the job back to its caller, but here nobody has asked, so the job is
            // pushed after its cell.
            world.Push("TileRoadsAddedOrUpdated", new JsonBody().Add("roads", TaskFormats.Roads.List(), [job]));
        }
    }

    /// <summary>
    /// A cell that doesn't exist gets the same refusal as one of somebody else.
    /// </summary>
    private TileInfoData GetOwn(int cellId) =>
        world.Land.Find(cellId) is { UserId: GameWorld.PlayerId } cell ? cell : throw new Refusal("This land isn't yours");

    private void Finish(TileRoadsConstructionData job)
    {
        Jobs.End(job);
        var cell = world.Land[job.Position];
        cell.RoadLevel = job.Level;
        world.Touch(cell);
        world.PushCells(cell);
        // Roads bring rating but no experience, hence the 0.
        world.Fame.Earn(0, GameRules.CalculateSqrEstim(world.Tables.RatingEstimations?.RoadUpgradeRating, job.Level));
    }
}
