namespace Brindlemor.Game.Screens.Dialogs;

public enum UpgradeObstacleId
{
    None = 0,
    HighestLevel,

    /// <summary>The building that works on it must be better first.</summary>
    BuildingLevel,
    Busy,
    NoBuilder,
}

/// <summary>Why something can't be improved now. It is found anew in every frame, so it is compared before it is put into words.</summary>
/// <param name="Building">The one that is needed, and at which level.</param>
public readonly record struct UpgradeObstacle(UpgradeObstacleId Id, TileBuildingId Building = TileBuildingId.None, int Level = 0)
{
    public string Text => Id switch
    {
        UpgradeObstacleId.HighestLevel => "unit_upgrade.unit_max_level".Localized(),
        UpgradeObstacleId.BuildingLevel when Building == TileBuildingId.Blacksmith => "unit_upgrade.upgrade_blacksmith".Localized().Fill(Level),
        UpgradeObstacleId.BuildingLevel => MessageHelpers.GetLocalizedUpgradeBuildingNeed(Building, Level),
        UpgradeObstacleId.Busy => "unit_upgrade.updatde_in_progras".Localized(),
        UpgradeObstacleId.NoBuilder => "upgrades.upgrade_builders_limit_message".Localized(),
        _ => "",
    };

    /// <summary>What lies over the portrait on a card.</summary>
    public string? Picture => Id switch
    {
        UpgradeObstacleId.BuildingLevel => "lock",
        UpgradeObstacleId.Busy => "time",
        _ => null,
    };
}
