/*
 * Runs login, entry into a world and loading of its data as routines, one at a time, and reports
 * the current one through its own status, progress and result. A caller logs in, enters a world,
 * then loads it; loading fails without a world. Begin stops the previous step, resets the status
 * and starts the new one inside Guarded, which turns exceptions into a failure. Steps end through
 * Succeed or Fail. The world session holds the command families that the properties look up, so
 * these are null outside a world.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameLogic;

/// <summary>
/// The one door to the game's logic. It is itself the operation that runs at the moment: a login, the way into a world, or its loading.
/// </summary>
internal sealed class GameCommands : TavroServiceManager, IGameCommands, IAsyncOperation<LoginInfo>
{
    /// <summary>
    /// Set in OnInitialize, so no login may be started before that.
    /// </summary>
    private IServerApi _server = null!;
    /// <summary>
    /// Present from a successful entry until EndWorld or OnDestroyed.
    /// </summary>
    private WorldSession? _world;
    /// <summary>
    /// Stays set after the step has finished, which is why WaitHandle checks for completion first.
    /// </summary>
    private Routine? _step;

    public event EventHandler<DataEventArgs<string>>? OrderRefused;

    public override string Name => "GameCommands";

    public AsyncOperationStatusId Status { get; private set; }
    public string StatusText { get; private set; } = "";
    public float Progress { get; private set; }
    /// <summary>
    /// Cleared when a login or an entry starts and set only when it succeeds. Loading leaves it
    /// alone, so the entry's result can still be read afterwards.
    /// </summary>
    public LoginInfo? Result { get; private set; }
    public bool IsCompleted => Status is AsyncOperationStatusId.Success or AsyncOperationStatusId.Failure;
    public bool IsCompletedSuccessfully => Status == AsyncOperationStatusId.Success;
    public object? WaitHandle => IsCompleted ? null : _step;

    /// <summary>
    /// Looked up in the current world on each access, like the properties below. Don't keep the
    /// value across a change of world.
    /// </summary>
    public IGameCommands_Realm? Realm => Find<IGameCommands_Realm>();
    public IGameCommands_Tiles? Tiles => Find<IGameCommands_Tiles>();
    public IGameCommands_Units? Units => Find<IGameCommands_Units>();
    public IGameCommands_Messages? Messages => Find<IGameCommands_Messages>();
    public IGameCommands_Diplomacy? Diplomacy => Find<IGameCommands_Diplomacy>();
    public IGameCommands_BattleResult? BattleResult => Find<IGameCommands_BattleResult>();
    public IGameCommands_Market? Market => Find<IGameCommands_Market>();
    public IGameCommands_Profile? Profile => Find<IGameCommands_Profile>();
    public IGamePathfinder? Pathfinder => Find<IGamePathfinder>();
    public IGameCommands_Boost? Boost => Find<IGameCommands_Boost>();
    public IGameCommands_DailyQuests? DailyQuests => Find<IGameCommands_DailyQuests>();
    public IGameCommands_InternalWorkerStore? InternalWorkerStore => Find<IGameCommands_InternalWorkerStore>();
    public IGameCommands_Tutorial? Tutorial => Find<IGameCommands_Tutorial>();
    public IServerEvents? ServerEvents => Find<IServerEvents>();
    public IGameCommands_Contacts? Contacts => Find<IGameCommands_Contacts>();
    public IGameCommands_Debug? Debug => Find<IGameCommands_Debug>();

    /// <summary>The cells that the server keeps up to date; empty outside a world.</summary>
    public TileIdRect ViewRect => _world?.ViewRect ?? TileIdRect.Empty;

    public IAsyncOperation<LoginInfo> Login()
    {
        Console.Log(this, "Login to default server...");
        return Begin(LogIn(_server.Login));
    }

    public IAsyncOperation<LoginInfo> Login(ServerId serverId)
    {
        Console.Log(this, "Login to {0}...", serverId);
        return Begin(LogIn(() => _server.Login(serverId)));
    }

    public IAsyncOperation<LoginInfo> LoginWorld(string deviceId, string worldUrl) => LoginWorld(deviceId, worldUrl, heroBankIds: null);

    public IAsyncOperation<LoginInfo> LoginWorld(string deviceId, string worldUrl, int[]? heroBankIds) =>
        Begin(EnterWorld(deviceId, worldUrl, heroBankIds));

    public IAsyncOperation LoadGameData(IEnumerator? additionalTasks) => Begin(Load(additionalTasks));

    public void SetViewRect(TileIdRect rect) => _world?.SetViewRect(rect);

    internal void TellRefusal(string textId) => Stage.Log.Raise(OrderRefused, this, new(textId), nameof(OrderRefused));

    public void Sync() => _world?.Sync();

    public void Reset()
    {
        // Outside a world nothing happens at all: a running login goes on and the connection
        // stays.
        if (_world == null) return;
        // The step is stopped before the world ends, so that a load under way cannot go on using
        // it.
        StopStep();
        EndWorld();
        _server.Disconnect();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _server = RequireDependency<IServerApi>();
    }

    protected override void OnDestroyed()
    {
        _world?.End();
        _world = null;
    }

    private T? Find<T>()
        where T : class => _world?.Host.Get<T>();

    /// <summary>
    /// As an iterator this does nothing until its routine runs, by which time Begin has stopped the
    /// earlier step. The request is passed as a delegate so that it too is sent only then.
    /// </summary>
    private IEnumerator LogIn(Func<IServerRequest<LoginInfo>> send)
    {
        Progress = 0.5f;
        Result = null;
        var login = send();
        yield return login;
        if (HasFailed(login)) yield break;

        // A request can succeed and still bring no user. That counts as a failure, and Result
        // stays null.
        if (login.Result.User is not { } user)
        {
            Fail("Invalid player information (serialization error?).");
            yield break;
        }
        // Set before Succeed, so whoever sees the success also finds the result.
        Result = login.Result;
        GameInfo.SyncGlobalPlayer(user, login.Timestamp);
        Succeed("");
    }

    private IEnumerator EnterWorld(string deviceId, string worldUrl, int[]? heroBankIds)
    {
        Progress = 0.5f;
        Result = null;
        // The old world is left before the request is sent, so a failed entry leaves the player in
        // no world.
        LeaveWorld();
        var login = _server.LoginWorld(deviceId, worldUrl, new ResourceArray(), heroBankIds);
        yield return login;
        if (HasFailed(login)) yield break;

        // With notices to show first the player does not enter yet.
        if (login.Result.User is { Notifications: null or [] } user)
        {
            var world = _server.GetWorldInfo();
            yield return world;
            if (HasFailed(world)) yield break;
            _world = Host.AddChild("World").Add<WorldSession>();
            // The world's model gets the timestamp of the login, which brought the user, not that
            // of the later world request.
            _world.Initialize(new GameInfo(user, world.Result, login.Timestamp, Stage.Clock));
            // What becomes of the player in there holds for all worlds.
            GameInfo.GlobalPlayer = _world.Model.Player;
        }
        // Also reached when no world was created, because the user is missing or has
        // notifications. Success alone therefore doesn't mean that the player is inside; callers
        // must look at the result before loading.
        Result = login.Result;
        Succeed("");
    }

    private IEnumerator Load(IEnumerator? additionalTasks)
    {
        Progress = 0.75f;
        // Needs a world whose player has an id of at least 1. The pattern also binds the session
        // and its model, so the rest of the step keeps using these two.
        if (_world is not { Model: { Player.Id: >= 1 } model } world)
        {
            Fail("UseInfo is not initialized");
            yield break;
        }

        // The caller's own work runs to its end before the first request of this step.
        if (additionalTasks != null)
        {
            Console.Log(this, "Initialize GameResources..");
            yield return additionalTasks;
        }

        Console.Log(this, "Initialize GameRules..");
        var rules = _server.GetGameRules();
        yield return rules;
        // Rules and surroundings are both required: if either fails, the step ends here with the
        // request's text, and the daily quests and the store are not synced.
        if (HasFailed(rules)) yield break;
        model.Rules.Sync(rules.Result);

        Progress = 0.8f;
        Console.Log(this, "Initialize TileMap & UnitManager..");
        var surroundings = world.LoadSurroundings();
        yield return surroundings;
        if (HasFailed(surroundings)) yield break;
        model.Sync(surroundings.Result, surroundings.Timestamp);

        // The rest may fail: the game works without it, or asks again by itself.
        Progress = 0.9f;
        Console.Log(this, "Initialize sockets..");
        // From here on results are not checked, so an unsuccessful request doesn't end the step.
        // An exception still does, through Guarded.
        yield return _server.InitializeSocketConnections();
        Console.Log(this, "Initialize timed operations..");
        yield return world.RegisterTimedOperations();

        Progress = 0.98f;
        Console.Log(this, "Initialize daily quests..");
        // A world without this command family yields null here, and loading goes on.
        yield return DailyQuests?.Sync();
        Console.Log(this, "Initialize internal store worker items..");
        yield return InternalWorkerStore?.Sync();
        Console.Log(this, "Initialization complete");
        Succeed("Complete");
    }

    /// <summary>Takes the place of the step that runs, if its caller has gone without waiting for its end.</summary>
    private GameCommands Begin(IEnumerator step)
    {
        // Callers all receive this same object, so an operation returned earlier shows the state
        // of the new step from now on. The status is reset before the routine starts, so nothing
        // the step sets is overwritten.
        StopStep();
        Status = AsyncOperationStatusId.Pending;
        StatusText = "";
        _step = StartRoutine(Guarded(step));
        return this;
    }

    private IEnumerator Guarded(IEnumerator step)
    {
        // An exception becomes a failure with its message as text. IOException and its subclasses
        // skip the fault log but still reach Fail.
        var run = new SafeRun(step, error =>
        {
            // What a server or a file did not give is told below, and is no fault of the game.
            if (error is not IOException) Stage.Log.Fault(Name, error);
            Fail(error.Message);
        });
        try
        {
            yield return run;
        }
        finally
        {
            // Runs however this iterator is left, also when it is disposed half way, so the inner
            // step is not left behind.
            run.Abandon();
        }
    }

    private void StopStep()
    {
        _step?.Stop();
        _step = null;
        // Clears an earlier success or failure, so IsCompleted is false again.
        Status = AsyncOperationStatusId.Initialized;
    }

    /// <summary>
    /// Not a plain test: it also records the failure. Call it after the request has been yielded,
    /// and leave the step when it returns true.
    /// </summary>
    private bool HasFailed(IServerRequest request)
    {
        if (!request.IsCompletedSuccessfully) Fail(request.StatusText);
        return !request.IsCompletedSuccessfully;
    }

    /// <summary>
    /// Progress stays where the step stopped; only Succeed moves it to 1.
    /// </summary>
    private void Fail(string text)
    {
        Console.LogError(this, text);
        Status = AsyncOperationStatusId.Failure;
        StatusText = text;
    }

    private void Succeed(string text)
    {
        Status = AsyncOperationStatusId.Success;
        StatusText = text;
        Progress = 1;
    }

    /// <summary>A world may be entered from within another one. The session with the main server, and who the player is there, stay.</summary>
    private void LeaveWorld()
    {
        if (_world == null) return;
        // Entry made the world's player the global one. It is kept aside while the world ends and
        // then put back, so the player's state carries over to the next world.
        var player = GameInfo.GlobalPlayer;
        EndWorld();
        GameInfo.GlobalPlayer = player;
        // Only the socket goes, since the main session is still needed for the next entry; Reset
        // disconnects altogether.
        _server.DropSocketConnection();
    }

    private void EndWorld()
    {
        // The session is ended first, then forgotten, and the resource pool is cleared last, if
        // there is a resource manager.
        _world?.End();
        _world = null;
        ResolveDependency<ITavroResourceManager>()?.ClearResourcePool();
    }
}
