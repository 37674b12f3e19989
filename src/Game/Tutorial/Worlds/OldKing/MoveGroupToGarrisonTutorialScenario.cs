/*
 * Lets the king and the captain speak, then points at the group and, once it is selected, at the
 * garrison button, until the group is in the garrison.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player picks an army and sends it behind the walls.</summary>
public sealed class MoveGroupToGarrisonTutorialScenario : TutorialScenarioBase, ITileSelectionTutorialScenario
{
    public required UnitGroup Group { get; init; }

    public TileId TargetTilePosition => Group.Position;

    protected override IEnumerator Tell()
    {
        yield return Say(HintCharacterId.King, "tutorial.scenario.first.king_say_welcome".Localized());
        yield return LookAt(Group.Position, 0.5f);
        yield return Say(HintCharacterId.Duruz, "tutorial.scenario.first.duruz_say_put_to_garrison".Localized());
        // A group that is disposed of or empty can no longer be sent inside, so either ends the
        // wait as well.
        yield return Lead(() => Group.IsInGarrison || Group.IsDisposed || Group.IsEmpty, () =>
        {
            HelpTools.GameUi.TileView.Enabled = false;
            if (HelpTools.GroupViewManager.SelectedGroupId == Group.Id) PointAt(HelpTools.GameUi.UnitView.GarrisonButton, 100);
            else PointAt(Group);
        });
        HelpTools.DeselectTile();
    }
}
