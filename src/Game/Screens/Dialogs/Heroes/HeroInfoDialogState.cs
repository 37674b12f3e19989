/*
 * Describes one hero from the parameters it is opened with. Once the level is loaded, name,
 * description and picture are looked up by hero type, while the stats come from the parameters
 * themselves.
 */
namespace Brindlemor.Game.Screens.Dialogs;

public sealed record HeroInfoDialogStateParams(HeroTypeId HeroTypeId, int HeroLevel, BattleStats Stats) : InfoDialogStateParams;

/// <summary>Who a hero is, and what he can do.</summary>
public sealed class HeroInfoDialogState : InfoDialogState<HeroInfoDialogStateParams>
{
    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<HeroInfoDialogStateBehaviour>()!;
        var (name, description) = MessageHelpers.GetHeroLocalizedDescription(StateParams.HeroTypeId);
        view.SetUnitName(name);
        view.SetUnitLevel(0);
        view.SetUnitDescription(description);
        view.SetUnitPreviewSprite(GameResources.GetHeroPreviewImage(StateParams.HeroTypeId));
        // Passes a lookup, so the view asks for the value of each stat it shows.
        view.SetCharacteristics(GameResources, stat => StateParams.Stats[stat]);
    }
}
