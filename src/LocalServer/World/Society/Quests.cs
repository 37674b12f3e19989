using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>A few tasks a day, counted from what really happens.</summary>
internal sealed class Quests(GameWorld world)
{
    private const int QuestsPerDay = 5;

    private readonly DailyQuestsInfo _pool = RuleTables.Read("Quests", EconomyFormats.Quests);

    private DailyQuestsInfo Today => world.State.Quests;

    public DailyQuestsInfo Get() => Today;

    public DailyQuestInstanceData Collect(int questId)
    {
        var quest = Array.Find(Today.Quests ?? [], quest => quest.Id == questId);
        if (quest == null || quest.Completed || quest.ProgressArg1 < quest.Arg1) throw new Refusal("This quest isn't done");
        quest.Completed = true;
        world.Touch(quest);
        world.Treasury.Earn(quest.Reward);
        return quest;
    }

    public void CollectAll()
    {
        if (Today.Reward.IsEmpty || Today.Quests is not { Length: > 0 } quests || !quests.All(quest => quest.Completed))
            throw new Refusal("Not all quests are done");
        world.Treasury.Earn(Today.Reward);
        Today.Reward = default;
    }

    /// <param name="type">What the player did.</param>
    /// <param name="amount">How often, or how much of it.</param>
    /// <param name="subject">What it was done with, where that matters.</param>
    public void Count(DailyQuestTypeId type, int amount = 1, string subject = "")
    {
        var isCounted = false;
        foreach (var quest in (Today.Quests ?? []).Where(quest => quest.Type == type && quest.Arg2 == subject && quest.ProgressArg1 < quest.Arg1))
        {
            quest.ProgressArg1 = Math.Min(quest.Arg1, quest.ProgressArg1 + amount);
            world.Touch(quest);
            isCounted = true;
        }
        if (isCounted) Push();
    }

    public void PlaySecond()
    {
        if (!world.IsNewDay(world.State.QuestDay)) return;

        // One quest of each kind at most, so that a day has variety.
        world.State.QuestDay = world.Today;
        var drawn = _pool.Quests!.OrderBy(_ => world.Random.Next()).DistinctBy(quest => quest.Type).Take(QuestsPerDay);
        Today.Reward = _pool.Reward;
        Today.Quests =
        [
            .. drawn.Select(quest => new DailyQuestInstanceData
            {
                Id = world.NextId(),
                Version = 1,
                Type = quest.Type,
                Arg1 = quest.Arg1,
                Arg2 = quest.Arg2,
                Reward = quest.Reward,
            }),
        ];
        Push();
    }

    private void Push() => world.Push("DailyQuestsAddedOrUpdated", new JsonBody().Add("quests", EconomyFormats.Quests, Today));
}
