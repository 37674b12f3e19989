namespace Brindlemor.Game.Foundation.Threads;

[Flags]
public enum TimedOperationFlags
{
    Default = 0,

    /// <summary>The first run does not wait for a whole period.</summary>
    ExecuteOnRun = 1,
}

/// <summary>The work that is done again and again.</summary>
public interface ITimedOperationDelegate
{
    /// <summary>Starts a run and returns what it waits for, if anything: an operation, or an asynchronous result of the standard library.</summary>
    object? OnOperationStarted(float timeSinceLastExecution);

    void OnOperationCompleted(object asyncHandle);
}

public interface ITimedOperation : IDisposable
{
    /// <summary>Asks for a run as soon as the shortest period allows it.</summary>
    void Run();

    /// <summary>Begins the period anew.</summary>
    void Reset();
}

public interface ITimedOperationCollection : IReadOnlyCollection<ITimedOperation>
{
    /// <summary>Repeats a piece of work every so many seconds, and never while its last run is pending.</summary>
    /// <param name="minRepeatTimeout">More than so many seconds lie between two runs, also when one is asked for early.</param>
    ITimedOperation Add(int repeatTimeout, int minRepeatTimeout, ITimedOperationDelegate op, TimedOperationFlags flags = TimedOperationFlags.Default);
}

public sealed class TavroTimedOperation(TavroTimedOperationCollection owner, int repeatTimeout, int minRepeatTimeout, ITimedOperationDelegate operation)
    : ITimedOperation
{
    private object? _pending;
    private float _time;
    private bool _isWanted;

    public int RepeatTimeout => repeatTimeout;
    public int MinRepeatTimeout => minRepeatTimeout;

    public void Run() => _isWanted = true;

    public void Reset() => _time = 0;

    public void Dispose() => owner.Remove(this);

    internal void CountFromPeriod() => _time = repeatTimeout;

    internal void Step(float seconds)
    {
        if (_pending != null)
        {
            if (_pending is IAsyncOperation { IsCompleted: false } or IAsyncResult { IsCompleted: false }) return;
            var completed = _pending;
            _pending = null;
            operation.OnOperationCompleted(completed);
            return;
        }
        _time += seconds;
        if (_time <= minRepeatTimeout || (!_isWanted && _time < repeatTimeout)) return;
        var time = _time;
        _time = 0;
        _isWanted = false;
        _pending = operation.OnOperationStarted(time);
    }
}
