/*
 * Plays the lessons with a Pupil who obeys the hints, and does something unasked in between: turn
 * the wheel, open the storage, look at the neighbor, trade. The tests do this inside the condition
 * given to PlayUntil, which is asked before each of his actions and ends the play when IsOver
 * holds. Sets of step types let a disturbance happen once for each kind of step, and checks
 * afterwards show that it did happen. Trade and Return walk through the storage and market windows
 * and back to the map.
 */
using System.Numerics;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Tutorial;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Tutorial;

/// <summary>Whoever follows a lesson, but uses between its steps what other worlds have taught him.</summary>
public sealed class OwnWayTests : IDisposable
{
    private readonly TestGame _game = new(isNew: true);
    private readonly Pupil _pupil;

    public OwnWayTests() => _pupil = new Pupil(_game);

    private bool IsOver => _game.Screens.TopState is WorldFinishDialogState;

    private GameHints Hints => _game.View<GameHints>();

    /// <summary>An arrow points somewhere, and everything else can be clicked, too.</summary>
    private bool IsFree => _game.Screens.TopState is TutorialMapState { IsActive: true }
        && Hints is { Arrow.IsVisible: true, Mask.Root.IsVisible: false, TapWaiter.Root.IsVisible: false };

    /// <summary>
    /// The step now running, taken as the last scenario in the tree; null while there is none.
    /// </summary>
    private TutorialScenarioBase? Step =>
        _game.Root.ResolveDependency<IGameHintService>()!.ScenarioRoot.GetAllInChildren<TutorialScenarioBase>().LastOrDefault();

    /// <summary>
    /// False only when a building or realm window is active with its confirm button switched off;
    /// with anything else on top there is nothing to pay for.
    /// </summary>
    private bool CanPay => _game.Screens.TopState switch
    {
        BuildingInfoDialog { IsActive: true } => _game.View<BuildingInfoDialogBehaviour>().ConfirmButton.IsInteractable,
        RealmInfoDialogState { IsActive: true } => _game.View<RealmInfoDialogBehaviour>().ConfirmButton.IsInteractable,
        _ => true,
    };

    public void Dispose()
    {
        // The errors are copied while the game still exists and checked once it is gone, so a
        // failed check cannot keep it from being disposed. This covers each test of the class.
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("The old king")]
    [InlineData("Land of your own")]
    [InlineData("Bad neighbors")]
    public void Who_wants_to_look_closer_after_each_speech_comes_to_the_reward(string lesson)
    {
        _pupil.Enter(lesson);
        _pupil.PlayUntil(() =>
        {
            if (_game.Screens.TopState is not TutorialMapState { IsActive: true } || Hints is not { Character.Stat: ContainerStateId.Opened }) return IsOver;
            _game.Click(Hints.TapWaiter.Root);
            _game.Stage.Input.MovePointer(new Vector2(_game.Stage.Screen.Width, _game.Stage.Screen.Height) / 2);
            // Seven notches one way within 0.21 seconds and seven back within 2.1, so the wheel
            // ends where it began.
            for (var notch = 0; notch < 7; notch++) Turn(1, 0.03);
            for (var notch = 0; notch < 7; notch++) Turn(-1, 0.3);
            return IsOver;
        }, "the reward");

        void Turn(int notches, double seconds)
        {
            _game.Stage.Input.TurnWheel(notches);
            _game.Step(seconds);
        }
    }

    /// <summary>A window takes a moment to come, and the next step may begin meanwhile.</summary>
    [Theory]
    [InlineData("The old king")]
    [InlineData("Land of your own")]
    [InlineData("Bad neighbors")]
    public void Who_has_opened_a_window_as_a_step_begins_can_close_it(string lesson)
    {
        _pupil.Enter(lesson);
        HashSet<Type> steps = [];
        _pupil.PlayUntil(() =>
        {
            if (_game.Screens.TopState is TutorialMapState { IsActive: true } && Step is { } step && steps.Add(step.GetType()))
                _game.Screens.PushState<StorageState>(_game.World, _game.Commands);
            // Needs the window to have come and no tap to be awaited, so the closing may fall in a
            // later round than the opening.
            if (_game.Screens.TopState is StorageState { IsActive: true } window && !Hints.TapWaiter.Root.IsVisible) window.Exit();
            return IsOver;
        }, "the reward");
        Assert.NotEmpty(steps);
    }

    /// <summary>The chat leads to the land of each neighbor, and no button leads back.</summary>
    [Fact]
    public void Who_visits_his_neighbor_at_each_step_is_led_back()
    {
        _pupil.Enter("Bad neighbors");
        HashSet<Type> steps = [];
        _pupil.PlayUntil(() =>
        {
            // Add comes last in the condition: a step is marked as seen when the map is free and
            // not before, or its visit would be lost.
            if (IsFree && Step is UpgradeBuildingTutorialScenario step && steps.Add(step.GetType()))
            {
                ((TutorialMapState)_game.Screens.TopState!).MoveCameraOnTile(new TileId(19, 10), 0.5f);
                _game.Step(1);
            }
            return IsOver;
        }, "the reward");
        // Fewer than five would mean that an upgrade step was passed without a visit.
        Assert.Equal(5, steps.Count);
    }

    /// <summary>The counter of goods leads to the market at every step.</summary>
    [Theory]
    [InlineData(ResourceTypeId.Stone)]
    [InlineData(ResourceTypeId.Wood)]
    [InlineData(ResourceTypeId.Board)]
    [InlineData(ResourceTypeId.Iron)]
    [InlineData(ResourceTypeId.Bread)]
    public void Who_sells_at_each_step_what_it_costs_can_buy_it_back(ResourceTypeId goods)
    {
        _pupil.Enter("Bad neighbors");
        HashSet<Type> steps = [];
        _pupil.PlayUntil(() =>
        {
            if (IsFree && Step is UpgradeBuildingTutorialScenario step && steps.Add(step.GetType())) Trade(goods, ResourceTypeId.Quilcoins);
            if (!CanPay)
            {
                // Trade starts from the counter on the map, so the window that cannot be paid has
                // to be closed first.
                Return();
                Trade(ResourceTypeId.Quilcoins, goods);
            }
            return IsOver;
        }, "the reward");
        Assert.Equal(5, steps.Count);
    }

    /// <summary>Two coins are too few for wood, but he has stone.</summary>
    [Fact]
    public void Who_has_spent_his_coins_is_shown_what_else_buys_wood()
    {
        _pupil.Enter("Land of your own");
        var hasSpent = false;
        _pupil.PlayUntil(() =>
        {
            if (!hasSpent && IsFree && Step is MarketTradeTutorialScenario)
            {
                Trade(ResourceTypeId.Quilcoins, ResourceTypeId.Stone, kept: 2);
                hasSpent = true;
            }
            return IsOver;
        }, "the reward");
        // Without this the test would also pass if the coins had never been spent.
        Assert.True(hasSpent);
    }

    /// <summary>The new stock is told at once, and the one from before the trade comes after it.</summary>
    [Fact]
    public void Who_trades_over_a_slow_line_trades_once()
    {
        _pupil.Enter("Land of your own");
        _game.HoldUpAnswers(2);
        _pupil.PlayUntil(() =>
        {
            // Asks for the state again and again while answers are held up, so that old numbers
            // can arrive after the trade.
            if (_game.Screens.TopState is MarketStateWithTutorial) _game.Commands.Sync();
            return IsOver;
        }, "the reward");
        // Matches the words that Pupil.DragSlider notes; change both together.
        Assert.Single(_pupil.Deeds, deed => deed.EndsWith("drags the slider", StringComparison.Ordinal));
    }

    /// <summary>Gives all that he has of one for the other, but for what he keeps.</summary>
    private void Trade(ResourceTypeId given, ResourceTypeId wanted, int kept = 0)
    {
        _game.Click(_game.View<GameUiBehaviour>().HudContainer.Hud.StorageText!);
        _game.Await<StorageState>();
        _game.Step(1);
        _game.Click(_game.View<StorageBehaviour>().MarketButton);
        var market = _game.Await<MarketState>();
        _game.Step(1);
        var (stats, rate) = (_game.World.RealmStats, _game.World.Rules.GetTradeData(given, wanted));
        // Goods change hands in whole steps of rate.Value1: if a step takes 5, three steps give
        // away 15 of 17 and 2 remain. With no step possible nothing is traded, but the windows are
        // still closed.
        var times = MarketDialogExchangeBehaviour.GetMaxExchangeSteps(stats.Resources[given] - kept, given, wanted, rate, stats);
        if (times > 0) market.TradeResource(given, times * rate.Value1, wanted);
        _game.Step(1);
        Return();
    }

    /// <summary>
    /// Closes one window in each round until the map is active. A window that is not active is
    /// waited for, as Exit is called on active ones alone.
    /// </summary>
    private void Return() => _game.Until(() =>
    {
        if (_game.Screens.TopState is TutorialMapState { IsActive: true }) return true;
        if (_game.Screens.TopState is { IsActive: true } window) window.Exit();
        return false;
    }, "the map");
}
