namespace Brindlemor.GameCommon.Rules;

public sealed class RealmUpgradeEstimations
{
    public RealmUpgradeTypeEstimations[]? Upgrades { get; set; }
    public float CancelMultiplier { get; set; }
}

public sealed class RealmUpgradeTypeEstimations
{
    public RealmUpgradeLevelEstimations[]? LevelEstimations { get; set; }

    /// <summary>Where the upgrade is researched.</summary>
    public TileBuildingId Building { get; set; }

    public RealmUpgradeId Type { get; set; }
}

public sealed class RealmUpgradeLevelEstimations : UpgradeCosts
{
    /// <summary>The effect of the level on time, income or speed, by upgrade.</summary>
    public float BonusMultiplier { get; set; }

    /// <summary>The level that the researching building needs.</summary>
    public int BuildingLevel { get; set; }

    /// <summary>Of the walls.</summary>
    public int Health { get; set; }
}
