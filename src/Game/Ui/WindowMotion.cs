using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>A window that appears or goes: it grows a little and becomes solid, or fades.</summary>
public sealed class WindowMotion : Component, ISteps
{
    private float _elapsed;

    public required AlphaGroup Alpha { get; init; }
    public required float Duration { get; init; }
    public float FromScale { get; init; } = 1;
    public float FromAlpha { get; init; } = 1;
    public float ToAlpha { get; init; } = 1;
    public bool StartsByItself { get; init; }
    public bool IsFinished { get; private set; } = true;

    public void Play()
    {
        _elapsed = 0;
        IsFinished = false;
        Show(0);
    }

    /// <summary>Shows the end at once.</summary>
    public void Stop()
    {
        IsFinished = true;
        Show(1);
    }

    public void Step(float seconds)
    {
        if (IsFinished) return;
        _elapsed += seconds;
        if (_elapsed >= Duration) Stop();
        else Show(_elapsed / Duration);
    }

    protected override void OnEnabled()
    {
        if (StartsByItself) Play();
    }

    private void Show(float part)
    {
        Alpha.Alpha = float.Lerp(FromAlpha, ToAlpha, part);
        // Shoots a little over its size and comes back.
        var left = 1 - part;
        var grown = 1 - left * left * (left * 2.7f - 1.7f);
        Alpha.Rect.Scale = new Vector2(float.Lerp(FromScale, 1, grown));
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
