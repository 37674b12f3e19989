using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>
/// Trains soldiers. The player clicks faster than a server likes to be asked: while the barracks work, clicks are gathered and sent at an
/// even pace, and what they cost is taken off at once.
/// </summary>
public sealed class CreateUnitState : QuiltarFullscreenStateWithBoostButton, ISteps
{
    private const float CallCreateUnitCommandInterval = 0.35f;

    /// <summary>So many seconds of work pass between one look at the servers' figures and the next.</summary>
    private const float StatsUpdateInterval = 5;

    private readonly List<CreateUnitData> _spawnDataList = [];
    private RealmStatsCopy _realmStatsLocal = null!;
    private GameInfo? _gameInfo;
    private TileInfo? _tile;
    private IGameCommands? _gameCommands;
    private CreateUnitBehaviour? _stateBehaviour;
    private float _timer;
    private float _statsTimer = StatsUpdateInterval;

    public TileInfo Tile => _tile!;
    public GameInfo GameData => _gameInfo!;
    private bool IsBusy => Tile.Building is { IsTaskAssigned: true };
    private UnitSpawn? LastTask => (Tile.Building?.QueuedTasks is [.., var last] ? last : Tile.Building?.Task) as UnitSpawn;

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
        if (!_realmStatsLocal.Covers(GetPrice(unitType), GameData.Rules.GetUnitLimit(unitType))) return;
        Spend(unitType, 1);
        if (!IsBusy && _spawnDataList.Count == 0) Send(new CreateUnitData(unitType, 1));
        else if (_spawnDataList is [.., var last] && last.UnitType == unitType) _spawnDataList[^1] = last with { Count = last.Count + 1 };
        else _spawnDataList.Add(new CreateUnitData(unitType, 1));
    }

    public void CancelTask(UnitSpawn spawn)
    {
        _gameCommands!.Units?.CancelUnitSpawn(Tile, spawn);
        AwaitNextFigures();
    }

    public void ShowUnitInfo(UnitTypeId unitType, int level) =>
        StateManager.PushState<UnitInfoDialogNewState>(new UnitInfoDialogStateParams(unitType, level, ShowNextLevelInfo: false, Tile));

    public void Step(float seconds)
    {
        if (_stateBehaviour == null) return;
        if (IsBusy) _statsTimer += seconds;
        CountStock();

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
        AwaitNextFigures();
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
        _realmStatsLocal = RealmStatsCopy.Of(GameData);
        var isBehind = _realmStatsLocal.IsAwaiting;
        CountStock();
        // What the last visit ordered may have later news by now than the stock.
        if (isBehind) AskForStock();
        _stateBehaviour = ContentManager.GetComponent<CreateUnitBehaviour>()!;
        _stateBehaviour.Initialize(GameData, Tile, _realmStatsLocal);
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

    private void Send(CreateUnitData order)
    {
        var last = LastTask;
        _gameCommands!.Units?.CreateUnit(Tile, order.UnitType, order.Count);
        if (LastTask is { } task && task != last) _realmStatsLocal.Await(task);
        else AskForStock();
    }

    /// <summary>Takes over the servers' figures when they know of all that was ordered.</summary>
    private void CountStock()
    {
        _realmStatsLocal.AddCollected(GameData.RealmStats);
        if (!_realmStatsLocal.HearAnswers()) AskForStock();
        if (!_realmStatsLocal.IsOlderThan(GameData.RealmStats) || (IsBusy && _statsTimer < StatsUpdateInterval)) return;
        _statsTimer = 0;
        _realmStatsLocal.Sync(GameData.RealmStats);
        foreach (var order in _spawnDataList) Spend(order.UnitType, order.Count);
    }

    private void AskForStock()
    {
        AwaitNextFigures();
        _gameCommands!.Sync();
    }

    /// <summary>Those count at once, and none before them.</summary>
    private void AwaitNextFigures()
    {
        _realmStatsLocal.Distrust(GameData.RealmStats);
        _statsTimer = StatsUpdateInterval;
    }

    private void Spend(UnitTypeId type, int count) => _realmStatsLocal.Spend(GetPrice(type) * count, GameData.Rules.GetUnitLimit(type) * count);

    private ResourceArray GetPrice(UnitTypeId type) => GameData.Rules.GetUnitSpawnPrice(type, GameData.Player.Realm.GetUnitTypeLevel(type));

    /// <summary>Clicks on one kind of soldiers, one after another.</summary>
    private readonly record struct CreateUnitData(UnitTypeId UnitType, int Count);
}
