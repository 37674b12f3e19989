namespace Brindlemor.GameCommon.Foundation;

/// <summary>
/// Raises events so that a handler that fails stops neither the others nor the work that raised the event:
/// half a merge would leave the world wrong for good. Without anybody to tell of the error, it is thrown.
/// </summary>
public static class EventExtensions
{
    public static void RaiseEach<TArgs>(this EventHandler<TArgs>? handlers, object sender, TArgs args) =>
        Raise(handlers, (sender, args), static (handler, all) => handler(all.sender, all.args));

    public static void RaiseEach(this EventHandler? handlers, object sender) =>
        Raise(handlers, sender, static (handler, sender) => handler(sender, EventArgs.Empty));

    public static void RaiseEach(this Action? handlers) => Raise(handlers, 0, static (handler, _) => handler());

    public static void RaiseEach<T>(this Action<T>? handlers, T argument) => Raise(handlers, argument, static (handler, argument) => handler(argument));

    private static void Raise<THandler, T>(THandler? handlers, T arguments, Action<THandler, T> call)
        where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler, arguments);
            }
            catch (Exception error) when (ModelScope.Current.HandlerFailed != null)
            {
                ModelScope.Current.HandlerFailed(error);
            }
        }
    }
}
