namespace Brindlemor.Game.GameUi;

/// <summary>
/// Clicks that a class tells of for all its objects, as in an event of the class itself. Who listens is kept by the running application
/// and forgotten with it.
/// </summary>
public sealed class ClassClicks
{
    private readonly Dictionary<Type, Action<ButtonClickId>?> _handlers = [];

    private static ClassClicks? Current
    {
        get
        {
            if (TavroAppRoot.RootDependencyResolver is not TavroIocContainer root) return null;
            if (root.Resolve<ClassClicks>() is { } known) return known;
            var created = new ClassClicks();
            root.Register(created);
            return created;
        }
    }

    public static void Subscribe<T>(Action<ButtonClickId>? handler)
    {
        if (Current is { } clicks) clicks._handlers[typeof(T)] = clicks._handlers.GetValueOrDefault(typeof(T)) + handler;
    }

    public static void Unsubscribe<T>(Action<ButtonClickId>? handler)
    {
        if (Current is { } clicks) clicks._handlers[typeof(T)] = clicks._handlers.GetValueOrDefault(typeof(T)) - handler;
    }

    public static void Raise<T>(ButtonClickId click)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Current?._handlers.GetValueOrDefault(typeof(T))))
        {
            try
            {
                handler(click);
            }
            catch (Exception exception)
            {
                TavroAppRoot.AppTools?.Console.LogException(exception);
            }
        }
    }
}
