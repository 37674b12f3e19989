/*
 * Picks, at each volley, a target for every group of one army that has the right weapon and stands
 * still. SpawnEffects holds the order of targets, while subclasses say through CanSpawnEffect who
 * takes part and through the two SpawnEffect methods what is seen, one for a place and one for a
 * group. The melee effect at the end bursts at the target directly, without a flight.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>The fire of one side: first at the other one's wall, then at its first line, at last at its house.</summary>
public abstract class UnitAutoBattleArmyEffect : UnitAutoBattleEffect
{
    public required UnitBattleArmy Army { get; init; }
    public required UnitBattleArmy OpponentArmy { get; init; }

    /// <summary>Left and right wear different colours.</summary>
    protected ObjectTypeId ExplosionType => Army.IsLeftSideArmy ? ObjectTypeId.EnemyUnitExplosionEffect : ObjectTypeId.FriendlyUnitExplosionEffect;

    protected override void SpawnEffects()
    {
        foreach (var group in Army)
        {
            if (!CanSpawnEffect(group.UnitType)) continue;
            var spawner = UnitViewManager[group.Id];
            if (spawner.IsMoving) continue;
            if (TryGetWallAsTarget(out var wall))
            {
                SpawnEffect(spawner, wall);
            }
            else if (TryFindClosestGroup(out var target))
            {
                // A target on the move is spared, and the group then lets this volley pass instead
                // of turning to the house.
                if (!target.IsMoving) SpawnEffect(spawner, target);
            }
            else if (TryGetBuildingAsTarget(out var building))
            {
                SpawnEffect(spawner, building);
            }
        }
    }

    protected abstract bool CanSpawnEffect(UnitHeroTypeIdUnion unitGroupType);

    protected abstract void SpawnEffect(IUnitAutoBattleGroupView spawner, GridRect targetPosition);

    protected abstract void SpawnEffect(IUnitAutoBattleGroupView spawner, IUnitAutoBattleGroupView target);

    /// <summary>
    /// An army doesn't fire at a wall of its own user. The position is filled in even when the
    /// answer is false, so go by the answer.
    /// </summary>
    protected bool TryGetWallAsTarget(out GridRect wallPosition)
    {
        wallPosition = Battle.Wall.Position;
        return Battle.Wall.IsAlive && Battle.Wall.UserId != Army.UserId;
    }

    protected bool TryFindClosestGroup([NotNullWhen(true)] out IUnitAutoBattleGroupView? targetGroup)
    {
        // Any group of the first line may be drawn, not the one nearest to the shooter. Null means
        // that the line is empty.
        targetGroup = OpponentArmy.TryGetRandomGroupFromFirstLine(Random, out var group) ? UnitViewManager[group.Id] : null;
        return targetGroup != null;
    }

    /// <summary>Straight ahead where that leads to the place, else anywhere on it.</summary>
    protected Vector2 GetPointAhead(Vector2 start, GridRect target)
    {
        // Only x changes, so the shot keeps its row. From (3, 7) towards a wall with its centre at
        // x = 10 it ends at (10, 7); a house that covers only rows 9 to 11 doesn't contain that,
        // and a random point on it is taken.
        var ahead = start with { X = target.Center.X };
        return target.Contains(ahead) ? ahead : GetRandomPointOnRect(target);
    }

    private bool TryGetBuildingAsTarget(out GridRect buildingPosition)
    {
        buildingPosition = OpponentArmy.TileBuilding.Position;
        return OpponentArmy.TileBuilding.IsAlive;
    }
}

/// <summary>Who has no bow and no spell strikes.</summary>
public sealed class UnitAutoBattleMeleeEffect : UnitAutoBattleArmyEffect
{
    protected override bool CanSpawnEffect(UnitHeroTypeIdUnion unitGroupType) => unitGroupType.Weapon == WeaponId.Blade;

    protected override void SpawnEffect(IUnitAutoBattleGroupView spawner, GridRect targetPosition) =>
        Burst(ObjectTypeId.WallExplosionEffect, GetPointAhead(GetRandomPointOnRect(spawner.Model!.Position), targetPosition));

    protected override void SpawnEffect(IUnitAutoBattleGroupView spawner, IUnitAutoBattleGroupView target)
    {
        Burst(ExplosionType, GetRandomPointOnRect(target.Model!.Position));
        // The blow lands at once; a shot tells its target only after the flight.
        target.TakeHit();
    }
}
