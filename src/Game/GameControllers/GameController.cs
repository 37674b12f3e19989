using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.GameControllers;

/// <summary>
/// Steers a map screen's camera, and tells the server which cells are seen. The land is scrolled by moving the map itself: the camera
/// stays near one point and looks at it.
/// </summary>
public abstract class GameController : QuiltarSubstate
{
    public const float DefaultMapMovementAnimationTime = 0.5f;
    public const float MinimumCameraDistance = 7;
    public const float MaximumCameraDistance = 8.75f;

    private const float MinimumAnimationTime = 0.2f;

    /// <summary>What is nearer than this to its target is there already.</summary>
    private const float Epsilon = 0.1f;

    private IQuiltarMapView? _map;
    private Light? _mainLightSource;
    private GameMapBehaviour? _air;
    private int _lastScroll;

    public Vector3 CameraPosition
    {
        get => Eye.Position;
        set
        {
            Eye.Position = value;
            // How much the camera sees depends on its height: whoever asks next what is under a pixel must know.
            _air?.FollowCamera();
        }
    }

    public Quaternion CameraRotation
    {
        get => Eye.Rotation;
        set
        {
            Eye.Rotation = value;
            // The compass is still seen while the camera flies back from a close-up, and turns to the north.
            GameUi.Compass.SetRotation(-Turn.YawOf(value));
        }
    }

    /// <summary>What the camera looks at, as seen from the screen's own origin.</summary>
    public virtual Vector3 CameraPivot => Vector3.Zero;

    public float CameraDistance
    {
        get => Vector3.Distance(CameraPosition, CameraPivot);
        set => SetCameraDistance(value);
    }

    /// <summary>Whether the sun of this screen throws shadows.</summary>
    public bool ShadowsEnabled
    {
        get => _mainLightSource is { CastsShadows: true };
        set => _mainLightSource?.CastsShadows = value;
    }

    /// <summary>How the map is drawn while this controller is on top.</summary>
    public abstract GameViewModeId DisplayMode { get; }

    protected GameInfo GameInfo { get; private set; } = null!;
    protected IGameCommands GameCommands { get; private set; } = null!;
    protected IGameUi GameUi { get; private set; } = null!;
    protected IQuiltarMapView Map => _map ?? throw new InvalidOperationException($"{GetType().Name} has no map");
    protected IUnitMapViewManager UnitGroupManager { get; private set; } = null!;
    protected IUnitTileViewManager UnitTileManager { get; private set; } = null!;
    protected IQuiltarMapObjectManager MapObjectsManager { get; private set; } = null!;

    private SceneObject Eye => MainCamera!.Host;

    /// <summary>The angle, a full turn back when it is beyond one, and then within the limits.</summary>
    public static float ClampAngle(float angle, float min, float max)
    {
        if (angle < -360) angle += 360;
        if (angle > 360) angle -= 360;
        return MathF.Max(min, MathF.Min(max, angle));
    }

    /// <summary>Moves the camera towards its pivot or away from it. False: it stands at an end of its way already.</summary>
    public bool SetCameraDistance(float newDistance)
    {
        var distance = Math.Clamp(newDistance, MinimumCameraDistance, MaximumCameraDistance);
        var canMove = newDistance is > MinimumCameraDistance and < MaximumCameraDistance || MathF.Abs(newDistance - distance) > Epsilon;
        CameraPosition = CameraPivot - Vector3.Normalize(CameraPivot - CameraPosition) * distance;
        GameUi.UpdateFrames();
        return canMove;
    }

    /// <summary>Shows the cells that the camera sees now.</summary>
    public void UpdateMapView()
    {
        Map.UpdateView(MainCamera!, releaseInvisibleTiles: true);
        GameUi.UpdateFrames();
    }

    public Routine SetMapOffsetAnimated(Vector2 offset, float animationTime) => StartRoutine(ScrollTo(offset, animationTime));

    public Routine SetCameraTransformAnimated(Vector3 position, Quaternion rotation) => StartRoutine(FlyTo(position, rotation));

    /// <summary>To where the camera looks at the pivot from this distance.</summary>
    public Routine SetCameraTransformAnimated(float distance, Quaternion rotation) => SetCameraTransformAnimated(PositionAt(distance, rotation), rotation);

    /// <summary>The point of the map under a pixel of the window; false when there is only sky.</summary>
    public bool GetMapPlaneProjection(float x, float y, out Vector3 mapPoint)
    {
        if (MainCamera!.ScreenRay(new Vector2(x, y)).MeetsHeight(Map.MapPlane, out mapPoint)) return true;
        mapPoint = Vector3.Zero;
        return false;
    }

    /// <summary>Whether the middle of this cell is in the window. The map keeps more cells ready than that.</summary>
    public bool Sees(TileInfo tile) => FindInWindow(tile.Position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <inheritdoc cref="IMapNavigationTools.FindInWindow"/>
    public Vector2? FindInWindow(TileId tileId)
    {
        var place = Map.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(GameInfo.Map, tileId));
        return MainCamera!.WorldToViewport(place) is { Z: > 0 } seen ? new Vector2(seen.X, seen.Y) : null;
    }

    /// <summary>Whether the player may look at this cell more closely.</summary>
    public bool CanSwitchToTile(TileInfo tile) =>
        GameInfo.Player.State == UserStateId.WorldDefault && tile.Type is not (TileTypeId.Undefined or TileTypeId.Unreachable or TileTypeId.Water);

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _map = RequireDependency<IQuiltarMapView>();
        _map.Changed += OnMapChanged;
        UnitGroupManager = RequireDependency<IUnitMapViewManager>();
        UnitTileManager = RequireDependency<IUnitTileViewManager>();
        MapObjectsManager = RequireDependency<IQuiltarMapObjectManager>();
        GameCommands = RequireDependency<IGameCommands>();
        GameInfo = GameInfo.Instance ?? throw new InvalidOperationException($"{GetType().Name} needs a world");
        GameUi = RequireDependency<IGameUi>();
        _mainLightSource = ContentManager.GetComponentRecursive<Light>(includeInactive: false);
        _air = ContentManager.GetComponent<GameMapBehaviour>();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        Map.DisplayMode = DisplayMode;
        // A window that opened while the view was turned has cut that off, and nobody tells of its end.
        GameUi.Compass.Hide();
    }

    protected override void OnPop()
    {
        StopAllRoutines();
        _map?.Changed -= OnMapChanged;
        _map = null;
        _mainLightSource = null;
        base.OnPop();
    }

    /// <summary>Whoever points at a house means its cell, and not the land that it hides.</summary>
    protected IQuiltarTileView? FindTile(Ray ray)
    {
        if (!Map.Raycast(ray, out var ground)) return null;
        // Armies, boards that count them and the end of a way are drawn over the houses before them.
        if (Painted.Pick(Stage, ray, Layer.Unit) is { } mark && (mark.GetInParents<GameView>() != null || IsGoal(ground.Model!))) return ground;
        return Painted.Pick(Stage, ray, Layer.Subtile)?.GetInParents<IQuiltarTileView>() ?? ground;
    }

    /// <summary>A way that is shown there waits for a second click, however soon it comes.</summary>
    protected bool IsGoal(TileInfo tile) => UnitGroupManager.RouteView is { Enabled: true, IsPreview: true, Model: { } way } && way.EndTile == tile.Position;

    protected Vector3 PositionAt(float distance, Quaternion rotation) => CameraPivot - Vector3.Transform(Vector3.UnitZ, rotation) * distance;

    /// <summary>Slides the map, slower and slower, until the target is reached, or somebody wants to see another place.</summary>
    private IEnumerator ScrollTo(Vector2 target, float animationTime)
    {
        var scroll = ++_lastScroll;
        var start = Map.Offset;
        var distance = Vector2.Distance(start, target);
        if (distance > Epsilon)
        {
            var duration = float.Lerp(MinimumAnimationTime, animationTime, Math.Clamp(distance / 10, 0, 1));
            var lastUpdate = start;
            for (var time = 0f; time < duration; time += Stage.Time.Delta)
            {
                var offset = Vector2.Lerp(start, target, EaseOut(time / duration));
                Map.Offset = offset;
                // The map shows a cell more on each side than is seen, so it can wait until it has moved nearly as far.
                if (Vector2.Distance(lastUpdate, offset) >= 1)
                {
                    Map.UpdateView(MainCamera!, releaseInvisibleTiles: true);
                    lastUpdate = offset;
                }
                GameUi.UpdateFrames();
                yield return null;
                if (scroll != _lastScroll) yield break;
            }
        }
        Map.Offset = target;
        Map.UpdateView(MainCamera!, releaseInvisibleTiles: true);
    }

    /// <summary>Flies the camera to another place. The cells that it will see there are built before it sets out.</summary>
    protected IEnumerator FlyTo(Vector3 position, Quaternion rotation)
    {
        var (startPosition, startRotation) = (CameraPosition, CameraRotation);
        var distance = Vector3.Distance(startPosition, position);
        var angle = AngleBetween(startRotation, rotation);
        (CameraPosition, CameraRotation) = (position, rotation);
        if (distance > Epsilon || angle > 1)
        {
            Map.UpdateView(MainCamera!, releaseInvisibleTiles: false);
            var duration = MathF.Max(
                float.Lerp(MinimumAnimationTime, DefaultMapMovementAnimationTime, Math.Clamp(distance / 5, 0, 1)),
                float.Lerp(MinimumAnimationTime, DefaultMapMovementAnimationTime, Math.Clamp(angle / 180, 0, 1)));
            for (var time = 0f; time < duration; time += Stage.Time.Delta)
            {
                var part = EaseOut(time / duration);
                CameraPosition = Vector3.Lerp(startPosition, position, part);
                CameraRotation = Quaternion.Slerp(startRotation, rotation, part);
                GameUi.UpdateFrames();
                yield return null;
            }
            (CameraPosition, CameraRotation) = (position, rotation);
        }
        Map.UpdateView(MainCamera!, releaseInvisibleTiles: true);
    }

    private static float EaseOut(float part) => MathF.Sin(part * MathF.PI / 2);

    private static float AngleBetween(Quaternion from, Quaternion to) => 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(from, to)))) * 180 / MathF.PI;

    private void OnMapChanged(object? sender, EventArgs args)
    {
        if (sender is not ITileMapView map) return;
        GameCommands.SetViewRect(map.VisibleTileRect);
        GameUi.UpdateFrames();
    }
}
