using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Ui.States;

/// <summary>Dialogs that wait for their turn: each opens when the screen that owns the queue is on top again.</summary>
public sealed class StateQueueManager : TavroDisposableBehaviour, ISteps
{
    private readonly Queue<StateData> _dialogQueue = new(16);
    private IAppState? _state;
    private bool _isOpening;

    /// <summary>No dialog waits, nor is one about to open.</summary>
    public bool IsEmpty => _dialogQueue.Count == 0 && !_isOpening;

    public void Initialize(IAppState owner) => _state = owner;

    public void AddStateCall<T>(params object?[] args)
        where T : TavroAppStateBase => _dialogQueue.Enqueue(new StateData(typeof(T), args));

    public void Step(float seconds)
    {
        _isOpening = _state is IPdaState { IsActive: true } && _dialogQueue.Count > 0;
        if (!_isOpening) return;
        var dialog = _dialogQueue.Dequeue();
        _state!.StateManager.PushState(dialog.Type, dialog.Args);
    }

    protected override void Dispose(bool disposing) => _state = null;

    private readonly record struct StateData(Type Type, object?[] Args);
}
