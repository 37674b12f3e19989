/*
 * Turns a normalized time into the opacity and scale of a window's alpha group, and sends the veil
 * away when playing starts.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui;

/// <summary>A window that appears or goes: it grows a little and becomes solid, or fades.</summary>
public sealed class WindowMotion : UiAnimation
{
    public required AlphaGroup Alpha { get; init; }

    /// <summary>Goes along.</summary>
    public Veil? Veil { get; init; }

    public float FromScale { get; init; } = 1;
    public float FromAlpha { get; init; } = 1;
    public float ToAlpha { get; init; } = 1;

    public override void Play()
    {
        Veil?.Leave();
        base.Play();
    }

    protected override void UpdateAnimation(float normalizedTime)
    {
        Alpha.Alpha = float.Lerp(FromAlpha, ToAlpha, normalizedTime);
        // With FromScale 0.92 a curve value of 0.5 gives 0.96, and one above 1 takes the scale
        // past 1.
        Alpha.Rect.Scale = new Vector2(FromScale + Curve.Evaluate(normalizedTime) * (1 - FromScale));
    }

    protected override void OnCreated()
    {
        // Applies the starting values at creation, so that the window isn't solid before its first
        // step.
        if (Mode == UiAnimationStartId.Imidiatly) UpdateAnimation(0);
    }
}
