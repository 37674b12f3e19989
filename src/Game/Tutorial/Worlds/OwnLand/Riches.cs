/*
 * Closes the lesson with trade and harvest. The first scenario points at the market until the
 * realm owns wood; the second turns the map objects on, waits for a click on the collect button
 * and ends the world with a hero type. That click reaches the iterator through a captured local,
 * which the handler sets and the Lead condition reads.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Tutorial;

/// <summary>Wood is what the player has none of. Others have.</summary>
public sealed class MarketTradeTutorialScenario : TutorialScenarioBase, IMarketTutorialScenario, ITileSelectionTutorialScenario
{
    public required TileId TargetTilePosition { get; init; }

    public ResourceTypeId TargetResource => ResourceTypeId.Wood;

    protected override IEnumerator Tell()
    {
        yield return LookAt(TargetTilePosition, 0.5f);
        // Wood alone does not end the step: HelpTools must be active too, and only then is the
        // tile deselected.
        yield return Lead(
            () => HelpTools.IsActive && World.RealmStats.Resources[TargetResource] > 0,
            () => PointAt(TargetTilePosition, SubtileButtonId.Market, 100));
        HelpTools.DeselectTile();
    }
}

/// <summary>One button brings home what all buildings have made, and the lesson is over.</summary>
public sealed class CollectAllResourcesTutorialScenario : TutorialScenarioBase
{
    protected override IEnumerator Tell()
    {
        HelpTools.MapObjectsManager.Enabled = true;
        HelpTools.MapObjectsManager.UpdateView();
        var hud = HelpTools.GameUi.Hud;
        hud.IsCollectAllButtonLocked = true;
        yield return Say(HintCharacterId.Duruz, "tutorial.scenario.second.duruz_say_collect_all_resources".Localized());

        var (button, isClicked) = (hud.GetCollectAllResourcesButton(), false);
        // Subscribed after the speech, so a click during it does not count.
        button.Clicked += OnClicked;
        yield return Lead(() => isClicked, () =>
        {
            hud.IsCollectAllButtonLocked = true;
            PointAt(button, 100, HintArrowAnchorId.Left);
        });
        // Without this the HUD button would keep the handler after the step is done.
        button.Clicked -= OnClicked;
        Hints.TapWaiter.Show();
        yield return Wait.Seconds(2);
        yield return Say(HintCharacterId.King, "tutorial.scenario.second.king_say_keep_your_reward".Localized());
        yield return FinishWorld(HeroTypeId.Engineer);

        void OnClicked() => isClicked = true;
    }
}
