namespace Brindlemor.GameCommon.Economy;

public enum DailyQuestTypeId
{
    DefeatBandits = 0,
    CollectResources = 1,
    CollectBonuses = 2,
    BuildUnits = 3,
    MoveArmy = 4,
    AttackEnemy = 5,
    Diplomacy = 6,
}

public class DailyQuestData : RemoteObjectData
{
    public string Name { get; set; } = "";
    public DailyQuestTypeId Type { get; set; }
    public string Description { get; set; } = "";

    /// <summary>The target value.</summary>
    public int Arg1 { get; set; }

    /// <summary>The quest's argument.</summary>
    public string Arg2 { get; set; } = "";

    public ResourceArray Reward { get; set; }
}

public sealed class DailyQuestInstanceData : DailyQuestData
{
    /// <summary>The progress reached.</summary>
    public int ProgressArg1 { get; set; }

    public string ProgressArg2 { get; set; } = "";

    /// <summary>Whether the reward is collected.</summary>
    public bool Completed { get; set; }
}

/// <summary>The day's quests with the reward for completing all of them.</summary>
public sealed class DailyQuestsInfo
{
    public DailyQuestInstanceData[]? Quests { get; set; }
    public ResourceArray Reward { get; set; }
}
