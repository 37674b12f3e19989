namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What is told about a building, and what the next level adds.</summary>
public static class BuildingCharacteristics
{
    /// <param name="isUpgrade">Tells how much the next level adds, too; otherwise only of what the building doesn't have yet.</param>
    public static List<CharacteristicViewData> Get(GameInfo gameInfo, TileInfo tile, TileBuildingId buildingType, int level, bool isUpgrade)
    {
        var (rules, realm) = (gameInfo.Rules, gameInfo.Player.Realm);
        var nextLevel = Math.Clamp(tile.HasBuilding ? level + 1 : level, 1, TileInfo.MaxLevel);
        var present = tile.HasBuilding ? rules.GetBuildingStats(realm, buildingType, level) : [];
        var rows = present.Select(stat => new CharacteristicViewData(stat.ResourceStat.Stat, stat.ResourceStat.Resource, stat.Value, 0)).ToList();
        foreach (var (line, value) in rules.GetBuildingStats(realm, buildingType, nextLevel))
        {
            var known = rows.FindIndex(row => row.StatId == line.Stat && row.ResourceType == line.Resource);
            if (known < 0) rows.Add(new CharacteristicViewData(line.Stat, line.Resource, 0, value));
            else if (isUpgrade) rows[known] = rows[known] with { NextLevelValue = value - rows[known].Value };
        }
        return
        [
            .. rows.Where(row => row.Value > 0 || row.NextLevelValue > 0)
                .Where(row => row.StatId != TileBuildingStatId.Income || IsYielded(row.ResourceType))
                .OrderBy(row => row.StatId != TileBuildingStatId.Income).ThenBy(row => row.StatId).ThenBy(row => row.ResourceType),
        ];

        // A building that stands yields what was chosen; any other one could yield what the land holds.
        bool IsYielded(ResourceTypeId resource) => !isUpgrade && tile.HasBuilding
            ? rules.GetIncomeSchemaForBuilding(buildingType, level, tile.Building!.IncomeSchemaIndex)[resource] != 0
            : resource == ResourceTypeId.Quilcoins || rules.GetTileDeposits(tile.Type).Contains(resource);
    }
}

/// <param name="ResourceType">Of incomes.</param>
/// <param name="NextLevelValue">What the next level adds.</param>
public readonly record struct CharacteristicViewData(TileBuildingStatId StatId, ResourceTypeId ResourceType, int Value, int NextLevelValue);
