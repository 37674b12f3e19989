namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>Repeats some work by itself while a world is being played.</summary>
internal interface ITimedOperationsHolder
{
    /// <summary>Begins to repeat the work and gives it, so that it can be done for the first time at once.</summary>
    ITimedOperationDelegate[] RegisterTimedOperations();

    /// <summary>Does the work before it is time.</summary>
    void Sync();

    void UnregisterTimedOperations();
}

/// <summary>A family that keeps a part of the model up to date by itself.</summary>
/// <param name="period">Seconds from one request to the next.</param>
/// <param name="shortestPeriod">More than so many seconds lie between two requests, also after <see cref="Sync"/>.</param>
internal abstract class SyncedCommandFamily<TAnswer>(int period, int shortestPeriod) : CommandFamily, ITimedOperationsHolder
{
    private RepeatedRequest<TAnswer>? _news;

    public ITimedOperationDelegate[] RegisterTimedOperations()
    {
        _news = new RepeatedRequest<TAnswer>(period, shortestPeriod, AskForNews, Merge);
        _news.Register(RequireDependency<IThreadManager>().TimedOperations);
        return [_news];
    }

    public void UnregisterTimedOperations() => _news?.Unregister();

    public void Sync() => _news?.Run();

    protected abstract IServerRequest<TAnswer> AskForNews();

    protected abstract void Merge(TAnswer answer, long timestamp);
}
