/*
 * Turns clicks on two optional buy buttons into events, and offers the pivot and canvas that a
 * listener needs to open a store.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>The resource counters of a screen, and the buttons beside them that buy more.</summary>
public class ResourcesHudContainerBehaviour : Component, IResourcesHudContainer
{
    public event Action? BuyBuildersClicked;
    public event Action? BuyQuilniteClicked;

    public required UiHudAnimation Hud { get; init; }
    public required SceneObject QuilnitesPivot { get; init; }
    public Button? BuyBuildersButton { get; init; }
    public Button? BuyQuilniteButton { get; init; }

    /// <summary>
    /// Searched for among the parents at each read; a host outside a canvas throws.
    /// </summary>
    public Canvas HudCanvas => Host.GetInParents<Canvas>() ?? throw new InvalidOperationException($"'{Host.Name}' belongs to no canvas");

    protected override void OnCreated()
    {
        // Without a button nothing is attached, and its event stays silent.
        BuyBuildersButton?.Clicked += () => Stage.Log.Raise(BuyBuildersClicked, nameof(BuyBuildersClicked));
        BuyQuilniteButton?.Clicked += () => Stage.Log.Raise(BuyQuilniteClicked, nameof(BuyQuilniteClicked));
    }

    protected override void OnDestroyed()
    {
        // Lets go of the listeners, so that a destroyed container no longer holds or calls them.
        BuyBuildersClicked = null;
        BuyQuilniteClicked = null;
    }
}
