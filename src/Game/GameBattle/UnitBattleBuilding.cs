namespace Brindlemor.Game.GameBattle;

/// <summary>Buildings of one type from which a side shoots.</summary>
public readonly record struct UnitBattleBuilding(TileBuildingId Type, int Count, GridRect Position);

/// <summary>The building on a side's own cell.</summary>
/// <param name="Id">Its type; 0 when there is none.</param>
public readonly record struct UnitBattleTileBuilding(int Id, GridRect Position, int Health)
{
    public bool IsAlive => Health >= 1 && Id > 0;
}
