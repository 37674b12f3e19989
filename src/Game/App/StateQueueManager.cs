using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App;

/// <summary>Dialogs that wait for their turn: each opens when the screen that owns the queue is on top again.</summary>
public sealed class StateQueueManager : TavroDisposableBehaviour, ISteps
{
    private readonly Queue<StateData> _dialogQueue = new(16);
    private IAppState? _state;

    public void Initialize(IAppState owner) => _state = owner;

    public void AddStateCall<T>(params object?[] args)
        where T : TavroAppStateBase => _dialogQueue.Enqueue(new StateData(typeof(T), args));

    public void Step(float seconds)
    {
        if (_state is not IPdaState { IsActive: true } || !_dialogQueue.TryDequeue(out var dialog)) return;
        _state.StateManager.PushState(dialog.Type, dialog.Args);
    }

    protected override void Dispose(bool disposing) => _state = null;

    private readonly record struct StateData(Type Type, object?[] Args);
}
