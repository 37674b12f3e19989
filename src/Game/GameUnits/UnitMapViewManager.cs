using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameUnits.Marks;

namespace Brindlemor.Game.GameUnits;

/// <summary>The armies on the realm map. One of them can be selected; then the map shows its way, or the realm that it could found.</summary>
public sealed class UnitMapViewManager : QuiltarUnitViewManager<IUnitMapView>, IUnitMapViewManager
{
    private IGameUi? _gameUi;
    private UnitRouteView _routeView = null!;
    private UnitRealmSelectView _realmView = null!;
    private UnitMoveInstantlyView _moveView = null!;

    public IUnitRouteView RouteView => _routeView;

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

    /// <summary>None when it is gone meanwhile.</summary>
    internal UnitGroup? SelectedGroup => SelectedGroupId == 0 ? null : Model.Groups.GetValue(SelectedGroupId);

    public UnitGroup? FindMarching(Ray ray)
    {
        foreach (var view in this)
        {
            if (view is not UnitGroupView { CurrentAnimationState: UnitAnimationStates.Walk, Model: { IsDisposed: false } group } figure) continue;
            if (figure.IsHit(ray)) return group;
        }
        return null;
    }

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        _gameUi = ResolveDependency<IGameUi>();
        base.Initialize(gameInfo, mapView);
        _routeView = AddMark("UnitRouteView", new UnitRouteView { GameInfo = gameInfo, GameResources = GameResources, GameUi = _gameUi, MapView = mapView });
        _realmView = AddMark("RealmSelectView", new UnitRealmSelectView { GameInfo = gameInfo, GameResources = GameResources });
        _moveView = AddMark("MoveInstantlyTask", new UnitMoveInstantlyView { GameInfo = gameInfo, GameResources = GameResources });
    }

    /// <summary>Whether somebody is still seen on the way to an army that he has joined.</summary>
    internal bool IsAwaitingOthers(UnitGroup group)
    {
        foreach (var view in this)
        {
            if (view is UnitGroupView { JoinedGroup: { } joined } && joined == group) return true;
        }
        return false;
    }

    protected override GameView CreateView(SceneObject scenode) =>
        scenode.Add(new UnitGroupView { GameInfo = GameInfo, GameResources = GameResources, MapView = MapView, GameUi = _gameUi });

    protected override void OnChanged()
    {
        var group = SelectedGroup;
        ShowRoute(group);
        var isFounder = GameInfo.Player.State == UserStateId.WorldInitRealmLocation && group is { Hero: not null, Task: null };
        _realmView.SetRealmLocation(isFounder ? GameInfo.Map.GetValue(group!.Position) : null);
        _moveView.SetMoveInstantlyTask(group?.Task as UnitMoveInstantly);
        base.OnChanged();
    }

    protected override void OnGroupRemoved(UnitGroup group)
    {
        if (SelectedGroupId == group.Id) SelectedGroupId = 0;
        base.OnGroupRemoved(group);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _realmView?.SetRealmLocation(null);
        _moveView?.SetMoveInstantlyTask(null);
        // A way that the player is choosing can still be gone by one click: whenever the armies are seen, it is.
        if (_routeView is { IsPreview: false }) _routeView.Enabled = false;
    }

    private T AddMark<T>(string name, T mark)
        where T : TavroGameViewBehaviour
    {
        var place = MapView.ObjectsTransform.AddChild(name);
        place.Active = false;
        return place.Add(mark);
    }

    /// <summary>Shows the way of an army that is on it. What the player is choosing stays as it is.</summary>
    private void ShowRoute(UnitGroup? group)
    {
        if (group?.Task is UnitRoute route && group.UserId == GameInfo.Player.Id)
        {
            if (_routeView.Model != route || _routeView.IsPreview || !_routeView.Enabled) _routeView.SetRoute(route, 0);
            else _routeView.UpdateView();
        }
        else if (group == null || !_routeView.IsPreview)
        {
            _routeView.Enabled = false;
        }
        else
        {
            _routeView.UpdateView();
        }
    }
}
