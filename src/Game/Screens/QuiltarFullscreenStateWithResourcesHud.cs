/*
 * Finds the resource counters once the level is loaded and answers their buy buttons by pushing
 * the store. The view must hold an IResourcesHudContainer, or loading throws. Derived screens can
 * open the store themselves through OpenStore.
 */
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens;

/// <summary>A screen with the resource counters, whose buy buttons open the store.</summary>
public abstract class QuiltarFullscreenStateWithResourcesHud : QuiltarFullscreenState
{
    private IResourcesHudContainer? _resourcesHudContainer;

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var hud = ContentManager.GetComponent<IResourcesHudContainer>()
            ?? throw new InvalidOperationException("IResourcesHudContainer is expected as view for this state");
        _resourcesHudContainer = hud;
        Heard.Add(() => hud.BuyQuilniteClicked += OpenStore, () => hud.BuyQuilniteClicked -= OpenStore);
        Heard.Add(() => hud.BuyBuildersClicked += OpenBuildersStore, () => hud.BuyBuildersClicked -= OpenBuildersStore);
    }

    protected void OpenStore()
    {
        // Does nothing before the counters are found, since the store is given their pivot and
        // canvas.
        if (_resourcesHudContainer is { } hud) StateManager.PushState<StoreState>(hud.QuilnitesPivot, hud.HudCanvas);
    }

    private void OpenBuildersStore()
    {
        if (_resourcesHudContainer is { } hud)
            StateManager.PushState<StoreState>(StoreState.StoreType.InternalServerStore, hud.QuilnitesPivot, hud.HudCanvas);
    }
}
