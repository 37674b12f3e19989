using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>
/// The figure that stands for an army: its hero or the best of its soldiers, in the colour of friend or foe. It turns to what the army does,
/// walks there, and plays it.
/// </summary>
internal sealed class UnitGroupResourceController : IDisposable
{
    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 180;

    /// <summary>Who looks so nearly ahead walks on while he turns.</summary>
    private const float AheadTolerance = 10;

    private const float TowardsViewer = 180;

    /// <summary>From the middle of a cell to the yard before the building that stands there.</summary>
    private const float BeforeBuilding = 0.6f;

    /// <summary>Before a garrison a board tells how many are inside.</summary>
    private const float BesideBoard = 0.5f;

    private const float SelectionTime = 0.18f;
    private const float DeselectionTime = 0.1f;
    private const float DustTime = 0.35f;

    /// <summary>How long the fallen take to dwindle, and who has joined others.</summary>
    private const float DwindleTime = 0.36f;

    private readonly GameInfo _gameInfo;
    private readonly IGameResources _gameResources;
    private readonly UnitGroup _group;
    private readonly SceneObject _holder;
    private readonly ITileMapView _mapView;
    private ModelSlot _figure;
    private ModelSlot _selectionMark;
    private ModelSlot _battleDust;
    private UnitFigureAnimation? _animation;
    private UnitFigureLook _look;

    /// <summary>Armies side by side must not move in step.</summary>
    private readonly float _pace;

    /// <summary>What the army was doing when it was last looked at. A task that has just ended still decides how it ends.</summary>
    private UnitTask? _task;

    // Relative to the middle of the army's cell.
    private Vector3 _targetPosition;
    private float _targetYaw = TowardsViewer;

    /// <summary>What the figure does as long as it has nowhere to go.</summary>
    private UnitAnimationStates _stance;

    /// <summary>What it does once for a task that has ended well: the task is gone before the figure has begun with it. Idle for nothing.</summary>
    private UnitAnimationStates _finale;

    private Vector3 _seenFrom;

    public UnitGroupResourceController(UnitGroup group, SceneObject holder, GameInfo gameInfo, IGameResources gameResources, ITileMapView mapView)
    {
        (_group, _holder, _gameInfo, _gameResources, _mapView) = (group, holder, gameInfo, gameResources, mapView);
        _pace = 0.9f + 0.2f * holder.Stage.Random.NextSingle();
        _task = group.Task;
        UpdateTaskView();
        UpdateResourceType();
        if (_figure.Model is not { } figure) return;
        figure.Position = _targetPosition;
        figure.Rotation = Turn.Yaw(_targetYaw);
    }

    public UnitAnimationStates CurrentAnimationState => _animation?.State ?? UnitAnimationStates.Idle;
    public bool IsSelected { get; set; }
    public SceneObject? RootTransform => _figure.Model?.RootTransform;

    /// <summary>The figure has something to finish, even when its army is no longer there.</summary>
    public bool DisposeLocked => _animation != null
        && (_task is UnitMerge or UnitBattle || _finale != UnitAnimationStates.Idle || IsLeaving
            || CurrentAnimationState is UnitAnimationStates.Walk or UnitAnimationStates.Marge);

    /// <summary>The army that its people went over to. The figure is still on its way there.</summary>
    public UnitGroup? JoinedGroup { get; private set; }

    /// <summary>The army has lost its people: they went over to another one, or they fell.</summary>
    private bool IsGone => _group.IsDisposed || _group.IsEmpty;

    private bool IsLeaving => IsGone
        && (_stance == UnitAnimationStates.Die ? !_animation!.HasFallen : _figure.Model!.Position != _targetPosition);

    /// <summary>Lives on for a frame.</summary>
    public void Advance(float seconds)
    {
        if (_animation != null)
        {
            if (!UpdatePosition(seconds)) Play();
            else _animation.Update(UnitAnimationStates.Walk);
            if (CurrentAnimationState == UnitAnimationStates.Fight) ShowBattleDust();
            else _battleDust.Release(_mapView.ObjectsTransform, DustTime);
        }
        UpdateTaskView();
    }

    /// <summary>Looks at the army anew.</summary>
    /// <param name="isAwaitingOthers">Who joins the army is not there yet: it can't look like its new hero while he is seen elsewhere.</param>
    public void UpdateResource(bool isAwaitingOthers)
    {
        if (!IsGone && !DisposeLocked && !isAwaitingOthers) UpdateResourceType();
        UpdateTaskView();
        UpdateSelection();
    }

    /// <summary>The army's cell is another one now. The figure stays where it is and walks there.</summary>
    public void ViewPositionChange(Vector3 displacement) => _figure.Model?.Position -= displacement;

    public void Dispose()
    {
        _selectionMark.Release();
        _battleDust.Release();
        _figure.Release(IsGone ? _mapView.ObjectsTransform : null, DwindleTime);
        _animation = null;
    }

    /// <returns>Whether the figure is on its way, or turns to it.</returns>
    private bool UpdatePosition(float seconds)
    {
        if (CurrentAnimationState is not (UnitAnimationStates.Idle or UnitAnimationStates.Walk)) return false;
        var figure = _figure.Model!;
        var way = _targetPosition - figure.Position;
        var isThere = way == Vector3.Zero;
        var targetYaw = isThere ? _targetYaw : YawAlong(way);
        var yaw = Turn.YawOf(figure.Rotation);
        if (MathF.Abs(UnitRotationHelper.ClampAngle(targetYaw - yaw)) > AheadTolerance)
        {
            figure.Rotation = Turn.Yaw(UnitRotationHelper.GetNextRotation(yaw, targetYaw, TurnSpeed, seconds));
            return true;
        }
        figure.Rotation = Turn.Yaw(targetYaw);
        if (isThere) return false;
        var step = Paces.OnMap * _pace * seconds;
        figure.Position = way.Length() <= step ? _targetPosition : figure.Position + Vector3.Normalize(way) * step;
        return true;
    }

    private void Play()
    {
        var finale = _finale;
        _finale = UnitAnimationStates.Idle;
        if (finale == UnitAnimationStates.Idle || !_animation!.Update(finale)) _animation!.Update(_stance);
    }

    private void UpdateTaskView()
    {
        var isTurned = _seenFrom != _mapView.TowardsViewer;
        _seenFrom = _mapView.TowardsViewer;
        var place = _targetPosition;
        FollowTask();
        // Who stands before a building is carried round it when the player turns the map.
        if (isTurned && _figure.Model is { } figure && figure.Position == place) figure.Position = _targetPosition;
    }

    private void FollowTask()
    {
        if (IsGone)
        {
            Leave();
            return;
        }
        _targetPosition = PlaceOn(_group.Position);
        _stance = UnitAnimationStates.Idle;
        switch (_task)
        {
            case UnitCapture:
                _targetYaw = TowardsViewer;
                _stance = UnitAnimationStates.Capture;
                break;
            case UnitMerge merge:
                Face(merge.Group == _group ? merge.TargetGroup?.Position : merge.Position);
                if (merge.Group != _group && merge.IsFinished) _finale = UnitAnimationStates.Marge;
                break;
            case UnitRoute route when route.CurrentWaypointIndex + 1 < route.Count:
                Face(route.NextTile);
                break;
            case UnitBattle battle:
                Fight(battle);
                break;
        }
        _task = _group.Task;
        // Who is off again has no time to celebrate.
        if (_task is UnitRoute) _finale = UnitAnimationStates.Idle;
    }

    private void Leave()
    {
        if (_task is UnitMerge { TargetGroup: { } partner }) JoinedGroup = partner;
        else if (_task is UnitBattle && CurrentAnimationState == UnitAnimationStates.Fight) _stance = UnitAnimationStates.Die;
        if (JoinedGroup != null) _targetPosition = PlaceOn(JoinedGroup.Position);
        _task = null;
    }

    private void Fight(UnitBattle battle)
    {
        var isAttacker = battle.Group == _group;
        Face(isAttacker ? battle.DefenderPosition : battle.AttackerPosition);
        if (isAttacker && battle.PreparationEnded) _targetPosition = (PlaceOn(battle.DefenderPosition) + PlaceOn(battle.AttackerPosition)) / 2;
        var hasWon = GameHelpers.HasWon(battle.Result, isAttacker);
        _stance = battle switch
        {
            { Status: TaskStatusId.Complete } or { IsFinished: false, PreparationEnded: true } => UnitAnimationStates.Fight,
            _ => UnitAnimationStates.Idle,
        };
        if (battle.Status == TaskStatusId.Complete && hasWon) _finale = UnitAnimationStates.Win;
    }

    private void Face(TileId? tileId)
    {
        if (tileId is { } target && PlaceOn(target) - PlaceOn(_group.Position) is var way && way != Vector3.Zero) _targetYaw = YawAlong(way);
    }

    /// <summary>Where an army stands on a cell: in its middle, or before the building there, where the player sees it.</summary>
    private Vector3 PlaceOn(TileId tileId)
    {
        var middle = TavroTileHelpers.CalcTileBasementPosition3d(_gameInfo.Map, tileId) with { Y = 0 } - _holder.Parent!.Position with { Y = 0 };
        if (_gameInfo.Map.GetValue(tileId)?.Building is not { } building) return middle;
        var before = _mapView.TowardsViewer;
        return middle + BeforeBuilding * before + (building.Type == TileBuildingId.Garrison ? BesideBoard * new Vector3(-before.Z, 0, before.X) : Vector3.Zero);
    }

    private static float YawAlong(Vector3 way) => Turn.YawOf(Turn.Look(way));

    private void UpdateResourceType()
    {
        var look = UnitFigureLook.Of(_group, _gameInfo, _gameResources);
        if (look == _look) return;
        _look = look;
        var (place, rotation) = _figure.Model is { } old ? (old.Position, old.Rotation) : (default, Quaternion.Identity);
        Dispose();
        _figure.Show(_gameResources, look.GetTypeId(_gameResources), _holder, tint: look.Color);
        _figure.Model!.Position = place;
        _figure.Model.Rotation = rotation;
        if (RootTransform?.Get<Animator>() is not { } animator) return;
        animator.Pace = _pace;
        animator.Play(animator.State, _holder.Stage.Random.NextSingle());
        _animation = new UnitFigureAnimation(animator);
    }

    private void UpdateSelection()
    {
        if (!IsSelected)
        {
            _selectionMark.Release(_mapView.ObjectsTransform, DeselectionTime);
            return;
        }
        if (RootTransform is not { } root) return;
        if (!_selectionMark.Show(_gameResources, _look.GetSelectionMarkTypeId(_gameResources), root)) return;
        _selectionMark.Grow(SelectionTime);
        if (_group.UserId == _gameInfo.Player.Id) _animation?.Update(UnitAnimationStates.Rear);
    }

    private void ShowBattleDust()
    {
        var ahead = _look switch { { Hero: not HeroTypeId.Undefined } => 0.15f, _ => UnitKind.Of(_look.Unit).IsMounted ? 0 : 0.03f };
        if (_battleDust.Show(_gameResources, _look.GetBattleDustTypeId(_gameResources), RootTransform!, place: new Vector3(0, 0, ahead)))
            _battleDust.Grow(DustTime);
    }
}
