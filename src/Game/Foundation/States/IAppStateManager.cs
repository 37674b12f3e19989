namespace Brindlemor.Game.Foundation.States;

/// <summary>Queues changes of a stack; they happen at the end of the frame.</summary>
public interface IPdaStateSwitcher
{
    /// <summary>Puts a new screen on top.</summary>
    void PushState<T>(params object?[] args)
        where T : TavroAppStateBase;

    void PushState(Type stateType, params object?[] args);

    /// <summary>Puts a new screen in the place of the one on top.</summary>
    void SetState<T>(params object?[] args)
        where T : TavroAppStateBase;

    void SetState(Type stateType, params object?[] args);

    void PopState();

    void PopAll();
}

public interface IAppStateManager : IPdaStateSwitcher
{
    event EventHandler<StateManagerEventArgs> StatePushed;
    event EventHandler<StateManagerEventArgs> StatePopped;

    /// <summary>The screen on top; none when the stack is empty.</summary>
    IAppState? ActiveState { get; }
}
