/*
 * Turns two touches, or the mouse wheel and a Control drag, into a scale, an angle and a centre.
 * The base class drives it: CanStart, then UpdateTouchPosition for the start, GetNextState and
 * Report, and in later frames GetNextState, UpdateTouchPosition and Report. Both kinds of input
 * fill the same two positions, but the scale comes from the finger distance for touches and from
 * gathered wheel notches for the mouse.
 */
using System.Numerics;
using Brindlemor.Engine.Input;

namespace Brindlemor.Game.Foundation.Gestures;

/// <summary>
/// Two fingers that move apart, together or round each other. The mouse wheel does the first two about the pointer;
/// a drag with Control held turns round the middle of the window.
/// </summary>
public sealed class TavroPinchGestureRecognizer : TavroGestureRecognizer, IPinchGestureRecognizer
{
    private const float MouseScrollSpeedFactor = 1.04f;

    private readonly GestureTouchPosition[] _touches = new GestureTouchPosition[2];
    private GestureTouchPosition _center;
    private float _initialDistance;
    private float _scale = 1;
    /// <summary>
    /// Reset leaves this alone, so a turn too small for a notch still counts towards the next
    /// gesture.
    /// </summary>
    private float _fractions;
    private int _notches;

    public override GestureTouchPosition CenterPoint => _center;
    public override int TouchCount => _touches.Length;
    public override bool IsContinuous => true;

    /// <summary>
    /// The mouse leaves the initial distance at 0, which selects the wheel's factor. Fingers that
    /// began 100 pixels apart and are now 150 apart give 1.5.
    /// </summary>
    public float Scale => _initialDistance > float.Epsilon ? Vector2.Distance(At(0), At(1)) / _initialDistance : _scale;

    public float Angle
    {
        get
        {
            var now = Degrees(_touches[0].Y - _touches[1].Y, _touches[0].X - _touches[1].X);
            var last = Degrees(_touches[0].LastY - _touches[1].LastY, _touches[0].LastX - _touches[1].LastX);
            // Keeps the step small where the angle jumps between 180 and -180: from -179 to 179,
            // now becomes -181 and the result is -2, not 358.
            if (now > 90 && last < -90) now -= 360;
            if (last > 90 && now < -90) now += 360;
            return now - last;

            static float Degrees(float y, float x) => MathF.Atan2(y, x) * 180 / MathF.PI;
        }
    }

    /// <summary>How many times larger it grows in a second; below 0 where it shrinks.</summary>
    public float Velocity => (Scale > 1 ? Scale : -1 / Scale) / TimeSinceStarted;

    private bool IsDragging => Input.IsHeld(Key.Control) && Input.IsHeld(MouseButton.Left);

    public override GestureTouchPosition GetTouch(int touchId) => _touches[touchId];

    public override void Reset()
    {
        base.Reset();
        _initialDistance = 0;
        _scale = 1;
        _center = default;
        Array.Clear(_touches);
    }

    protected override bool CanStart(GestureInputSourceId source)
    {
        if (source != GestureInputSourceId.Mouse)
        {
            // The fingers need not land together. If one is already down, only the new one is
            // checked against the UI.
            return Input.Touches is [var a, var b] && (a.Phase, b.Phase) switch
            {
                (TouchPhase.Began, TouchPhase.Began) => IsWorldTouch(a.FingerId) && IsWorldTouch(b.FingerId),
                (TouchPhase.Began, TouchPhase.Moved or TouchPhase.Stationary) => IsWorldTouch(a.FingerId),
                (TouchPhase.Moved or TouchPhase.Stationary, TouchPhase.Began) => IsWorldTouch(b.FingerId),
                _ => false,
            };
        }
        // Counted before the test for the UI, so whole notches turned above a button are used up
        // and do not zoom later.
        CountNotches();
        return (IsDragging || _notches != 0) && IsWorldTouch(-1);
    }

    protected override GestureRecognizerStateId GetNextState()
    {
        if (InputSource == GestureInputSourceId.Mouse)
        {
            // In the first frame CanStart has already counted, and a second count would add the
            // same wheel movement again.
            if (State == GestureRecognizerStateId.Started) CountNotches();
            return IsDragging || _notches != 0 ? GestureRecognizerStateId.Started : GestureRecognizerStateId.Ended;
        }
        if (Input.Touches is not [var a, var b]) return GestureRecognizerStateId.Failed;
        if (a.Phase == TouchPhase.Ended || b.Phase == TouchPhase.Ended) return GestureRecognizerStateId.Ended;
        return a.Phase == TouchPhase.Cancelled || b.Phase == TouchPhase.Cancelled ? GestureRecognizerStateId.Cancelled : GestureRecognizerStateId.Started;
    }

    protected override void UpdateTouchPosition(bool initial)
    {
        var byMouse = InputSource == GestureInputSourceId.Mouse;
        if (!byMouse && Input.Touches.Count < 2) return;
        var one = byMouse ? Input.Pointer : Input.Touches[0].Position;
        // The middle of the screen stands in for the second finger, so a pointer moving round it
        // changes Angle.
        var two = byMouse ? Stage.Screen.Size / 2 : Input.Touches[1].Position;
        var center = byMouse && !IsDragging ? one : (one + two) / 2;

        if (initial)
        {
            _initialDistance = byMouse ? 0 : Vector2.Distance(one, two);
            // A notch by itself counts twice, and so does the first one of a turn, however many come with it.
            _scale = byMouse ? MathF.Pow(MouseScrollSpeedFactor, MathF.Sign(_notches)) : 1;
        }
        _touches[0] = Next(one, _touches[0], initial);
        _touches[1] = Next(two, _touches[1], initial);
        _center = Next(center, _center, initial);
    }

    protected override void Report()
    {
        // One notch up starts at 1.04 and leaves here as 1.0816. A frame without notches
        // multiplies by 1, so the closing report keeps the scale.
        if (InputSource == GestureInputSourceId.Mouse) _scale *= MathF.Pow(MouseScrollSpeedFactor, _notches);
        base.Report();
    }

    private static GestureTouchPosition Next(Vector2 now, GestureTouchPosition before, bool initial) =>
        initial ? new(now.X, now.Y, now.X, now.Y) : new(now.X, now.Y, before.X, before.Y);

    private Vector2 At(int touch) => new(_touches[touch].X, _touches[touch].Y);

    // A touch pad turns the wheel in small fractions: they add up to notches, and none is lost.
    private void CountNotches()
    {
        _fractions += Input.Wheel;
        // The small nudge away from zero makes up for rounding: a sum of 0.99995 counts as one
        // notch and leaves -0.00005, while -1.5 gives -1 and leaves -0.5.
        _notches = (int)MathF.Truncate(_fractions + MathF.CopySign(1e-4f, _fractions));
        _fractions -= _notches;
    }
}
