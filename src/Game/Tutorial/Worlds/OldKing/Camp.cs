using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player gets an army of his own, sees where the bandits live, and sends it there.</summary>
public sealed class GoAndDefeatNeutralCampTutorialScenario : TutorialScenarioBase, IGroupNavigationTutorialScenario
{
    public required UnitGroup Group { get; init; }
    public required TileId NeutralCamp { get; init; }

    public TileId TargetMapPosition => NeutralCamp;

    protected override IEnumerator Tell()
    {
        yield return LookAt(Group.Position, 0.5f);
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_about_abilities".Localized());
        Hints.Mask.ShowOnGroupInCreenCenter();
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_backup".Localized(), withBackground: false);
        Hints.Mask.Hide();
        Hints.TapWaiter.Show();
        yield return LookAt(NeutralCamp, 2);
        yield return Wait.Seconds(1);
        yield return LookAt(Group.Position, 2);
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_take_army_and_go_defeat_bandits".Localized());

        bool? wasSelected = false;
        yield return Lead(IsOnItsWay, () =>
        {
            HelpTools.GameUi.TileView.Enabled = false;
            var isSelected = HelpTools.GroupViewManager.SelectedGroupId == Group.Id;
            if (isSelected != wasSelected) Camera.MoveCameraOnTile(isSelected ? NeutralCamp : Group.Position, 0.5f);
            wasSelected = isSelected;
            // There it stands that the way waits for a second click.
            HelpTools.GameUi.MapFrames.Enabled = isSelected;
            if (isSelected) PointAt(NeutralCamp);
            else PointAt(Group);
        });
        HelpTools.GameUi.MapFrames.Enabled = false;

        bool IsOnItsWay()
        {
            // The map comes back from a dialog with another view.
            if (!HelpTools.IsActive) wasSelected = null;
            return Group.IsTaskAssigned || Group.IsDisposed;
        }
    }
}

/// <summary>The army arrives, and the battle waits until the player looks at it.</summary>
public sealed class BattleWithNeutralCampTutorialScenario : TutorialScenarioBase
{
    /// <summary>In seconds, before the battle is told once more to go on.</summary>
    private const float Patience = 3;

    public required UnitGroup Group { get; init; }
    public required TileId NeutralCamp { get; init; }

    protected override IEnumerator Tell()
    {
        Hints.TapWaiter.Show();
        yield return FollowGroup(Group);
        yield return LookAt(NeutralCamp, 0.5f);
        if (!Group.IsTaskAssigned) yield return GameCommands.Tutorial!.CreatePausedBattle(Group.Id, NeutralCamp);
        yield return Watch(() => Group.Task is not UnitBattle { PreparationEnded: false });
        if (Group.Task is not UnitBattle battle) yield break;

        if (battle.Status == TaskStatusId.Paused)
        {
            HelpTools.GameUi.MapFrames.Enabled = true;
            yield return Lead(
                () => !HelpTools.IsActive || battle.Status != TaskStatusId.Paused, () => PointAt(HelpTools.GameUi.MapFrames.FirstBattleFrameButton, 65));
            HelpTools.GameUi.MapFrames.Enabled = false;
        }
        else
        {
            while (!HelpTools.IsActive) yield return null;
            HelpTools.OpenAutoBattleView(battle);
        }
        StartRoutine(LetFight());
        yield return WaitForDialog();
        yield return Watch(() => !Group.IsTaskAssigned);
        yield return ShowLevelUpDialog();
    }

    /// <summary>Servers may say that the battle waits when the player looks on already.</summary>
    private IEnumerator LetFight()
    {
        while (Group.Task is UnitBattle battle)
        {
            if (battle.Status == TaskStatusId.Paused) GameCommands.Tutorial!.ResumePausedBattle(battle.Id);
            yield return Wait.Seconds(Patience);
        }
    }
}
