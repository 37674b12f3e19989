using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The neighbor's army sets out.</summary>
public sealed class WeAreNotAloneTutorialScenario : TutorialScenarioBase
{
    public required UnitGroup EnemyGroup { get; init; }
    public required TileId EnemyPalace { get; init; }
    public required TileId EnemyTarget { get; init; }

    protected override IEnumerator Tell()
    {
        HelpTools.DeselectTile();
        yield return Say(HintCharacterId.King, "tutorial.scenario.third.king_say_we_are_no_alone".Localized());
        Hints.TapWaiter.Show();
        // It stops before the last cell of the way.
        if (GameCommands.Pathfinder?.GetPath(EnemyGroup, EnemyTarget, PathfinderFlags.None) is { Length: > 2 } path)
            yield return GameCommands.Tutorial!.CreateRoute(EnemyGroup, path[..^1]);
        HasFailed = !EnemyGroup.IsTaskAssigned;
        if (HasFailed) yield break;
        yield return LookAt(EnemyPalace, 3);
        yield return LookAt(EnemyGroup.Position, 1);
    }
}

/// <summary>The neighbor attacks, and the player watches what towers and walls are good for.</summary>
public sealed class AttackWithEnemyOnTileTutorialScenario : TutorialScenarioBase, ITileSelectionTutorialScenario
{
    public required UnitGroup EnemyGroup { get; init; }
    public required TileId AttackTarget { get; init; }

    public TileId TargetTilePosition => TileId.Invalid;

    protected override IEnumerator Tell()
    {
        AppTools!.UserSettings.RemoveValue(DefeatEnemyKingdomTutorialScenario.DestoryHimMessageShown);
        yield return FollowGroup(EnemyGroup);
        if (!EnemyGroup.IsTaskAssigned && TileHelpers.GetTileDistance(EnemyGroup.Position, AttackTarget) == 1)
            GameCommands.Tutorial!.CreateBattle(EnemyGroup.Id, AttackTarget);
        yield return LookAt(AttackTarget, 0.5f);
        yield return Watch(() => !EnemyGroup.IsTaskAssigned);
        while (!HelpTools.IsActive) yield return null;
        yield return ShowLevelUpDialog();
    }
}

/// <summary>The player does what he likes, and in the end what the king has asked for.</summary>
public sealed class DefeatEnemyKingdomTutorialScenario : TutorialScenarioBase, IAllowAllHudTutorialScenario
{
    /// <summary>The king asks only once.</summary>
    public const string DestoryHimMessageShown = "Tutorial.DestroyHimMessageShown";

    public required TileInfo EnemyCapital { get; init; }

    protected override IEnumerator Tell()
    {
        HelpTools.GameUi.SetDisplayMode(UiDisplayMode.Tutorial3Completed);
        HelpTools.GameUi.Notifications.Enabled = true;
        HelpTools.MapObjectsManager.Enabled = true;
        yield return LookAt(World.Map.CapitalTileId, 1);
        HelpTools.UnlockMapMovement();
        var settings = AppTools!.UserSettings;
        if (EnemyCapital.HasBuilding && !settings.HasValue(DestoryHimMessageShown))
        {
            yield return Say(HintCharacterId.King, "tutorial.scenario.third.king_say_kill_enemy".Localized());
            settings.SetValue(DestoryHimMessageShown, true);
        }
        yield return Lead(() => HelpTools.IsActive && !EnemyCapital.HasBuilding, PointAtWar);
        // A victory may bring a new level, which is told first.
        yield return Wait.Seconds(1);
        while (!HelpTools.IsActive) yield return null;
        yield return Say(HintCharacterId.King, "tutorial.scenario.third.king_say_goodbye".Localized());
        settings.RemoveValue(DestoryHimMessageShown);
        yield return FinishWorld(HeroTypeId.Alchemist);
    }

    /// <summary>Who has an army that waits for orders sees where it is, and where it could go; who has lost it, where the next one comes from.</summary>
    private void PointAtWar()
    {
        // From close up nothing else is seen.
        if (HelpTools.MapView.DisplayMode != GameViewModeId.MapView) return;
        var own = World.UnitManager.Groups.Where(group => group.UserId == Player.Id && !group.IsInGarrison).ToList();
        if (own.Exists(group => group.IsTaskAssigned)) return;
        if (own.Count == 0)
        {
            if (World.Map.Buildings.GetBuilding(TileBuildingId.Barracks, Player.Id) is { IsTaskAssigned: false } barracks) PointAt(barracks.Position);
            return;
        }
        var strongest = own.MaxBy(group => group.UnitTypes.Sum(group.GetUnitCount))!;
        if (own.Exists(group => group.Id == HelpTools.GroupViewManager.SelectedGroupId)) PointAt(EnemyCapital.Position);
        else PointAt(strongest);
    }
}
