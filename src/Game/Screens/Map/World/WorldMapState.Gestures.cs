/*
 * Turns taps, drags, pinches and the mouse wheel into selection, movement and zoom of the world
 * map. Drags and pinches compare points on the ground and shift Map.Offset by the difference,
 * while the camera itself stays in place. The wheel only sets a target, which Zoom approaches at
 * each step. While a flight of the camera runs, the gestures leave the offset to it.
 */
using System.Numerics;

namespace Brindlemor.Game.Screens.Map;

// The land stays under the finger that drags it, and under the place that is zoomed.
public partial class WorldMapState
{
    private const float MinimumCameraDistance = 5;
    private const float MaximumCameraDistance = 20;

    private IPinchGestureRecognizer _pinchRecognizer = null!;
    private float _pinchCameraDistance;
    /// <summary>
    /// The ground under the finger at the last event; null when there is no point to measure from.
    /// </summary>
    private Vector3? _panPosition;
    private readonly Glide _glide = new();
    private Vector2 _glideCenter;

    private void CreateRecognizers()
    {
        var tap = InputManager.CreateTapRecognizer(1);
        tap.Delegate = recognizer => SelectTile(FindTile(At(recognizer.TouchInfo)));
        var pan = InputManager.CreatePanRecognizer(1, 1);
        // A touch that turns out to be a tap selects a cell and does not drag the map as well.
        pan.RequireGestureRecognizerToFail(tap);
        pan.Delegate = recognizer => Pan(recognizer.TouchInfo);
        _pinchRecognizer = InputManager.CreatePinchRecognizer();
        _pinchRecognizer.Delegate = recognizer => Pinch(recognizer.TouchInfo);
    }

    private void Pan(IGestureInfo gesture)
    {
        if (IsCameraMoving)
        {
            // The land moves on without the finger.
            _panPosition = null;
            return;
        }
        if (!FindGround(At(gesture), out var point)) return;
        // From (2, 0, 3) to (2.5, 0, 3) the land goes 0.5 along X and stays under the finger. The
        // first event has nothing to compare with and only stores its point.
        if (gesture.Phase != GesturePhaseId.Began && _panPosition is { } last) MoveMap(point - last);
        _panPosition = point;
    }

    private bool FindGround(Vector2 pixel, out Vector3 point) =>
        MainCamera!.ScreenRay(pixel).MeetsHeight(Map.MapPlane + TavroTileHelpers.RootHeight, out point);

    /// <summary>
    /// The offset is flat: its Y is the Z of the world.
    /// </summary>
    private void MoveMap(Vector3 step)
    {
        Map.Offset += new Vector2(step.X, step.Z);
        UpdateMap();
    }

    private void Pinch(IGestureInfo gesture)
    {
        if (gesture.Phase == GesturePhaseId.Began)
        {
            // Starts from the target that is still being approached, so quick turns of the wheel
            // add up.
            _pinchCameraDistance = _glide.Target ?? MainCamera!.OrthographicSize;
            Pan(gesture);
        }
        else if (!IsCameraMoving && gesture.Phase is GesturePhaseId.Updated or GesturePhaseId.Ended)
        {
            // Fingers spread to twice their distance take 10 to 5; a scale of 0.25 would give 40
            // and is held at 20.
            var distance = Math.Clamp(_pinchCameraDistance / _pinchRecognizer.Scale, MinimumCameraDistance, MaximumCameraDistance);
            if (gesture.InputSource == GestureInputSourceId.Mouse)
            {
                (_glide.Target, _glideCenter) = (distance, At(gesture));
                return;
            }
            MainCamera!.OrthographicSize = distance;
            UpdateMap();
            // The new size has shifted the ground under the fingers; Pan moves it back there and
            // follows their centre too.
            Pan(gesture);
        }
    }

    /// <summary>Takes the map a little nearer to where the wheel has sent it; the place under the pointer stays there.</summary>
    private void Zoom(float seconds)
    {
        if (_glide.Target == null || !IsActive) return;
        var isOnMap = FindGround(_glideCenter, out var before);
        MainCamera!.OrthographicSize = _glide.Advance(MainCamera.OrthographicSize, seconds);
        UpdateMap();
        // The land that was under the pointer is now elsewhere, and moves to the point that is
        // there after the zoom. During a flight this is left out, since the flight sets the
        // offset.
        if (isOnMap && !IsCameraMoving && FindGround(_glideCenter, out var after)) MoveMap(after - before);
    }

    private static Vector2 At(IGestureInfo gesture) => new(gesture.CenterPoint.X, gesture.CenterPoint.Y);
}
