/*
 * Deletes battle results, one by its object or several by id.
 */
namespace Brindlemor.Game.GameLogic;

public interface IGameCommands_BattleResult
{
    void DeleteBattleResult(IBattleResultInfo offer);
    void DeleteBattleResults(int[] ids);
}
