using System.Numerics;
using Brindlemor.Engine.Input;

namespace Brindlemor.Game.Foundation.Gestures;

/// <summary>A gesture of one finger, or of the left mouse button.</summary>
public abstract class TavroSingleTouchGestureRecognizer : TavroGestureRecognizer
{
    private GestureTouchPosition _touch;

    public override GestureTouchPosition CenterPoint => _touch;
    public override int TouchCount => 1;

    protected Vector2 StartPosition { get; private set; }

    protected Vector2 Position =>
        InputSource == GestureInputSourceId.Mouse ? Input.Pointer : Input.Touches.Count > 0 ? Input.Touches[0].Position : new(_touch.X, _touch.Y);

    public override GestureTouchPosition GetTouch(int touchId) => touchId == 0 ? _touch : throw new ArgumentOutOfRangeException(nameof(touchId));

    public override void Reset()
    {
        base.Reset();
        _touch = default;
    }

    protected override void UpdateTouchPosition(bool initial)
    {
        var now = Position;
        if (initial) StartPosition = now;
        _touch = initial ? new(now.X, now.Y, now.X, now.Y) : new(now.X, now.Y, _touch.X, _touch.Y);
    }

    protected bool TouchBegan => Input.Touches is [{ Phase: TouchPhase.Began } touch] && IsWorldTouch(touch.FingerId);

    /// <summary>What the one finger makes of the gesture; another finger ends it.</summary>
    protected GestureRecognizerStateId TouchState => Input.Touches is not [var touch] ? GestureRecognizerStateId.Failed : touch.Phase switch
    {
        TouchPhase.Ended => GestureRecognizerStateId.Ended,
        TouchPhase.Cancelled => GestureRecognizerStateId.Cancelled,
        _ => GestureRecognizerStateId.Started,
    };

    protected GestureRecognizerStateId MouseState =>
        Input.WentUp(MouseButton.Left) ? GestureRecognizerStateId.Ended
        : Input.IsHeld(MouseButton.Left) ? GestureRecognizerStateId.Started
        : GestureRecognizerStateId.Failed;
}

/// <summary>A short touch that stays where it is, or a click in passing. It is reported once, when it ends.</summary>
public sealed class TavroSingleTapGestureRecognizer : TavroSingleTouchGestureRecognizer, ITapGestureRecognizer
{
    private const float MaximumTouchDuration = 0.5f;
    private const float MaximumTouchOffset = 5;

    private Vector2 _lastPlace;
    private double _lastTap = double.MinValue;

    public bool IsSecond { get; set; }

    protected override bool CanStart(GestureInputSourceId source) =>
        source == GestureInputSourceId.Mouse ? Input.WentDown(MouseButton.Left) && IsWorldTouch(-1) : TouchBegan;

    protected override GestureRecognizerStateId GetNextState()
    {
        var moved = Vector2.Abs(Position - StartPosition);
        var most = InputSource == GestureInputSourceId.Mouse ? Stage.Ui.DragDistance : MaximumTouchOffset;
        // Where a frame takes longer than that, nobody can let go any sooner.
        if (TimeSinceStarted > MathF.Max(MaximumTouchDuration, Stage.Time.Delta) || moved.X > most || moved.Y > most)
            return GestureRecognizerStateId.Failed;
        return InputSource == GestureInputSourceId.Mouse ? MouseState : TouchState;
    }

    /// <summary>It is meant for what was there when it began, and not for what the hand has come to since.</summary>
    protected override void UpdateTouchPosition(bool initial)
    {
        if (initial) base.UpdateTouchPosition(initial);
    }

    protected override void Report()
    {
        var byMouse = InputSource == GestureInputSourceId.Mouse;
        if (Phase == GesturePhaseId.Began) IsSecond = byMouse && Stage.Ui.IsDoubleClick(_lastPlace, _lastTap);
        if (Phase != GesturePhaseId.Ended || byMouse && Stage.Ui.OnlyDrags) return;
        base.Report();
        // Whoever goes on clicking is heard again: what is passed over begins no new double click.
        if (!IsSecond) (_lastPlace, _lastTap) = (Position, Stage.Time.Now);
    }
}

/// <summary>A finger that drags. Each report tells how far it went since the one before.</summary>
public sealed class TavroOneFingerPanGestureRecognizer : TavroSingleTouchGestureRecognizer, IPanGestureRecognizer
{
    public override bool IsContinuous => true;

    protected override bool CanStart(GestureInputSourceId source)
    {
        if (source != GestureInputSourceId.Mouse) return TouchBegan;
        return (Input.WentDown(MouseButton.Left) && !Input.IsHeld(MouseButton.Right) && IsWorldTouch(-1))
            || (Input.WentUp(MouseButton.Right) && Input.IsHeld(MouseButton.Left));
    }

    protected override GestureRecognizerStateId GetNextState() => InputSource == GestureInputSourceId.Mouse ? MouseState : TouchState;
}
