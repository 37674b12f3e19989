/*
 * Keeps a list of handlers for each pair of class and argument type, so code can listen to a class
 * without holding its objects. The static methods reach the lists through Current, which lives in
 * the root container; without such a container they do nothing. Unsubscribing takes the same two
 * types as subscribing; until then the registry holds the handler and its object.
 */
namespace Brindlemor.Game.GameUi;

/// <summary>
/// What a class tells of for all its objects, as in an event of the class itself: clicks, as a rule. Who listens is kept by the running
/// application and forgotten with it.
/// </summary>
public sealed class ClassClicks
{
    private readonly Dictionary<(Type Class, Type Argument), Delegate?> _handlers = [];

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

    public static void Subscribe<T>(Action<ButtonClickId>? handler) => Subscribe<T, ButtonClickId>(handler);

    public static void Unsubscribe<T>(Action<ButtonClickId>? handler) => Unsubscribe<T, ButtonClickId>(handler);

    public static void Raise<T>(ButtonClickId click) => Raise<T, ButtonClickId>(click);

    public static void Subscribe<T, TArgument>(Action<TArgument>? handler)
    {
        if (Current is { } clicks) clicks._handlers[(typeof(T), typeof(TArgument))] = Find<T, TArgument>(clicks) + handler;
    }

    public static void Unsubscribe<T, TArgument>(Action<TArgument>? handler)
    {
        if (Current is { } clicks) clicks._handlers[(typeof(T), typeof(TArgument))] = Find<T, TArgument>(clicks) - handler;
    }

    public static void Raise<T, TArgument>(TArgument argument)
    {
        if (Current is not { } clicks) return;
        // Runs over the list as it was at the start, so a handler removed meanwhile is still
        // called this time. Each call has its own try: one that throws is logged and the rest
        // still hear.
        foreach (var handler in Delegate.EnumerateInvocationList(Find<T, TArgument>(clicks)))
        {
            try
            {
                handler(argument);
            }
            catch (Exception exception)
            {
                TavroAppRoot.AppTools?.Console.LogException(exception);
            }
        }
    }

    private static Action<TArgument>? Find<T, TArgument>(ClassClicks clicks) =>
        (Action<TArgument>?)clicks._handlers.GetValueOrDefault((typeof(T), typeof(TArgument)));
}
