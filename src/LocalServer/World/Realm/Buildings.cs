/*
 * Keeps the buildings of all realms in one table by id and tells what stands where, whose it is
 * and whether it is busy. A building stores no owner: it belongs to whoever holds its cell, so it
 * changes hands with the land. Requests of the player go through GetOwn or GetFree, which refuse
 * what isn't allowed, while Add and Remove leave such checks to their callers.
 */
namespace Brindlemor.LocalServer.World.Realm;

/// <summary>What stands on the map, whoever owns it.</summary>
internal sealed class Buildings(GameWorld world)
{
    private Dictionary<int, TileBuildingInfoData> All => world.State.Map.Buildings;

    /// <summary>
    /// The result is read lazily from the live table, so adding a building while walking through it
    /// throws; copy it first.
    /// </summary>
    public IEnumerable<TileBuildingInfoData> Of(int userId) => All.Values.Where(building => GetOwner(building) == userId);

    public TileBuildingInfoData? At(TileInfoData cell) => All.Values.FirstOrDefault(building => building.TileId == cell.Id);

    /// <summary>
    /// An unknown id throws a KeyNotFoundException here, not a Refusal, so check ids from the
    /// player with GetOwn or GetFree before.
    /// </summary>
    public TileId GetPosition(int buildingId) => world.Land.Find(All[buildingId].TileId)!.Position;

    public int GetOwner(TileBuildingInfoData building) => world.Land.Find(building.TileId)!.UserId;

    /// <summary>The level of the best building of a type; 0 when there is none.</summary>
    public int GetLevel(int userId, TileBuildingId type) =>
        Of(userId).Where(building => building.Type == type).Select(building => building.Level).DefaultIfEmpty().Max();

    public TileBuildingInfoData GetOwn(int buildingId) =>
        All.TryGetValue(buildingId, out var building) && GetOwner(building) == GameWorld.PlayerId
            ? building
            : throw new Refusal($"You have no building {buildingId}");

    /// <summary>A finished building of the player in which nothing else is under way.</summary>
    public TileBuildingInfoData GetFree(int buildingId, TileBuildingId type, Func<TileBuildingTaskData, bool>? mayWait = null)
    {
        var building = GetOwn(buildingId);
        if (building.Type != type || building.Level == 0) throw new Refusal($"This needs a {type}");
        // Tasks that mayWait accepts don't make the building busy; without it, each open task
        // does.
        if (GetTasks(building).Any(task => mayWait == null || !mayWait(task))) throw new Refusal($"The {type} is busy");
        return building;
    }

    public TileBuildingInfoData Add(TileInfoData cell, TileBuildingId type, int level)
    {
        var building = new TileBuildingInfoData
        {
            Id = world.NextId(),
            Version = 1,
            TileId = cell.Id,
            Type = type,
            Level = level,
            IncomeSchemaIndex = FindIncome(cell, type),
        };
        All.Add(building.Id, building);
        return building;
    }

    /// <summary>Takes a building from the map, with all that was done in it.</summary>
    public void Remove(TileBuildingInfoData building)
    {
        // Jobs find their building by id, and Construction would fail on finishing one whose
        // building is gone. They are dropped here without any payback.
        var tasks = world.State.Tasks;
        Drop(tasks.Buildings);
        Drop(tasks.RealmUpgrades);
        Drop(tasks.UnitSpawns);
        Drop(tasks.UnitUpgrades);
        Drop(tasks.HeroSpawns);
        All.Remove(building.Id);
        world.Production.Forget(building.Id);

        void Drop<T>(Dictionary<int, T> jobs)
            where T : TileBuildingTaskData
        {
            foreach (var job in jobs.Values.Where(job => job.BuildingId == building.Id).ToArray()) jobs.Remove(job.Id);
        }
    }

    public IEnumerable<TileBuildingTaskData> GetTasks(TileBuildingInfoData building)
    {
        // These are the same five tables that Remove clears; a new kind of building task belongs
        // in both places.
        var tasks = world.State.Tasks;
        IEnumerable<TileBuildingTaskData> all =
        [
            .. tasks.Buildings.Values, .. tasks.RealmUpgrades.Values, .. tasks.UnitSpawns.Values, .. tasks.UnitUpgrades.Values, .. tasks.HeroSpawns.Values,
        ];
        return all.Where(task => task.BuildingId == building.Id && task.Status != TaskStatusId.Complete);
    }

    /// <summary>A new building makes the first thing that its land holds.</summary>
    public int FindIncome(TileInfoData cell, TileBuildingId type)
    {
        var deposits = world.Rules.GetTileDeposits(cell.Type);
        var income = world.Rules.GetBuildingEstimations(type, 1).Income ?? [];
        // The index of the first schema with something the land holds: if the schemas make wood,
        // stone and bread in turn, land with only stone gives 1. No match gives -1, which is
        // raised to 0 to stay a valid choice.
        return Math.Max(0, Array.FindIndex(income, schema => schema.Any(entry => deposits.Contains(entry.Type))));
    }
}
