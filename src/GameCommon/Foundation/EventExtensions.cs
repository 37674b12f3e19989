namespace Brindlemor.GameCommon.Foundation;

/// <summary>
/// Raises events so that a handler that fails stops neither the others nor the work that raised the event:
/// half a merge would leave the world wrong for good.
/// </summary>
public static class EventExtensions
{
    [ThreadStatic]
    private static Action<Exception>? _handlerFailed;

    /// <summary>Told of the errors of handlers on this thread. While nobody is, they are thrown.</summary>
    public static Action<Exception>? HandlerFailed
    {
        get => _handlerFailed;
        set => _handlerFailed = value;
    }

    public static void RaiseEach<TArgs>(this EventHandler<TArgs>? handlers, object sender, TArgs args)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(sender, args);
            }
            catch (Exception error) when (HandlerFailed != null)
            {
                HandlerFailed(error);
            }
        }
    }

    public static void RaiseEach(this EventHandler? handlers, object sender)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(sender, EventArgs.Empty);
            }
            catch (Exception error) when (HandlerFailed != null)
            {
                HandlerFailed(error);
            }
        }
    }
}
