using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameViewCommon;

public interface IGameView : IMvcView, IDisposable;

public interface IGameView<out T> : IGameView, IMvcView<T>;

/// <summary>
/// Shows one thing of the model for as long as its manager wants it shown. Then it waits in the manager's pool until it is used again
/// for something else; disposing it sends it there.
/// </summary>
public abstract class GameView : TavroGameViewBehaviour, IGameView, ISteps
{
    private GameViewManager? _viewManager;
    private int _id;
    private bool _needUpdate;

    /// <summary>A locked view stays although it is no longer visible, as a rule because it is still moving.</summary>
    public virtual bool IsLocked => false;

    /// <summary>Its number within its manager; 0 while it waits in the pool.</summary>
    public int GetId() => _id;

    /// <summary>None while it waits in the pool.</summary>
    public GameViewManager? GetViewManager() => _viewManager;

    /// <summary>Has the view built anew in its next frame, however often this is called.</summary>
    public virtual void UpdateView() => _needUpdate = true;

    public void Step(float seconds)
    {
        if (_needUpdate) Update();
        OnFrameUpdate();
    }

    /// <summary>Takes the view into use. Called by its manager alone.</summary>
    internal void ResetView(GameViewManager viewManager, int id, object? arg)
    {
        _viewManager = viewManager;
        _id = id;
        ResetDisposed();
        // A view that can't show its object stays empty; the others must not miss their turn for it.
        try
        {
            OnReset(arg);
            OnUpdate();
        }
        catch (Exception exception)
        {
            Stage.Log.Fault($"{GetType().Name}.{nameof(OnReset)}", exception);
        }
    }

    internal void MarkForUpdate() => _needUpdate = true;

    /// <summary>Whether this is what the view already shows.</summary>
    internal virtual bool Shows(object? arg) => true;

    /// <summary>Hands the view back to its manager, whatever became of its own disposal.</summary>
    internal void LeaveManager()
    {
        try
        {
            _viewManager?.ReleaseView(this);
        }
        finally
        {
            _viewManager = null;
            _id = 0;
        }
    }

    /// <summary>Takes over what the view is to show from now on.</summary>
    protected abstract void OnReset(object? arg);

    /// <summary>Builds the view from its model.</summary>
    protected abstract void OnUpdate();

    protected virtual void OnFrameUpdate()
    {
    }

    protected override void Dispose(bool disposing) => LeaveManager();

    private void Update()
    {
        try
        {
            OnUpdate();
        }
        finally
        {
            // One that fails is not tried again until something changes.
            _needUpdate = false;
        }
    }
}

public abstract class GameView<T> : GameView, IGameView<T>
    where T : class
{
    /// <summary>What the view shows; none while it waits in the pool.</summary>
    public virtual T? Model { get; private set; }

    internal override bool Shows(object? arg) => ReferenceEquals(Model, arg);

    protected override void OnReset(object? arg) => Model = (T?)arg;

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Model = null;
    }
}
