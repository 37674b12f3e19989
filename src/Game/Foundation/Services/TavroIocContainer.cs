using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Services;

public interface IDependencyContainer
{
    void Register<T>(T instance)
        where T : class;
}

public interface IDependencyResolver
{
    T? Resolve<T>()
        where T : class;
}

/// <summary>
/// A scope of services: it answers from its own registrations first, else from the scope above it. Scopes follow the tree of objects,
/// so a screen can have services of its own beside all those of the application.
/// </summary>
public sealed class TavroIocContainer : Component, IDependencyContainer, IDependencyResolver
{
    private readonly Dictionary<Type, Func<object>> _services = [];

    private TavroIocContainer? Above => Host.GetInParents<TavroIocContainer>(skipSelf: true);

    /// <summary>A later registration takes the place of an earlier one.</summary>
    public void Register<T>(T instance)
        where T : class => Register(typeof(T), instance);

    public void Register(Type type, object instance) => _services[type] = () => instance;

    /// <summary>Registers a class that is made when somebody asks for it: once for all, or anew for each.</summary>
    public void Register<TInterface, T>(bool asSingleton)
        where T : class, TInterface, new() => Register(typeof(TInterface), typeof(T), asSingleton);

    /// <inheritdoc cref="Register{TInterface, T}(bool)"/>
    public void Register(Type ifaceType, Type implType, bool asSingleton)
    {
        if (!implType.IsAssignableTo(ifaceType)) throw new ArgumentException($"{implType.Name} is no {ifaceType.Name}", nameof(implType));
        var shared = new Lazy<object>(Make);
        _services[ifaceType] = asSingleton ? () => shared.Value : Make;

        object Make() => Activator.CreateInstance(implType)!;
    }

    public T? Resolve<T>()
        where T : class => (T?)Resolve(typeof(T));

    public object? Resolve(Type type) => _services.TryGetValue(type, out var make) ? make() : Above?.Resolve(type);
}
