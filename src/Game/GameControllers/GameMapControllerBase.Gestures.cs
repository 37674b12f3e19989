using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameControllers;

public abstract partial class GameMapControllerBase
{
    /// <summary>In pixels: until a finger has gone this far, two fingers neither turn nor zoom.</summary>
    private const float ScaleRotateThreshold = 10;

    /// <summary>In degrees between two reports: more than this is a turn.</summary>
    private const float RotationThreshold = 1.24f;

    /// <summary>The least step that moves the map.</summary>
    private const float LeastStep = 0.001f;

    private ITapGestureRecognizer _tapRecognizer = null!;
    private IPinchGestureRecognizer _pinchRecognizer = null!;

    /// <summary>What lies under the finger; none when the next report only has to find out.</summary>
    private Vector3? _panPosition;
    private float _pinchCameraDistance;
    private bool _isRotating;
    private bool _isScaling;
    private Vector2 _firstTouchStart;
    private Vector2 _secondTouchStart;

    /// <summary>The tap that is told of is the second half of a double click.</summary>
    protected bool IsSecondTap
    {
        get => _tapRecognizer.IsSecond;
        set => _tapRecognizer.IsSecond = value;
    }

    /// <summary>Where it was meant; the hand may have gone on.</summary>
    protected Vector2 TapPlace => At(_tapRecognizer.TouchInfo.CenterPoint);

    private void CreateRecognizers()
    {
        _tapRecognizer = InputManager.CreateTapRecognizer(1);
        _tapRecognizer.Delegate = OnTap;
        var pan = InputManager.CreatePanRecognizer(1, 1);
        pan.RequireGestureRecognizerToFail(_tapRecognizer);
        pan.Delegate = OnPan;
        _pinchRecognizer = InputManager.CreatePinchRecognizer();
        _pinchRecognizer.Delegate = OnPinch;
    }

    /// <summary>What stands on a cell is hit before the cell.</summary>
    private void OnTap(IGestureRecognizer recognizer)
    {
        if (GameUi.Compass.Covers(TapPlace)) return;
        var ray = MainCamera!.ScreenRay(TapPlace);
        if (MapObjectsManager.Raycast(ray, out var mapObject)) OnMapObjectTap(mapObject);
        else if (UnitGroupManager.FindMarching(ray) is { } group) OnMarchingGroupTap(group);
        else if (FindTile(ray) is { } tileView) OnTileTap(tileView);
    }

    private void OnPan(IGestureRecognizer recognizer)
    {
        // A drag that turns the map with Control held is a pan as well.
        if (!_isMovementLocked && !_isRotating) Scroll(recognizer.TouchInfo);
    }

    private void OnPinch(IGestureRecognizer recognizer)
    {
        if (_isMovementLocked) return;
        if (GameSettings.MapViewRotationEnabled) TurnOrZoom(recognizer.TouchInfo);
        else if (recognizer.TouchInfo.Phase == GesturePhaseId.Began) BeginPinch(recognizer.TouchInfo);
        else Zoom(recognizer.TouchInfo);
    }

    /// <summary>Keeps the land under the finger.</summary>
    private void Scroll(IGestureInfo gesture)
    {
        if (!FindGround(At(gesture.CenterPoint), out var point)) return;
        if (gesture.Phase != GesturePhaseId.Began && _panPosition is { } last) MoveMap(point - last);
        _panPosition = point;
    }

    /// <summary>The ground lies a little higher than the map's own level, which would be felt after a long drag.</summary>
    private bool FindGround(Vector2 pixel, out Vector3 point) =>
        MainCamera!.ScreenRay(pixel).MeetsHeight(Map.MapPlane + TavroTileHelpers.BasementHeight, out point);

    private void MoveMap(Vector3 step)
    {
        if (MathF.Abs(step.X) < LeastStep && MathF.Abs(step.Z) < LeastStep) return;
        Map.Offset += new Vector2(step.X, step.Z);
        UpdateMapView();
    }

    private void BeginPinch(IGestureInfo gesture)
    {
        _pinchCameraDistance = _glide.Target ?? CameraDistance;
        // The mouse may be dragging the land at the same time.
        if (gesture.InputSource != GestureInputSourceId.Mouse) Scroll(gesture);
    }

    private void Zoom(IGestureInfo gesture)
    {
        var distance = _pinchCameraDistance / _pinchRecognizer.Scale;
        if (distance <= MinimumCameraDistance && _pinchRecognizer.Scale > 1)
        {
            // Nearer than this one sees a single cell.
            if (FindTile(MainCamera!.ScreenRay(At(gesture.CenterPoint))) is not { } tileView) return;
            _pinchRecognizer.Reset();
            OnTileZoom(tileView);
            return;
        }
        if (gesture.InputSource == GestureInputSourceId.Mouse) GlideTo(distance, At(gesture.CenterPoint));
        else if (SetCameraDistance(distance)) Scroll(gesture);
    }

    private void TurnOrZoom(IGestureInfo gesture)
    {
        Vector2 first = At(gesture.GetTouch(0)), second = At(gesture.GetTouch(1));
        var byMouse = gesture.InputSource == GestureInputSourceId.Mouse;
        if (gesture.Phase == GesturePhaseId.Began)
        {
            _isRotating = _isScaling = false;
            (_firstTouchStart, _secondTouchStart) = (first, second);
            BeginPinch(gesture);
            return;
        }

        var wasRotating = _isRotating;
        // With the mouse the wheel zooms, and a drag with Control held turns.
        if (byMouse)
            (_isRotating, _isScaling) = Stage.Input.Wheel == 0 && (_isRotating || gesture.Phase == GesturePhaseId.Updated) ? (true, false) : (false, true);
        else if (!_isRotating && !_isScaling && (HasMoved(first, _firstTouchStart) || HasMoved(second, _secondTouchStart)))
        {
            _isRotating = MathF.Abs(_pinchRecognizer.Angle) > RotationThreshold;
            _isScaling = !_isRotating;
        }

        // The land under the pointer isn't in the middle of the turn.
        if (byMouse && _isRotating != wasRotating) _panPosition = null;
        if (_isScaling) Zoom(gesture);
        else if (_isRotating && !(byMouse && gesture.Phase == GesturePhaseId.Ended)) TurnView(gesture);
        if (gesture.Phase != GesturePhaseId.Ended) return;
        GameUi.Compass.Hide();
        // The pointer is not where the middle of the turn was.
        if (_isRotating) _panPosition = null;
        _isRotating = _isScaling = false;
    }

    /// <summary>Turns the camera round what lies in the middle of the window.</summary>
    private void TurnView(IGestureInfo gesture)
    {
        GameUi.Compass.Show();
        var eye = MainCamera!.Host;
        var center = GetMapPlaneProjection(Stage.Screen.Width / 2f, Stage.Screen.Height / 2f, out var point) ? point : Vector3.Zero;
        var turn = Turn.Yaw(_pinchRecognizer.Angle);
        eye.WorldPosition = center + Vector3.Transform(eye.WorldPosition - center, turn);
        eye.WorldRotation = Quaternion.Normalize(turn * eye.WorldRotation);
        GameUi.Compass.SetRotation(-Turn.YawOf(eye.Rotation));
        UpdateMapView();
        Scroll(gesture);
    }

    private static bool HasMoved(Vector2 touch, Vector2 start) => Vector2.Distance(touch, start) >= ScaleRotateThreshold;

    private static Vector2 At(GestureTouchPosition touch) => new(touch.X, touch.Y);
}
