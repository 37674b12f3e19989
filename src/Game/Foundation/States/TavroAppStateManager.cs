/*
 * Builds a screen for the application's stack, wires its content and input to it, and gives it a
 * place in the world before its scenes load, since they take over that place.
 */
using System.Numerics;

namespace Brindlemor.Game.Foundation.States;

/// <summary>The application's own stack of screens.</summary>
public sealed class TavroAppStateManager : TavroAppStateManagerBase, IServiceManager
{
    protected override TavroAppStateBase CreateState(Type stateType, int stackIndex)
    {
        // The new screen is not on the stack yet, so this is the one below it or the one it
        // replaces.
        var previous = TopState as TavroAppState;
        var state = Create<TavroAppState>(stateType, stackIndex);
        var content = state.Host.AddChild("Content").Add(new TavroAppStateContentManager(state));
        state.Initialize(this, content, TavroAppStateInputManager.Create(state.Host, "Input", state), null, stackIndex);
        state.Host.Position = PlaceOf(state, previous);
        return state;
    }

    // Levels that have a size stand side by side, so that two can be seen at once.
    private static Vector3 PlaceOf(TavroAppState state, TavroAppState? previous)
    {
        if (state.GetFlags().HasFlag(TavroAppStateFlags.ForceZeroPosition)) return Vector3.Zero;
        if (previous == null) return new Vector3(100, 0, 100);
        var place = previous.Host.Position;
        // With the previous screen at X 100 and level widths 40 and 60, the new one stands at 150.
        if (place != Vector3.Zero || previous.GetLevelSize() != Vector3.Zero) place.X += (previous.GetLevelSize().X + state.GetLevelSize().X) / 2;
        return place;
    }
}
