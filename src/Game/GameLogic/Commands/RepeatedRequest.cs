namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>A question that the server is asked again and again while a world is being played.</summary>
/// <param name="period">Seconds from one time to the next.</param>
/// <param name="shortestPeriod">More than so many seconds lie between two times, also when somebody wants news earlier.</param>
/// <param name="merge">Takes the answers of successful requests, with their timestamps.</param>
internal sealed class RepeatedRequest<TAnswer>(int period, int shortestPeriod, Func<IServerRequest<TAnswer>> send, Action<TAnswer, long> merge)
    : ITimedOperationDelegate
{
    private ITimedOperation? _operation;
    private bool _wasRefused;

    /// <summary>What is known won't do for a whole period: it is nothing yet, or somebody knows that it is old.</summary>
    private bool _isWanted = true;

    /// <summary>That was so when the question was sent that is under way.</summary>
    private bool _isAwaited;

    public void Register(ITimedOperationCollection operations) => _operation = operations.Add(period, shortestPeriod, this);

    public void Unregister()
    {
        _operation?.Dispose();
        _operation = null;
    }

    /// <summary>Asks as soon as the shortest period allows it; not at all when the question is not registered.</summary>
    public void Run()
    {
        _isWanted = true;
        _operation?.Run();
    }

    /// <summary>Begins the period anew, for news that came on another way.</summary>
    public void Postpone() => _operation?.Reset();

    public object OnOperationStarted(float timeSinceLastExecution)
    {
        (_isAwaited, _isWanted) = (_isWanted, false);
        return send();
    }

    public void OnOperationCompleted(object asyncHandle)
    {
        if (asyncHandle is IServerRequest<TAnswer> { IsCompletedSuccessfully: true } request)
        {
            merge(request.Result, request.Timestamp);
            return;
        }
        _isWanted |= _isAwaited;
        // Whoever has said no twice will say it again.
        var isRefused = asyncHandle is IServerRequest { IsRefused: true };
        if (_isWanted && shortestPeriod > 0 && !(isRefused && _wasRefused)) _operation?.Run();
        _wasRefused |= isRefused;
    }
}
