using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameControllers;

/// <summary>
/// Turns what the player does with mouse or fingers on the whole map into taps on cells and on what stands there, and into moves of the
/// view: the land stays under the finger that drags it, and under the place that is zoomed.
/// </summary>
public abstract partial class GameMapControllerBase : GameController, ISteps
{
    private const float DefaultCameraDistance = 8;
    private const float DefaultPitch = 30;

    private static readonly Quaternion DefaultCameraRotation = Turn.Euler(DefaultPitch, 0, 0);

    private float _lastCameraDistance = DefaultCameraDistance;
    private bool _isMovementLocked;

    public override GameViewModeId DisplayMode => GameViewModeId.MapView;

    public virtual IQuiltarMapView View => Map;

    protected IGameAppTools GameAppTools { get; private set; } = null!;
    protected IGameSettings GameSettings { get; private set; } = null!;

    /// <summary>Lets the view rest. Taps still work.</summary>
    public void LockMovement()
    {
        _isMovementLocked = true;
        _glide.Target = null;
        _panPosition = null;
        if (_isRotating) GameUi.Compass.Hide();
        _isRotating = false;
    }

    public void UnlockMovement() => _isMovementLocked = false;

    /// <summary>Scrolls the map until the camera looks at the cell.</summary>
    public Routine FocusOnTile(TileId tileId, float animationTime)
    {
        GameInfo.Map.CalcTilePosition(tileId, out var x, out var y);
        return SetMapOffsetAnimated(new Vector2(-x, -y), animationTime);
    }

    public void SetDefaultCameraPosition() =>
        (CameraPosition, CameraRotation) = (PositionAt(DefaultCameraDistance, DefaultCameraRotation), DefaultCameraRotation);

    /// <summary>Flies back to where the camera was before something else used it.</summary>
    public IEnumerator ResetAnimated()
    {
        var rotation = GameSettings.MapViewRotationEnabled ? Turn.Euler(DefaultPitch, Turn.YawOf(CameraRotation), 0) : DefaultCameraRotation;
        InputManager.Enabled = false;
        try
        {
            yield return FlyTo(PositionAt(_lastCameraDistance, rotation), rotation);
        }
        finally
        {
            if (IsActive) InputManager.Enabled = true;
        }
    }

    public virtual void Step(float seconds) => Glide(seconds);

    protected virtual void OnTileTap(IQuiltarTileView tileView)
    {
    }

    /// <summary>An army was hit that is between two cells: the one below it has nothing to do with it.</summary>
    protected virtual void OnMarchingGroupTap(UnitGroup group)
    {
    }

    /// <summary>The player goes on zooming when the map is as near as it gets.</summary>
    protected virtual void OnTileZoom(IQuiltarTileView tileView)
    {
    }

    protected virtual void OnMapObjectTap(IMapObject mapObject)
    {
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        GameSettings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (args is [PushParams pushParams])
        {
            GameAppTools = pushParams.GameAppTools;
            if (pushParams.ResetCameraPosition) SetDefaultCameraPosition();
        }
        CreateRecognizers();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Seen from so far away, models bring their own.
        ShadowsEnabled = false;
        if (firstActivate) UpdateMapView();
        else StartRoutine(ResetAnimated());
    }

    protected override void OnDeactivate()
    {
        _lastCameraDistance = Math.Clamp(_glide.Target ?? CameraDistance, MinimumCameraDistance, MaximumCameraDistance);
        _glide.Target = null;
        // A turn that is cut off has no end, and as long as one lasts, drags don't move the land.
        _isRotating = false;
        base.OnDeactivate();
    }

    public record PushParams
    {
        public bool ResetCameraPosition { get; init; }
        public required IGameAppTools GameAppTools { get; init; }
    }
}
