/*
 * Draws the training screen and passes its clicks on to the state. Initialize stores the game, the
 * tile and the stats copy and makes a card for each kind the rules enable; Step then refreshes
 * cards, counters, queue and boost button. The stats object is shared with CreateUnitState, which
 * takes the price off it on a click, so the cards and counters show the new balance without being
 * told.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class CreateUnitBehaviour : QuiltarBehaviour<CreateUnitState>, ISteps
{
    private readonly List<CreateUnitContentElementBehaviour> _createUnitElements = [];
    private GameInfo? _gameInfo;
    private RealmStatsCopy? _playerStats;
    private TileInfo? _tile;

    public required Page Page { get; init; }
    public required Label LimitHud { get; init; }
    public required UiHudAnimation Hud { get; init; }
    public required Func<CreateUnitBehaviour, UnitTypeId, CreateUnitContentElementBehaviour> CreateUnitContent { get; init; }
    public required FallDownDialogAnimation AppearAnimation { get; init; }
    public required CreateUnitQueueHolder QueueHolder { get; init; }
    public required StockPanel Stock { get; init; }
    public required Button BoostButton { get; init; }

    /// <summary>
    /// Set by Initialize, and null before it. The cards read it through Parent in each Refresh.
    /// </summary>
    public GameInfo GameInfo => _gameInfo!;
    public TileInfo Tile => _tile!;

    /// <summary>What the player has left after all that he has ordered here.</summary>
    public RealmStatsCopy PlayerStats => _playerStats!;

    public void Initialize(GameInfo gameInfo, TileInfo tile, RealmStatsCopy playerStats)
    {
        (_gameInfo, _tile, _playerStats) = (gameInfo, tile, playerStats);
        Page.Title.Text = MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Barracks, 0);
        Page.Back.Text = "buttons.back".Localized();
        foreach (var type in Enum.GetValues<UnitTypeId>())
        {
            if (gameInfo.Rules.IsUnitEnabledForPlayer(type)) _createUnitElements.Add(CreateUnitContent(this, type));
        }
        // The cards and counters get their values first, so that the counters settle and the
        // window drops in with figures already there.
        Step(0);
        Hud.Settle();
        AppearAnimation.Play();
    }

    /// <summary>What a kind of soldiers needs may have been built, or lost.</summary>
    public void OnBuildingsChanged()
    {
        // This only marks the cards. Each looks for its missing building again in its next
        // Refresh.
        foreach (var element in _createUnitElements) element.OnBuildingsChanged();
    }

    public void EnableInput(bool enabled) => TavroUtility.EnableUiInput(Host, enabled);

    public void OnCreateUnitClicked(UnitTypeId unitType)
    {
        OnButtonClick();
        ParentState?.CreateUnit(unitType);
    }

    public void OnInfoClicked(UnitTypeId unitType, int level) => ParentState?.ShowUnitInfo(unitType, level);

    public void OnCancelClicked(UnitSpawn spawn)
    {
        OnButtonClick();
        ParentState?.CancelTask(spawn);
    }

    public void Step(float seconds)
    {
        // Steps may come before Initialize. The game, the tile and the stats are set together, so
        // one check covers all three.
        if (_playerStats == null) return;
        foreach (var element in _createUnitElements) element.Refresh();
        Hud.SetResource(_playerStats.Resources);
        LimitHud.Write($"{_playerStats.LimitValue}/{_playerStats.LimitMax}");
        // Full provisions are shown in the warning colour, as at 5/5, while 4/5 stays white. With
        // nothing used it stays white too, even at 0/0.
        LimitHud.Color = _playerStats.LimitValue == 0 || _playerStats.LimitValue < _playerStats.LimitMax ? Theme.White : Theme.Bad;

        var building = Tile.Building;
        var active = building?.Task as UnitSpawn;
        // False without a building, or when the building or its tile is suspended. Cancelling and
        // boosting are then both switched off.
        var isFree = building is { IsSuspended: false } && !Tile.IsSuspended;
        QueueHolder.UpdateQueue(GameInfo, active, building?.QueuedTasks ?? [], isFree);
        // The stock panel and the queue take turns in the same place: the queue holder hides
        // itself when no soldiers are in training, and the stock appears.
        Stock.Host.Active = active == null;
        if (active == null) Stock.Show(_playerStats.Resources);
        else UpdateBoost(active, building!.QueuedTasks, isFree);
    }

    // The whole queue is ended at once, so all of it must be known to the server.
    private void UpdateBoost(UnitSpawn active, TileBuildingTask[] queued, bool isFree)
    {
        BoostButton.Caption!.Write(CreateUnitState.GetBoostPrice(GameInfo.Rules, active, queued));
        // The running task and the last one queued are tested. With an empty queue the first test
        // alone decides, and queued[^1] isn't reached.
        BoostButton.IsInteractable = isFree && CanBeBoosted(active) && (queued.Length == 0 || CanBeBoosted(queued[^1]));

        static bool CanBeBoosted(Task task) => task is { IsInitialized: true, IsFinishedOrSuspended: false };
    }
}
