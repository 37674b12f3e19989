/*
 * Walks the player through winning a tile with one hero: pick the hero, send him to the target,
 * have him capture it. Each Tell is an iterator whose yielded steps run in turn; a Lead carries
 * the condition that ends it and the action that points at the next thing to tap. The conditions
 * also accept a disposed group, so a lost hero does not hold up the lesson.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player finds out that his hero can be told something.</summary>
public sealed class SelectHeroTutorialScenario : TutorialScenarioBase, ITileSelectionTutorialScenario
{
    public required UnitGroup Group { get; init; }

    public TileId TargetTilePosition => Group.Position;

    protected override IEnumerator Tell()
    {
        yield return Say(HintCharacterId.Duruz, "tutorial.scenario.second.duruz_say_capture_new_territories".Localized());
        yield return Say(HintCharacterId.Duruz, "tutorial.scenario.second.duruz_say_heroes_can_capture".Localized());
        yield return LookAt(Group.Position, 0.5f);
        yield return Lead(() => HelpTools.GroupViewManager.SelectedGroupId == Group.Id || Group.IsDisposed, () => PointAt(Group));
    }
}

/// <summary>The hero goes to land that is nobody's yet.</summary>
public sealed class MoveHeroToTileTutorialScenario : TutorialScenarioBase, IGroupNavigationTutorialScenario, ITileSelectionTutorialScenario
{
    public required UnitGroup Group { get; init; }
    public required TileId Target { get; init; }

    public TileId TargetMapPosition => Target;

    /// <summary>Who lets go of his hero by mistake can pick him once more.</summary>
    public TileId TargetTilePosition => IsSelected ? Target : Group.Position;

    /// <summary>
    /// Read anew at each call, so the tile offered and the hint follow the current selection.
    /// </summary>
    private bool IsSelected => HelpTools.GroupViewManager.SelectedGroupId == Group.Id;

    protected override IEnumerator Tell()
    {
        yield return Lead(() => Group.IsTaskAssigned || Group.IsDisposed, () =>
        {
            if (IsSelected) PointAt(Target);
            else PointAt(Group);
        });
        Hints.TapWaiter.Show();
        yield return FollowGroup(Group);
        // Holds the scenario until the walk is over and the hero is free for the next task.
        yield return Watch(() => !Group.IsTaskAssigned);
    }
}

/// <summary>The hero makes the land part of the realm.</summary>
public sealed class CaptureTileTutorialScenario : TutorialScenarioBase, ITileSelectionTutorialScenario
{
    public required UnitGroup Group { get; init; }
    public required TileId Target { get; init; }

    public TileId TargetTilePosition => Target;

    protected override IEnumerator Tell()
    {
        yield return LookAt(Group.Position, 0.5f);
        Camera.FocusOnGroup(Group, 0);
        // && binds before ||: owning the tile counts only once the task is gone, while a disposed
        // hero or one off the target ends the step in either case.
        yield return Lead(() => World.Map.GetValue(Target)?.UserId == Player.Id && !Group.IsTaskAssigned || Group.IsDisposed || Group.Position != Target, () =>
        {
            if (!Group.IsTaskAssigned) PointAt(Group, UnitGroupFrameModeId.CaptureTile, 30);
        });
        Camera.FocusOnGroup(null, 0);
    }
}
