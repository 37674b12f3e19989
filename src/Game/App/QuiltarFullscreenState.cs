/*
 * Three layers of base screens, each adding to the one before: exclusive display with the sound
 * listener at the camera, then the resource counters, then a boost button. The upper two look up
 * their view in OnLevelLoaded and throw if the scene lacks it. Their handlers go to Heard as pairs
 * of subscribing and unsubscribing. A boost that can't be paid ends in OpenStore of the middle
 * layer.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.App;

/// <summary>A screen that covers all others; the player hears from its camera.</summary>
public abstract class QuiltarFullscreenState : QuiltarState
{
    /// <summary>
    /// Set in OnInitDependencies and null again after OnPop. The null checks skip the assignment if
    /// the camera comes before the dependencies.
    /// </summary>
    private ITavroAudioManager? _audioManager;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.Exclusive;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _audioManager = RequireDependency<ITavroAudioManager>();
    }

    protected override void OnInitMainCamera(Camera camera)
    {
        base.OnInitMainCamera(camera);
        _audioManager?.ListenerParentGo = camera.Host;
    }

    protected override void OnPop()
    {
        // Takes the listener off this screen's camera before the base class ends the screen.
        _audioManager?.ListenerParentGo = null;
        _audioManager = null;
        base.OnPop();
    }
}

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
        // Both actions capture the local hud, so the handler is removed from the very object it
        // was added to, whatever the field holds by then.
        Heard.Add(() => hud.BuyQuilniteClicked += OpenStore, () => hud.BuyQuilniteClicked -= OpenStore);
        Heard.Add(() => hud.BuyBuildersClicked += OpenBuildersStore, () => hud.BuyBuildersClicked -= OpenBuildersStore);
    }

    protected void OpenStore()
    {
        // Before the level is loaded there are no counters to place the store by, and the call
        // does nothing.
        if (_resourcesHudContainer is { } hud) StateManager.PushState<StoreState>(hud.QuilnitesPivot, hud.HudCanvas);
    }

    private void OpenBuildersStore()
    {
        if (_resourcesHudContainer is { } hud)
            StateManager.PushState<StoreState>(StoreState.StoreType.InternalServerStore, hud.QuilnitesPivot, hud.HudCanvas);
    }
}

/// <summary>A screen where Quilnite speeds something up. Who has too little of it comes to the store.</summary>
public abstract class QuiltarFullscreenStateWithBoostButton : QuiltarFullscreenStateWithResourcesHud
{
    protected abstract bool CanBoost { get; }

    /// <summary>
    /// OnBoostClicked calls this only after CanBoost was true at that click, so the price needs no
    /// store here.
    /// </summary>
    protected abstract void Boost();

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<IBoostButtonHolder>()
            ?? throw new InvalidOperationException("IBoostButtonHolder is expected as view for this state");
        Heard.Add(() => view.BoostClicked += OnBoostClicked, () => view.BoostClicked -= OnBoostClicked);
    }

    private void OnBoostClicked()
    {
        if (CanBoost) Boost();
        else OpenStore();
    }
}
