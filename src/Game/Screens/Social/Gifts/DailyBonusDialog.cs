namespace Brindlemor.Game.Screens.Social;

/// <summary>A gift for every day.</summary>
public class DailyBonusDialog : MissingScreen
{
    /// <param name="HudCounters">Where the gift flies to.</param>
    public sealed record PushParams(IDailyBonusInfo DailyBonusInfo, IHudCounters HudCounters);
}
