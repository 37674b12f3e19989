/*
 * Shows a route as a list of stones: a node on each cell and smaller ones in between. SetRoute
 * builds the list and starts the show; UpdateView drops passed stones from the front and shows or
 * hides the rest by the visible part of the map. Step drives the highlight, then either keeps a
 * preview's text up to date or fades the stones of a marching army. Removal relies on the list
 * being in path order, and OnCreated must have run before a route is set.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.Marks;

/// <summary>
/// Stones from cell to cell: red where it will come to a fight. A way that could be gone stays and tells how long it takes. One that an
/// army goes lights up twice and fades; the army leaves no stones behind.
/// </summary>
internal sealed class UnitRouteView : TavroGameViewBehaviour, IUnitRouteView, ISteps
{
    private const float Spacing = 0.35f;
    private const float TimeBeforeFading = 2;
    private const float HighlightTime = 0.05f;
    private const float PauseAfterHighlight = 1;

    /// <summary>As a part of the window.</summary>
    private const float EdgeWidth = 0.003f;

    private static readonly Vector3 SmallStonesLift = new(0, 0.03f, 0);
    private static readonly Vector3 TimeOffset = new(0, 0.35f, 0);

    // In the order of the way.
    private readonly List<Stone> _stones = [];
    private readonly TimeDelayTaskletController _highlight = new();
    /// <summary>
    /// The stone that Highlight has lit just now. Step skips it while fading, or the light would be
    /// painted over.
    /// </summary>
    private Stone? _lit;
    private SceneObject _end = null!;
    private IUiSimpleTextFrame? _time;
    private float _leastAlpha = 1;
    private float _age;
    private float _alpha = 1;
    private int _timeToPass;
    private bool _isArmySeen;

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }
    public required IGameUi? GameUi { get; init; }
    public required ITileMapView MapView { get; init; }

    public UnitRoute? Model { get; private set; }
    public bool IsPreview { get; private set; }
    public Vector3? TimePosition => _time != null && Enabled && IsPreview ? _end.WorldPosition + TimeOffset : null;

    public void SetRoute(UnitRoute? route, int timeToPass)
    {
        // Only switches the view off: Model and the stones stay until the next route replaces
        // them.
        if (route is not { Count: > 0 })
        {
            Enabled = false;
            return;
        }
        Clear();
        Model = route;
        IsPreview = route.Owner == null;
        LayStones(route.PathLeft);
        _end.Position = GroundMark.PlaceOn(GameInfo.Map, route.EndTile);
        (_timeToPass, _isArmySeen) = (timeToPass, IsArmySeen(0));
        if (IsPreview) _time?.SetText(Describe());

        // A view that is off gets its Begin from OnEnabled. One that is already on has to be
        // restarted here for the new route.
        if (Enabled) Begin();
        Enabled = true;
        UpdateView();
    }

    /// <summary>Takes away what the army has passed, and shows what lies in view.</summary>
    public void UpdateView()
    {
        if (Model is not { } route || !Enabled) return;
        // Cells still ahead, the current one included: with 5 waypoints and index 2 there are 3,
        // so two of five nodes go. With fewer than 2 there is no way left to show.
        var left = route.Count - route.CurrentWaypointIndex;
        if (left < 2) Clear();
        for (var nodes = _stones.Count(static stone => stone.IsNode); nodes > left; nodes--)
        {
            // Takes the node and then the small stones behind it, so that the list begins with a
            // node again.
            do RemoveFirst(); while (_stones is [{ IsNode: false }, ..]);
        }
        foreach (var stone in _stones)
        {
            // A stone out of view gives up its model but stays in the list, ready to be shown when
            // the map scrolls back.
            if (!MapView.VisibleTileRect.Contains(stone.Mark.Position)) stone.Hide();
            else Show(stone);
        }
        _time?.Visible = Enabled && IsPreview && MapView.VisibleTileRect.Contains(route.EndTile);
        _time?.UpdateFrame();
    }

    public void Step(float seconds)
    {
        _highlight.Update(seconds);
        if (IsPreview)
        {
            TellOfArmy();
            return;
        }
        _age += seconds;
        // Full strength for the first 2 seconds, then alpha falls by 1 a second down to the floor.
        // With a floor of 0.4 the fading takes about 0.6 seconds.
        if (_age < TimeBeforeFading || _alpha <= _leastAlpha) return;
        _alpha = MathF.Max(_alpha - seconds, _leastAlpha);
        foreach (var stone in _stones)
        {
            if (stone != _lit) stone.Mark.Paint(stone.Material, _alpha);
        }
    }

    protected override void OnCreated()
    {
        _end = Host.AddChild("End");
        _time = GameUi?.MapFrames.CreateSimpleTextFrame(_end, TimeOffset);
        _time?.Visible = false;
        // The alpha of this material is the floor for fading. Without the material it is 1, where
        // _alpha starts, so nothing fades.
        _leastAlpha = GameResources.GetWaypointMaterial(WaypointMaterialTypeId.DefaultTransperent)?.Color.ToVector().W ?? 1;
    }

    protected override void OnEnabled() => Begin();

    protected override void OnDisabled()
    {
        _highlight.StopAll();
        _time?.Visible = false;
        // Show creates the shields again at the next update, because Shield is null by then.
        foreach (var stone in _stones) stone.HideShield();
    }

    protected override void Dispose(bool disposing)
    {
        _time?.Dispose();
        Clear();
        Host.Destroy();
    }

    /// <summary>A beginner is told, too, that the army waits for a second click, and how to let it stay.</summary>
    private string Describe()
    {
        var time = MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(_timeToPass)).ToString();
        if (!GameHelpers.IsBeginner(GameInfo.Player)) return time;
        return (_isArmySeen ? "game.click_again" : "game.click_again_far").Localized().Fill(time.TrimEnd());
    }

    /// <summary>The player may have scrolled to his army, or away from it.</summary>
    private void TellOfArmy()
    {
        // The text stays as it is while the army stands at the very edge of the window and the player's hand trembles.
        if (_isArmySeen == IsArmySeen(_isArmySeen ? EdgeWidth : 0)) return;
        // The check above lets only a change through, so turning the flag over gives the new
        // state.
        _isArmySeen = !_isArmySeen;
        _time?.SetText(Describe());
        _time?.UpdateFrame();
    }

    /// <summary>
    /// Looks at the route's first cell, so Model must be set. Without a GameUi the army counts as
    /// not seen.
    /// </summary>
    private bool IsArmySeen(float beyond) =>
        GameUi?.Sees(MapView.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(GameInfo.Map, Model!.StartTile)), beyond) == true;

    private void Begin()
    {
        (_age, _alpha) = (0, 1);
        _highlight.StopAll();
        // Only a route with an owner lights up; a preview stays as it is.
        if (Model != null && !IsPreview) _highlight.Start(Highlight());
    }

    private void LayStones(TileId[] path)
    {
        for (var i = 0; i < path.Length; i++)
        {
            // The last cell is paired with itself. The distance is then 0, so it gets a node and
            // no small stones.
            var (from, to) = (path[i], path[Math.Min(i + 1, path.Length - 1)]);
            var (start, end) = (GroundMark.PlaceOn(GameInfo.Map, from), GroundMark.PlaceOn(GameInfo.Map, to));
            bool isStartRed = IsAttackable(from), isEndRed = IsAttackable(to);
            Add(ObjectTypeId.UnitRouteSegmentNode, start, isStartRed);
            // Rounded down, so gaps are never narrower than Spacing: a distance of 1.5 gives 4
            // parts and small stones at 0.25, 0.5 and 0.75.
            var count = (int)(Vector3.Distance(start, end) / Spacing);
            for (var k = 1; k < count; k++)
            {
                var part = (float)k / count;
                // Between two attackable cells all small stones are red. If only the far one is
                // attackable, red begins halfway: of 0.25, 0.5 and 0.75 the last two. On the way
                // out to a peaceful cell none are.
                Add(ObjectTypeId.UnitRouteSegment, Vector3.Lerp(start, end, part) + SmallStonesLift, isEndRed && (isStartRed || part >= 0.5f));
            }

            void Add(ObjectTypeId type, Vector3 place, bool isRed)
            {
                var look = isRed ? WaypointMaterialTypeId.Warning : IsPreview ? WaypointMaterialTypeId.DefaultPreview : WaypointMaterialTypeId.Default;
                // Small stones carry the cell they lead away from, so they are shown and hidden
                // together with its node.
                _stones.Add(new Stone(new GroundMark(from, type, place), GameResources.GetWaypointMaterial(look), type == ObjectTypeId.UnitRouteSegmentNode));
            }
        }
    }

    private bool IsAttackable(TileId position) => GameRules.CanTileBeAttacked(GameInfo.Users, GameInfo.Map.GetValue(position));

    private void Show(Stone stone)
    {
        if (!stone.Mark.IsShown)
        {
            stone.Mark.Show(GameResources, Host);
            // Painted with the present alpha, so that a stone scrolled into view late is as faded
            // as the others.
            stone.Mark.Paint(stone.Material, _alpha);
        }
        // Shields belong to the nodes of a preview, one for each stone at most. The frame hangs on
        // the mark's root, which exists only after the mark has been shown above.
        if (!IsPreview || !stone.IsNode || stone.Shield != null || FindShield(stone.Mark.Position) is not { } shield) return;
        stone.Shield = GameUi?.MapFrames.CreateRealmBuffFrame(shield, stone.Mark.Root!);
        stone.Shield?.UpdateFrame();
    }

    /// <summary>Who goes there must know that nothing can be won.</summary>
    private RealmBuffInfo? FindShield(TileId position) =>
        IsAttackable(position)
        && GameInfo.Users.GetValue(GameInfo.Map[position].UserId) is { Realm: { IsUnderShieldProtection: true } realm }
        && realm.TryGetBuff(RealmBuffId.Shield, out var shield) ? shield : null;

    private IEnumerator<float> Highlight()
    {
        var light = GameResources.GetWaypointMaterial(WaypointMaterialTypeId.Highlight);
        for (var pass = 0; pass < 2; pass++)
        {
            // Walks over a copy, because UpdateView may remove stones between two steps, and a
            // changed list would break the loop. Painting a stone that is hidden by then does
            // nothing.
            foreach (var stone in _stones.ToArray())
            {
                _lit = stone;
                stone.Mark.Paint(light);
                yield return HighlightTime;
                _lit = null;
                // Back to the alpha that the others have reached. With 20 stones a pass takes 1
                // second and the pause another, so the second pass runs from second 2 to 3, right
                // into the fading.
                stone.Mark.Paint(stone.Material, _alpha);
            }
            yield return PauseAfterHighlight;
        }
    }

    private void RemoveFirst()
    {
        // Released first: once out of the list, the stone can no longer be reached by Clear.
        _stones[0].Hide();
        _stones.RemoveAt(0);
    }

    private void Clear()
    {
        foreach (var stone in _stones) stone.Hide();
        _stones.Clear();
    }

    /// <summary>
    /// Ties a mark to its normal material and its shield. Hiding releases both models but keeps the
    /// rest, so the same stone can be shown again.
    /// </summary>
    private sealed class Stone(GroundMark mark, Material? material, bool isNode)
    {
        public GroundMark Mark => mark;
        public Material? Material => material;

        /// <summary>On a cell, not on the way from one to the next.</summary>
        public bool IsNode => isNode;
        public IUiRealmBuffFrame? Shield { get; set; }

        public void Hide()
        {
            // The shield hangs on the mark's root, so it goes before the mark does.
            HideShield();
            mark.Dispose();
        }

        public void HideShield()
        {
            Shield?.Dispose();
            Shield = null;
        }
    }
}
