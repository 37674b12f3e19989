using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>Keeps frames over cells of the realm map as long as these are shown among others.</summary>
public abstract class MapUiFrameCollection<T> : TavroScenelet, ISteps
    where T : class, ITavroUiFrame
{
    private readonly Dictionary<TileId, T> _uiFrames = [];

    protected GameInfo GameInfo { get; private set; } = null!;
    protected IQuiltarMapView MapView { get; private set; } = null!;
    protected IGameResources GameResources { get; private set; } = null!;
    protected IGameUi GameUi { get; private set; } = null!;
    protected Dictionary<TileId, T> Frames => _uiFrames;

    /// <summary>What this collection listens to, as long as it lives.</summary>
    protected Subscriptions Heard { get; } = new();

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        (GameInfo, MapView) = (gameInfo, mapView);
        GameResources = RequireDependency<IGameResources>();
        if (ResolveDependency<IGameUi>() is not { } gameUi) return;
        GameUi = gameUi;
        Heard.Add(() => mapView.ViewRemoved += OnViewRemoved, () => mapView.ViewRemoved -= OnViewRemoved);
        SubscribeEvents();
    }

    public bool Contains(TileId cell) => _uiFrames.ContainsKey(cell);

    public T? GetFrame(TileId cell) => _uiFrames.GetValueOrDefault(cell);

    public void Step(float seconds)
    {
        if (GameUi == null) return;
        if (MapView.ActiveView != null)
        {
            ReleaseAllFrames();
            return;
        }
        foreach (var (cell, frame) in _uiFrames)
        {
            if (!IsNeeded(cell, frame)) ReleaseFrame(cell);
        }
        UpdateFrames();
    }

    public void ReleaseAllFrames()
    {
        foreach (var cell in _uiFrames.Keys) ReleaseFrame(cell);
    }

    protected abstract void SubscribeEvents();

    /// <summary>Adds the frames that are missing.</summary>
    protected abstract void UpdateFrames();

    /// <summary>Whether a frame still has something to say.</summary>
    protected abstract bool IsNeeded(TileId cell, T frame);

    protected void AddFrame(TileId cell, T frame)
    {
        _uiFrames.Add(cell, frame);
        frame.UpdateFrame();
    }

    protected void ReleaseFrame(TileId cell)
    {
        if (_uiFrames.Remove(cell, out var frame)) frame.Dispose();
    }

    /// <summary>A view that leaves the map may be another cell's in a moment.</summary>
    protected virtual void OnCellHidden(TileId cell) => ReleaseFrame(cell);

    protected override void OnDestroyed() => Heard.End();

    private void OnViewRemoved(object? sender, GameViewEventArgs<ITileView> args)
    {
        if (args.View.Model is { } tile) OnCellHidden(tile.Position);
    }
}
