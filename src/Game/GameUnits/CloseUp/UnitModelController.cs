/*
 * Moves and animates one figure as a small state machine. SetAction changes CurrentAction, drops
 * the old way and sets target and animator flags to match. UpdateModel counts the timer down, does
 * the work of the present action and then turns the figure; Move ends a walk by switching GoTo to
 * Idle and RunTo to FightTo. The parent view supplies ways, heights and free places and is told of
 * each new position. The constructor does not place the figure, so SetAction with Idle has to
 * follow it.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.CloseUp;

public enum ActionForUnit
{
    Idle = 0,
    GoTo = 1,
    RunTo = 2,
    FightTo = 3,
}

/// <summary>One soldier or hero in the near view: he stands about, goes elsewhere now and then, or runs to his place and fights.</summary>
public sealed class UnitModelController
{
    /// <summary>How long he takes to appear, in seconds.</summary>
    private const float GrowTime = 0.2f;

    /// <summary>How soon his feet follow the ground: after a second, 1 / e of the difference is left this many times over.</summary>
    private const float FootSpeed = 12;

    private readonly SceneObject _basement;
    private readonly UnitTileView _parent;
    private readonly UnitBattleCharacteristics _characteristics;
    private readonly Animator? _animator;
    /// <summary>
    /// Between 0.9 and 1.1, drawn once per figure. It scales both the animator and the length of a
    /// step, so legs and ground covered stay in proportion.
    /// </summary>
    private readonly float _pace;
    private ModelSlot _figure;
    private Vector3[] _way = [];
    private int _currentWayPoint;
    /// <summary>
    /// Seconds left until a melee soldier in Idle walks off, or until the next blow in FightTo.
    /// </summary>
    private float _timeToChange;
    private float _timeToStir;
    private float _targetYaw;
    private float _age;
    private bool _isLooking;
    private bool _isResting;

    internal UnitModelController(UnitRemoteId id, int typeId, Color tint, SceneObject basement, UnitTileView parent, IGameResources resources)
    {
        (Id, _basement, _parent) = (id, basement, parent);
        _characteristics = id.IsUnit
            ? UnitCharacteristics.GetBattleCharacteristicsForUnit(id.UnitType)
            : UnitCharacteristics.GetBattleCharacteristicsForUnit(id.HeroType);
        // Between draws from the stage of _basement, so the fields must be set before this.
        _pace = Between(0.9f, 1.1f);
        _figure.Show(resources, typeId, basement, tint: tint);
        _animator = _figure.Model!.RootTransform!.Get<Animator>();
        _animator?.Pace = _pace;
        _animator?.Play("idle", Random.NextSingle());
        // Starts him at a twentieth of his size, 0.01 / 0.2, so he isn't seen full-grown before
        // the first frame.
        Grow(0.01f);
    }

    public UnitRemoteId Id { get; }
    public ActionForUnit CurrentAction { get; private set; }

    /// <summary>Where he is, or will be when he has got there.</summary>
    public Vector3 TargetPosition { get; private set; }

    /// <summary>Nobody's in particular for a hero.</summary>
    public UnitKind Kind => UnitKind.Of(Id.UnitType);

    /// <summary>Fights hand to hand, and doesn't stay in one place for long.</summary>
    public bool IsMelee => Kind.Weapon == WeaponId.Blade;

    /// <summary>In the space of the ground.</summary>
    public Vector3 Position => _figure.Model?.Position ?? Vector3.Zero;

    private Random Random => _basement.Stage.Random;

    /// <summary>
    /// The parameter is the place to stand for Idle and the goal for a walk; FightTo only records
    /// it and leaves the figure where it is.
    /// </summary>
    public void SetAction(ActionForUnit action, Vector3 parameter)
    {
        _way = [];
        _currentWayPoint = 0;
        CurrentAction = action;
        switch (action)
        {
            case ActionForUnit.Idle:
                Place(parameter with { Y = _parent.HeightAt(parameter) });
                ResetTime(5, 120);
                _timeToStir = Between(1, 12);
                break;
            case ActionForUnit.GoTo or ActionForUnit.RunTo:
                _way = _parent.FindWay(Position, parameter);
                // The way may end elsewhere than asked, and FindRoom keeps others clear of
                // TargetPosition. With an empty way the next Move finishes at once where he
                // stands.
                if (_way.Length > 0) parameter = _way[^1];
                break;
            case ActionForUnit.FightTo:
                _targetYaw = _parent.YawToEnemy ?? _targetYaw;
                ResetTime(0.5f, 5);
                break;
        }
        TargetPosition = parameter;
        Animate(isStill: true);
    }

    /// <summary>Looks there from now on; degrees in the space of the ground.</summary>
    public void Face(float yaw)
    {
        // Sets goal and rotation together; with the goal alone TurnOn would swing him round over
        // several frames.
        _targetYaw = yaw;
        _figure.Model?.Rotation = Turn.Yaw(yaw);
    }

    /// <summary>Lives on for a frame.</summary>
    public void UpdateModel(float seconds)
    {
        _timeToChange -= seconds;
        Grow(seconds);
        switch (CurrentAction)
        {
            case ActionForUnit.Idle:
                Stir(seconds);
                if (_timeToChange <= 0 && IsMelee) SetAction(ActionForUnit.GoTo, _parent.GetNewPositionForUnit(this));
                break;
            case ActionForUnit.GoTo:
                Move(_characteristics.WalkSpeed * _pace * seconds, ActionForUnit.Idle);
                break;
            case ActionForUnit.RunTo:
                Move(_characteristics.RunSpeed * _pace * seconds, ActionForUnit.FightTo);
                break;
            case ActionForUnit.FightTo when _timeToChange <= 0:
                _animator?.Trigger("hit");
                ResetTime(1.5f, 5);
                break;
        }
        TurnOn(seconds);
    }

    /// <param name="seenOn">The map, if he goes before the player's eyes.</param>
    public void Release(SceneObject? seenOn = null)
    {
        // Has to come before the figure goes, since Position falls back to zero without a model.
        if (_figure.Model != null) _parent.Remember(this);
        // A figure released while still growing would otherwise leave with a reduced scale.
        _figure.Model?.Scale = Vector3.One;
        _figure.Release(seenOn);
    }

    private void Grow(float seconds)
    {
        if (_age >= GrowTime) return;
        _age += seconds;
        _figure.Model?.Scale = new Vector3(MathF.Min(1, _age / GrowTime));
    }

    private void ResetTime(float min, float max) => _timeToChange = Between(min, max);

    private float Between(float min, float max) => min + Random.NextSingle() * (max - min);

    /// <summary>Now and then he looks about, or rests for a while.</summary>
    private void Stir(float seconds)
    {
        if ((_timeToStir -= seconds) > 0) return;
        // A look or rest starts only from standing still, so a plain pause follows each. Half the
        // draws give a look, the others a rest if CanRest agrees.
        var wasStill = !_isLooking && !_isResting;
        _isLooking = wasStill && Random.NextSingle() < 0.5f;
        _isResting = wasStill && !_isLooking && _parent.CanRest(this);
        _timeToStir = _isResting ? Between(15, 40) : _isLooking ? 4 / _pace : Between(3, 15);
        Animate(isStill: false);
    }

    private void Move(float step, ActionForUnit endAction)
    {
        var (place, left) = (Position with { Y = 0 }, step);
        // What is left of a step at one point is carried on to the next. With a step of 0.5 and
        // points 0.2 and 0.8 ahead, the first takes 0.2 and the remaining 0.3 leads to 0.5.
        // Heights are left out, so slopes don't shorten a step.
        while (_currentWayPoint < _way.Length && left > 0)
        {
            var way = _way[_currentWayPoint] with { Y = 0 } - place;
            var distance = way.Length();
            if (distance > 1e-4f) _targetYaw = Turn.YawOf(Turn.Look(way));
            if (distance > left)
            {
                place += way / distance * left;
                break;
            }
            left -= distance;
            place = _way[_currentWayPoint++] with { Y = 0 };
        }
        // Feet ease towards the ground's height by distance walked, so running adapts faster. At
        // WalkSpeed for 1/60 s the factor is exp(-0.2), about 0.82, which is the share of the old
        // difference that stays.
        Place(place with { Y = float.Lerp(_parent.HeightAt(place), Position.Y, MathF.Exp(-FootSpeed * step / _characteristics.WalkSpeed)) });
        if (_currentWayPoint < _way.Length) return;
        SetAction(endAction, Position);
        if (endAction == ActionForUnit.Idle) _targetYaw = _parent.YawAt(Position);
    }

    private void Place(Vector3 position)
    {
        _figure.Model?.Position = position;
        _parent.Remember(this);
    }

    private void TurnOn(float seconds)
    {
        if (_figure.Model is not { } figure) return;
        var yaw = Turn.YawOf(figure.Rotation);
        if (MathF.Abs(UnitRotationHelper.ClampAngle(_targetYaw - yaw)) < 0.1f) return;
        figure.Rotation = Turn.Yaw(UnitRotationHelper.GetNextRotation(yaw, _targetYaw, _characteristics.RotationSpeed * 2, seconds));
    }

    private void Animate(bool isStill)
    {
        if (isStill) _isLooking = _isResting = false;
        if (_animator == null) return;
        // At most one flag is on: looking and resting exclude each other and occur only in Idle.
        _animator.SetFlag("look", _isLooking);
        _animator.SetFlag("rest", _isResting);
        _animator.SetFlag("walk", CurrentAction == ActionForUnit.GoTo);
        _animator.SetFlag("run", CurrentAction == ActionForUnit.RunTo);
        _animator.SetFlag("attack", CurrentAction == ActionForUnit.FightTo);
    }
}
