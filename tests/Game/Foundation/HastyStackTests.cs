/*
 * Throws random orders at the screen stack and checks that screens and their parts keep to a legal
 * order of life. Each seed gives 25 orders from outside, and the callbacks of the screens give
 * more through Tell, in the middle of the stack's own work. After that everything may settle, Look
 * compares the stack with the rules for what is active and seen, and all is popped. The diary
 * records orders and callbacks, so a failure is shown with its seed and its history.
 */
using System.Collections;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.States;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

/// <summary>Screens, parts of screens and wait boxes are asked for and taken away at any moment, also by those that come and go.</summary>
public sealed class HastyStackTests : FrameworkFixture
{
    /// <summary>
    /// Screens are created by type and cannot be given the test, so they find it here; the value
    /// belongs to the flow of the running test.
    /// </summary>
    private static readonly AsyncLocal<HastyStackTests> Test = new();
    private static readonly Type[] Screens = [typeof(Land), typeof(Dialog), typeof(Hint), typeof(Report)];

    private readonly List<string> _diary = [];
    private readonly List<string> _faults = [];
    private readonly List<IPopupController> _boxes = [];
    private Random _random = new(0);
    private int _orders;

    [Fact]
    public void Everything_lives_in_order_and_what_is_left_can_be_used()
    {
        Test.Value = this;
        // Stops at the first seed with a fault. The diary is cleared for each seed, so it then
        // holds the history of the failing one alone.
        for (var seed = 1; seed <= 3000 && _faults.Count == 0; seed++)
        {
            _diary.Clear();
            (_random, _orders) = (new Random(seed), 40);
            for (var i = 0; i < 25; i++)
            {
                Order("");
                Frames(_random.Next(5));
            }
            // Ends the orders from callbacks before the clearing up; otherwise new screens could
            // still appear while the stack settles.
            _orders = 0;
            foreach (var box in _boxes) box.Close();
            _boxes.Clear();
            Frames(60);
            Look();
            Stack.PopAll();
            Frames(30);
            // One loaded scene may remain; a second one was left behind by a screen.
            if (Stack.Host.Children.Any() || Stage.Scenes.Loaded.Count > 1) _faults.Add("Something stays after all have gone");
            _faults.AddRange(Errors);
            if (_faults.Count > 0) _diary.Insert(0, $"Seed {seed}");
        }
        Assert.True(_faults.Count == 0, string.Join('\n', [.. _diary, .. _faults]));
    }

    private void Order(string from)
    {
        // Every random choice comes from one generator, so a seed repeats its run. An added or
        // removed draw anywhere changes what all seeds do.
        var (order, screen) = (_random.Next(16), Screens[_random.Next(Screens.Length)]);
        _diary.Add($"{from}{order} {screen.Name}");
        switch (order)
        {
            case < 3:
                Stack.PushState(screen);
                break;
            case < 5:
                Stack.SetState(screen);
                break;
            case < 7:
                Stack.PopState();
                break;
            // Clearing the whole stack happens in one of three draws of 7. When the condition of a
            // case fails, the order does nothing, though the diary has already noted it.
            case 7 when _random.Next(3) == 0:
                Stack.PopAll();
                break;
            case 8 when Stack.States.Count > 0:
                // Takes any screen, also one below the top, which PopState would not reach.
                Stack.States[_random.Next(Stack.States.Count)].Exit();
                break;
            case 9:
                _boxes.Add(TavroAppRoot.AppTools!.WaitBox("wait"));
                break;
            case 10 when _boxes.Count > 0:
                _boxes[^1].Close();
                _boxes.RemoveAt(_boxes.Count - 1);
                break;
            case 11 or 12 when Parts is { } parts:
                parts.PushState<Part>();
                break;
            case 13 when Parts is { } parts:
                parts.SetState<OtherPart>();
                break;
            case 14 when Parts is { } parts:
                parts.PopState();
                break;
            case 15 when Parts is { } parts:
                parts.PopAll();
                break;
        }
    }

    /// <summary>None where a screen is about to leave: it needs no new parts.</summary>
    private TavroAppSubstateManager? Parts => Stack.TopState is TavroAppState { IsActive: true } screen and not TavroPopupState ? screen.SubstateManager : null;

    private void Look()
    {
        // Goes from the top down. Screens count as seen until an Exclusive one has been passed;
        // being active is for the top alone.
        var isShown = true;
        foreach (var screen in Stack.States.Reverse())
        {
            var isTop = screen == Stack.TopState;
            if (screen is TavroPopupState) _faults.Add("A wait box stays");
            if (screen.IsActive != isTop) _faults.Add($"{screen.Name} is {(isTop ? "not " : "")}active");
            if (screen.Host.Active != isShown) _faults.Add($"{screen.Name} is {(isShown ? "not " : "")}seen");
            // Changed after the check, so an Exclusive screen is itself still expected to be seen
            // and just those below it are hidden.
            isShown &= screen.PresentationMode != StatePresentationModeId.Exclusive;
        }
    }

    /// <summary>
    /// Notes a step and checks that it may follow the last one. A life runs new, push, active,
    /// leave and pop; leave may go back to active, and push may go straight to pop for a screen
    /// that was never active.
    /// </summary>
    private void Tell(TavroAppStateBase who, ref string state, string next, params string[] before)
    {
        _diary.Add($"    {who.Name} {next}");
        if (!before.Contains(state)) _faults.Add($"{who.Name}: {next} after {state}");
        state = next;
        // About one step in twelve gives an order, as long as the budget lasts. The state is
        // stored before that, because the order can call back into the same screen, and the budget
        // shrinks before Order runs, which bounds the nesting.
        if (next != "leave" && _orders > 0 && _random.Next(12) == 0) Order($"    {_orders--}: ");
    }

    /// <summary>
    /// Half of the animations are missing, and the others last 0 to 4 frames, so orders also arrive
    /// while screens are still moving.
    /// </summary>
    private IEnumerator? Animate() => _random.Next(2) == 0 ? null : Wait(_random.Next(5));

    private static IEnumerator Wait(int frames)
    {
        while (frames-- > 0) yield return null;
    }

    public abstract class HastyScreen : TavroAppState
    {
        private string _state = "new";

        public override string GetLevelName() => "";
        protected override void OnPush(object?[] args) => Test.Value!.Tell(this, ref _state, "push", "new");
        protected override void OnActivate(bool firstActivate)
        {
            // The base call is finished before Tell, which may order the stack to change.
            base.OnActivate(firstActivate);
            Test.Value!.Tell(this, ref _state, "active", "push", "leave");
        }

        protected override void OnDeactivate()
        {
            base.OnDeactivate();
            Test.Value!.Tell(this, ref _state, "leave", "active");
        }

        protected override void OnPop()
        {
            base.OnPop();
            Test.Value!.Tell(this, ref _state, "pop", "push", "leave");
        }

        protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => Test.Value!.Animate();
        protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op) => Test.Value!.Animate();
    }

    /// <summary>
    /// Uses the registered scene of A, so that the loading of a scene takes part in the mix.
    /// </summary>
    public sealed class Land : HastyScreen
    {
        public override string GetLevelName() => nameof(A);
    }

    public sealed class Dialog : HastyScreen
    {
        public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;
    }

    public sealed class Hint : HastyScreen
    {
        public override StatePresentationModeId PresentationMode => StatePresentationModeId.Popover;
    }

    public sealed class Report : HastyScreen
    {
        public override TavroAppStateFlags GetFlags() => TavroAppStateFlags.EnableMultipleInstances;
    }

    /// <summary>
    /// Parts obey the same order of life as screens, and through Tell their callbacks may give
    /// orders as well.
    /// </summary>
    public class Part : TavroAppSubstate
    {
        private string _state = "new";

        protected override void OnPush(object?[] args) => Test.Value!.Tell(this, ref _state, "push", "new");
        protected override void OnActivate(bool firstActivate) => Test.Value!.Tell(this, ref _state, "active", "push", "leave");
        protected override void OnDeactivate() => Test.Value!.Tell(this, ref _state, "leave", "active");
        protected override void OnPop() => Test.Value!.Tell(this, ref _state, "pop", "push", "leave");
        protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op) => Test.Value!.Animate();
        protected internal override IEnumerator? PlayPopAnimation(PdaStackOperationId op) => Test.Value!.Animate();
    }

    /// <summary>
    /// A second type, so that SetState asks for something other than the Part that PushState
    /// brings.
    /// </summary>
    public sealed class OtherPart : Part;
}
