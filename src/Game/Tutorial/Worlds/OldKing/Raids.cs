using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>The view wanders over the realm while bandits burn down a house beside the palace.</summary>
public sealed class AttackWithBanditsOnWatchtowerTutorialScenario : TutorialScenarioBase
{
    public required UnitGroup Bandits { get; init; }
    public required TileId Watchtower { get; init; }
    public required TileId EntrancePivot { get; init; }

    protected override IEnumerator Tell()
    {
        Hints.TapWaiter.Show();
        if (Bandits.IsTaskAssigned)
        {
            yield return LookAt(Watchtower, 0.5f);
        }
        else
        {
            HelpTools.JumpTo(EntrancePivot);
            yield return null;
            yield return null;
            GameCommands.Tutorial!.CreateBattle(Bandits.Id, Watchtower);
            yield return LookAt(Watchtower, 7);
            HasFailed = !Bandits.IsTaskAssigned;
        }
        yield return Watch(() => !Bandits.IsTaskAssigned);
        Hints.TapWaiter.Show();
        yield return Wait.Seconds(1);
    }
}

/// <summary>The bandits come for the palace, and meet wizards behind walls.</summary>
public sealed class AttackWithBanditsOnCapitalTutorialScenario : TutorialScenarioBase
{
    public required UnitGroup Bandits { get; init; }
    public required TileId Palace { get; init; }

    protected override IEnumerator Tell()
    {
        HelpTools.LockMapMovement();
        Hints.TapWaiter.Show();
        Camera.MoveCameraOnTile(Palace, 0.5f);
        if (!Bandits.IsTaskAssigned) GameCommands.Tutorial!.CreateBattle(Bandits.Id, Palace);
        yield return Watch(() => Bandits.Task is not UnitBattle { PreparationEnded: false });
        if (Bandits.Task is not UnitBattle battle) yield break;
        Hints.TapWaiter.Show();
        yield return Wait.Seconds(1);
        // Nobody could close a dialog below it.
        Hints.TapWaiter.Hide();
        while (!HelpTools.IsActive) yield return null;
        HelpTools.OpenAutoBattleView(battle);
        yield return WaitForDialog();
        // Who has seen the result may be faster than the end of the battle.
        yield return Watch(() => !Bandits.IsTaskAssigned);
        yield return ShowLevelUpDialog();
    }
}
