using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits;

/// <summary>
/// The figure that stands for an army: its hero or the best of its soldiers, in the colour of friend or foe. It turns to what the army does,
/// walks there, and plays it.
/// </summary>
internal sealed class UnitGroupResourceController : IDisposable
{
    // A second, in map units and degrees.
    private const float WalkSpeed = 0.75f;
    private const float TurnSpeed = 180;

    /// <summary>Who looks so nearly ahead walks on while he turns.</summary>
    private const float AheadTolerance = 10;

    private const float TowardsViewer = 180;

    private readonly GameInfo _gameInfo;
    private readonly IGameResources _gameResources;
    private readonly UnitGroup _group;
    private readonly SceneObject _holder;
    private ModelSlot _figure;
    private ModelSlot _selectionMark;
    private ModelSlot _battleDust;
    private Animator? _animator;
    private FigureLook _look;

    /// <summary>What the army was doing when it was last looked at. A task that has just ended still decides how it ends.</summary>
    private UnitTask? _task;

    // Relative to the middle of the army's cell.
    private Vector3 _targetPosition;
    private float _targetYaw = TowardsViewer;

    /// <summary>What the figure does as long as it has nowhere to go.</summary>
    private UnitAnimationStates _stance;

    private float _phase = 1;
    private bool _isGone;

    public UnitGroupResourceController(UnitGroup group, SceneObject holder, GameInfo gameInfo, IGameResources gameResources)
    {
        (_group, _holder, _gameInfo, _gameResources) = (group, holder, gameInfo, gameResources);
        _task = group.Task;
        UpdateTaskView();
        UpdateResourceType();
        if (_figure.Model is not { } figure) return;
        figure.Position = _targetPosition;
        figure.Rotation = Turn.Yaw(_targetYaw);
    }

    public UnitAnimationStates CurrentAnimationState { get; private set; }
    public bool IsSelected { get; set; }
    public SceneObject? RootTransform => _figure.Model?.RootTransform;

    /// <summary>The figure has something to finish, even when its army is no longer there.</summary>
    public bool DisposeLocked => _animator != null
        && (_task is UnitMerge or UnitBattle || CurrentAnimationState is UnitAnimationStates.Walk or UnitAnimationStates.Marge || IsLeaving);

    private bool IsLeaving => _isGone
        && (_stance == UnitAnimationStates.Die ? CurrentAnimationState != UnitAnimationStates.Die || _phase < 0.99f : _figure.Model!.Position != _targetPosition);

    /// <summary>Lives on for a frame.</summary>
    public void Advance(float seconds)
    {
        if (_animator != null)
        {
            var isUnderWay = UpdatePosition(seconds);
            UpdateAnimation(isUnderWay ? UnitAnimationStates.Walk : _stance);
        }
        UpdateTaskView();
    }

    /// <summary>Looks at the army anew.</summary>
    public void UpdateResource()
    {
        if (!_group.IsEmpty && !DisposeLocked) UpdateResourceType();
        UpdateTaskView();
        UpdateSelection();
    }

    /// <summary>The army's cell is another one now. The figure stays where it is and walks there.</summary>
    public void ViewPositionChange(Vector3 displacement) => _figure.Model?.Position -= displacement;

    public void Dispose()
    {
        _selectionMark.Release();
        _battleDust.Release();
        _figure.Release();
        _animator = null;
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
        var step = WalkSpeed * seconds;
        figure.Position = way.Length() <= step ? _targetPosition : figure.Position + Vector3.Normalize(way) * step;
        return true;
    }

    private void UpdateAnimation(UnitAnimationStates target)
    {
        (CurrentAnimationState, _phase) = _animator!.State switch
        {
            "walk" => (UnitAnimationStates.Walk, 1),
            "fight" => (UnitAnimationStates.Fight, 1),
            "capturre" => (UnitAnimationStates.Capture, 1),
            "death" => (UnitAnimationStates.Die, _animator.NormalizedTime),
            "victory" => (UnitAnimationStates.Win, _animator.NormalizedTime),
            "marge" => (UnitAnimationStates.Marge, 1),
            _ => (UnitAnimationStates.Idle, 1),
        };
        if (CurrentAnimationState == UnitAnimationStates.Fight) ShowBattleDust();
        else _battleDust.Release();
        if (CurrentAnimationState != target && SetAnimation(target)) (CurrentAnimationState, _phase) = (target, 0);
    }

    /// <returns>Whether one leads to the other.</returns>
    private bool SetAnimation(UnitAnimationStates target)
    {
        var current = CurrentAnimationState;
        var isPossible = target switch
        {
            UnitAnimationStates.Idle => current is not (UnitAnimationStates.Die or UnitAnimationStates.Win or UnitAnimationStates.Marge),
            UnitAnimationStates.Walk => current is UnitAnimationStates.Idle,
            UnitAnimationStates.Fight => current is UnitAnimationStates.Idle or UnitAnimationStates.Walk or UnitAnimationStates.Capture,
            UnitAnimationStates.Capture => current is UnitAnimationStates.Idle or UnitAnimationStates.Walk or UnitAnimationStates.Fight,
            UnitAnimationStates.Die or UnitAnimationStates.Win => current is UnitAnimationStates.Fight,
            UnitAnimationStates.Rear or UnitAnimationStates.Marge => current is UnitAnimationStates.Idle,
            _ => false,
        };
        if (!isPossible) return false;
        switch (target)
        {
            case UnitAnimationStates.Die:
                _animator!.Trigger("Loose");
                break;
            case UnitAnimationStates.Win:
                _animator!.Trigger("Win");
                break;
            case UnitAnimationStates.Rear:
                _animator!.Trigger("SelectionChange");
                break;
            case UnitAnimationStates.Marge:
                _animator!.Trigger("Marge");
                break;
            default:
                _animator!.SetFlag("Moved", target == UnitAnimationStates.Walk);
                _animator.SetFlag("Fight", target == UnitAnimationStates.Fight);
                _animator.SetFlag("Capture", target == UnitAnimationStates.Capture);
                break;
        }
        return true;
    }

    private void UpdateTaskView()
    {
        _isGone = _group.IsDisposed || _group.IsEmpty;
        if (_isGone)
        {
            Leave();
            return;
        }
        _targetPosition = Vector3.Zero;
        _stance = UnitAnimationStates.Idle;
        switch (_task)
        {
            case UnitCapture:
                _targetYaw = TowardsViewer;
                _stance = UnitAnimationStates.Capture;
                break;
            case UnitMerge merge:
                Face(merge.Group == _group ? merge.TargetGroup?.Position : merge.Position);
                if (merge.Group != _group && merge.IsFinished) _stance = UnitAnimationStates.Marge;
                break;
            case UnitRoute route when route.CurrentWaypointIndex + 1 < route.Count:
                Face(route.NextTile);
                break;
            case UnitBattle battle:
                Fight(battle);
                break;
        }
        _task = _group.Task;
    }

    /// <summary>The army has lost its people: they went over to another one, or they fell.</summary>
    private void Leave()
    {
        if (_task is UnitMerge { TargetGroup: { } partner }) _targetPosition = ToLocal(partner.Position);
        else if (_task is UnitBattle && CurrentAnimationState == UnitAnimationStates.Fight) _stance = UnitAnimationStates.Die;
        _task = null;
    }

    private void Fight(UnitBattle battle)
    {
        var isAttacker = battle.Group == _group;
        Face(isAttacker ? battle.DefenderPosition : battle.AttackerPosition);
        if (isAttacker && battle.PreparationEnded) _targetPosition = (ToLocal(battle.DefenderPosition) - ToLocal(battle.AttackerPosition)) / 2;
        var hasWon = isAttacker == (battle.ResultStatus == BattleResultStatusId.AttackerWins);
        _stance = battle switch
        {
            { Status: TaskStatusId.Complete } => hasWon ? UnitAnimationStates.Win : UnitAnimationStates.Fight,
            { IsFinished: false, PreparationEnded: true } => UnitAnimationStates.Fight,
            _ => UnitAnimationStates.Idle,
        };
    }

    private void Face(TileId? tileId)
    {
        if (tileId is { } target && ToLocal(target) is var way && way != Vector3.Zero) _targetYaw = YawAlong(way);
    }

    /// <summary>The way to a cell from the army's own.</summary>
    private Vector3 ToLocal(TileId tileId) => TavroTileHelpers.CalcTileBasementPosition3d(_gameInfo.Map, tileId) with { Y = 0 } - _holder.Parent!.Position with { Y = 0 };

    private static float YawAlong(Vector3 way) => Turn.YawOf(Turn.Look(way));

    private void UpdateResourceType()
    {
        var look = FigureLook.Of(_group, _gameInfo, _gameResources);
        if (look == _look) return;
        _look = look;
        var (place, rotation) = _figure.Model is { } old ? (old.Position, old.Rotation) : (default, Quaternion.Identity);
        Dispose();
        _figure.Show(_gameResources, look.Hero == HeroTypeId.Undefined ? _gameResources.GetUnitTypeId(look.Unit, look.Level, mapView: true) : _gameResources.GetUnitTypeId(look.Hero, mapView: true), _holder, tint: look.Color);
        _figure.Model!.Position = place;
        _figure.Model.Rotation = rotation;
        _animator = RootTransform?.Get<Animator>();
        CurrentAnimationState = UnitAnimationStates.Idle;
        // Armies side by side must not breathe in step.
        _animator?.Play(_animator.State, _holder.Stage.Random.NextSingle());
    }

    private void UpdateSelection()
    {
        if (!IsSelected)
        {
            _selectionMark.Release();
            return;
        }
        if (RootTransform is not { } root) return;
        var typeId = _look.Hero == HeroTypeId.Undefined ? _gameResources.GetUnitSelectionMarkTypeId(_look.Unit) : _gameResources.GetUnitSelectionMarkTypeId(_look.Hero);
        if (_selectionMark.Show(_gameResources, typeId, root) && _group.UserId == _gameInfo.Player.Id) SetAnimation(UnitAnimationStates.Rear);
    }

    private void ShowBattleDust()
    {
        var (typeId, ahead) = _look switch
        {
            { Hero: not HeroTypeId.Undefined } => (_gameResources.GetBattleDustTypeId(_look.Hero), 0.15f),
            { Unit: UnitTypeId.Cavalry } => (_gameResources.GetBattleDustTypeId(_look.Unit), 0),
            _ => (_gameResources.GetBattleDustTypeId(_look.Unit), 0.03f),
        };
        _battleDust.Show(_gameResources, typeId, RootTransform!, place: new Vector3(0, 0, ahead));
    }

    /// <summary>Whom the figure shows: a hero, or soldiers of one kind at their level.</summary>
    private readonly record struct FigureLook(HeroTypeId Hero, UnitTypeId Unit, int Level, Color Color)
    {
        public static FigureLook Of(UnitGroup group, GameInfo gameInfo, IGameResources gameResources)
        {
            var color = gameResources.GetUserColor(gameInfo.Users.GetRelation(group.UserId));
            if (group.Hero is { } hero) return new FigureLook(hero.Type, UnitTypeId.Undefined, 1, color);
            var realm = group.UserId == gameInfo.Player.Id ? gameInfo.Player.Realm : gameInfo.Users.GetValue(group.UserId)?.Realm;
            var unit = GameRules.GetTheCoolestUnitInGroup(realm, group);
            return new FigureLook(HeroTypeId.Undefined, unit, realm?.GetUnitTypeLevel(unit) ?? (group.IsBandits ? group.Level : 1), color);
        }
    }
}
