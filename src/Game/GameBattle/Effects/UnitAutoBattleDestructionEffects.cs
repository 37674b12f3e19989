/*
 * Watches a wall or a house and sets off a row of explosions when it goes from standing to fallen.
 * The base class compares IsAlive with what it last knew at each volley, and subclasses say what
 * to watch and where it bursts.
 */
using System.Numerics;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>Bursts once when something falls, also when the battle ends with it.</summary>
public abstract class UnitAutoBattleDestructionEffect : UnitAutoBattleEffect
{
    private bool _wasAlive;

    /// <summary>
    /// The usual rule forbids effects after the end, but the blow that ends a battle may be the one
    /// that fells the house.
    /// </summary>
    protected sealed override bool CanBeSpawned => true;
    protected abstract bool IsAlive { get; }

    protected sealed override void OnInitialize() => _wasAlive = IsAlive;

    protected sealed override void SpawnEffects()
    {
        if (!_wasAlive || IsAlive) return;
        // Cleared before the bursts, so that later volleys stop at the test above.
        _wasAlive = false;
        Fall();
    }

    protected abstract void Fall();
}

public sealed class UnitAutoBattleWallDestructionEffect : UnitAutoBattleDestructionEffect
{
    private const int Explosions = 8;

    protected override bool IsAlive => Battle.Wall.IsAlive;

    protected override void Fall()
    {
        var wall = Battle.Wall.Position;
        // Runs up the middle of the wall in tenths of its height: for a height of 20, y goes from
        // 2 to 16.
        for (var i = 1; i <= Explosions; i++) Burst(ObjectTypeId.WallExplosionEffect, new Vector2(wall.Center.X, wall.Height * i / 10));
    }
}

public sealed class UnitAutoBattleBuildingDestructionEffect : UnitAutoBattleDestructionEffect
{
    private const int Explosions = 10;

    public required UnitBattleArmy Army { get; init; }

    protected override bool IsAlive => Army.TileBuilding.IsAlive;

    protected override void Fall()
    {
        for (var i = 0; i < Explosions; i++) Burst(ObjectTypeId.WallExplosionEffect, GetRandomPointOnRect(Army.TileBuilding.Position));
    }
}
