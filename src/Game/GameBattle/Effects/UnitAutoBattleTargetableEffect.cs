/*
 * Sends shots from groups and buildings to their targets. The SpawnEffect methods choose start and
 * end on the grid, and Shoot takes a view from the pool, gives it both points and starts a routine
 * that waits for the flight and then, if wanted, hits and bursts. Subclasses name the projectile
 * and the weapon; the buildings' version replaces the walk through the groups with one through the
 * army's buildings.
 */
using System.Collections;
using System.Numerics;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>Shots. A group sends a whole swarm, but only the first of them bursts: that is enough to see who is hit.</summary>
public abstract class UnitAutoBattleTargetableEffect : UnitAutoBattleArmyEffect
{
    private const int MaxEffectsPerGroup = 10;

    protected abstract ObjectTypeId EffectId { get; }

    protected override void SpawnEffect(IUnitAutoBattleGroupView spawner, GridRect targetPosition)
    {
        // One shot for each unit, up to the limit: 4 units send 4, 25 send 10, and an empty group
        // none.
        for (var i = 0; i < Math.Min(spawner.Model!.Count, MaxEffectsPerGroup); i++)
        {
            var start = GetRandomPointOnRect(spawner.Model.Position);
            // No group feels a hit on a wall or a house, hence the null.
            Shoot(start, GetPointAhead(start, targetPosition), null, ObjectTypeId.WallExplosionEffect, i == 0);
        }
    }

    protected override void SpawnEffect(IUnitAutoBattleGroupView spawner, IUnitAutoBattleGroupView target)
    {
        for (var i = 0; i < Math.Min(spawner.Model!.Count, MaxEffectsPerGroup); i++)
            Shoot(GetRandomPointOnRect(spawner.Model.Position), GetRandomPointOnRect(target.Model!.Position), target, ExplosionType, i == 0);
    }

    /// <param name="target">Who feels it.</param>
    protected void Shoot(Vector2 start, Vector2 end, IUnitAutoBattleGroupView? target, ObjectTypeId explosionType, bool spawnExplosion)
    {
        var effect = GetEffectResource<ITargetableEffect>(start, EffectId);
        effect.StartPosition = GetWorldPosition(start);
        effect.TargetPosition = GetWorldPosition(end);
        StartRoutine(SpawnTargetable());

        // The end point is fixed when the shot leaves, so the burst comes there even if the group
        // has moved on. If ReleaseViews stops the routine in flight, the target never feels the
        // hit.
        IEnumerator SpawnTargetable()
        {
            yield return SpawnEffect(effect);
            if (!spawnExplosion) yield break;
            target?.TakeHit();
            // The second view is taken only now, so that it isn't seen during the flight.
            yield return SpawnEffect(GetEffectResource<IAutoBattleEffect>(end, explosionType));
        }
    }
}

public class UnitAutoBattleArrowEffect : UnitAutoBattleTargetableEffect
{
    protected override ObjectTypeId EffectId => ObjectTypeId.ArrowEffect;

    protected override bool CanSpawnEffect(UnitHeroTypeIdUnion unitGroupType) => unitGroupType.Weapon == WeaponId.Bow;
}

public sealed class UnitAutoBattleFireballEffect : UnitAutoBattleTargetableEffect
{
    protected override ObjectTypeId EffectId => ObjectTypeId.FireballEffect;

    protected override bool CanSpawnEffect(UnitHeroTypeIdUnion unitGroupType) => unitGroupType.Weapon == WeaponId.Spell;
}

/// <summary>The arrows of palace and watchtowers, one from each. They leave houses alone.</summary>
public sealed class UnitAutoBattleBuildingArrowEffect : UnitAutoBattleArrowEffect
{
    /// <summary>
    /// Weapons play no part here, so CanSpawnEffect isn't asked.
    /// </summary>
    protected override void SpawnEffects()
    {
        foreach (var building in Army.Buildings)
        {
            // A building entry may stand for several: a Count of 3 sends three arrows from the
            // same centre, and each picks its target anew. An arrow whose target is moving, or
            // that finds none, is left out.
            for (var i = 0; i < building.Count; i++)
            {
                if (TryGetWallAsTarget(out var wall))
                    Shoot(building.Position.Center, GetRandomPointOnRect(wall), null, ObjectTypeId.WallExplosionEffect, spawnExplosion: true);
                else if (TryFindClosestGroup(out var target) && !target.IsMoving)
                    Shoot(building.Position.Center, GetRandomPointOnRect(target.Model!.Position), target, ExplosionType, spawnExplosion: true);
            }
        }
    }
}
