using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameControllers;

/// <summary>
/// Shows one cell from close up. A drag turns the camera about it, a tap on a neighbor flies there, and zooming out leads back to the
/// map.
/// </summary>
public abstract class GameTileControllerBase : GameController
{
    private const float DefaultCameraDistance = 3.4f;
    private const float DefaultPitch = 35, MinimumPitch = 30, MaximumPitch = 75;

    private Vector2 _lastTouch;
    private Routine? _flight;

    /// <summary>The player chose another cell, whichever controller shows it.</summary>
    public static event Action<TileInfo>? SelectTileEvent
    {
        add => ClassClicks.Subscribe<GameTileControllerBase, TileInfo>(value);
        remove => ClassClicks.Unsubscribe<GameTileControllerBase, TileInfo>(value);
    }

    public override GameViewModeId DisplayMode => GameViewModeId.TileView;

    /// <summary>The top of the cell, which stands over the screen's origin.</summary>
    public override Vector3 CameraPivot => Tile is { } tile ? new Vector3(0, tile.Position.Y + tile.LocalBounds.Size.Y, 0) : Vector3.Zero;

    /// <summary>The cell that is shown.</summary>
    public IQuiltarTileView? Tile
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Map.ActiveView = value;
        }
    }

    protected IGameAppTools GameAppTools { get; private set; } = null!;

    /// <summary>The camera is on its way to the cell.</summary>
    protected bool IsFlying { get; private set; }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (Tile, GameAppTools) = args.Need<IQuiltarTileView, IGameAppTools>("IQuiltarView and IGameAppTools are expected as arguments");
        var tap = InputManager.CreateTapRecognizer(1);
        tap.Delegate = OnTap;
        var pan = InputManager.CreatePanRecognizer(1, 1);
        pan.RequireGestureRecognizerToFail(tap);
        pan.Delegate = OnPan;
        InputManager.CreatePinchRecognizer().Delegate = OnPinch;
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        UnitGroupManager.Enabled = false;
        UnitTileManager.Enabled = true;
        ShadowsEnabled = true;
        // A screen that opened during the flight has cut it off.
        if (firstActivate || IsFlying) StartFlight();
        else GameUi.TileView.Enabled = true;
    }

    protected override void OnPop()
    {
        Tile = null;
        GameUi.Compass.Hide();
        base.OnPop();
    }

    private void StartFlight()
    {
        _flight?.Stop();
        IsFlying = true;
        // The dock comes up once, with all its buttons. Those of the last cell would still act on that one.
        GameUi.TileView.Enabled = GameUi.SubtileView.Visible = false;
        _flight = StartRoutine(Fly());
    }

    /// <summary>Puts map and camera where the cell stands over the origin, which nobody sees, and flies to it.</summary>
    private IEnumerator Fly()
    {
        InputManager.Enabled = false;
        try
        {
            // The scene itself may stand anywhere in the world.
            var shift = (Tile!.WorldPosition - MainCamera!.Host.WorldPosition + CameraPosition) with { Y = 0 };
            CameraPosition -= shift;
            Map.Offset -= new Vector2(shift.X, shift.Z);
            var rotation = Turn.Euler(DefaultPitch, Turn.YawOf(CameraRotation), 0);
            yield return FlyTo(PositionAt(DefaultCameraDistance, rotation), rotation);
            IsFlying = false;
            if (IsActive) GameUi.TileView.Enabled = true;
        }
        finally
        {
            if (IsActive) InputManager.Enabled = true;
        }
    }

    private void OnTap(IGestureRecognizer recognizer)
    {
        // It comes after the flight, and meets the next neighbor.
        if (recognizer is ITapGestureRecognizer { IsSecond: true }) return;
        var place = At(recognizer.TouchInfo.CenterPoint);
        if (GameUi.Compass.Covers(place)) return;
        if (FindTile(MainCamera!.ScreenRay(place)) is not { Model: { } tile } tileView || tileView == Tile || !CanSwitchToTile(tile)) return;
        Tile = tileView;
        ClassClicks.Raise<GameTileControllerBase, TileInfo>(tile);
        StartFlight();
    }

    private void OnPan(IGestureRecognizer recognizer)
    {
        var gesture = recognizer.TouchInfo;
        var touch = At(gesture.CenterPoint);
        if (gesture.Phase == GesturePhaseId.Began)
        {
            GameUi.Compass.Show();
        }
        else if (touch != _lastTouch)
        {
            Orbit((touch - _lastTouch) / Stage.Screen.Size);
        }
        _lastTouch = touch;
        if (gesture.Phase == GesturePhaseId.Ended) GameUi.Compass.Hide();
    }

    /// <summary>A way across the whole window is a full turn, one from its foot to its top a quarter.</summary>
    private void Orbit(Vector2 way)
    {
        var ahead = Vector3.Transform(Vector3.UnitZ, CameraRotation);
        var pitch = MathF.Asin(Math.Clamp(-ahead.Y, -1, 1)) * 180 / MathF.PI;
        var yaw = Turn.YawOf(CameraRotation) + 360 * way.X;
        CameraRotation = Turn.Euler(ClampAngle(pitch - 90 * way.Y, MinimumPitch, MaximumPitch), yaw, 0);
        CameraPosition = PositionAt(DefaultCameraDistance, CameraRotation);
        GameUi.UpdateFrames();
    }

    private void OnPinch(IGestureRecognizer recognizer)
    {
        if (recognizer is IPinchGestureRecognizer { Scale: < 1 } && recognizer.TouchInfo.Phase != GesturePhaseId.Began) Exit();
    }

    private static Vector2 At(GestureTouchPosition touch) => new(touch.X, touch.Y);
}
