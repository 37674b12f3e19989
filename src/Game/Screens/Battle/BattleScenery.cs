/*
 * Puts the models on a battlefield and colours them by side. The player's side is on the left; if
 * he is not the one attacked, the attacker stands there. Build runs once at the start and places
 * the ground, then the buildings, then the tents, whose places come from the ground's model.
 * ShowWall comes later, as the battle goes on, and relies on the resources that Build has kept.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameBattle;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>The models of a battlefield: its ground, the wall across it, and the buildings of both sides.</summary>
public sealed class BattleScenery : Component
{
    /// <summary>For buildings that the player has never seen.</summary>
    private const int LikelyLevel = 4;

    /// <summary>
    /// Show changes a slot in place, so these fields must not become readonly, or it would work on
    /// a copy.
    /// </summary>
    private ModelSlot _ground;
    private ModelSlot _wall;
    private ModelSlot _wallTop;
    private ModelSlot _wallBottom;

    public required BattleSideScenery Left { get; init; }
    public required BattleSideScenery Right { get; init; }

    private IGameResources Resources { get; set; } = null!;

    public void Build(UnitBattle battle, GameInfo gameInfo, IGameResources resources)
    {
        Resources = resources;
        _ground.Show(resources, resources.GetBattlefieldTypeId(BattlefieldPartId.Ground), Host);
        // If the player has the id 7 and the target is 7 as well, he defends, and the attacker
        // goes to the right. In all other battles the attacker is on the left.
        var isAttackerLeft = battle.TargetUserId != gameInfo.Player.Id;
        Show(isAttackerLeft ? Left : Right, battle.State.ArmyState, battle.UserId, battle.InitialPosition);
        Show(isAttackerLeft ? Right : Left, battle.State.TargetArmyState, battle.TargetUserId, battle.TargetPosition);
        PitchTents(isLeft: true, isAttackerLeft ? battle.State.ArmyState : battle.State.TargetArmyState);
        PitchTents(isLeft: false, isAttackerLeft ? battle.State.TargetArmyState : battle.State.ArmyState);

        void Show(BattleSideScenery side, BattleArmyState? army, int userId, TileId position)
        {
            var tint = ColorOf(side == Left);
            foreach (var (type, place) in side.Helpers) ShowBuilding(type, gameInfo.Map.Buildings.GetBuilding(type, userId)?.Level ?? LikelyLevel, place);
            // No army, or one without a building of its own, leaves the place empty. The level on
            // the map counts only if the map shows the same type of building there; otherwise the
            // likely level is taken.
            if (army is { TileBuildingId: > 0 and var own })
                ShowBuilding((TileBuildingId)own, gameInfo.Map.GetValue(position)?.Building is { } there && (int)there.Type == own ? there.Level : LikelyLevel,
                    side.TileBuilding);

            // The slot is not kept, so these models cannot be exchanged or released from here
            // later.
            void ShowBuilding(TileBuildingId type, int level, SceneObject place) =>
                default(ModelSlot).Show(resources, resources.GetTileBuildingTypeId(type, level, 0), place, tint: tint);
        }
    }

    /// <param name="isStanding">Otherwise its ends are left, and rubble between them.</param>
    public void ShowWall(bool isStanding, bool isLeft)
    {
        var tint = ColorOf(isLeft);
        if (isStanding)
        {
            _wall.Show(Resources, Resources.GetBattlefieldTypeId(BattlefieldPartId.Wall), Host, tint: tint);
            return;
        }
        // The whole wall has to go first, or it would stand among its own ruins.
        _wall.Release();
        _wallTop.Show(Resources, Resources.GetBattlefieldTypeId(BattlefieldPartId.DestroyedWallTop), Host, tint: tint);
        _wallBottom.Show(Resources, Resources.GetBattlefieldTypeId(BattlefieldPartId.DestroyedWallBottom), Host, tint: tint);
    }

    /// <summary>Behind an army stand the tents of its soldiers.</summary>
    private void PitchTents(bool isLeft, BattleArmyState? army)
    {
        // The tents' places belong to the model of the ground. Without such a model no tents are
        // pitched.
        if (_ground.Model is not GameBattleBasementBehaviour ground) return;
        var units = Enum.GetValues<UnitTypeId>().Where(unit => unit != UnitTypeId.Undefined && army?.InitialUnits.At((int)unit) > 0);
        // Places left of zero belong to the left side, and zero itself counts as right.
        var places = ground.BattleTents.Where(place => place.Position.X < 0 == isLeft);
        // Zip ends with the shorter list: three kinds of soldiers and two places make two tents,
        // for the first two kinds in the order of their ids.
        foreach (var (unit, place) in units.Zip(places))
            default(ModelSlot).Show(Resources, Resources.GetUnitTentTypeId(unit), place, isLeft ? 90 : -90, ColorOf(isLeft));
    }

    private Color ColorOf(bool isLeft) => Resources.GetUserColor(isLeft ? UserRelationTypeId.Player : UserRelationTypeId.Enemy);
}

/// <summary>Where the buildings of a side stand.</summary>
public sealed record BattleSideScenery(IReadOnlyList<(TileBuildingId Type, SceneObject Place)> Helpers, SceneObject TileBuilding);
