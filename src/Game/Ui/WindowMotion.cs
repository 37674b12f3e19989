using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui;

/// <summary>A window that appears or goes: it grows a little and becomes solid, or fades.</summary>
public sealed class WindowMotion : UiAnimation
{
    public required AlphaGroup Alpha { get; init; }
    public float FromScale { get; init; } = 1;
    public float FromAlpha { get; init; } = 1;
    public float ToAlpha { get; init; } = 1;

    protected override void UpdateAnimation(float normalizedTime)
    {
        Alpha.Alpha = float.Lerp(FromAlpha, ToAlpha, normalizedTime);
        Alpha.Rect.Scale = new Vector2(FromScale + Curve.Evaluate(normalizedTime) * (1 - FromScale));
    }

    protected override void OnCreated()
    {
        if (Mode == UiAnimationStartId.Imidiatly) UpdateAnimation(0);
    }
}

/// <summary>Makes its window higher when a text needs more lines than it has room for.</summary>
public sealed class GrowingWindow : Component, ILateSteps
{
    private float _height;

    public required Label Text { get; init; }
    public required int Lines { get; init; }

    public void LateStep(float seconds)
    {
        var rect = Host.Get<UiRect>()!;
        if (_height == 0) _height = rect.Height;
        rect.Height = _height + MathF.Max(0, Text.PreferredHeight - Lines * Text.LineHeight * Text.FontSize);
    }
}

/// <summary>Darkens what is behind a dialog and takes its clicks. Of several dialogs only the frontmost has one, so nothing is dark twice.</summary>
public sealed class Veil : Component, ILateSteps
{
    private const float FadeTime = 0.15f;

    public required AlphaGroup Alpha { get; init; }

    public void LateStep(float seconds)
    {
        var wanted = IsFrontmost() ? 1 : 0;
        if (Alpha.Alpha != wanted) Alpha.Alpha = Math.Clamp(Alpha.Alpha + (wanted > Alpha.Alpha ? seconds : -seconds) / FadeTime, 0, 1);
    }

    private bool IsFrontmost()
    {
        var canvases = Stage.Ui.Canvases;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var children = canvases[i].Host.Children;
            for (var j = children.Count - 1; j >= 0; j--)
            {
                if (children[j].Get<Veil>() is { IsActive: true } veil) return veil == this;
            }
        }
        return false;
    }
}
