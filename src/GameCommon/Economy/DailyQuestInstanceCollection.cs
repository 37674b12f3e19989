/*
 * Holds the day's quests together with the reward for completing all of them. Both counts are
 * worked out from the quests at each read, so they follow any change without being stored. Sync
 * takes the overall reward first and then hands the quests to the inherited collection.
 */
namespace Brindlemor.GameCommon.Economy;

public interface IDailyQuestCollection : IRemoteObjectCollection<IDailyQuestInstance, DailyQuestInstanceData>
{
    int CompletedQuests { get; }

    /// <summary>How many rewards wait. Once all quests are completed, only the overall one can.</summary>
    int ReadyToCollectCount { get; }

    /// <summary>The reward for completing all quests, empty once it is collected.</summary>
    ResourceArray Rewards { get; set; }

    void Sync(DailyQuestsInfo data, long timestamp);
}

public sealed class DailyQuestInstanceCollection(TimeProvider clock)
    : RemoteObjectCollection<IDailyQuestInstance, DailyQuestInstanceData>(256, clock), IDailyQuestCollection
{
    public int CompletedQuests
    {
        get
        {
            var count = 0;
            foreach (var quest in this) count += quest.IsCompleted ? 1 : 0;

            return count;
        }
    }

    public int ReadyToCollectCount
    {
        get
        {
            // An empty collection also ends here, since 0 equals 0; then the overall reward alone
            // decides between 0 and 1.
            if (CompletedQuests == Count) return Rewards.IsEmpty ? 0 : 1;

            var count = 0;
            // A quest at 5 of 5 counts until its reward is collected.
            foreach (var quest in this) count += !quest.IsCompleted && quest.CurrentProgress >= quest.TargetProgress ? 1 : 0;

            return count;
        }
    }

    public ResourceArray Rewards { get; set; }

    public void Sync(DailyQuestsInfo data, long timestamp)
    {
        Rewards = data.Reward;
        // Without a quest list nothing is merged, but the sync is still concluded.
        if (data.Quests is { } quests) Sync(quests, timestamp);
        else OnCollectionSynced();
    }

    protected override IDailyQuestInstance CreateObject(DailyQuestInstanceData data, long timestamp) => new DailyQuestInstance(data, timestamp);
}
