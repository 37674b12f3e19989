using System.Numerics;

namespace Brindlemor.Game.Screens.Map;

// The land stays under the finger that drags it, and under the place that is zoomed.
public partial class WorldMapState
{
    private const float MinimumCameraDistance = 5;
    private const float MaximumCameraDistance = 20;

    private IPinchGestureRecognizer _pinchRecognizer = null!;
    private float _pinchCameraDistance;
    private Vector3? _panPosition;

    private void CreateRecognizers()
    {
        var tap = InputManager.CreateTapRecognizer(1);
        tap.Delegate = recognizer => SelectTile(FindTile(At(recognizer.TouchInfo)));
        var pan = InputManager.CreatePanRecognizer(1, 1);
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
        if (!MainCamera!.ScreenRay(At(gesture)).MeetsHeight(Map.MapPlane + TavroTileHelpers.RootHeight, out var point)) return;
        if (gesture.Phase != GesturePhaseId.Began && _panPosition is { } last)
        {
            Map.Offset += new Vector2(point.X - last.X, point.Z - last.Z);
            UpdateMap();
        }
        _panPosition = point;
    }

    private void Pinch(IGestureInfo gesture)
    {
        if (gesture.Phase == GesturePhaseId.Began)
        {
            _pinchCameraDistance = MainCamera!.OrthographicSize;
            Pan(gesture);
        }
        else if (!IsCameraMoving && gesture.Phase is GesturePhaseId.Updated or GesturePhaseId.Ended)
        {
            MainCamera!.OrthographicSize = Math.Clamp(_pinchCameraDistance / _pinchRecognizer.Scale, MinimumCameraDistance, MaximumCameraDistance);
            UpdateMap();
            Pan(gesture);
        }
    }

    private static Vector2 At(IGestureInfo gesture) => new(gesture.CenterPoint.X, gesture.CenterPoint.Y);
}
