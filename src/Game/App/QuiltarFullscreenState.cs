using Brindlemor.Engine.Drawing;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.App;

/// <summary>A screen that covers all others; the player hears from its camera.</summary>
public abstract class QuiltarFullscreenState : QuiltarState
{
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
        _audioManager?.ListenerParentGo = null;
        _audioManager = null;
        base.OnPop();
    }
}

/// <summary>A screen with the resource counters, whose buy button opens the store.</summary>
public abstract class QuiltarFullscreenStateWithResourcesHud : QuiltarFullscreenState
{
    private IResourcesHudContainer? _resourcesHudContainer;

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _resourcesHudContainer = ContentManager.GetComponent<IResourcesHudContainer>()
            ?? throw new InvalidOperationException("IResourcesHudContainer is expected as view for this state");
        _resourcesHudContainer.BuyQuilniteClicked += OpenStore;
    }

    protected override void OnPop()
    {
        base.OnPop();
        _resourcesHudContainer?.BuyQuilniteClicked -= OpenStore;
        _resourcesHudContainer = null;
    }

    protected void OpenStore()
    {
        if (_resourcesHudContainer is { } hud) StateManager.PushState<StoreState>(hud.QuilnitesPivot, hud.HudCanvas);
    }
}

/// <summary>A screen where Quilnite speeds something up. Who has too little of it comes to the store.</summary>
public abstract class QuiltarFullscreenStateWithBoostButton : QuiltarFullscreenStateWithResourcesHud
{
    private IBoostButtonHolder? _viewWithBoostButton;

    protected abstract bool CanBoost { get; }

    protected abstract void Boost();

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _viewWithBoostButton = ContentManager.GetComponent<IBoostButtonHolder>()
            ?? throw new InvalidOperationException("IBoostButtonHolder is expected as view for this state");
        _viewWithBoostButton.BoostClicked += OnBoostClicked;
    }

    protected override void OnPop()
    {
        base.OnPop();
        _viewWithBoostButton?.BoostClicked -= OnBoostClicked;
        _viewWithBoostButton = null;
    }

    private void OnBoostClicked()
    {
        if (CanBoost) Boost();
        else OpenStore();
    }
}
