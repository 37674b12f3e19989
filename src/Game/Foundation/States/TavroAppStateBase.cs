using System.Collections;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.Foundation.States;

[Flags]
public enum TavroAppStateFlags
{
    Default = 0,
    ForceZeroPosition = 1,
    ForceUnloadUnusedAssets = 2,

    /// <summary>More than one screen of this class may stand on a stack.</summary>
    EnableMultipleInstances = 4,
}

public enum StatePresentationModeId
{
    /// <summary>Covers everything below it.</summary>
    Exclusive = 0,
    ModalPopup = 1,
    Popover = 2,
}

public interface IAppState
{
    IAppStateManager StateManager { get; }

    /// <summary>Takes this very screen off its stack, at the end of the frame.</summary>
    void Exit();
}

public interface IPdaState
{
    bool IsActive { get; }
}

/// <summary>
/// What stands on a stack of screens. The stack calls, in this order: dependencies, push, content, push animation, activation;
/// then deactivation, pop animation and pop.
/// </summary>
public abstract class TavroAppStateBase : TavroScenelet, IAppState, IPdaState, INamedContext
{
    private TavroAppStateManagerBase? _stateManager;
    private bool _isActivated;

    /// <summary>Raised for every screen of the application.</summary>
    public static event EventHandler<EventArgs>? PushEvent
    {
        add => TavroAppRoot.StateEvents?.Pushed += value;
        remove => TavroAppRoot.StateEvents?.Pushed -= value;
    }

    /// <inheritdoc cref="PushEvent"/>
    public static event EventHandler<EventArgs>? PopEvent
    {
        add => TavroAppRoot.StateEvents?.Popped += value;
        remove => TavroAppRoot.StateEvents?.Popped -= value;
    }

    /// <inheritdoc cref="PushEvent"/>
    public static event EventHandler<ActivateArgs>? ActivateEvent
    {
        add => TavroAppRoot.StateEvents?.Activated += value;
        remove => TavroAppRoot.StateEvents?.Activated -= value;
    }

    /// <inheritdoc cref="PushEvent"/>
    public static event EventHandler<EventArgs>? DeactivateEvent
    {
        add => TavroAppRoot.StateEvents?.Deactivated += value;
        remove => TavroAppRoot.StateEvents?.Deactivated -= value;
    }

    public virtual IAppStateManager StateManager => _stateManager ?? throw new InvalidOperationException($"{GetType().Name} stands on no stack yet");

    /// <summary>On top of its stack, with the player's input.</summary>
    public new virtual bool IsActive { get; private set; }

    public virtual string Name => GetType().Name;

    public virtual StatePresentationModeId PresentationMode => StatePresentationModeId.Exclusive;

    /// <summary>The place on the stack at creation, from 1.</summary>
    public int StackIndex { get; private set; }

    protected internal Camera? MainCamera { get; private set; }
    protected internal ITavroAppStateContentManager ContentManager { get; private set; } = null!;
    protected internal ITavroAppStateInputManager InputManager { get; private set; } = null!;

    public virtual void Exit() => _stateManager?.Leave(this);

    public virtual TavroAppStateFlags GetFlags() => TavroAppStateFlags.Default;

    protected virtual void OnInitDependencies()
    {
    }

    protected virtual void OnPush(object?[] args) => Raise(TavroAppRoot.StateEvents?.Pushed, EventArgs.Empty, nameof(PushEvent));

    protected virtual void OnPop() => Raise(TavroAppRoot.StateEvents?.Popped, EventArgs.Empty, nameof(PopEvent));

    protected virtual void OnActivate(bool firstActivate) =>
        Raise(TavroAppRoot.StateEvents?.Activated, new ActivateArgs(firstActivate), nameof(ActivateEvent));

    protected virtual void OnDeactivate() => Raise(TavroAppRoot.StateEvents?.Deactivated, EventArgs.Empty, nameof(DeactivateEvent));

    protected internal virtual IEnumerator? LoadContent() => null;

    protected internal virtual IEnumerator? PlayPushAnimation(PdaStackOperationId op) => null;

    protected internal virtual IEnumerator? PlayPopAnimation(PdaStackOperationId op) => null;

    protected internal virtual void DeactivateSubstates()
    {
    }

    /// <summary>Takes all substates off, with their animations.</summary>
    protected internal virtual IEnumerator? PopAllSubstates() => null;

    /// <summary>Shows or hides the screen, depending on what covers it.</summary>
    protected internal virtual void SetEnabled(bool enabled) => Host.Active = enabled;

    internal virtual void PopSubstates()
    {
    }

    internal void Initialize(
        TavroAppStateManagerBase stateManager, ITavroAppStateContentManager content, ITavroAppStateInputManager input, Camera? camera, int stackIndex)
    {
        Host.Name = $"{stackIndex}_{Name}";
        _stateManager = stateManager;
        ContentManager = content;
        InputManager = input;
        MainCamera = camera;
        StackIndex = stackIndex;
        OnInitDependencies();
    }

    internal void SetMainCamera(Camera camera) => MainCamera = camera;

    internal void Push(object?[] args) => OnPush(args);

    internal void Pop() => OnPop();

    internal void Activate()
    {
        if (IsActive) return;
        InputManager.Enabled = true;
        IsActive = true;
        var first = !_isActivated;
        _isActivated = true;
        OnActivate(first);
    }

    internal void Deactivate()
    {
        if (!IsActive) return;
        try
        {
            OnDeactivate();
        }
        finally
        {
            IsActive = false;
            InputManager.Enabled = false;
        }
    }

    private void Raise<T>(EventHandler<T>? handlers, T args, string what) => Stage.Log.Raise(handlers, this, args, what);
}
