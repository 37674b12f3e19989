/*
 * Draws the days of the daily bonus and passes clicks on them to the dialog. Initialize can run
 * again whenever the bonus changes, while OnStart connects the buttons separately, so a redraw
 * adds no second handler.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>The days of four weeks.</summary>
public sealed class DailyBonusDialogBehaviour : QuiltarBehaviour<DailyBonusDialog>
{
    public required Label Caption { get; init; }
    public required IReadOnlyList<DailyBonusView> DailyBonuses { get; init; }
    public required Func<RewardFlight> CreateFlight { get; init; }

    /// <summary>What a day brings. A short series begins again at its end.</summary>
    public static ResourceArray GetReward(IDailyBonusInfo bonus, int day) =>
        bonus.Resources is { Length: > 0 } rewards && day > 0 ? rewards[(day - 1) % rewards.Length] : default;

    public void Initialize(IDailyBonusInfo bonus, IGameResources resources)
    {
        for (var day = 1; day <= DailyBonuses.Count; day++)
        {
            // With Day 3 available, days 1 and 2 are collected and 3 is ready. Once it is taken, 3
            // counts as collected too.
            var isToday = day == bonus.Day;
            var isReady = isToday && bonus.IsAvailable;
            // Shows just the first positive amount, or 0 Quilcoins if there is none. With 7
            // rewards, day 9 gets index 8 % 7 = 1, the second.
            var gift = GetReward(bonus, day).FirstOrDefault(entry => entry.Value > 0, new ResourceValue(ResourceTypeId.Quilcoins, 0));
            DailyBonuses[day - 1].Initialize(day, gift, resources.GetResourceIcon(gift.Type), isReady, isCollected: day < bonus.Day || isToday && !isReady);
        }
    }

    protected internal override void OnStart()
    {
        Caption.Text = "daily_bonus.caption".Localized();
        foreach (var view in DailyBonuses)
        {
            view.Button.Clicked += OnButtonClick;
            view.Button.Clicked += () => ParentState?.OnDailyBonusViewClicked(view);
        }
    }
}
