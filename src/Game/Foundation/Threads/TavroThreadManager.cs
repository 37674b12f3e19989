using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Threads;

public interface IThreadManager : IServiceManager
{
    ITimedOperationCollection TimedOperations { get; }

    /// <summary>Runs the action on the main thread, in the next frame. Callable from any thread; ignored once the application quits.</summary>
    void RunOnMainThread(Action action);
}

public sealed class TavroThreadManager : TavroServiceManager, IThreadManager, ISteps
{
    private readonly Lock _lock = new();
    private readonly TavroTimedOperationCollection _timedOperations = new();
    private List<Action> _actions = [];
    private List<Action> _running = [];
    private bool _isQuitting;

    public override string Name => "ThreadManager";

    public ITimedOperationCollection TimedOperations => _timedOperations;

    /// <summary>Whether the next frame has something to run.</summary>
    internal bool IsWaiting
    {
        get
        {
            lock (_lock) return _actions.Count > 0;
        }
    }

    public void RunOnMainThread(Action action)
    {
        lock (_lock)
        {
            if (!_isQuitting) _actions.Add(action);
        }
    }

    /// <summary>Runs the action beside the game, on a thread of its own; ignored once the application quits.</summary>
    public void RunAsync(Action action)
    {
        lock (_lock)
        {
            if (_isQuitting) return;
        }
        new Thread(Run) { IsBackground = true }.Start();

        void Run()
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                RunOnMainThread(() => Console.LogException(exception));
            }
        }
    }

    public void Step(float seconds)
    {
        // The lists change places, so that nobody waits for the actions and each may queue another for the next frame.
        lock (_lock)
        {
            (_running, _actions) = (_actions, _running);
        }
        foreach (var action in _running)
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Console.LogException(exception);
            }
        }
        _running.Clear();
        _timedOperations.Step(seconds, Console);
    }

    public void Clear()
    {
        lock (_lock)
        {
            _actions.Clear();
        }
        _timedOperations.Clear();
    }

    protected override void OnQuitting()
    {
        lock (_lock)
        {
            _isQuitting = true;
            _actions.Clear();
        }
    }
}
