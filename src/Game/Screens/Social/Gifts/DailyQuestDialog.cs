namespace Brindlemor.Game.Screens.Social;

/// <summary>What can be done today, and what it brings.</summary>
public class DailyQuestDialog : MissingScreen
{
    /// <param name="HudCounters">Where rewards fly to.</param>
    public sealed record PushParams(DailyQuestInstanceCollection DailyQuests, IHudCounters HudCounters);
}
