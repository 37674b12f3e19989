/*
 * Has the captain ask for a building, points at the build button of the given cell until the
 * building stands, and closes with the level-up dialog. The subclasses only name the building and
 * the keys of the speeches; the flow is in Tell of the base class, which reads the cell anew at
 * each check.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player builds something on a cell that is shown to him.</summary>
public abstract class CreateBuildingTutorialScenario : TutorialScenarioBase, ICreateBuildingTutorialScenario, ITileSelectionTutorialScenario
{
    public abstract TileBuildingId TargetBuilding { get; }
    public required TileId TargetTilePosition { get; init; }

    /// <summary>What the captain has to say about it.</summary>
    protected abstract string[] Speeches { get; }

    private TileInfo? Tile => World.Map.GetValue(TargetTilePosition);

    protected override IEnumerator Tell()
    {
        // A cell that is built on or has a task shows that the work has begun, so the speeches are
        // skipped.
        if (Tile is { HasBuilding: false, IsTaskAssigned: false })
        {
            foreach (var speech in Speeches) yield return Say(HintCharacterId.Duruz, $"tutorial.scenario.second.{speech}".Localized());
        }
        yield return LookAt(TargetTilePosition, 0.5f);
        // A building counts only when its task is over and its level is above 0; one at level 0
        // keeps the lesson waiting.
        yield return Lead(() => Tile?.Building is { IsTaskAssigned: false, Level: > 0 }, () =>
        {
            // Once the cell is taken there is nothing left to press, so a selected tile is
            // deselected.
            if (Tile is { Building: null, IsTaskAssigned: false }) PointAt(TargetTilePosition, SubtileButtonId.Build, 100);
            else if (HelpTools.MapView.SelectedTileId != TileId.Invalid) HelpTools.DeselectTile();
        });
        yield return ShowLevelUpDialog();
    }
}

public sealed class CreateFarmTutorialScenario : CreateBuildingTutorialScenario
{
    public override TileBuildingId TargetBuilding => TileBuildingId.Farm;
    protected override string[] Speeches => ["duruz_say_build_farm"];
}

public sealed class CreateStorageTutorialScenario : CreateBuildingTutorialScenario
{
    public override TileBuildingId TargetBuilding => TileBuildingId.Storage;
    protected override string[] Speeches => ["duruz_say_build_storage"];
}

public sealed class CreateMineTutorialScenario : CreateBuildingTutorialScenario
{
    public override TileBuildingId TargetBuilding => TileBuildingId.Mine;
    protected override string[] Speeches => ["duruz_say_build_mine"];
}

public sealed class CreateMarketTutorialScenario : CreateBuildingTutorialScenario
{
    public override TileBuildingId TargetBuilding => TileBuildingId.Market;
    protected override string[] Speeches => ["duruz_say_exchange_resources", "duruz_say_build_market"];
}
