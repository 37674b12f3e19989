/*
 * Leads the player through one upgrade or switch: Tell has the step introduced, points at the
 * button that starts the work, lets a subclass explain boosting, and points at the boost until
 * IsDone holds. Subclasses supply the speech and, where needed, another button or another test for
 * the end. The target is looked up on the map again at each read, so it may turn null while the
 * scenario runs.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player improves a building, and lets crystals do the waiting.</summary>
public abstract class UpgradeBuildingTutorialScenario : TutorialScenarioBase, ITileSelectionTutorialScenario
{
    public required TileId TargetTilePosition { get; init; }
    public required int TargetLevel { get; init; }

    protected ITileBuilding? Target => World.Map.GetValue(TargetTilePosition)?.Building;
    /// <summary>
    /// A building still at work isn't done, whatever its level; one at 5 with a target of 6 isn't
    /// either, and neither is a missing one.
    /// </summary>
    protected virtual bool IsDone => Target is { IsTaskAssigned: false } building && building.Level >= TargetLevel;

    /// <summary>What begins the work.</summary>
    protected virtual SubtileButtonId Button => SubtileButtonId.Upgrade;

    protected abstract IEnumerator Introduce();

    /// <summary>The work has begun for the first time.</summary>
    protected virtual IEnumerator ExplainBoost()
    {
        yield break;
    }

    protected override IEnumerator Tell()
    {
        if (Target is { IsTaskAssigned: false }) yield return Introduce();
        yield return LookAt(TargetTilePosition, 0.5f);
        // Ends when the work starts, and also when the building is gone or the goal is already
        // reached, so that the player isn't left waiting for a button.
        yield return Lead(() => IsDone || HelpTools.IsActive && Target is null or { IsTaskAssigned: true }, Point);
        if (!IsDone) yield return ExplainBoost();
        yield return Lead(() => IsDone || Target == null, Point);
        HelpTools.DeselectTile();
    }

    private void Point()
    {
        // An order that the server has yet to confirm can't be hurried.
        if (Target is { Task: { IsInitialized: false } }) Hints.Guide.Rest();
        else PointAt(TargetTilePosition, Target is { IsTaskAssigned: true } ? SubtileButtonId.Boost : Button, 65);
    }
}

public sealed class UpgradePalaceTutorialScenario : UpgradeBuildingTutorialScenario
{
    protected override IEnumerator Introduce()
    {
        yield return Say(HintCharacterId.King, "tutorial.scenario.third.king_say_help_with_resources".Localized());
        yield return Say(HintCharacterId.Duruz, "tutorial.scenario.third.duruz_say_upgrade_palace".Localized());
    }

    protected override IEnumerator ExplainBoost() => Say(HintCharacterId.Duruz, "tutorial.scenario.third.duruz_say_boot_building".Localized());
}

public sealed class UpgradeFarmTutorialScenario : UpgradeBuildingTutorialScenario
{
    protected override IEnumerator Introduce() => Say(HintCharacterId.Duruz, "tutorial.scenario.third.duruz_say_upgrade_farm".Localized());
}

public sealed class SwitchFarmResourceTutorialScenario : UpgradeBuildingTutorialScenario
{
    /// <summary>
    /// TargetLevel plays no part here. A missing farm doesn't match the pattern either, so it
    /// counts as switched.
    /// </summary>
    protected override bool IsDone => HelpTools.IsActive && Target is not { IncomeSchemaIndex: 0 };
    protected override SubtileButtonId Button => SubtileButtonId.SwitchIncome;

    protected override IEnumerator Introduce() => Say(HintCharacterId.Duruz, "tutorial.scenario.third.duruz_say_switch_resource".Localized());
}

public sealed class UpgradeWatchtowerTutorialScenario : UpgradeBuildingTutorialScenario
{
    protected override IEnumerator Introduce() => Say(HintCharacterId.King, "tutorial.scenario.third.king_say_upgrade_watchtower".Localized());
}

/// <summary>The palace builds them, but it is the realm that has them.</summary>
public sealed class UpgradeWallsTutorialScenario : UpgradeBuildingTutorialScenario
{
    /// <summary>
    /// The level belongs to the realm, so the palace is asked only whether it is still busy; walls
    /// at 2 with a busy palace aren't done.
    /// </summary>
    protected override bool IsDone => Player.Realm.GetUpgradeLevel(RealmUpgradeId.Walls) >= TargetLevel && Target is not { IsTaskAssigned: true };
    protected override SubtileButtonId Button => SubtileButtonId.PalaceRealmUpgrade;

    protected override IEnumerator Introduce() => Say(HintCharacterId.Duruz, "tutorial.scenario.third.duruz_say_upgrade_walls".Localized());
}
