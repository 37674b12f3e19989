/*
 * Describes a building at a level as an ordered list of lines, each with its value.
 * InitializeBuildingLevelsStats works out the plain values once for each type and level and keeps
 * them in _buildingLevelStats. The overload of GetBuildingStats that takes a realm reads that
 * table and applies the realm's bonus to the incomes, so the table must be filled before it is
 * asked. The overload without a realm picks the lines, and GetValue finds their numbers.
 */
namespace Brindlemor.GameCommon.Rules;

/// <summary>
/// Chooses the figure that GetValue looks up, so a new member needs a case there, else its line
/// shows 0.
/// </summary>
public enum TileBuildingStatId
{
    Storage = 0,
    Income = 1,
    Limit = 2,
    Health = 3,
    UnitCapacity = 4,
    Damage = 5,
    DamageRadius = 6,
    RealmSize = 7,
}

public sealed partial class GameRules
{
    /// <summary>By building type, then by level - 1.</summary>
    private readonly BuildingStat[]?[]?[] _buildingLevelStats = new BuildingStat[]?[]?[Utility.GetEnumLength(typeof(TileBuildingId))];

    /// <summary>A line in the description of a building; the resource belongs to incomes alone.</summary>
    public readonly record struct ResourceStat(ResourceTypeId Resource, TileBuildingStatId Stat);

    /// <summary>
    /// Value is plain in the stored table; only the copy made for a realm carries the bonus.
    /// </summary>
    public readonly record struct BuildingStat(ResourceStat ResourceStat, int Value);

    /// <summary>The lines that describe a building at a level, in the order in which they are shown.</summary>
    public ResourceStat[] GetBuildingStats(TileBuildingId buildingId, int level)
    {
        // A level without data gives the blank NoBuilding row, not null, so the lines of the
        // switch below are added even then.
        var row = GetBuildingEstimations(buildingId, level);
        List<ResourceStat> stats = [];
        foreach (var schema in row.Income ?? [])
        {
            foreach (var entry in schema) stats.Add(new(entry.Type, TileBuildingStatId.Income));
        }

        // Must follow the incomes and precede the other lines: a count above 0 here still means
        // that the building yields something.
        if (stats.Count > 0 || buildingId == TileBuildingId.Storage) Add(TileBuildingStatId.Storage);
        if (row.Limit > 0) Add(TileBuildingStatId.Limit);
        if (row.BattleStats.At((int)BattleStatId.Health) > 0) Add(TileBuildingStatId.Health);

        // These lines depend on the type alone and appear even when their value is 0.
        switch (buildingId)
        {
            case TileBuildingId.Palace:
                Add(TileBuildingStatId.RealmSize);
                Add(TileBuildingStatId.Damage);
                break;
            case TileBuildingId.Embassy:
                Add(TileBuildingStatId.DamageRadius);
                break;
            case TileBuildingId.Garrison:
                Add(TileBuildingStatId.UnitCapacity);
                Add(TileBuildingStatId.DamageRadius);
                break;
            case TileBuildingId.Watchtower:
                Add(TileBuildingStatId.Damage);
                Add(TileBuildingStatId.DamageRadius);
                break;
        }

        return [.. stats];

        void Add(TileBuildingStatId stat) => stats.Add(new(default, stat));
    }

    /// <summary>
    /// Values without any realm's bonus, read from the data on each call.
    /// </summary>
    public BuildingStat[] CalculateBuildingStats(TileBuildingId buildingId, int level) =>
        Array.ConvertAll(GetBuildingStats(buildingId, level), stat => new BuildingStat(stat, GetValue(stat, buildingId, level)));

    /// <summary>The description of a building at a level, its incomes with the realm's bonus.</summary>
    public BuildingStat[] GetBuildingStats(IUserRealmInfo realmInfo, TileBuildingId buildingId, int level)
    {
        // Level 1 is at index 0. A type without data has no levels in the table and ends here with
        // an empty list.
        if (buildingId == TileBuildingId.None || _buildingLevelStats.At((int)buildingId).At(level - 1) is not { } stats) return [];

        var multiplier = GetBuildingIncomeMultiplier(realmInfo, buildingId);
        // ConvertAll makes a new array and "with" a new line, so the shared table keeps its plain
        // values. An income of 40 with a multiplier of 1.25 shows as 50.
        return Array.ConvertAll(stats, line =>
            line.ResourceStat.Stat == TileBuildingStatId.Income ? line with { Value = MathRound(multiplier * line.Value) } : line);
    }

    /// <summary>
    /// Reads _data through GetBuildingType and GetValue, so the data must be in place first.
    /// </summary>
    private void InitializeBuildingLevelsStats()
    {
        for (var type = 0; type < _buildingLevelStats.Length; type++)
        {
            var buildingId = (TileBuildingId)type;
            // Each level up to MaxLevel gets an entry, which keeps the index at level - 1 even
            // where the data has no row.
            if (GetBuildingType(buildingId) != null)
                _buildingLevelStats[type] = [.. Enumerable.Range(1, TileInfo.MaxLevel).Select(level => CalculateBuildingStats(buildingId, level))];
        }
    }

    private int GetValue(ResourceStat line, TileBuildingId buildingId, int level)
    {
        var row = GetBuildingEstimations(buildingId, level);
        // An income is the first amount other than 0 among the schemas: 0, 30 and 50 give 30.
        return line.Stat switch
        {
            TileBuildingStatId.Storage => row.StorageCapacity,
            TileBuildingStatId.Income => row.Income?.Select(schema => schema[line.Resource]).FirstOrDefault(amount => amount != 0) ?? 0,
            TileBuildingStatId.Limit => row.Limit,
            TileBuildingStatId.Health => row.BattleStats.At((int)BattleStatId.Health),
            TileBuildingStatId.UnitCapacity => GetBuildingUnitCapacity(buildingId, level),
            TileBuildingStatId.Damage => GetBuildingDamage(buildingId, level),
            TileBuildingStatId.DamageRadius => GetBuildingDamageRange(buildingId, level),
            TileBuildingStatId.RealmSize => GetRealmSizeLimit(level),
            _ => 0,
        };
    }
}
