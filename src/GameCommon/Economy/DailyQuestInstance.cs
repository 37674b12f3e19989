namespace Brindlemor.GameCommon.Economy;

public interface IDailyQuestInstance : IRemoteObjectInstance
{
    DailyQuestTypeId Type { get; }

    /// <summary>What the quest is about, by its type: the name of a resource to collect, for instance.</summary>
    string QuestArgument { get; }

    ResourceArray Rewards { get; }
    int CurrentProgress { get; }
    int TargetProgress { get; }

    /// <summary>Whether the reward has been collected.</summary>
    bool IsCompleted { get; }
}

public sealed class DailyQuestInstance(DailyQuestInstanceData data, long timestamp)
    : RecordObject<DailyQuestInstanceData>(data, timestamp), IDailyQuestInstance
{
    public DailyQuestTypeId Type => Data.Type;
    public string QuestArgument => Data.Arg2;
    public ResourceArray Rewards => Data.Reward;
    public int CurrentProgress => Data.ProgressArg1;
    public int TargetProgress => Data.Arg1;
    public bool IsCompleted => Data.Completed;
}
