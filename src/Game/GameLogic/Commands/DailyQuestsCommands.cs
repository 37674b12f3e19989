/*
 * Syncs the daily quests from the server and collects their rewards. Both collecting methods check
 * the local quests first and throw before anything is sent, and their answers change the same
 * collection that Sync fills.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class DailyQuestsCommands : CommandFamily, IGameCommands_DailyQuests
{
    private DailyQuestInstanceCollection Quests => Model.DailyQuests;

    /// <summary>The first tutorials and players without a realm have none.</summary>
    private bool HasQuests =>
        Model.World.Type is not (WorldTypeId.Tutorial1 or WorldTypeId.Tutorial2) && Model.Player.State == UserStateId.WorldDefault;

    /// <summary>
    /// A quest can be collected only between reaching its target and being marked as completed: 3
    /// of 5 throws, 5 of 5 is sent unless IsCompleted is set already.
    /// </summary>
    public IAsyncWaitHandle CollectDailyQuestReward(IDailyQuestInstance quest)
    {
        ArgumentNullException.ThrowIfNull(quest);
        if (quest.CurrentProgress < quest.TargetProgress)
            throw new InvalidOperationException($"Quest {quest.Id} is not completed! Progress: {quest.CurrentProgress}/{quest.TargetProgress}");
        if (quest.IsCompleted) throw new InvalidOperationException($"Quest {quest.Id} is completed!");

        return Ask(() => Server.CollectDailyQuestReward(quest.Id), (answer, timestamp) => Quests.AddOrUpdate(answer, timestamp), once: quest);
    }

    public IAsyncWaitHandle CollectDailyQuestGlobalReward()
    {
        if (Quests.CompletedQuests != Quests.Count)
            throw new InvalidOperationException($"Global reward cannot be collected! Progress: {Quests.CompletedQuests}/{Quests.Count}");
        if (Quests.Rewards.IsEmpty) throw new InvalidOperationException("Global reward is already collected!");

        // The server's answer holds nothing that is needed here; clearing the rewards is what the
        // check above goes by.
        return Ask(Server.CollectDailyQuestGlobalReward, (_, _) => Quests.Rewards = default, once: nameof(CollectDailyQuestGlobalReward));
    }

    /// <summary>
    /// Where there are no quests, begin gives null instead of the collection, which calls the order
    /// off.
    /// </summary>
    public IAsyncWaitHandle Sync() => Order(
        begin: () => HasQuests ? Quests : null,
        send: _ => Server.GetDailyQuests(),
        end: (_, success) => success,
        merge: (quests, answer, timestamp) => quests.Sync(answer, timestamp),
        once: nameof(Sync),
        refusal: Silence);

    protected override void CatchUp()
    {
        base.CatchUp();
        Sync();
    }
}
