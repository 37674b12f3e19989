namespace Brindlemor.Game.GameBattle;

/// <summary>The wall across the middle of the field.</summary>
public sealed class UnitBattleWall(GridRect position, int userId)
{
    /// <summary>Whose wall it is.</summary>
    public int UserId => userId;

    public GridRect Position => position;
    public int Health { get; private set; }
    public bool IsAlive => Health > 0;

    public void Sync(in BattleWallState wallState) => Health = wallState.Health;
}
