namespace Brindlemor.Game.Foundation.Services;

public interface IServiceManager;

/// <summary>A service: a component on an object of its own, named after it.</summary>
public abstract class TavroServiceManager : TavroScenelet, IServiceManager, INamedContext
{
    public virtual string Name => GetType().Name;

    public void Initialize() => OnInitialize();

    protected virtual void OnInitialize()
    {
    }
}
