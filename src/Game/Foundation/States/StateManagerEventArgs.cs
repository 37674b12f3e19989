namespace Brindlemor.Game.Foundation.States;

/// <summary>Tells which screen was pushed or popped, and by which kind of change.</summary>
public sealed class StateManagerEventArgs(IAppState state, PdaStackOperationId opType) : EventArgs
{
    public IAppState State { get; } = state;
    public PdaStackOperationId OpType { get; } = opType;
}

public sealed class ActivateArgs(bool firstActivate) : EventArgs
{
    public bool FirstActivate { get; } = firstActivate;
}

/// <summary>What can be heard of every screen of the application.</summary>
internal sealed class StateEvents
{
    public EventHandler<EventArgs>? Pushed { get; set; }
    public EventHandler<EventArgs>? Popped { get; set; }
    public EventHandler<ActivateArgs>? Activated { get; set; }
    public EventHandler<EventArgs>? Deactivated { get; set; }
}
