/*
 * Answers questions about units: costs, limits, required buildings and statistics. Most figures
 * come from the data by type and then by level, but the highest level and the rank come from
 * UnitKind. Two methods pick one type to speak for an army: the slowest for movement and the
 * coolest for the map. The latter adds 100 per level to the rank, so level 2 with rank 5 makes 205
 * and beats level 1 with rank 90, which makes 190.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>
    /// A unit with a single level has nothing to be raised to.
    /// </summary>
    public static UnitTypeId[] GetUnitCanUpgrade() => [.. Kinds.Soldiers.Where(unit => GetUnitMaxLevel(unit) > 1)];

    public static int GetUnitMaxLevel(UnitTypeId unitType) => UnitKind.Of(unitType).HighestLevel;

    /// <summary>The costs of training one unit.</summary>
    public UpgradeCosts GetUnitSpawnCosts(UnitTypeId unitType, int level) => GetUnitLevel(unitType, level) ?? NoCosts;

    /// <summary>
    /// Training is paid per unit; GetUnitUpgradePrice is paid once for the whole type.
    /// </summary>
    public ResourceArray GetUnitSpawnPrice(UnitTypeId unitType, int level) => GetUnitSpawnCosts(unitType, level).Price.BasePrice;

    /// <summary>At the level that the player's units have.</summary>
    public ResourceArray GetUnitSpawnBoostPrice(UnitTypeId unitType) =>
        GetUnitSpawnCosts(unitType, game?.Player.Realm.GetUnitTypeLevel(unitType) ?? 1).Price.BoostPrice;

    /// <summary>The costs of raising all units of a type to a level.</summary>
    public UpgradeCosts GetUnitUpgradeCosts(UnitTypeId unitType, int level) => GetUnitType(unitType)?.UpgradeEstimations.At(level - 1) ?? NoCosts;

    public ResourceArray GetUnitUpgradePrice(UnitTypeId unitType, int level) => GetUnitUpgradeCosts(unitType, level).Price.BasePrice;

    public ResourceArray GetUnitUpgradeBoostPrice(UnitTypeId unitType, int level) => GetUnitUpgradeCosts(unitType, level).Price.BoostPrice;

    /// <summary>
    /// Both sources must agree: the kind needs a level and the data must enable it.
    /// </summary>
    public bool IsUnitEnabledForPlayer(UnitTypeId unitType) =>
        GetUnitMaxLevel(unitType) > 0 && GetUnitType(unitType) is { EnabledForPlayer: true };

    public int GetUnitLimit(UnitTypeId unitType) => GetUnitType(unitType)?.Limit ?? 0;

    /// <summary>The Blacksmith's level that units of this level need.</summary>
    public int GetUnitMinBlacksmithLevel(UnitTypeId unitType, int unitLevel) => GetUnitLevel(unitType, unitLevel)?.MinBlacksmithLevel ?? 0;

    public RequiredBuildingData[] GetUnitRequiredBuildings(UnitTypeId unitType) => GetUnitType(unitType)?.RequiredBuildings ?? [];

    /// <summary>Finds the first building that training a unit here still lacks.</summary>
    public bool TryGetMissingUnitRequiredBuilding(
        UnitTypeId unitType,
        ITileBuilding? tileBuilding,
        int playerId,
        ITileBuildingCollection buildings,
        [NotNullWhen(true)] out RequiredBuildingData? missingBuilding)
    {
        // Without a building to train in, nothing is reported as missing and the result is false.
        missingBuilding = tileBuilding == null ? null : Array.Find(GetUnitRequiredBuildings(unitType), required => !IsMet(required));
        return missingBuilding != null;

        // For the type of the training building only that building counts: at level 2 it fails a
        // need for level 3, even if the player owns another at level 3. For other types any of the
        // player's buildings will do.
        bool IsMet(RequiredBuildingData required) => required.Type == tileBuilding.Type
            ? tileBuilding.Level >= required.Level
            : buildings.Any(building => building.UserId == playerId && building.Type == required.Type && building.Level >= required.Level);
    }

    public BattleStats? GetUnitStats(UnitTypeId unitType, int level)
    {
        // Null tells a missing level from one whose statistics are all 0.
        if (GetUnitLevel(unitType, level) is not { } row) return null;

        // Each call fills a new object.
        var stats = new BattleStats();
        stats.Sync(row.Stats);
        return stats;
    }

    /// <summary>
    /// Builds the whole set of statistics to read one; 0 where the level is missing.
    /// </summary>
    public int GetUnitStat(BattleStatId stat, UnitTypeId unitType, int level) => GetUnitStats(unitType, level)?[stat] ?? 0;

    /// <summary>The type that stands for an army on the map: the highest level first, then the rank of the type.</summary>
    public static UnitTypeId GetTheCoolestUnitInGroup(IUserRealmInfo? userInfo, UnitGroup group) =>
        group.UnitTypes.DefaultIfEmpty().MaxBy(unitType => UnitKind.Of(unitType).Rank + (100 * (userInfo?.GetUnitTypeLevel(unitType) ?? 1)));

    /// <summary>
    /// The highest multiplier is the slowest, and the first of equals wins. DefaultIfEmpty gives an
    /// army without units the default type, where MaxBy would throw on an empty sequence.
    /// </summary>
    public UnitTypeId GetSlowestUnitInGroup(UnitGroup group) =>
        group.UnitTypes.DefaultIfEmpty().MaxBy(unitType => GetUnitType(unitType)?.MoveSpeedMultiplier ?? 0);

    /// <summary>
    /// The type's number is the index, so the data must follow the order of UnitTypeId.
    /// </summary>
    private UnitTypeEstimations? GetUnitType(UnitTypeId unitType) => _data.UnitEstimations?.TypeEstimations.At((int)unitType);

    /// <summary>
    /// Level 1 is the first row.
    /// </summary>
    private UnitLevelEstimations? GetUnitLevel(UnitTypeId unitType, int level) => GetUnitType(unitType)?.LevelEstimations.At(level - 1);
}
