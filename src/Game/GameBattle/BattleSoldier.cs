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

    /// <summary>Over the plate.</summary>
    private const float Ground = 0.014f;

    private readonly ITavroResource _figure;
    private readonly SceneObject _root;
    private readonly Animator? _animator;
    private readonly Layer _layer;
    private readonly float _yaw;
    private float _turn;
    private float _untilBlow;
    private float _pause;

    public BattleSoldier(IGameResources resources, int typeId, SceneObject parent, Color color, bool isLeftSide, Vector3 position)
    {
        _figure = resources.GetResource(typeId);
        _root = _figure.RootTransform!;
        _layer = _root.Layer;
        _turn = _yaw = isLeftSide ? TowardsFoe : -TowardsFoe;
        // On the map figures stand before everything; here they stand among walls and buildings.
        _root.SetLayerOfTree(Layer.Default);
        foreach (var part in _root.GetAllInChildren<MeshPart>(includeInactive: true)) part.Tint = color;
        _root.Position = position with { Y = Ground };
        _root.Rotation = Turn.Yaw(_yaw);
        _root.Parent = parent;
        _animator = _root.Get<Animator>();
        // Soldiers side by side must not breathe in step.
        _animator?.Play(_animator.State, parent.Stage.Random.NextSingle());
    }

    public int TypeId => _figure.TypeId;
    public Vector3 Position => _root.Position;

    /// <summary>Where he stands, from the middle of his group.</summary>
    public Vector3 Place { get; set; }

    /// <summary>Goes along with the group, and does what it does once he stands where he should.</summary>
    public void Follow(Vector3 middle, BattleStance stance, float seconds)
    {
        var way = (middle + Place - _root.Position) with { Y = 0 };
        var distance = way.Length();
        var isWalking = distance > Tolerance;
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
        _figure.Dispose();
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
