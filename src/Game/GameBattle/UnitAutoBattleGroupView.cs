/*
 * Shows one group as a scene node that moves and grows toward a target. The view manager calls
 * Reset and then UpdateView for a group: Reset stores the model and the targets, UpdateView builds
 * plate, troop and frame the first time and refreshes the latter two later, and Step closes the
 * distance in between. A group that falls is locked by PlayDeathAnimation and then disposed, which
 * also takes it off the manager's list.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>A plate with the group's soldiers on it, and the frame over them. It glides to wherever the group belongs now.</summary>
public sealed class UnitAutoBattleGroupView : TavroGameViewBehaviour, IUnitAutoBattleGroupView, ISteps
{
    /// <summary>How far it glides and grows in a second; the field is 1 wide.</summary>
    private const float AnimationSpeed = 0.15f;

    private const float HitShift = 0.005f;
    /// <summary>
    /// Compared with a squared distance, so places less than 0.00001 apart count as the same.
    /// </summary>
    private const float Tolerance = 1e-10f;

    private UnitAutoBattleViewManager? _viewManager;
    private IUiAutoBattleUnitFrame? _uiFrame;
    private ITavroResource? _plate;
    private BattleTroop? _troop;
    private Vector3 _targetPosition;
    private Vector3 _targetScale;

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }
    public required GridMap GridMap { get; init; }
    public required IAutoBattleSceneObjectManager SceneObjectsManager { get; init; }

    public required UnitAutoBattleViewManager ViewManager
    {
        init => _viewManager = value;
    }

    public UnitBattleGroup? Model { get; private set; }
    public bool IsLocked { get; private set; }
    public bool IsMoving => IsApart(Host.Position, _targetPosition);

    public void Reset(UnitBattleGroup battleGroup)
    {
        var place = battleGroup.Position;
        _targetPosition = new Vector3(GridMap.GridToWorld(place.Center), 0);
        _targetScale = new Vector3(place.Width * GridMap.ScaleX, place.Height * GridMap.ScaleY, 1);
        // Null on the first call, but there is no frame then either, so the animation plays only
        // when a group that is already shown changes its count.
        var before = Model?.Count;
        Model = battleGroup;
        if (_uiFrame != null && before != battleGroup.Count) StartRoutine(_uiFrame.PlayDeathAnimation(battleGroup.Count == 0));
    }

    public void UpdateView()
    {
        if (Model is not { } group) return;
        // Needs the targets from Reset, as a new group is put straight onto them.
        if (_plate == null) Appear(group);
        var level = GetUnitLevel(group);
        _troop!.Show(group, level);
        _uiFrame ??= SceneObjectsManager.CreateUnitFrame(Host, group.IsLeftSide);
        _uiFrame.SetUserIcon(group.UnitType.IsHeroType
            ? GameResources.GetHead(group.UnitType.HeroType, !group.IsLeftSide)
            : GameResources.GetHead(group.UnitType.UnitType, !group.IsLeftSide));
        // All faces look to the right.
        _uiFrame.FlipX = !group.IsLeftSide;
        _uiFrame.SetUnitCount(group.Count);
        _uiFrame.SetHealth(group.Health);
        _uiFrame.UpdateFrame();
    }

    public void Step(float seconds)
    {
        if (IsMoving)
        {
            Host.Position = Approach(Host.Position, _targetPosition, seconds);
            _uiFrame?.UpdateFrame();
        }
        if (IsApart(Host.Scale, _targetScale)) Host.Scale = Approach(Host.Scale, _targetScale, seconds);
    }

    public void TakeHit()
    {
        // Moves the place but not the target, so Step brings the group back: 0.005 at 0.15 a
        // second takes about 0.03 seconds. Until then IsMoving is true.
        if (Model != null) Host.Position += new Vector3(Model.IsLeftSide ? HitShift : -HitShift, 0, 0);
    }

    public IEnumerator PlayDeathAnimation(bool isAllUnitsDead)
    {
        IsLocked = true;
        // They fall in their own time, also when this view is gone.
        _troop?.Fall();
        _troop = null;
        // Scale and target go to zero together, or Step would let the plate grow again.
        Host.Scale = _targetScale = new Vector3(0, 0, Host.Scale.Z);
        if (_uiFrame != null) yield return _uiFrame.PlayDeathAnimation(isAllUnitsDead);
    }

    protected override void Dispose(bool disposing)
    {
        _plate?.Dispose();
        _plate = null;
        _troop?.Disband();
        _troop = null;
        _uiFrame?.Dispose();
        _uiFrame = null;
        IsLocked = true;
        // After the first call the manager is gone, so the view is released and its node destroyed
        // only once.
        if (_viewManager is not { } manager) return;
        _viewManager = null;
        StopAllRoutines();
        manager.ReleaseView(this);
        Host.Destroy();
    }

    private static bool IsApart(Vector3 place, Vector3 target) => Vector3.DistanceSquared(place, target) >= Tolerance;

    private static Vector3 Approach(Vector3 place, Vector3 target, float seconds)
    {
        var way = target - place;
        // The share of the way covered now: for a way of 0.3 and 0.1 seconds it is 0.1 * 0.15 /
        // 0.3 = 0.05. The limit of 1 keeps a long frame from overshooting the target.
        return place + (way * MathF.Min(1, seconds * AnimationSpeed / way.Length()));
    }

    /// <summary>A new group stands at its place at once.</summary>
    private void Appear(UnitBattleGroup group)
    {
        _plate = GameResources.GetResource(
            GameResources.GetObjectTypeId(group.IsLeftSide ? ObjectTypeId.AutoBattleFriendlyGroup : ObjectTypeId.AutoBattleEnemyGroup));
        _plate.ParentTransform = Host;
        _plate.Position = Vector3.Zero;
        Host.Parent = SceneObjectsManager.UnitsRoot;
        Host.Scale = _targetScale;
        Host.Position = _targetPosition;
        _troop = _viewManager!.CreateTroop(Host);
    }

    /// <summary>
    /// A player's soldiers have the level from his realm, not that of their army; without a known
    /// user or realm it is 1.
    /// </summary>
    private int GetUnitLevel(UnitBattleGroup group)
    {
        if (group.UserId == UserIds.Bandits) return Math.Max(1, group.Level);
        var realm = GameInfo.Users.Find(group.UserId)?.Realm;
        return realm?.GetUnitTypeLevel(group.UnitType.UnitType) ?? 1;
    }
}
