using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>
/// Trains soldiers. The player clicks faster than a server likes to be asked: while the barracks work, clicks are gathered and sent at an
/// even pace, and what they cost is taken off at once.
/// </summary>
public sealed class CreateUnitState : QuiltarFullscreenStateWithBoostButton, ISteps
{
    private const float CallCreateUnitCommandInterval = 0.35f;

    /// <summary>What the server says of the stock may be older than the last clicks. So it only counts after some seconds of work.</summary>
    private const float StatsUpdateInterval = 5;

    private readonly List<CreateUnitData> _spawnDataList = [];
    private readonly RealmStatsCopy _realmStatsLocal = new();
    private GameInfo? _gameInfo;
    private TileInfo? _tile;
    private IGameCommands? _gameCommands;
    private CreateUnitBehaviour? _stateBehaviour;
    private float _timer;
    private float _statsTimer;

    /// <summary>Seconds since the last order was answered.</summary>
    private float _calm;

    public TileInfo Tile => _tile!;
    public GameInfo GameData => _gameInfo!;
    private bool IsAnythingOnItsWay =>
        _spawnDataList.Count > 0 || Tile.Building is { } building && (IsOnItsWay(building.Task) || Array.Exists(building.QueuedTasks, IsOnItsWay));

    public bool AnimationDone => _stateBehaviour is { AppearAnimation.IsDone: true };

    protected override bool CanBoost =>
        Tile.Building is { Task: UnitSpawn { IsInitialized: true } task } building
        && GameData.RealmStats.Resources.Boosters >= GetBoostPrice(GameData.Rules, task, building.QueuedTasks);

    /// <summary>Crystals for all that is being trained here.</summary>
    public static int GetBoostPrice(GameRules rules, Task active, TileBuildingTask[] queued)
    {
        var price = PriceOf(active);
        foreach (var task in queued) price += PriceOf(task);
        return price;

        // A price for many soldiers would be a new one in every frame.
        int PriceOf(Task task) => task is UnitSpawn { IsInitialized: true } spawn
            ? rules.GetUnitSpawnBoostPrice(spawn.UnitType).Boosters * spawn.Count
            : 0;
    }

    public void CreateUnit(UnitTypeId unitType)
    {
        var price = GameData.Rules.GetUnitSpawnPrice(unitType, GameData.Player.Realm.GetUnitTypeLevel(unitType));
        var limit = GameData.Rules.GetUnitLimit(unitType);
        if (!_realmStatsLocal.Covers(price, limit)) return;
        _realmStatsLocal.Spend(price, limit);
        if (Tile.Building is not { IsTaskAssigned: true } && _spawnDataList.Count == 0) Send(new CreateUnitData(unitType, 1));
        else if (_spawnDataList is [.., var last] && last.UnitType == unitType) _spawnDataList[^1] = last with { Count = last.Count + 1 };
        else _spawnDataList.Add(new CreateUnitData(unitType, 1));
    }

    public void CancelTask(UnitSpawn spawn)
    {
        _gameCommands!.Units?.CancelUnitSpawn(Tile, spawn);
        _statsTimer = StatsUpdateInterval;
    }

    public void ShowUnitInfo(UnitTypeId unitType, int level) =>
        StateManager.PushState<UnitInfoDialogNewState>(new UnitInfoDialogStateParams(unitType, level, ShowNextLevelInfo: false, Tile));

    public void Step(float seconds)
    {
        if (_stateBehaviour == null) return;
        if (Tile.Building is { IsTaskAssigned: true }) _statsTimer += seconds;
        // Nothing is on its way: whatever was refused is in the stock again, and what was ordered has been paid.
        var wasCalm = _calm > 1;
        _calm = IsAnythingOnItsWay ? 0 : _calm + seconds;
        if (!wasCalm && _calm > 1 || _calm > 0 && Tile.Building is not { IsTaskAssigned: true }) CountStock();

        _timer += seconds;
        if (_timer < CallCreateUnitCommandInterval) return;
        _timer = 0;
        if (_spawnDataList.Count == 0) return;
        Send(_spawnDataList[0]);
        _spawnDataList.RemoveAt(0);
    }

    protected override void Boost()
    {
        if (Tile.Building?.Task is not { } task) return;
        _gameCommands!.Boost?.BoostTask(Tile, task);
        _statsTimer = StatsUpdateInterval;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_gameInfo, _tile, _gameCommands) = args.Need<GameInfo, TileInfo, IGameCommands>(
            "GameInfo, TileInfo and IGameCommands are expected as state arguments");
        this.CloseWithBuilding(Tile, GameData);
        // Two fingers would train two soldiers at once.
        var wasMultiTouchEnabled = Stage.Input.IsMultiTouch;
        Heard.Add(() => Stage.Input.IsMultiTouch = false, () => Stage.Input.IsMultiTouch = wasMultiTouchEnabled);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        CountStock();
        _stateBehaviour = ContentManager.GetComponent<CreateUnitBehaviour>()!;
        _stateBehaviour.Initialize(GameData, Tile, _realmStatsLocal);
        Heard.Synced(GameData.RealmStats, OnStatsSynced);
        Heard.Any(GameData.Map.Buildings, building =>
        {
            if (building.UserId == GameData.Player.Id) _stateBehaviour.OnBuildingsChanged();
        });
    }

    protected override void OnPop()
    {
        base.OnPop();
        foreach (var order in _spawnDataList) Send(order);
        _spawnDataList.Clear();
    }

    private static bool IsOnItsWay(Task? task) => task is UnitSpawn { IsInitialized: false };

    private void Send(CreateUnitData order) => _gameCommands!.Units?.CreateUnit(Tile, order.UnitType, order.Count);

    /// <summary>The stock that the servers tell of doesn't know yet of orders that are on their way.</summary>
    private void CountStock()
    {
        _realmStatsLocal.Sync(GameData.RealmStats);
        foreach (var order in _spawnDataList) SpendFor(order.UnitType, order.Count);
        Spend(Tile.Building?.Task);
        foreach (var task in Tile.Building?.QueuedTasks ?? []) Spend(task);

        void Spend(Task? task)
        {
            if (IsOnItsWay(task)) SpendFor(((UnitSpawn)task!).UnitType, ((UnitSpawn)task).Count);
        }

        void SpendFor(UnitTypeId type, int count)
        {
            var price = GameData.Rules.GetUnitSpawnPrice(type, GameData.Player.Realm.GetUnitTypeLevel(type));
            _realmStatsLocal.Spend(price * count, GameData.Rules.GetUnitLimit(type) * count);
        }
    }

    private void OnStatsSynced()
    {
        if (_statsTimer < StatsUpdateInterval) return;
        CountStock();
        _statsTimer = 0;
    }

    /// <summary>Clicks on one kind of soldiers, one after another.</summary>
    private readonly record struct CreateUnitData(UnitTypeId UnitType, int Count);
}
