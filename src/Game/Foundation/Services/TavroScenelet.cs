using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Services;

/// <summary>Whatever the log can name.</summary>
public interface INamedContext
{
    string Name { get; }
}

/// <summary>The base of every component of the game: it reaches the root's services, and others through the nearest scope.</summary>
public abstract class TavroScenelet : Component
{
    /// <summary>The services of the running application; none before its launch and after its end.</summary>
    protected static ITavroAppServices? AppTools => TavroAppRoot.AppTools;

    protected static IConsole Console => TavroAppRoot.AppTools?.Console ?? throw new InvalidOperationException("The application is not running");

    /// <summary>The service registered under this type in the nearest scope, else in those above it; none when nobody registered one.</summary>
    public virtual T? ResolveDependency<T>()
        where T : class
    {
        var scope = Host.GetInParents<IDependencyResolver>() ?? TavroAppRoot.RootDependencyResolver;
        return scope?.Resolve<T>();
    }

    /// <summary>A service without which this component can't work.</summary>
    protected T RequireDependency<T>()
        where T : class => ResolveDependency<T>() ?? throw new InvalidOperationException($"{GetType().Name} needs {typeof(T).Name}, which is not registered");
}
