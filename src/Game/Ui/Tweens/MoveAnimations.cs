using System.Numerics;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>Moves its widget in a straight line.</summary>
public sealed class MoveUIAnimation : UiAnimation
{
    /// <summary>Each run goes the other way.</summary>
    public bool Cycle { get; set; }

    public Vector2 StartPosition { get; set; }
    public Vector2 FinishPosition { get; set; }

    /// <summary>Also puts the widget at the start.</summary>
    public void Initialize(Vector2 start, Vector2 finish)
    {
        (StartPosition, FinishPosition) = (start, finish);
        Rect.AnchoredPosition = start;
    }

    public void Initialize(Vector2 finish) => FinishPosition = finish;

    public void Initialize(Vector2 start, Vector2 finish, float duration, bool cycle)
    {
        Initialize(start, finish);
        Duration = duration;
        Cycle = cycle;
    }

    public override void Play()
    {
        if (Cycle) (StartPosition, FinishPosition) = (FinishPosition, StartPosition);
        base.Play();
    }

    protected override void UpdateAnimation(float normalizedTime) =>
        Rect.AnchoredPosition = Vector2.Lerp(StartPosition, FinishPosition, Clamped(normalizedTime));
}

/// <summary>Moves its widget in a bow.</summary>
public sealed class BezierCurveMoveUiAnimation : UiAnimation
{
    private Vector2 _start;
    private Vector2 _control;
    private Vector2 _finish;

    /// <param name="control">What the way bends towards.</param>
    public void Initialize(Vector2 start, Vector2 control, Vector2 finish) => (_start, _control, _finish) = (start, control, finish);

    protected override void UpdateAnimation(float normalizedTime) =>
        Rect.AnchoredPosition = TavroUiHelper.GetPointOnBezierCurve(_start, _control, _finish, Clamped(normalizedTime));
}
