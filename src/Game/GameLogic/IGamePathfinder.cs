namespace Brindlemor.Game.GameLogic;

public enum PathfinderFlags
{
    None = 0,
}

public interface IGamePathfinder
{
    /// <summary>
    /// The way of an army to a cell, both its own and the target included. It is empty when the army stands there already, and none
    /// when it can't get there.
    /// </summary>
    TileId[]? GetPath(UnitGroup group, TileId target, PathfinderFlags flags);
}
