namespace Brindlemor.LocalServer.World.Realm;

/// <summary>What the player's buildings yield, hour by hour, until somebody collects it.</summary>
internal sealed class Production(GameWorld world)
{
    private const int SecondsPerHour = 3600;

    /// <summary>Seconds that have passed since the buildings yielded something.</summary>
    private int _seconds;

    private Dictionary<int, BuildingYield> Yields => world.State.Yields;

    public void PlaySecond()
    {
        _seconds++;
        if (world.IsHurried) return;
        foreach (var building in world.Buildings.Of(GameWorld.PlayerId))
        {
            if (building.Level == 0) continue;
            if (GetIncome(building).IsEmpty && building.IncomeSchemaIndex > 0) ChooseAnew(building);
            if (GetIncome(building) is { IsEmpty: false } income) Yield(building, income * GetBonus(building.Type));
        }
        _seconds = 0;
    }

    /// <summary>Chooses what a building makes from now on.</summary>
    public TileBuildingState Choose(int buildingId, int schema)
    {
        var building = world.Buildings.GetOwn(buildingId);
        var income = world.Rules.GetIncomeSchemaForBuilding(building.Type, building.Level, schema);
        var deposits = world.Rules.GetTileDeposits(world.Land.Find(building.TileId)!.Type);
        if (schema < 0 || building.Level == 0 || !income.Any(entry => deposits.Contains(entry.Type))) throw new Refusal("This building can't make that here");

        building.IncomeSchemaIndex = schema;
        world.Touch(building);
        return new TileBuildingState { Building = building };
    }

    /// <summary>
    /// Moves what was asked for to the storehouses, as far as there is room. The game knows only of what lay there some time ago, and
    /// whoever collects means all of it.
    /// </summary>
    public TileBuildingStorageInfo[] Collect(BuildingResources[] requests)
    {
        foreach (var request in requests)
        {
            if (world.Land.Find(request.Position) is not { } cell || world.Buildings.At(cell) is not { } building
                || !Yields.TryGetValue(building.Id, out var waiting))
            {
                continue;
            }

            var ready = GetReady(waiting);
            var asked = new ResourceArray([.. request.Resources.Select(entry => entry with { Value = ready[entry.Type] })]);
            foreach (var entry in world.Treasury.Earn(asked))
            {
                waiting.Amounts[(int)entry.Type] -= (long)entry.Value * SecondsPerHour;
                world.Quests.Count(DailyQuestTypeId.CollectResources, entry.Value, entry.Type.ToString());
            }
        }
        return GetStorages();
    }

    /// <summary>Whoever collects everything does so in this order until the storehouses are full: what he has least of comes first.</summary>
    public TileBuildingStorageInfo[] GetStorages() =>
    [
        .. Yields.Values.Select(waiting => new TileBuildingStorageInfo(world.Buildings.GetPosition(waiting.BuildingId), GetReady(waiting)))
            .Where(storage => !storage.Resources.IsEmpty)
            .OrderBy(storage => world.Treasury.Stock[storage.Resources.MaxBy(entry => entry.Value).Type]),
    ];

    /// <summary>What waits in a building.</summary>
    public ResourceArray GetHarvest(TileBuildingInfoData building) => Yields.TryGetValue(building.Id, out var waiting) ? GetReady(waiting) : default;

    public void Forget(int buildingId) => Yields.Remove(buildingId);

    private static ResourceArray GetReady(BuildingYield waiting) =>
        new([.. waiting.Amounts.Select((amount, type) => new ResourceValue((ResourceTypeId)type, (int)(amount / SecondsPerHour)))]);

    private ResourceArray GetIncome(TileBuildingInfoData building) =>
        world.Rules.GetIncomeSchemaForBuilding(building.Type, building.Level, building.IncomeSchemaIndex);

    /// <summary>Raiders may have taken the level that a house needs for what was chosen.</summary>
    private void ChooseAnew(TileBuildingInfoData building)
    {
        building.IncomeSchemaIndex = world.Buildings.FindIncome(world.Land.Find(building.TileId)!, building.Type);
        world.Touch(building);
        world.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), [building]));
    }

    private float GetBonus(TileBuildingId type) => GameRules.GetIncomeUpgrade(type) is { } upgrade ? world.Research.GetBonus(GameWorld.PlayerId, upgrade) : 1;

    private void Yield(TileBuildingInfoData building, ResourceArray income)
    {
        if (!Yields.TryGetValue(building.Id, out var waiting))
        {
            waiting = new BuildingYield { BuildingId = building.Id, Amounts = new long[Enum.GetValues<ResourceTypeId>().Length] };
            Yields.Add(building.Id, waiting);
        }

        var room = ((long)world.Rules.GetBuildingStorageCapacity(building.Type, building.Level) * SecondsPerHour) - waiting.Amounts.Sum();
        foreach (var entry in income)
        {
            var made = Math.Clamp(room, 0, (long)entry.Value * _seconds);
            waiting.Amounts[(int)entry.Type] += made;
            room -= made;
        }
    }
}
