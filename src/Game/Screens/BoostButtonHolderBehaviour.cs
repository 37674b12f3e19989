using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>The counters of a screen where work can be ended at once, and the button for that.</summary>
public sealed class BoostButtonHolderBehaviour : ResourcesHudContainerBehaviour, IBoostButtonHolder
{
    public event Action? BoostClicked;

    public required Button BoostButton { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The store may have been closed over it.
        BoostButton.IsCostly = true;
        BoostButton.Clicked += () => QuiltarState.OnButtonClick(ButtonClickId.Default);
        BoostButton.Clicked += () => Stage.Log.Raise(BoostClicked, nameof(BoostClicked));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        BoostClicked = null;
    }
}
