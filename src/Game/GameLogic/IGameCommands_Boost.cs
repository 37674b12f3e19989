namespace Brindlemor.Game.GameLogic;

public interface IGameCommands_Boost
{
    /// <summary>Pays for having a task done at once. With a training go all that wait behind it.</summary>
    void BoostTask(TileInfo tile, Task? task);
}
