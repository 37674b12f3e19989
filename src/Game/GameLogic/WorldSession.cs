using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameLogic.Commands;
using Brindlemor.Game.GameLogic.Paths;

namespace Brindlemor.Game.GameLogic;

/// <summary>
/// A world while it is being played: its model, the families of orders beside it on the same object, and what keeps the model up to date.
/// Its end takes all of that along.
/// </summary>
internal sealed class WorldSession : TavroScenelet, ISteps
{
    private const int CapitalSurroundings = 20;
    private const int ViewRectAlignment = 10;
    private static readonly TimeSpan ShortestTimeBetweenViews = TimeSpan.FromSeconds(5);

    private IServerApi _server = null!;
    private ServerEventHandlers _events = null!;
    private RepeatedRequest<SyncData> _sync = null!;
    private RepeatedRequest<RealmStatisticsData> _statistics = null!;

    /// <summary>The stock that was known when the server was asked for it last.</summary>
    private int _knownStock;
    private bool _isStockUnsure;

    /// <summary>The load has begun to ask for what has happened so far.</summary>
    private bool _hasAsked;
    private bool _isViewRectNew;
    private long? _viewSentAt;

    /// <summary>What the server has agreed to keep up to date.</summary>
    private TileIdRect _agreedRect;

    /// <summary>What it would not show. It is asked once more, with the news: perhaps it only had no time.</summary>
    private TileIdRect _refusedRect;
    private bool _mayAskOnceMore;

    public GameInfo Model { get; private set; } = null!;

    /// <summary>The cells that the player sees, and more around them.</summary>
    public TileIdRect ViewRect { get; private set; }

    public void Initialize(GameInfo model)
    {
        Model = model;
        _server = RequireDependency<IServerApi>();
        _sync = new(30, 10, _server.Sync, MergeSync);
        _statistics = new(60, 0, AskForStatistics, MergeStatistics);

        AddFamily<TileCommands>();
        AddFamily<UnitCommands>();
        AddFamily<RealmCommands>();
        AddFamily<BoostCommands>();
        AddFamily<ContactsCommands>();
        AddFamily<DiplomacyCommands>();
        AddFamily<BattleResultCommands>();
        AddFamily<MessageCommands>();
        AddFamily<ProfileCommands>();
        AddFamily<MarketCommands>();
        AddFamily<DailyQuestsCommands>();
        AddFamily<InternalWorkerStoreCommands>();
        AddFamily<TutorialCommands>();
        AddFamily<DebugCommands>();
        _events = Host.Add<ServerEventHandlers>();
        _events.Initialize(model);
        Host.Add<GamePathfinder>().Initialize(model);

        model.TaskManager.ObjectSuspended += Sync;
        model.Users.ObjectChanged += OnUserChanged;
        _events.WorldEnded += UnregisterTimedOperations;
        _events.BeganToHear += OnBeganToHear;
    }

    public void End()
    {
        UnregisterTimedOperations();
        _events.End();
        Host.Destroy();
        Model.Dispose();
    }

    /// <summary>Asks for the cells around the capital, with which the player's view begins.</summary>
    public IServerRequest<SyncData> LoadSurroundings()
    {
        ViewRect = _agreedRect = new TileIdRect(Model.Player.Realm.CapitalPosition, CapitalSurroundings, CapitalSurroundings);
        return _server.SetViewRect(ViewRect);
    }

    /// <summary>Begins to ask for news regularly, and fetches what there is so far: one after the other, as the server likes it.</summary>
    public IEnumerator RegisterTimedOperations()
    {
        UnregisterTimedOperations();
        _hasAsked = true;
        var operations = RequireDependency<IThreadManager>().TimedOperations;
        _sync.Register(operations);
        _statistics.Register(operations);

        // The map needs no first sync: it has just been loaded.
        ITimedOperationDelegate[] first =
            [_statistics, .. Host.Components.OfType<ITimedOperationsHolder>().SelectMany(family => family.RegisterTimedOperations())];
        foreach (var operation in first)
        {
            if (operation.OnOperationStarted(0) is not { } request) continue;
            yield return request;
            operation.OnOperationCompleted(request);
        }
    }

    public void Sync()
    {
        _statistics.Run();
        _sync.Run();
    }

    /// <summary>Asks for everything that is asked for regularly.</summary>
    public void AskForAllNews()
    {
        Sync();
        foreach (var family in Host.Components.OfType<ITimedOperationsHolder>()) family.Sync();
    }

    public void SetViewRect(TileIdRect rect)
    {
        if (ViewRect.Contains(rect)) return;
        ViewRect = rect.Aligned(ViewRectAlignment);
        _isViewRectNew = true;
    }

    public void Step(float seconds)
    {
        Model.Update(seconds);
        if (!_isViewRectNew || (_viewSentAt is { } last && Stage.Clock.GetElapsedTime(last) <= ShortestTimeBetweenViews)) return;
        _isViewRectNew = false;
        _viewSentAt = Stage.Clock.GetTimestamp();
        StartRoutine(SendViewRect());
    }

    private void AddFamily<T>()
        where T : CommandFamily, new() => Host.Add<T>().Initialize(Model);

    private IEnumerator SendViewRect()
    {
        var rect = ViewRect;
        var request = _server.SetViewRect(rect);
        yield return request;
        if (request.IsCompletedSuccessfully)
        {
            _agreedRect = rect;
            Model.Sync(request.Result, request.Timestamp);
            _sync.Postpone();
        }
        else if (!request.IsRefused)
        {
            _isViewRectNew = true;
        }
        else
        {
            _mayAskOnceMore = rect != _refusedRect;
            _refusedRect = rect;
        }
    }

    private void UnregisterTimedOperations()
    {
        foreach (var family in Host.Components.OfType<ITimedOperationsHolder>()) family.UnregisterTimedOperations();
        _statistics.Unregister();
        _sync.Unregister();
    }

    private void MergeSync(SyncData data, long timestamp)
    {
        if (Model.World.IsFinished) return;
        _isViewRectNew |= _mayAskOnceMore;
        _mayAskOnceMore = false;
        if (data.ViewRect.IsEmpty) data.ViewRect = _agreedRect;
        Model.Sync(data, timestamp);
    }

    private IServerRequest<RealmStatisticsData> AskForStatistics()
    {
        _knownStock = Model.RealmStats.Revision;
        return _server.GetRealmStatistics();
    }

    private void MergeStatistics(RealmStatisticsData data, long timestamp)
    {
        if (Model.World.IsFinished) return;
        var stock = Model.RealmStats;
        var isLatest = stock.Revision == _knownStock;
        // An event has come meanwhile. Where servers count whole seconds, nobody can tell which of the two is newer, so it is asked for once more.
        _isStockUnsure = !_isStockUnsure && !isLatest && timestamp == stock.Timestamp;
        if (_isStockUnsure) _statistics.Run();
        else stock.Sync(data, timestamp, isLatest);
    }

    /// <summary>Nobody tells by himself what happened while there was no connection. At first the load asks for all of it but the end of the world.</summary>
    private void OnBeganToHear()
    {
        if (_hasAsked) AskForAllNews();
        StartRoutine(AskForEnd());
    }

    /// <summary>A world that has ended meanwhile stands still. A lesson ends by what the player does.</summary>
    private IEnumerator AskForEnd()
    {
        if (_events.IsEndKnown || Model.World.IsLesson) yield break;
        var world = _server.GetWorldInfo();
        yield return world;
        if (world is not { IsCompletedSuccessfully: true, Result.IsFinished: true }) yield break;
        var finish = _server.GetWorldFinishInfo();
        yield return finish;
        // The end may have been told after all.
        if (!finish.IsCompletedSuccessfully || _events.IsEndKnown) yield break;
        _events.WorldFinished(finish.Result, finish.Timestamp);
        _events.WorldUpdated(world.Result, world.Timestamp);
    }

    private void OnUserChanged(object? sender, RemoteObjectEventArgs<IUserInfo> args)
    {
        if (args.Object is { IsPlayer: true, State: UserStateId.WorldRealmDestroyed }) UnregisterTimedOperations();
    }
}
