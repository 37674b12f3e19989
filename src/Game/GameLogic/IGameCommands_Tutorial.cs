namespace Brindlemor.Game.GameLogic;

/// <summary>What the tutorial worlds stage, for any user and without the rules of the other worlds.</summary>
public interface IGameCommands_Tutorial
{
    void CreateBattle(int groupId, TileId targetPosition);

    /// <summary>The battle waits until it is resumed.</summary>
    IAsyncWaitHandle CreatePausedBattle(int groupId, TileId targetPosition);
    void ResumePausedBattle(int battleId);
    IAsyncWaitHandle CreateUnitGroup(int userId, UnitArray units, TileId position);
    IAsyncWaitHandle CreateRoute(UnitGroup group, TileId[] path);
    IAsyncWaitHandle FinishWorld();
}
