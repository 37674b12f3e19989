namespace Brindlemor.Game.Foundation.States;

public enum PdaStackOperationId
{
    Push = 0,
    Set = 1,
    Pop = 2,
    PopAll = 3,
}

/// <summary>Something that waits for the screen it was pushed with, and must hear that this screen never came.</summary>
public interface IPushArgument
{
    void OnPushDropped();
}

/// <summary>One queued change of a stack.</summary>
/// <param name="StateType">The screen to create; none for pops.</param>
/// <param name="StateArgs">What the new screen is pushed with.</param>
/// <param name="Leaving">The very screen that is to go; none when it is whichever stands on top.</param>
internal sealed record PdaStackOperation(PdaStackOperationId Operation, Type? StateType = null, object?[]? StateArgs = null, TavroAppStateBase? Leaving = null)
{
    public bool Creates => StateType != null;

    public void Drop()
    {
        foreach (var argument in StateArgs ?? []) (argument as IPushArgument)?.OnPushDropped();
    }
}
