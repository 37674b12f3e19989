using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Tutorial;

public sealed class TapWaiter : Component, ITapWaiter
{
    public event EventHandler? Tap;

    /// <summary>Covers the screen. It is on an object of its own, for whoever waits would be forgotten with this one.</summary>
    public required Button Root { get; init; }

    public void Show() => Root.IsVisible = true;

    public void Hide() => Root.IsVisible = false;

    protected override void OnCreated()
    {
        Root.Clicked += () => Tap.RaiseEach(this);
        Hide();
    }

    protected override void OnDisabled() => Tap = null;
}
