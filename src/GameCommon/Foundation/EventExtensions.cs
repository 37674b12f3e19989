namespace Brindlemor.GameCommon.Foundation;

/// <summary>
/// Raises events so that a handler that fails stops neither the others nor the work that raised the event:
/// half a merge would leave the world wrong for good. Without anybody to tell of the error, it is thrown.
/// </summary>
public static class EventExtensions
{
    public static void RaiseEach<TArgs>(this EventHandler<TArgs>? handlers, object sender, TArgs args)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(sender, args);
            }
            catch (Exception error) when (ModelScope.Current.HandlerFailed != null)
            {
                ModelScope.Current.HandlerFailed(error);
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
            catch (Exception error) when (ModelScope.Current.HandlerFailed != null)
            {
                ModelScope.Current.HandlerFailed(error);
            }
        }
    }
}
