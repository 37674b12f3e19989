using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.States;

/// <summary>
/// A stack of screens. Nobody switches screens directly: changes are queued, and carried out one after the other from the end of the
/// frame on, each waiting for contents and animations. An error in a screen ends that screen's part of it, never the stack.
/// </summary>
public abstract class TavroAppStateManagerBase : TavroScenelet, IAppStateManager, INamedContext
{
    private readonly List<TavroAppStateBase> _states = new(4);
    private readonly StackQueue _queue = new();
    private SafeRun? _run;
    private Routine? _carrier;

    public event EventHandler<StateManagerEventArgs>? StatePushed;
    public event EventHandler<StateManagerEventArgs>? StatePopped;

    /// <summary>What a screen shows could not be loaded, and nothing is left of it.</summary>
    public event Action<Type>? StateFailed;

    public IAppState? ActiveState => TopState;

    public virtual string Name => "StateManager";

    /// <summary>Bottom first.</summary>
    public IReadOnlyList<TavroAppStateBase> States => _states;

    public TavroAppStateBase? TopState => _states.Count == 0 ? null : _states[^1];

    public void PushState<T>(params object?[] args)
        where T : TavroAppStateBase => PushState(typeof(T), args);

    public void PushState(Type stateType, params object?[] args) => Queue(new PdaStackOperation(PdaStackOperationId.Push, stateType, args));

    public void SetState<T>(params object?[] args)
        where T : TavroAppStateBase => SetState(typeof(T), args);

    public void SetState(Type stateType, params object?[] args) => Queue(new PdaStackOperation(PdaStackOperationId.Set, stateType, args));

    public void PopState() => Queue(new PdaStackOperation(PdaStackOperationId.Pop));

    public void PopAll() => Queue(new PdaStackOperation(PdaStackOperationId.PopAll));

    /// <summary>Takes this very screen off the stack, wherever it stands; asked twice, it goes once.</summary>
    internal void Leave(TavroAppStateBase state)
    {
        if (_states.Contains(state)) Queue(new PdaStackOperation(PdaStackOperationId.Pop, Leaving: state));
    }

    /// <summary>Takes every screen off, from the top down and without animation, since what they stand on goes too.</summary>
    internal void PopAllAtOnce()
    {
        Abandon();
        while (TopState is { } top) Remove(top, PdaStackOperationId.PopAll);
    }

    /// <summary>Takes every screen off as a pop-all does, in a routine for somebody else to wait for; none when there is nothing to do.</summary>
    internal IEnumerator? PopAllEx()
    {
        Abandon();
        if (TopState is not { } top) return null;
        Guarded(top, static s => s.Deactivate());
        return PopAllStates();
    }

    internal void DeactivateTopState() => TopState?.Deactivate();

    protected abstract TavroAppStateBase CreateState(Type stateType, int stackIndex);

    /// <summary>Makes a screen of this class on an object of its own.</summary>
    protected T Create<T>(Type stateType, int stackIndex)
        where T : TavroAppStateBase
    {
        if (!stateType.IsSubclassOf(typeof(T)))
            throw new ArgumentException($"Invalid argument type '{stateType.Name}', {typeof(T).Name} subclass expected", nameof(stateType));
        if (stackIndex < 0) throw new ArgumentException("Stack index should have non-negative value", nameof(stackIndex));
        return Host.AddChild().Add((T)Activator.CreateInstance(stateType)!);
    }

    protected override void OnEnabled()
    {
        if (_carrier is { IsDone: false, IsStopped: false }) return;
        if (_run != null || _queue.Count > 0) StartRun();
        else Guarded(TopState, static s => s.Activate());
    }

    protected override void OnDisabled() => Guarded(TopState, static s => s.Deactivate());

    private void Queue(PdaStackOperation operation)
    {
        if (!CanAdd(operation))
        {
            operation.Drop();
            return;
        }
        _queue.Add(operation);
        if (IsActive && _run == null) StartRun();
    }

    private void Abandon()
    {
        var run = _run;
        _run = null;
        run?.Abandon();
        _queue.Clear();
        StopAllRoutines();
    }

    private bool CanAdd(PdaStackOperation operation)
    {
        if (operation.StateType is not { } type || _queue.HasPopAll) return true;
        var present = _states.Find(s => s.GetType() == type);
        return present == null || present.GetFlags().HasFlag(TavroAppStateFlags.EnableMultipleInstances);
    }

    private void StartRun()
    {
        var cutOff = _run != null;
        _run ??= new SafeRun(ProcessStackOperations(), e => Console.LogException(this, e));
        _carrier = StartRoutine(Carry(_run, cutOff));
    }

    // The run outlives this routine: switching the stack's object off ends the routine, switching it on starts another. While only the
    // stack is off, because something covers the screen that it belongs to, the run rests.
    private IEnumerator Carry(SafeRun run, bool cutOff)
    {
        if (cutOff) yield return run.Current;
        while (_run == run)
        {
            if (!IsActive)
            {
                yield return null;
            }
            else if (run.MoveNext())
            {
                yield return run.Current;
            }
            else
            {
                _run = null;
                Guarded(TopState, static s => s.Activate());
            }
        }
    }

    private IEnumerator ProcessStackOperations()
    {
        do
        {
            yield return Wait.EndOfFrame;
            if (_queue.Count == 0) yield break;

            if (TopState is { } top)
            {
                var leaves = !_queue.First.Creates && (_queue.First.Leaving ?? top) == top;
                if (leaves) yield return Attempt(top, top.PopAllSubstates());
                else Guarded(top, static s => s.DeactivateSubstates());
                Guarded(top, static s => s.Deactivate());
            }
            while (_queue.Count > 0)
            {
                var operation = _queue.Take();
                if (CanAdd(operation))
                {
                    yield return Carry(operation);
                    continue;
                }
                operation.Drop();
                // The screen that it was to replace leaves all the same.
                if (operation.Leaving != null) yield return Pop(operation.Leaving);
            }
            OnSwitchEnd();
            Guarded(TopState, static s => s.Activate());
        }
        while (_queue.Count > 0);
    }

    private IEnumerator Carry(PdaStackOperation operation) => operation.Operation switch
    {
        PdaStackOperationId.Push => Push(operation, PdaStackOperationId.Push),
        PdaStackOperationId.Set => Set(operation),
        PdaStackOperationId.Pop => Pop(operation.Leaving),
        _ => PopAllStates(),
    };

    private IEnumerator Push(PdaStackOperation operation, PdaStackOperationId opType)
    {
        var index = _states.Count == 0 ? 1 : _states.Max(s => s.StackIndex) + 1;
        if (PushState(operation, opType, index) is not { } state) yield break;
        yield return Load(state);
        if (_states.Contains(state)) yield return Attempt(state, state.PlayPushAnimation(opType));
    }

    private IEnumerator Set(PdaStackOperation operation)
    {
        var previous = operation.Leaving ?? TopState;
        if (previous == null || !_states.Contains(previous) || previous != TopState)
        {
            // Covered or gone already: there is nothing to change places with.
            if (previous != null) Remove(previous, PdaStackOperationId.Pop);
            yield return Push(operation, PdaStackOperationId.Set);
            yield break;
        }

        yield return Attempt(previous, previous.PlayPopAnimation(PdaStackOperationId.Set));
        var state = PushState(operation, PdaStackOperationId.Set, previous.StackIndex);
        if (state != null) yield return Load(state);
        var stands = state != null && _states.Contains(state);
        // Where the next screen has failed the previous one stays, unless it wanted to leave by itself.
        if (stands || operation.Leaving != null) Remove(previous, PdaStackOperationId.Set);
        // What a page has covered is seen behind the window that takes its place, and not nothing.
        OnSwitchEnd();
        var shown = stands ? state! : previous;
        if (_states.Contains(shown)) yield return Attempt(shown, shown.PlayPushAnimation(PdaStackOperationId.Set));
    }

    private IEnumerator Pop(TavroAppStateBase? leaving)
    {
        var state = leaving ?? TopState;
        if (state == null) yield break;
        if (state == TopState) yield return Attempt(state, state.PlayPopAnimation(PdaStackOperationId.Pop));
        Remove(state, PdaStackOperationId.Pop);
    }

    private IEnumerator PopAllStates()
    {
        if (TopState is not { } top) yield break;
        Console.Log(this, "PopAll");
        yield return Attempt(top, top.PlayPopAnimation(PdaStackOperationId.PopAll));
        Remove(top, PdaStackOperationId.PopAll);
        foreach (var state in _states.ToList())
        {
            Guarded(state, static s => s.PopSubstates());
            // A screen that came while the topmost one was leaving is still active.
            Guarded(state, static s => s.Deactivate());
            _states.Remove(state);
            Guarded(state, static s => s.Pop());
            state.Host.Destroy();
        }
    }

    /// <summary>Creates a screen on top of the stack; none when that failed, and then nothing is left of it.</summary>
    private TavroAppStateBase? PushState(PdaStackOperation operation, PdaStackOperationId opType, int stackIndex)
    {
        TavroAppStateBase? state = null;
        try
        {
            state = CreateState(operation.StateType!, stackIndex);
            Console.Log(this, "{0}State '{1}', {2}", opType, state.Name, Utility.GetObjectArrayInfo(operation.StateArgs));
            _states.Add(state);
            state.Push(operation.StateArgs ?? []);
        }
        catch (Exception exception)
        {
            Console.LogException(this, exception);
            operation.Drop();
            if (state == null) return null;
            _states.Remove(state);
            Guarded(state, static s => s.Pop());
            state.Host.Destroy();
            return null;
        }
        Stage.Log.Raise(StatePushed, this, new StateManagerEventArgs(state, opType), nameof(StatePushed));
        return state;
    }

    private IEnumerator Load(TavroAppStateBase state)
    {
        var load = Attempt(state, state.LoadContent());
        yield return load;
        // Half a screen is none: it would only hold up the player.
        if (!load.HasFailed) yield break;
        Remove(state, PdaStackOperationId.Pop);
        Stage.Log.Raise(StateFailed, state.GetType(), nameof(StateFailed));
    }

    private void Remove(TavroAppStateBase state, PdaStackOperationId opType)
    {
        if (!_states.Contains(state)) return;
        Guarded(state, static s => s.PopSubstates());
        Guarded(state, static s => s.Deactivate());
        PopState(state, opType);
    }

    private void PopState(TavroAppStateBase state, PdaStackOperationId opType)
    {
        if (opType == PdaStackOperationId.Pop) Console.Log(this, "PopState '{0}'", state.Name);
        _states.Remove(state);
        Guarded(state, static s => s.Pop());
        Stage.Log.Raise(StatePopped, this, new StateManagerEventArgs(state, opType), nameof(StatePopped));
        state.Host.Destroy();
    }

    /// <summary>Everything above the topmost exclusive screen is shown, and so is that one.</summary>
    private void OnSwitchEnd()
    {
        var enabled = true;
        for (var i = _states.Count - 1; i >= 0; i--)
        {
            var state = _states[i];
            if (enabled) Guarded(state, static s => s.SetEnabled(true));
            else Guarded(state, static s => s.SetEnabled(false));
            enabled &= state.PresentationMode != StatePresentationModeId.Exclusive;
        }
    }

    private SafeRun Attempt(TavroAppStateBase state, IEnumerator? body) => new(body, e => Console.LogException(state, e));

    private void Guarded(TavroAppStateBase? state, Action<TavroAppStateBase> call)
    {
        if (state == null) return;
        try
        {
            call(state);
        }
        catch (Exception exception)
        {
            Console.LogException(state, exception);
        }
    }
}
