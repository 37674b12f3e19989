/*
 * Moves a shot from StartPosition to TargetPosition within Duration and leaves its path and look
 * to UpdateMovement. Both positions have to be set before PlayAnimation, which places the shot at
 * once and then only waits, while Step does the moving frame by frame. Dispose puts back what the
 * flight changed, because the same object flies again from the pool.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>A shot on its way.</summary>
public abstract class GameAutoBattleTargetableEffectBehaviour : GameAutoBattleEffectBehaviour, ITargetableEffect, ISteps
{
    private float _timeAccumulator;
    private bool _isStarted;

    public Vector3 StartPosition { get; set; }
    public Vector3 TargetPosition { get; set; }

    /// <summary>In seconds.</summary>
    protected abstract float Duration { get; }

    /// <summary>How far the shot is at each moment of its flight.</summary>
    protected virtual Curve AnimationCurve => Curve.Linear;

    public override IEnumerator PlayAnimation()
    {
        _isStarted = true;
        // Without this a shot from the pool would keep its old turn until the next Step.
        UpdateMovement(0);
        yield return Wait.Seconds(Duration);
    }

    public void Step(float seconds)
    {
        // Time is added after drawing, so UpdateMovement never gets more than 1. With a Duration
        // of 0.8 and steps of 0.3 it draws at 0, 0.375 and 0.75, then stops; the exact end need
        // not be drawn.
        if (!_isStarted || _timeAccumulator > Duration) return;
        UpdateMovement(_timeAccumulator / Duration);
        _timeAccumulator += seconds;
    }

    /// <param name="time">From 0 to 1.</param>
    protected abstract void UpdateMovement(float time);

    /// <summary>
    /// The clamp also serves the arrow, which asks for a moment slightly ahead and may pass 1.
    /// </summary>
    protected float GetProgress(float time) => Math.Clamp(AnimationCurve.Evaluate(time), 0, 1);

    protected void SetAlpha(float alpha)
    {
        foreach (var part in Host.GetAllInChildren<Painted>(includeInactive: true)) part.Alpha = alpha;
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        // A fireball comes back faded, and a spent clock would keep Step from moving the next
        // flight.
        SetAlpha(1);
        _isStarted = false;
        _timeAccumulator = 0;
    }
}

/// <summary>Flies in a bow that is as high as the shot is long.</summary>
public sealed class GameAutoBattleArrowEffect : GameAutoBattleTargetableEffectBehaviour
{
    protected override float Duration => 0.7f;

    protected override void UpdateMovement(float time)
    {
        // The second point only gives the direction. At the end both are clamped to the same
        // place, and the last rotation stays.
        var (here, next) = (GetPoint(GetProgress(time)), GetPoint(GetProgress(time + Stage.Time.Delta)));
        Position = here;
        if (here != next) Rotation = Turn.About(Vector3.UnitZ, UnitRotationHelper.LookAtOX(here, next));
    }

    private Vector3 GetPoint(float progress)
    {
        Vector2 start = new(StartPosition.X, StartPosition.Y), target = new(TargetPosition.X, TargetPosition.Y);
        // The middle point of the curve: from (0, 0) to (4, 0) it is (2, 4). The path bends
        // towards it without touching it.
        var top = ((start + target) / 2) + new Vector2(0, Vector3.Distance(StartPosition, TargetPosition));
        return new Vector3(TavroUiHelper.GetPointOnBezierCurve(start, top, target, progress), 0);
    }
}

/// <summary>Flies straight on, and burns out on its way.</summary>
public sealed class GameAutoBattleFireballEffectBehaviour : GameAutoBattleTargetableEffectBehaviour
{
    /// <summary>The part of its flight on which it is whole.</summary>
    private const float FullPart = 0.4f;

    protected override float Duration => 0.8f;

    protected override void UpdateMovement(float time)
    {
        Position = Vector3.Lerp(StartPosition, TargetPosition, GetProgress(time));
        Rotation = Turn.About(Vector3.UnitZ, UnitRotationHelper.LookAtOX(StartPosition, TargetPosition));
        // Opacity drops from 1 to 0.6 when this sets in, and is 0.25 at three quarters of the way.
        if (time >= FullPart) SetAlpha(1 - time);
    }
}
