namespace Brindlemor.Game.GameLogic;

/// <summary>Each handle completes when the server has answered, whatever it said.</summary>
public interface IGameCommands_DailyQuests
{
    IAsyncWaitHandle CollectDailyQuestReward(IDailyQuestInstance quest);

    /// <summary>Collects what there is for having done all quests.</summary>
    IAsyncWaitHandle CollectDailyQuestGlobalReward();
    IAsyncWaitHandle Sync();
}
