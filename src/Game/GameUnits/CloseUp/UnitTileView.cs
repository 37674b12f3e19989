/*
 * Keeps the figures and tents on one cell in line with the groups in the game model. UpdateView
 * only raises a flag; Step runs Update when the flag is up or the battle has changed, and then
 * moves each figure. Update finds who belongs here, clears away the rest and has the ground
 * prepared before it pitches tents and adds people, since both need free room. Figures are dropped
 * when the pivot goes or the map view comes, while Manager keeps their positions.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>
/// The people on one cell, seen from close up: soldiers and heroes of all armies that stand there, their tents, and the dust of a battle.
/// It looks at the model once a frame at most, however often it is told that something has changed.
/// </summary>
public sealed partial class UnitTileView : TavroGameViewBehaviour, IMvcView, ITileNotificationTarget, ISteps, IEnumerable<UnitModelController>
{
    /// <summary>So many of each kind are shown.</summary>
    private const int ViewedUnitCount = 15;

    /// <summary>A stable would need more room than there is.</summary>
    private static readonly UnitTypeId[] TentUnits = [.. Kinds.Tents.Where(unit => !UnitKind.Of(unit).IsMounted)];

    private readonly Dictionary<UnitRemoteId, UnitModelController> _viewedUnits = [];
    private readonly List<UnitRemoteId> _belonging = new(30);
    private readonly List<UnitRemoteId> _unitsToRemove = [];
    /// <summary>
    /// Figures shown per UniqueTypeId, over all groups; has to change together with _viewedUnits.
    /// </summary>
    private readonly Dictionary<int, int> _counts = [];
    private readonly Dictionary<UnitTypeId, (ITavroResource Model, int UserId)> _tents = [];
    private ITileBasementResource? _basement;
    private ModelSlot _battleFog;
    private GameViewModeId _viewMode = GameViewModeId.MapView;
    private bool _needUpdate;

    public required UnitTileViewManager Manager { get; init; }
    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }
    public required TileInfo Tile { get; init; }

    private SceneObject? Ground => _basement?.RootTransform;

    public void UpdateView() => _needUpdate = true;

    public void ResetPivot(SceneObject? pivot)
    {
        // Releasing records each position through Ground, so it must run before _basement is
        // replaced.
        if (pivot == null) ReleaseModels();
        _basement = pivot?.Get<ITileBasementResource>();
        _isGroundOld = true;
        UpdateView();
    }

    public void ResetDisplayMode(GameViewModeId displayMode)
    {
        _viewMode = displayMode;
        if (displayMode == GameViewModeId.MapView) ReleaseModels();
        UpdateView();
    }

    public void ResetActive(bool active)
    {
    }

    public IEnumerator<UnitModelController> GetEnumerator() => _viewedUnits.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Step(float seconds)
    {
        if (_viewMode != GameViewModeId.TileView || Ground == null) return;
        // A battle that begins or ends is noticed here even if nobody called UpdateView.
        if (_needUpdate || FindBattle() != _battle) Update();
        foreach (var soldier in _viewedUnits.Values) soldier.UpdateModel(seconds);
    }

    /// <summary>Keeps in mind where he is, for when this cell is shown again.</summary>
    internal void Remember(UnitModelController soldier)
    {
        if (Ground is { } ground) Manager.SetUnitPosition(soldier.Id, ToMap(ground, soldier.Position));
    }

    protected override void Dispose(bool disposing)
    {
        ReleaseModels();
        if (!Host.IsDestroyed) Host.Destroy();
    }

    private Vector3 ToMap(SceneObject ground, Vector3 place) =>
        TavroTileHelpers.CalcTileBasementPosition3d(Tile) + Vector3.Transform(place, ground.Parent!.WorldRotation);

    /// <summary>
    /// Undoes ToMap, so the offset comes off before the rotation; the two have to change together.
    /// </summary>
    private Vector3 FromMap(SceneObject ground, Vector3 place) =>
        Vector3.Transform(place - TavroTileHelpers.CalcTileBasementPosition3d(Tile), Quaternion.Inverse(ground.Parent!.WorldRotation));

    private void Update()
    {
        FindBelonging();
        foreach (var id in _viewedUnits.Keys)
        {
            if (!_belonging.Contains(id)) _unitsToRemove.Add(id);
        }
        foreach (var id in _unitsToRemove) Remove(id);
        _unitsToRemove.Clear();
        // Needs the fresh _belonging, and comes before PrepareGround because a struck tent makes
        // the ground old.
        StrikeTents();
        // While the ground isn't ready the flag stays up and the next Step tries again. An empty
        // cell goes on without it: there is nobody to place or to camp.
        if (_belonging.Count > 0 && !PrepareGround()) return;
        _needUpdate = false;
        // Sets YawToEnemy, which IsAllowed reads when places are chosen below.
        UpdateBattle();
        // People find room between the tents, never the other way round.
        PitchTents();
        MakeWay();
        foreach (var id in _belonging)
        {
            // The limit counts a kind over all groups: at 15, two groups with 10 each of one kind
            // show the first group's 10 and 5 of the second.
            if (!_viewedUnits.ContainsKey(id) && _counts.GetValueOrDefault(id.UniqueTypeId) < LimitOf(id.Group)) Add(id);
        }
        // Comes last so that those just added as Idle are sent to a running battle too.
        UpdateActions();
    }

    /// <summary>Everybody on the cell whom the player may see.</summary>
    private void FindBelonging()
    {
        _belonging.Clear();
        foreach (var group in GameInfo.UnitManager.Groups.Select(Tile.Position))
        {
            // Bandits in their camp hide from nobody who comes near.
            if (!GameRules.IsGroupVisibleOnTile(GameInfo, group) && !(group is { IsBandits: true, IsEmpty: false } && Tile.UserId == UserIds.Bandits)) continue;
            if (group.Hero is { } hero) _belonging.Add(new UnitRemoteId(group, hero.Type));
            foreach (var type in group.UnitTypes)
            {
                // The index is part of the identity, so when 8 become 5, numbers 5 to 7 drop out
                // and the rest keep their figures.
                for (var i = 0; i < Math.Min(group.GetUnitCount(type), ViewedUnitCount); i++) _belonging.Add(new UnitRemoteId(group, type, i));
            }
        }
    }

    /// <summary>Who may be attacked doesn't show how many he is; only bandits have nothing to hide.</summary>
    private int LimitOf(UnitGroup group) => !group.IsBandits && GameInfo.Users.CanAttack(group.UserId) ? 1 : ViewedUnitCount;

    private void Add(UnitRemoteId id)
    {
        var ground = Ground!;
        var color = GameResources.GetUserColor(GameInfo.Users.GetRelation(id.Group.UserId));
        var soldier = new UnitModelController(id, GetTypeId(id), color, ground, this, GameResources);
        var isKnown = Manager.TryGetTileUnitPosition(id, out var place);
        if (isKnown) place = FromMap(ground, place);
        // A remembered place is used only if it is still in the allowed part and free on the
        // ground; otherwise he gets a new one.
        if (!isKnown || !IsAllowed(place) || !_ground!.IsFree(place))
            place = id.UnitType == UnitTypeId.Bandit ? GetNewPositionForUnit(soldier) : FindRoom(soldier, GetRandomPoint());
        // Sets TargetPosition, which FindRoom checks once he is in _viewedUnits, so the next one
        // to look for room keeps clear of him.
        soldier.SetAction(ActionForUnit.Idle, place);
        soldier.Face(YawAt(place));
        _viewedUnits.Add(id, soldier);
        _counts[id.UniqueTypeId] = _counts.GetValueOrDefault(id.UniqueTypeId) + 1;
    }

    private void Remove(UnitRemoteId id)
    {
        _viewedUnits.Remove(id, out var soldier);
        soldier!.Release(Manager.Map);
        _counts[id.UniqueTypeId]--;
    }

    private int GetTypeId(UnitRemoteId id)
    {
        if (!id.IsUnit) return GameResources.GetUnitTypeId(id.HeroType, mapView: false);
        var group = id.Group;
        var realm = GameInfo.Users.Find(group.UserId)?.Realm;
        // The owner's realm gives the level; without one, bandits take that of their group and
        // others 1.
        return GameResources.GetUnitTypeId(id.UnitType, realm?.GetUnitTypeLevel(id.UnitType) ?? (group.IsBandits ? group.Level : 1), mapView: false);
    }

    private void ReleaseModels()
    {
        // Each Release stores the position from which Add can put him back; tents go at once,
        // without sinking.
        foreach (var soldier in _viewedUnits.Values) soldier.Release();
        _viewedUnits.Clear();
        _counts.Clear();
        foreach (var (tent, _) in _tents.Values) tent.Dispose();
        _tents.Clear();
        _battleFog.Release();
    }
}
