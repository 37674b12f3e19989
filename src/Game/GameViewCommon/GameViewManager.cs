using System.Diagnostics.CodeAnalysis;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>
/// Keeps one view for each thing of the model that is to be seen, by number, and brings them in line with the model when something has
/// changed: at most once in a fixed step. Views are never destroyed; those not in use wait in a pool.
/// </summary>
public abstract class GameViewManager : TavroDisposableBehaviour, IMvcView, IFixedSteps, IAnimates
{
    private readonly Dictionary<int, GameView> _views = new(64);
    private readonly List<GameView> _tmpViews = new(32);
    private bool _needUpdate;

    /// <summary>Nothing has been shown since the manager was switched on.</summary>
    private bool _isFresh = true;

    public virtual bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public SceneObject ViewsRoot { get; private set; } = null!;

    /// <summary>Switched off, so what waits here is neither drawn nor stepped.</summary>
    public SceneObject ViewsPool { get; private set; } = null!;

    /// <summary>Asks for the views to be brought in line with the model. While the manager is off, they all go instead.</summary>
    public virtual void UpdateView()
    {
        if (IsActive)
        {
            _needUpdate = true;
        }
        else if (CanReleaseViewsIfDisabled())
        {
            _needUpdate = false;
            ReleaseAllViews();
        }
    }

    /// <summary>
    /// The view of this number. One that is there is built anew in its next frame; if its object has been replaced by another one,
    /// so is the view.
    /// </summary>
    public GameView AddOrUpdateView(int viewId, object? arg)
    {
        if (_views.TryGetValue(viewId, out var view))
        {
            if (view.IsLocked || view.Shows(arg))
            {
                view.MarkForUpdate();
                return view;
            }
            Release(view);
        }
        return TakeView(viewId, arg);
    }

    /// <summary>A new view, or none when there is one of this number.</summary>
    public GameView? AddView(int viewId, object? arg) => _views.ContainsKey(viewId) ? null : TakeView(viewId, arg);

    /// <summary>Sends all views to the pool that are neither visible nor locked.</summary>
    public void ReleaseInvisibleViews()
    {
        _tmpViews.Clear();
        foreach (var view in _views.Values)
        {
            if (!view.IsLocked && !IsViewVisible(view)) _tmpViews.Add(view);
        }
        ReleaseCollected();
    }

    public void ReleaseAllViews()
    {
        if (_views.Count == 0) return;
        _tmpViews.Clear();
        _tmpViews.AddRange(_views.Values);
        ReleaseCollected();
    }

    /// <summary>The views in use. None may come or go while somebody walks through them.</summary>
    public Dictionary<int, GameView>.ValueCollection GetViews() => _views.Values;

    public GameView GetViewUnsafe(int viewId) => _views[viewId];

    public bool TryGetView(int viewId, [MaybeNullWhen(false)] out GameView view) => _views.TryGetValue(viewId, out view);

    public bool ContainsView(int viewId) => _views.ContainsKey(viewId);

    public bool ContainsView(object? view) => view is GameView known && _views.TryGetValue(known.GetId(), out var held) && held == known;

    public int GetViewsCount() => _views.Count;

    public void FixedStep(float seconds)
    {
        if (!_needUpdate) return;
        _needUpdate = false;
        if (UpdateViews()) ReleaseInvisibleViews();
        OnChanged();
    }

    /// <summary>
    /// What appears with its map is there in the first frame, which need not have a fixed step. Screens change after the frame's steps,
    /// and late steps find the place of what is there by then.
    /// </summary>
    public void Animate(float seconds)
    {
        if (!_isFresh || !_needUpdate) return;
        _isFresh = false;
        FixedStep(seconds);
    }

    /// <summary>Called by a view that is being disposed.</summary>
    internal void ReleaseView(GameView view)
    {
        _views.Remove(view.GetId());
        // At the end of everything there is no pool left to wait in.
        if (ViewsPool.IsDestroyed) view.RootTransform?.Destroy();
        else view.ParentTransform = ViewsPool;
        OnViewRemoved(view);
    }

    /// <summary>Must have run before the first view is asked for.</summary>
    protected void Initialize()
    {
        ViewsRoot = CreateViewsRoot();
        ViewsPool = CreateViewsPool();
        ViewsPool.Active = false;
    }

    /// <summary>Puts a new view on this object.</summary>
    protected abstract GameView CreateView(SceneObject scenode);

    protected virtual SceneObject CreateViewsRoot() => Host.AddChild("Views");

    protected virtual SceneObject CreateViewsPool() => Host.AddChild("Pool");

    /// <summary>The object of a new view: an empty one, unless views are made from a template.</summary>
    protected virtual SceneObject CreateViewScenode() => new();

    /// <summary>Adds or updates a view for everything that is to be seen. Returns whether those that are not visible may go.</summary>
    protected abstract bool UpdateViews();

    protected virtual bool IsViewVisible(GameView view) => true;

    protected virtual bool CanReleaseViewsIfDisabled() => true;

    protected virtual void OnChanged()
    {
    }

    protected virtual void OnViewAdded(GameView view)
    {
    }

    protected virtual void OnViewRemoved(GameView view)
    {
    }

    protected override void OnEnabled() => _needUpdate |= _isFresh && ViewsRoot is not null;

    protected override void OnDisabled()
    {
        _isFresh = true;
        if (CanReleaseViewsIfDisabled()) ReleaseAllViews();
    }

    protected override void Dispose(bool disposing) => ReleaseAllViews();

    private GameView TakeView(int viewId, object? arg)
    {
        var view = ViewsPool.Children is [var waiting, ..] ? waiting.Get<GameView>()! : MakeView();
        view.ParentTransform = ViewsRoot;
        view.ResetView(this, viewId, arg);
        _views.Add(viewId, view);
        OnViewAdded(view);
        return view;
    }

    /// <summary>A new view begins in the pool like a used one, so its hooks run before it is asked to show anything.</summary>
    private GameView MakeView()
    {
        var scenode = CreateViewScenode();
        scenode.Parent = ViewsPool;
        try
        {
            return CreateView(scenode);
        }
        catch
        {
            scenode.Destroy();
            throw;
        }
    }

    private void ReleaseCollected()
    {
        // A handler may have everything released in the middle of this.
        for (var i = 0; i < _tmpViews.Count; i++) Release(_tmpViews[i]);
        _tmpViews.Clear();
    }

    private void Release(GameView view)
    {
        try
        {
            view.Dispose();
        }
        catch (Exception exception)
        {
            Stage.Log.Fault($"{view.GetType().Name}.{nameof(Dispose)}", exception);
            view.LeaveManager();
        }
    }
}
