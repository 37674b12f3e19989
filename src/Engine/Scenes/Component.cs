using System.Collections;

namespace Brindlemor.Engine.Scenes;

/// <summary>
/// What an object of a scene does. The hooks run in this order: created, enabled, first frame, then the steps of each frame
/// (for components that implement <see cref="ISteps"/> and its siblings), disabled, destroyed.
/// </summary>
public abstract class Component
{
    private static long _serial;

    private bool _enabled = true;
    private bool _created;
    private bool _isInTree;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Host { get; internal set; } = null!;

    public Stage Stage => Host.Stage;

    /// <summary>The component's own switch; its object has another one.</summary>
    public bool IsEnabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            Refresh();
        }
    }

    /// <summary>Switched on, and so are its object and all objects above it.</summary>
    public bool IsActive { get; private set; }

    public bool IsDestroyed { get; private set; }

    internal bool HasStarted { get; private set; }
    internal Phases Listed { get; set; }
    internal List<Routine>? Routines { get; set; }

    /// <summary>Tells in which order components were made, across all objects.</summary>
    internal long Serial { get; } = Interlocked.Increment(ref _serial);

    /// <summary>Runs the routine up to its first wait, then frame by frame, until it ends or its object is switched off.</summary>
    public Routine StartRoutine(IEnumerator body) => Stage.Routines.Start(this, body);

    public void StopAllRoutines() => RoutineRunner.StopAll(this);

    /// <summary>Removes this component alone from its object.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Host.Remove(this);
        Retire();
    }

    /// <summary>Runs as soon as the component has its object, for switched-off objects too.</summary>
    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    protected virtual void OnFirstFrame()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void OnDestroyed()
    {
    }

    /// <summary>The object was switched off, by itself or from above, whether or not the component was enabled.</summary>
    protected virtual void OnHidden()
    {
    }

    /// <summary>The computer went to sleep, or woke up again.</summary>
    protected virtual void OnPaused(bool paused)
    {
    }

    protected virtual void OnQuitting()
    {
    }

    internal void TellPaused(bool paused) => OnPaused(paused);

    internal void TellQuitting() => OnQuitting();

    internal void Create()
    {
        if (_created || IsDestroyed) return;
        _created = true;
        Guarded(OnCreated, nameof(OnCreated));
    }

    internal void Start()
    {
        if (HasStarted || !IsActive) return;
        HasStarted = true;
        Guarded(OnFirstFrame, nameof(OnFirstFrame));
    }

    /// <summary>Finds out anew whether the component is active, and tells it when that has changed.</summary>
    internal void Refresh()
    {
        if (!_created) return;
        var wasInTree = _isInTree;
        _isInTree = !IsDestroyed && Host.ActiveInTree;
        if (!_isInTree) RoutineRunner.StopAll(this);

        var active = _isInTree && _enabled;
        if (active != IsActive)
        {
            IsActive = active;
            if (active) Stage.List(this);
            Guarded(active ? OnEnabled : OnDisabled, active ? nameof(OnEnabled) : nameof(OnDisabled));
        }
        if (wasInTree && !_isInTree) Guarded(OnHidden, nameof(OnHidden));
    }

    /// <summary>Takes the component out of the game at once; its last hook waits for the end of the frame.</summary>
    internal void Retire()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        Refresh();
        if (_created) Stage.Bury(this);
    }

    internal void End() => Guarded(OnDestroyed, nameof(OnDestroyed));

    private void Guarded(Action hook, string name)
    {
        try
        {
            hook();
        }
        catch (Exception exception)
        {
            Stage.Log.Fault($"{GetType().Name}.{name}", exception);
        }
    }
}
