using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

internal enum BattleStance
{
    Wait,
    Fight,
    Cheer,
}

/// <summary>One figure on the battlefield.</summary>
internal sealed class BattleSoldier
{
    private const float TowardsFoe = 114;
    private const float LyingTime = 0.36f;
    private const float Tolerance = 0.01f;

    /// <summary>Map units a second; as fast as the plates glide.</summary>
    private const float Pace = 0.9f;

    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 540;

    /// <summary>How thick the plate is on which his group stands.</summary>
    private const float PlateHeight = 0.014f;

    private readonly SceneObject _root;
    private readonly Animator? _animator;
    private readonly Layer _layer;
    private readonly float _yaw;
    private ModelSlot _figure;
    private float _turn;
    private float _untilStep;
    private float _untilBlow;
    private float _pause;

    public BattleSoldier(IGameResources resources, int typeId, SceneObject parent, Color color, bool isLeftSide, Vector3 position)
    {
        _turn = _yaw = isLeftSide ? TowardsFoe : -TowardsFoe;
        _figure.Show(resources, typeId, parent, _yaw, color, position with { Y = PlateHeight });
        _root = _figure.Model!.RootTransform!;
        // On the map figures stand before everything; here they stand among walls and buildings.
        _layer = _root.Layer;
        _root.SetLayerOfTree(Layer.Default);
        _animator = _root.Get<Animator>();
        if (_animator == null) return;
        // Soldiers side by side must not breathe in step.
        var random = parent.Stage.Random;
        _animator.Play(_animator.State, random.NextSingle());
        _animator.Pace = 0.9f + (0.2f * random.NextSingle());
    }

    public int TypeId => _figure.Model!.TypeId;

    /// <summary>Where he stands, from the middle of his group.</summary>
    public Vector3 Place { get; set; }

    /// <summary>Goes along with the group, and does what it does once he stands where he should.</summary>
    public void Follow(Vector3 middle, BattleStance stance, float seconds)
    {
        var way = (middle + Place - _root.Position) with { Y = 0 };
        var distance = way.Length();
        // Nobody sets out for a jolt of the plate, nor at the same moment as the next one.
        if (distance <= Tolerance) _untilStep = 0.05f + (0.1f * _root.Stage.Random.NextSingle());
        else _untilStep -= seconds;
        var isWalking = _untilStep < 0;
        if (isWalking) _root.Position += way * MathF.Min(1, Pace * seconds / distance);
        _turn = UnitRotationHelper.GetNextRotation(_turn, isWalking ? Turn.YawOf(Turn.Look(way)) : _yaw, TurnSpeed, seconds);
        _root.Rotation = Turn.Yaw(_turn);
        _animator?.SetFlag("Moved", isWalking);
        _animator?.SetFlag("Fight", Strikes(!isWalking && stance == BattleStance.Fight, seconds));
        if (stance == BattleStance.Cheer && !isWalking) Cheer(seconds);
    }

    public void Fall() => _animator?.Play("death");

    /// <summary>Tells when nothing is left of him.</summary>
    public bool LieDown(float seconds)
    {
        if (_animator is { NormalizedTime: < 0.99f }) return false;
        _pause += seconds;
        _root.Scale = new Vector3(MathF.Max(0.01f, 1 - (_pause / LyingTime)));
        if (_pause < LyingTime) return false;
        Release();
        return true;
    }

    public void Release()
    {
        _root.Scale = Vector3.One;
        _root.SetLayerOfTree(_layer);
        _figure.Release();
    }

    /// <summary>Each begins a little later than the next one, or all blades would fall as one.</summary>
    private bool Strikes(bool wants, float seconds)
    {
        if (!wants) _untilBlow = _root.Stage.Random.NextSingle();
        return wants && (_untilBlow -= seconds) < 0;
    }

    /// <summary>Again and again, each in his own time.</summary>
    private void Cheer(float seconds)
    {
        if (_animator == null || _animator.State == "victory") return;
        _pause -= seconds;
        if (_pause > 0) return;
        _pause = _root.Stage.Random.NextSingle();
        _animator.Play("victory");
    }
}
