namespace Brindlemor.Game.Foundation.States;

/// <summary>A lighter screen on the stack of another one: it shares that one's content and camera, and only its input is its own.</summary>
public abstract class TavroAppSubstate : TavroAppStateBase
{
    private TavroAppState? _parentState;

    public override string Name => $"{_parentState?.Name}.{GetType().Name}";

    public IAppState? ParentState => _parentState;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // With this the picture of a screen is whole, which may have been held back until now.
        Stage.Window?.HoldPicture(0);
    }

    protected override void OnPop()
    {
        InputManager.Root.Destroy();
        base.OnPop();
    }

    protected internal override void SetEnabled(bool enabled)
    {
        base.SetEnabled(enabled);
        InputManager.Root.Active = enabled;
    }

    internal void Initialize(TavroAppSubstateManager manager, TavroAppState parentState, int stackIndex)
    {
        _parentState = parentState;
        var input = TavroAppStateInputManager.Create(parentState.InputManager.Root, Name, this);
        Initialize(manager, parentState.ContentManager, input, parentState.MainCamera, stackIndex);
    }
}
