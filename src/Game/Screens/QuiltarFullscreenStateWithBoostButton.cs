namespace Brindlemor.Game.Screens;

/// <summary>A screen where Quilnite speeds something up. Who has too little of it comes to the store.</summary>
public abstract class QuiltarFullscreenStateWithBoostButton : QuiltarFullscreenStateWithResourcesHud
{
    protected abstract bool CanBoost { get; }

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
