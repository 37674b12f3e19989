namespace Brindlemor.Engine;

public enum LogLevel
{
    Information,
    Warning,
    Error,
}

/// <summary>Where everything that goes wrong ends up. A fault that repeats every frame is told once.</summary>
public sealed class Log
{
    // Far more different faults than a sound program has; beyond them silence is better than a growing list.
    private const int MostFaults = 500;

    private readonly HashSet<string> _faults = [];

    public event Action<LogLevel, string>? Written;

    public void Write(string text) => Written?.Invoke(LogLevel.Information, text);

    public void Warn(string text) => Written?.Invoke(LogLevel.Warning, text);

    public void Error(string text) => Written?.Invoke(LogLevel.Error, text);

    /// <summary>Tells of an exception that a guard has caught. Where: whose code threw it.</summary>
    public void Fault(string where, Exception exception)
    {
        lock (_faults)
        {
            if (_faults.Count >= MostFaults || !_faults.Add($"{where}: {exception.GetType()} {exception.Message}")) return;
        }
        Error($"{where}: {exception}");
    }

    /// <summary>Calls every handler of an event, each in a guard of its own.</summary>
    public void Raise(Action? handlers, string where) => Raise(handlers, 0, static (handler, _) => handler(), where);

    /// <inheritdoc cref="Raise(Action?, string)"/>
    public void Raise<T>(Action<T>? handlers, T argument, string where) => Raise(handlers, argument, static (handler, argument) => handler(argument), where);

    /// <inheritdoc cref="Raise(Action?, string)"/>
    public void Raise(EventHandler? handlers, object sender, string where) =>
        Raise(handlers, sender, static (handler, sender) => handler(sender, EventArgs.Empty), where);

    /// <inheritdoc cref="Raise(Action?, string)"/>
    public void Raise<T>(EventHandler<T>? handlers, object sender, T arguments, string where) =>
        Raise(handlers, (sender, arguments), static (handler, all) => handler(all.sender, all.arguments), where);

    private void Raise<THandler, T>(THandler? handlers, T arguments, Action<THandler, T> call, string where)
        where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler, arguments);
            }
            catch (Exception exception)
            {
                Fault(where, exception);
            }
        }
    }
}
