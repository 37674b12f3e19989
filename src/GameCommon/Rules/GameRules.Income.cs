namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>The upgrade that lets buildings of a type yield more.</summary>
    public static RealmUpgradeId? GetIncomeUpgrade(TileBuildingId buildingId) => buildingId switch
    {
        TileBuildingId.Farm => RealmUpgradeId.Farming,
        TileBuildingId.Mine => RealmUpgradeId.Mining,
        TileBuildingId.Sawmill => RealmUpgradeId.Foresting,
        _ => null,
    };

    public float GetBuildingIncomeMultiplier(IUserRealmInfo? realmInfo, TileBuildingId buildingId) =>
        GetIncomeUpgrade(buildingId) is { } upgrade ? GetBonusMultiplier(realmInfo, upgrade) : 1;

    /// <summary>What a building yields by one of its income schemas, with the realm's bonus.</summary>
    public ResourceArray GetBuildingLevelIncomeSchema(IUserRealmInfo realmInfo, TileBuildingId buildingId, int level, int schemaIndex) =>
        GetIncomeSchemaForBuilding(buildingId, level, schemaIndex) * GetBuildingIncomeMultiplier(realmInfo, buildingId);

    public ResourceArray GetIncomeSchemaForBuilding(TileBuildingId buildingType, int buildingLevel, int incomeSchemaIndex) =>
        GetBuildingEstimations(buildingType, buildingLevel).Income.At(incomeSchemaIndex);

    /// <summary>Finds the first level, and its schema, at which a building yields a resource. The last level is not asked.</summary>
    public bool TryGetBuildingLevelToCollectResource(
        TileBuildingId buildingType, ResourceTypeId resourceType, out int buildingLevel, out int incomeSchema)
    {
        for (buildingLevel = 1; buildingLevel < TileInfo.MaxLevel; buildingLevel++)
        {
            var income = GetBuildingEstimations(buildingType, buildingLevel).Income ?? [];
            incomeSchema = Array.FindIndex(income, schema => schema[resourceType] != 0);
            if (incomeSchema >= 0) return true;
        }

        buildingLevel = incomeSchema = -1;
        return false;
    }

    /// <summary>Whether what waits in a building is worth a walk: the map then offers to collect it.</summary>
    public bool IsResourcesEnoughToCollectStorage(ITileBuilding building, ResourceArray resources)
    {
        if (building.Level == 0) return false;

        // The lesson about collecting starts with almost nothing in store.
        if (game?.World.Type == WorldTypeId.Tutorial2) return !resources.IsEmpty;

        var income = GetIncomeSchemaForBuilding(building.Type, building.Level, building.IncomeSchemaIndex);
        return ProductionRules.IsWorthCollecting(resources, income, building.Level);
    }
}
