using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>A few tasks a day, counted from what really happens.</summary>
internal sealed class Quests(GameWorld world)
{
    private const int QuestsPerDay = 5;

    /// <summary>Whoever attacks a neighbor sooner loses his shield, and most lose their army, too.</summary>
    private const int PeacefulTime = 6 * 3600;

    /// <summary>Until the palace has this level, a realm that is full in the morning feeds more soldiers by the evening.</summary>
    private const int GrownPalace = 7;

    private readonly DailyQuestsInfo _pool = RuleTables.Read("Quests", EconomyFormats.Quests);

    private DailyQuestsInfo Today => world.State.Quests;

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

        world.State.QuestDay = world.Today;
        // One quest of each kind at most, so that a day has variety. Those out of reach are drawn, too: the world's other chances don't depend on them.
        var drawn = _pool.Quests!.OrderBy(_ => world.Random.Next()).Where(IsInReach).DistinctBy(quest => quest.Type).Take(QuestsPerDay);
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

    private bool IsInReach(DailyQuestInstanceData quest)
    {
        if (quest.Type == DailyQuestTypeId.AttackEnemy) return world.Age >= PeacefulTime;
        if (quest.Type != DailyQuestTypeId.BuildUnits || world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Palace) < GrownPalace) return true;
        var provisions = world.Treasury.Provisions;
        return provisions.MaxValue - provisions.Value >= quest.Arg1;
    }

    private void Push() => world.Push("DailyQuestsAddedOrUpdated", new JsonBody().Add("quests", EconomyFormats.Quests, Today));
}
