/*
 * Shows the whole world, fetches its cells as they come into view, and lets the player fly to a
 * cell or select one. OnPush takes the MapAttributes of the realm map, and OnPop writes the last
 * place and selection back into them. The UI must be created before the map view, which needs it,
 * and the map view before the units. Every change of the offset or of the camera's size goes
 * through UpdateMap; when the map reports a change, OnMapChanged asks for the blocks that are
 * still missing. Flight and selection are routines, and a new one of a kind stops the one before.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The whole world from above: the player looks around, reads what lies where, and goes back to the realm map at the place he chose.</summary>
public partial class WorldMapState : MapBaseState, ITileSearchMap, ISteps
{
    /// <summary>Cells are fetched in squares of so many.</summary>
    private const int BlockSize = 10;

    /// <summary>
    /// The blocks already asked for in this state, so that looking at a place again does not fetch
    /// it again.
    /// </summary>
    private readonly HashSet<TileIdRect> _rects = [];
    private WorldUiBehaviour? _uiBehaviour;
    private WorldMapUi? _gameUi;
    private IQuiltarWorldMapView? _worldMapView;
    private Routine? _cameraAnimation;
    private Routine? _selection;

    TileIdRect ITileSearchMap.MaxRect => GameInfo.Map.MaxRect;

    /// <summary>
    /// Only to be used once CreateMapViewModule has run; Select and FlyTo, which may start earlier,
    /// test the field itself.
    /// </summary>
    private IQuiltarWorldMapView Map => _worldMapView!;
    private bool IsCameraMoving => _cameraAnimation is { IsDone: false, IsStopped: false };

    public override IReadOnlyList<string> GetSceneNames() => [.. base.GetSceneNames(), "WorldUi", "SharedUi", "SearchTileWindow"];

    public void Step(float seconds) => Zoom(seconds);

    public override Routine MoveCameraOnTile(TileId tileId, float animationTime)
    {
        // Two flights at once would both write the offset.
        StopCameraAnimation();
        return _cameraAnimation = StartRoutine(FlyTo(tileId));
    }

    /// <summary>
    /// Without a group the player's capital is shown. The cell is selected as well as flown to.
    /// </summary>
    public override Routine FocusOnGroup(UnitGroup? group, float animationTime)
    {
        var cell = group?.Position ?? GameInfo.Player.Realm.CapitalPosition;
        SelectTile(cell);
        return MoveCameraOnTile(cell, animationTime);
    }

    /// <summary>A cell that still has to be fetched must not take the place of one that was chosen after it.</summary>
    public void SelectTile(TileId tileId)
    {
        // Also stopped for an invalid cell: a tap beside the map ends a selection that still waits
        // for its cell.
        _selection?.Stop();
        _selection = StartRoutine(Select(tileId));
    }

    /// <summary>
    /// The window finds its arguments by type: this state as the map to search, and the selected
    /// cell as the hint in its fields.
    /// </summary>
    public void OpenSearchTileWindow() => SubstateManager.PushState<SearchTileWindowSubstate>(this, Map.SelectedTileId);

    public void DismissWorldMap() => Exit();

    public void StopCameraAnimation() => _cameraAnimation?.Stop();

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // The very object of the caller is kept, so what OnPop writes reaches him. Without one the
        // map begins at zero.
        MapAttributes = args.OfType<MapAttributes>().LastOrDefault() ?? new MapAttributes(Vector2.Zero);
        // A choice from an earlier visit must not pass for one of this visit.
        MapAttributes.SelectedTileId = TileId.Invalid;
        CreateRecognizers();
    }

    protected override void OnPop()
    {
        // Written before base.OnPop, while the map is still at hand; if it was never created, the
        // attributes stay as they are.
        if (_worldMapView is { } map && MapAttributes is { } attributes)
        {
            attributes.Offset = map.Offset;
            // A selected cell that has been moved out of sight is not handed back; then the realm
            // map takes over the place alone.
            if (map.SelectedTileId != TileId.Invalid && map.VisibleTileRect.Contains(map.SelectedTileId)) attributes.SelectedTileId = map.SelectedTileId;
        }
        base.OnPop();
    }

    protected override void OnAddContent(SceneObject content)
    {
        base.OnAddContent(content);
        if (content.Get<WorldUiBehaviour>() is not { } view) return;
        _uiBehaviour = view;
        view.ButtonClickEvent += OnButtonClick;
    }

    protected override void CreateUiModule()
    {
        // Relies on the behaviour that OnAddContent has found, and must come before the map view,
        // which is given this UI.
        _gameUi = _uiBehaviour!.Host.Get<WorldMapUi>()!;
        _gameUi.Initialize(MainCamera!, GameInfo.Player, SharedUi);
    }

    protected override void CreateMapViewModule()
    {
        _worldMapView = GameMapRoot.InitializeWorldMap(ContentManager.Root, GameInfo, _gameUi!);
        DependencyContainer.Register(_worldMapView);
    }

    protected override void CreateUnitViewModule() =>
        DependencyContainer.Register(GameUnitsRoot.InitializeWorldUnitManager(ContentManager.Root, GameInfo, Map));

    protected override void CreateExtraModules()
    {
        base.CreateExtraModules();
        GameUnitsRoot.InitializeWorldRoutManager(ContentManager.Root, GameInfo, Map);
    }

    protected override void SubscribeForEvents() => Heard.Add(() => Map.Changed += OnMapChanged, () => Map.Changed -= OnMapChanged);

    protected override void UnsubscribeForEvents() => Heard.End();

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Whoever comes back from a dialog finds the map where he left it.
        if (firstActivate) Map.Offset = MapAttributes!.Offset;
        UpdateMap();
        // After UpdateMap, for the ray can only meet cells that the map has laid out. The cell in
        // the middle of the screen is chosen.
        if (firstActivate) SelectTile(FindTile(new Vector2(Stage.Screen.Width / 2, Stage.Screen.Height / 2)));
    }

    private void UpdateMap()
    {
        // The cells come first, because the frames are placed by what stands on the map.
        Map.UpdateView(MainCamera!, releaseInvisibleTiles: true);
        _gameUi!.UpdateFrames();
    }

    /// <summary>
    /// Gives TileId.Invalid where the ray meets no cell; Select then ends without a change.
    /// </summary>
    private TileId FindTile(Vector2 pixel) => Map.Raycast(MainCamera!.ScreenRay(pixel), out var view) ? view.Model!.Position : TileId.Invalid;

    /// <summary>
    /// Goes through the visible area block by block. An area from (0, 0) to (20, 10) has two
    /// blocks, which begin at (0, 0) and (10, 0); those already in _rects are left out, and the
    /// others go out in one request.
    /// </summary>
    private void OnMapChanged(object? sender, EventArgs args)
    {
        var seen = Map.VisibleTileRect.Aligned(BlockSize);
        List<TileIdRect>? missing = null;
        for (var x = seen.Min.X; x < seen.Max.X; x += BlockSize)
        {
            for (var y = seen.Min.Y; y < seen.Max.Y; y += BlockSize)
            {
                var block = new TileIdRect(new TileId(x, y), new TileId(x + BlockSize, y + BlockSize));
                // Add is true only for a block that was not in the set, so test and entry are one
                // step.
                if (_rects.Add(block)) (missing ??= []).Add(block);
            }
        }
        if (missing != null) GameCommands.Tiles?.GetTiles([.. missing]);
    }

    private IEnumerator Select(TileId tileId)
    {
        if (tileId == TileId.Invalid || _worldMapView == null) yield break;
        // Only an unknown or undefined cell is fetched, and the routine waits for the answer; a
        // known one is selected without delay.
        if (GameInfo.Map.GetValue(tileId) is not { Type: not TileTypeId.Undefined } && GameCommands.Tiles?.GetTiles([tileId]) is { } fetching)
            yield return fetching;
        // The world may have none there.
        if (GameInfo.Map.GetValue(tileId)?.Type is null or TileTypeId.Undefined or TileTypeId.Unreachable or TileTypeId.Water) yield break;
        Map.SelectView(tileId);
        _gameUi!.ShowTileInfo(tileId);
    }

    /// <summary>Quick at first, and the farther it goes the quicker: it never takes longer than half a second.</summary>
    private IEnumerator FlyTo(TileId tileId)
    {
        const float longest = 0.5f;
        // Whoever asks before the map is there sees it where it begins.
        if (_worldMapView == null) yield break;
        GameInfo.Map.CalcTilePosition(tileId, out var x, out var y);
        // The land moves and not the camera, so a cell at (3, 4) comes to the middle with the
        // offset (-3, -4).
        var (start, target, size) = (Map.Offset, new Vector2(-x, -y), MainCamera!.OrthographicSize);
        var way = Vector2.Distance(start, target);
        // With a way of 10 and a size of 10 it takes 0.25 seconds, with a way of 90 it takes 0.45.
        // A way of 0 gives no time, so the loop, which divides by the way, is not entered.
        var time = longest * way / (way + size);
        for (var elapsed = 0f; elapsed < time; elapsed += Stage.Time.Delta)
        {
            var left = time - elapsed;
            // Runs from 0 at the start to 1 at the end. With way and size 10, two thirds of the
            // way are done after half the time.
            var part = 1 - size * 0.5f * left / (longest * (longest - left)) / way;
            Map.Offset = Vector2.Lerp(start, target, Math.Clamp(part, 0, 1));
            UpdateMap();
            yield return Wait.EndOfFrame;
        }
        // The last frame seldom falls on the exact end, so the target is set outright.
        Map.Offset = target;
        UpdateMap();
    }
}
