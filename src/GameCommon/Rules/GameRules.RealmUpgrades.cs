/*
 * Looks up the realm's upgrades: their costs, conditions and effects. TryGetRealmUpgradeData finds
 * the row of a level, and most answers are read from it, with a neutral value where there is no
 * row: no costs, a multiplier of 1 or a health of 0. GetBonusMultiplier joins this to the level
 * that a realm has reached and serves the rules of buildings, incomes and movement.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brindlemor.GameCommon.Rules;

public sealed partial class GameRules
{
    /// <summary>The battle statistics that an upgrade changes.</summary>
    public static BattleStatId[] GetRealmUpgradeBattleStats(RealmUpgradeId upgradeType) =>
        upgradeType == RealmUpgradeId.Walls ? [BattleStatId.Health] : [];

    /// <summary>
    /// Levels count from 1, so level 3 is read at index 2.
    /// </summary>
    public bool TryGetRealmUpgradeData(
        RealmUpgradeId realmUpgradeType, int level, [NotNullWhen(true)] out RealmUpgradeLevelEstimations? realmUpgradeData)
    {
        realmUpgradeData = GetRealmUpgradeRows(realmUpgradeType).At(level - 1);
        return realmUpgradeData != null;
    }

    /// <summary>
    /// The number of rows is the highest level; an unknown upgrade has 0.
    /// </summary>
    public int GetRealmMaxLevel(RealmUpgradeId realmUpgradeId) => GetRealmUpgradeRows(realmUpgradeId)?.Length ?? 0;

    /// <summary>
    /// The row is itself a set of costs, so it is returned as it stands.
    /// </summary>
    public UpgradeCosts GetRealmUpgradeCosts(RealmUpgradeId realmUpgradeType, int level) =>
        TryGetRealmUpgradeData(realmUpgradeType, level, out var row) ? row : NoCosts;

    public ResourceArray GetRealmUpgradePrice(RealmUpgradeId realmUpgradeType, int level) =>
        GetRealmUpgradeCosts(realmUpgradeType, level).Price.BasePrice;

    public ResourceArray GetRealmUpgradeBoostPrice(RealmUpgradeId upgradeType, int level) =>
        GetRealmUpgradeCosts(upgradeType, level).Price.BoostPrice;

    /// <summary>The effect of an upgrade at a level; 1 where there is none.</summary>
    public float GetRealmUpgradeBonusMultiplier(RealmUpgradeId realmUpgradeType, int level) =>
        TryGetRealmUpgradeData(realmUpgradeType, level, out var row) ? row.BonusMultiplier : 1;

    /// <summary>The level that the researching building needs.</summary>
    public int GetRealmUpgradeMinBuildingLevel(RealmUpgradeId realmUpgradeType, int level) =>
        TryGetRealmUpgradeData(realmUpgradeType, level, out var row) ? row.BuildingLevel : TileInfo.MaxLevel;

    /// <summary>
    /// The level is the one to be reached. The first test keeps levels past the last row, which
    /// have no costs, from passing as affordable. Walls alone need a free builder.
    /// </summary>
    public bool CanStartRealmUpgrade(RealmUpgradeId realmUpgradeType, RealmStatistics stats, int level) =>
        level <= GetRealmMaxLevel(realmUpgradeType)
        && (realmUpgradeType != RealmUpgradeId.Walls || stats.AvailableBuilders > 0)
        && stats.Resources.IsGreater(GetRealmUpgradePrice(realmUpgradeType, level));

    public RealmUpgradeId[] GetRealmUpgradesForBuilding(ITileBuilding? building) =>
        building == null ? [] : [.. RealmUpgrades.Where(upgrade => upgrade.Building == building.Type).Select(upgrade => upgrade.Type)];

    /// <summary>The value of a battle statistic that an upgrade gives.</summary>
    public int GetRealmUpgradeBattleState(BattleStatId stat, RealmUpgradeId upgradeType, int level) =>
        stat == BattleStatId.Health && TryGetRealmUpgradeData(upgradeType, level, out var row) ? row.Health : 0;

    /// <summary>
    /// Empty without data, so loops over it need no null check.
    /// </summary>
    private RealmUpgradeTypeEstimations[] RealmUpgrades => _data.RealmUpgradeEstimations?.Upgrades ?? [];

    // Screens ask this in every frame.
    private RealmUpgradeLevelEstimations[]? GetRealmUpgradeRows(RealmUpgradeId upgradeId)
    {
        // Matched by type and not by index, so the order of the data is free; the first match
        // wins.
        foreach (var upgrade in RealmUpgrades)
        {
            if (upgrade.Type == upgradeId) return upgrade.LevelEstimations;
        }
        return null;
    }

    /// <summary>
    /// Without a realm the multiplier is 1, which leaves the plain figure. The caller decides how
    /// it acts: incomes and building times are multiplied by it, the speed shown for roads is
    /// divided by it.
    /// </summary>
    private float GetBonusMultiplier(IUserRealmInfo? realmInfo, RealmUpgradeId upgradeId) =>
        realmInfo == null ? 1 : GetRealmUpgradeBonusMultiplier(upgradeId, realmInfo.GetUpgradeLevel(upgradeId));
}
