using System.Numerics;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Lets its widget grow or shrink, and overshoot where the curve does.</summary>
public sealed class ScaleUiAnimation : UiAnimation
{
    public float StartScale { get; set; } = 1;
    public float FinishScale { get; set; } = 1;

    public void Initialize(float startScale, float finishScale) => (StartScale, FinishScale) = (startScale, finishScale);

    protected override void UpdateAnimation(float normalizedTime) =>
        Rect.Scale = new Vector2(StartScale + Curve.Evaluate(normalizedTime) * (FinishScale - StartScale));

    protected override void OnCreated()
    {
        if (IsEnabled) UpdateAnimation(0);
    }
}

/// <summary>Turns its widget, the way round that it is told to.</summary>
public sealed class RotateAxisUiAnimation : UiAnimation
{
    /// <summary>In degrees.</summary>
    public float StartRotate { get; set; }

    /// <inheritdoc cref="StartRotate"/>
    public float FinishRotate { get; set; }

    public bool ClockWise { get; set; }

    protected override void UpdateAnimation(float normalizedTime)
    {
        float start = UnitRotationHelper.ClampAngle(StartRotate), finish = UnitRotationHelper.ClampAngle(FinishRotate);
        // From an angle to itself it is a full turn.
        if (ClockWise && start <= finish) start += 360;
        else if (!ClockWise && start >= finish) finish += 360;
        Rect.Turn = start + (finish - start) * Curve.Evaluate(normalizedTime);
    }

    protected override void OnCreated()
    {
        if (IsEnabled) UpdateAnimation(0);
    }
}

/// <summary>Changes the size of its widget.</summary>
public sealed class SizeUiAnimation : UiAnimation
{
    public Vector2 StartSize { get; set; }
    public Vector2 FinishSize { get; set; }

    public void Initialize(Vector2 startSize, Vector2 finishSize) => (StartSize, FinishSize) = (startSize, finishSize);

    protected override void UpdateAnimation(float normalizedTime) => Rect.SizeDelta = Vector2.Lerp(StartSize, FinishSize, Clamped(normalizedTime));
}
