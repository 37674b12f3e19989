/*
 * Lays out the daily quest dialog and joins its controls to the view. Build makes the window with
 * the list, the text for an empty day and the well for the totals. It makes no quest rows itself:
 * Quest is handed over inside a blueprint, which the view calls for each new quest. Total is
 * called once, because the well is there from the start.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

internal static class DailyQuestScene
{
    private const float Width = 1346;
    /// <summary>
    /// The 62 used as y in Quest is half of this and has to follow it, as do the text positions in
    /// DailyQuestView.UpdateView.
    /// </summary>
    private const float RowHeight = 124;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1450, 1000);
        window.Header();
        var rows = window.List(Window.Side, Window.Top, Width, 660);
        var view = new DailyQuestDialogBehaviour
        {
            Caption = window.Header(),
            DailyQuestViewBlueprint = () => Quest(ui.Card(rows.Content, Width, RowHeight)),
            NoQuestsText = window.Part(Window.Side, Window.Top, Width, 660).Emptiness(),
            TotalProgressView = Total(window.Frame("well", Window.Side, 836, Width, 112)),
            CreateFlight = () => RewardFlight.Build(ui),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static DailyQuestView Quest(Area card)
    {
        var outline = card.Part(0, 0, Width, RowHeight).Add(new Picture { Sprite = Sprites.BuiltIn["frames/outline"], Color = Theme.Gold });
        var icon = card.Picture(70, 62, 88);
        var description = card.Text(Theme.Text with { Weight = Engine.Text.FontWeight.Bold, IsCapitals = true }, 138, 42, 560);
        // Holds the bar, its text, the rewards and the take button. The view switches it off as
        // RewardsRoot once the quest is completed, and they all vanish with it; what should stay
        // visible belongs on the card.
        var open = card.Part(0, 0, Width, RowHeight);
        var bar = open.Bar(138, 70, 330, 32);
        // Aligned to the right: it runs from 1346 - 260 - 500 = 586 to 1086, which leaves 34
        // before the button at 1120.
        var rewards = open.AmountLine(Width - 260 - 500, 62, 500, 26, Alignment.MiddleRight);
        var done = card.Part(Width - 234, 0, 234, RowHeight);
        done.Picture(28, 62, 56, "check");
        return card.Add(new DailyQuestView
        {
            Background = card.Host.Get<Picture>()!,
            Outline = outline,
            Icon = icon,
            Description = description,
            Progress = bar,
            ProgressFill = bar.Fill!.Host.Get<Picture>()!,
            ProgressText = open.Text(Theme.Number.Of(26), 488, 86, 170),
            RewardsRoot = open,
            CreateReward = () =>
            {
                var amount = rewards.NextAmount(56);
                return amount.Area.Add(new ResourceValueBehaviour { Amount = amount });
            },
            TakeButton = open.Button(Width - 226, 22, 206, 80),
            Complete = done,
            CompleteText = done.Text(Theme.Name.In(Theme.Good), 68, 62, 160),
        });
    }

    private static DailyQuestTotalProgressView Total(Area well)
    {
        var bar = well.Bar(28, 56, 620, 32, Theme.Gold);
        // Ends at the same right edge as the rewards in the rows: 1346 - 260 - 300 = 786, and 300
        // more is 1086. A single amount is enough, since the total shows only Quilcoins.
        var reward = well.AmountLine(Width - 260 - 300, 56, 300, 0, Alignment.MiddleRight).NextAmount(56);
        return well.Add(new DailyQuestTotalProgressView
        {
            RewardText = well.Text(Theme.Label, 30, 34, 620),
            ProgressSlider = bar,
            SliderAnimation = bar.Host.Add(new SliderUiAnimation { Duration = 0.4f }),
            ProgressText = well.Text(Theme.Number, 672, 72, 120),
            Reward = reward.Area.Add(new ResourceValueBehaviour { Amount = reward }),
            TakeButton = well.Button(Width - 226, 16, 206, 80),
            CompleteText = well.Text(Theme.Name.In(Theme.Good), Width - 123, 56, 206, TextAlign.Center),
        });
    }
}
