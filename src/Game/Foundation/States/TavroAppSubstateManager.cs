namespace Brindlemor.Game.Foundation.States;

/// <summary>The stack of substates of one screen; it works while that screen is active.</summary>
public sealed class TavroAppSubstateManager(TavroAppState parentState) : TavroAppStateManagerBase
{
    public override string Name => parentState.Name + ".SubstateManager";

    protected override TavroAppStateBase CreateState(Type stateType, int stackIndex)
    {
        var state = Create<TavroAppSubstate>(stateType, stackIndex);
        state.Initialize(this, parentState, stackIndex);
        return state;
    }
}
