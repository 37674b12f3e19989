using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>The armies on the realm map: one on each cell that is shown and where the player sees any.</summary>
public sealed class UnitMapViewManager : GameViewManager<IGameView>, IUnitMapViewManager
{
    private GameInfo _gameInfo = null!;
    private IGameResources _gameResources = null!;
    private IQuiltarMapView _mapView = null!;

    public UnitManager Model => _gameInfo.UnitManager;

    public int SelectedGroupId
    {
        get;
        set
        {
            if (field == value) return;
            (GetView(field) as UnitGroupView)?.SetSelection(false);
            (GetView(value) as UnitGroupView)?.SetSelection(true);
            field = value;
            UpdateView();
        }
    }

    public IUnitMapView this[int groupId] => (IUnitMapView)GetViewUnsafe(groupId);

    public IUnitMapView? GetView(int groupId) => TryGetView(groupId, out var view) ? (IUnitMapView)view : null;

    public new GameViewEnumerator<IUnitMapView> GetEnumerator() => new(GetViews().GetEnumerator());

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        _gameInfo = gameInfo;
        _mapView = mapView;
        _gameResources = RequireDependency<IGameResources>();
        Initialize();
        mapView.Changed += OnChanged;
        gameInfo.Users.ObjectChanged += OnChanged;
        var groups = gameInfo.UnitManager.Groups;
        groups.ObjectAdded += OnChanged;
        groups.ObjectChanged += OnChanged;
        groups.ObjectRemoved += OnGroupRemoved;
        gameInfo.TaskManager.CollectionSynced += OnChanged;
    }

    // They move with the map.
    protected override SceneObject CreateViewsRoot() => _mapView.ObjectsTransform.AddChild("Units");

    protected override SceneObject CreateViewsPool() => Host.AddChild("UnitsPool");

    protected override SceneObject CreateViewScenode() => new() { Layer = Layer.Unit };

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new UnitGroupView { GameInfo = _gameInfo, GameResources = _gameResources });

    protected override bool UpdateViews()
    {
        foreach (var tile in _mapView)
        {
            var group = Model.Groups.SelectOne(tile.Model!.Position);
            if (GameRules.IsGroupVisibleOnTile(_gameInfo, group)) AddOrUpdateView(group!.Id, group);
        }
        return true;
    }

    protected override bool IsViewVisible(GameView view) =>
        view is UnitGroupView { Model: { } group } && GameRules.IsGroupVisibleOnTile(_gameInfo, group) && _mapView.ContainsView(group.Position);

    protected override void OnDestroyed()
    {
        if (_mapView != null)
        {
            _mapView.Changed -= OnChanged;
            _gameInfo.Users.ObjectChanged -= OnChanged;
            var groups = _gameInfo.UnitManager.Groups;
            groups.ObjectAdded -= OnChanged;
            groups.ObjectChanged -= OnChanged;
            groups.ObjectRemoved -= OnGroupRemoved;
            _gameInfo.TaskManager.CollectionSynced -= OnChanged;
        }
        base.OnDestroyed();
    }

    private void OnChanged(object? sender, EventArgs args) => UpdateView();

    /// <summary>Who is still fighting, falling or joining others ends that first.</summary>
    private void OnGroupRemoved(object? sender, RemoteObjectEventArgs<UnitGroup> args)
    {
        if (SelectedGroupId == args.Object.Id) SelectedGroupId = 0;
        if (TryGetView(args.Object.Id, out var view) && !view.IsLocked) view.Dispose();
    }
}
