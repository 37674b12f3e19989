/*
 * Leads the player's group to the site and has him found the realm there. A group that is already
 * on the site skips the opening speeches. The founding is read from the player's state, and only
 * then does the interface change to the second lesson and the king speak of resources.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>The player founds his realm where the captain points.</summary>
public sealed class CreatePalaceTutorialScenario : TutorialScenarioBase, IGroupNavigationTutorialScenario
{
    public required UnitGroup Group { get; init; }
    public required TileId Site { get; init; }
    public required string UserName { get; init; }

    public TileId TargetMapPosition => Site;

    protected override IEnumerator Tell()
    {
        if (Group.Position != Site)
        {
            HelpTools.EnableUnitMapGroupViewManager(false);
            yield return Say(HintCharacterId.King, "tutorial.scenario.second.king_say_propose_help_pattern".Localized().Fill(UserName));
            yield return Say(HintCharacterId.King, "tutorial.scenario.second.king_say_set_kigdom".Localized());
            HelpTools.EnableUnitMapGroupViewManager(true);
            yield return Say(HintCharacterId.Duruz, "tutorial.scenario.second.duruz_say_build_kingdom".Localized());
        }
        yield return LookAt(Site, 0.5f);
        yield return Lead(() => Player.State == UserStateId.WorldDefault, () =>
        {
            if (HelpTools.GroupViewManager.SelectedGroupId != Group.Id) Camera.FocusOnGroup(Group, 0);
            // The group is guided to the site first; choosing the realm's location is pointed at
            // only once it stands there.
            if (Group.Position == Site) PointAt(Group, UnitGroupFrameModeId.ChoosingRealmLocation, 50);
            else PointAt(Site);
        });
        HelpTools.GameUi.SetDisplayMode(UiDisplayMode.RealmCreated);
        HelpTools.GameUi.SetDisplayMode(UiDisplayMode.Tutorial2);
        while (!HelpTools.IsActive) yield return null;
        yield return Say(HintCharacterId.King, "tutorial.scenario.second.king_say_need_resources".Localized());
    }

    protected override void Dispose(bool disposing)
    {
        // Covers a scenario disposed of during the king's speeches, which would otherwise leave
        // the group view manager disabled.
        HelpTools.EnableUnitMapGroupViewManager(true);
        base.Dispose(disposing);
    }
}
