/*
 * Builds the daily bonus dialog: a calendar window with a cell for each day, and the view that
 * drives them. Build joins one DailyBonusDialogBehaviour to parts that share a single Kit, and Day
 * turns a calendar cell into a DailyBonusView. The cells get only their layout and animations
 * here; day number, gift and state come later through DailyBonusView.Initialize.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

internal static class DailyBonusScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, days) = ui.Calendar();
        var received = DailyBonusRewardScene.Build(ui);
        // The index i counts from 0, so i % 7 == 6 gives the larger layout to cells 6, 13 and so
        // on. With days numbered from 1 these are days 7 and 14, which DailyBonusView.Initialize
        // finds by day % 7 == 0; the two tests must stay in step.
        var view = new DailyBonusDialogBehaviour
        {
            Caption = window.Header(),
            DailyBonuses = [.. days.Select((day, i) => Day(day, isSpecial: i % 7 == 6))],
            CreateFlight = () => RewardFlight.Build(ui),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        ui.Screen.Add(received);
        return ui.Scene(view);
    }

    private static DailyBonusView Day(Area cell, bool isSpecial)
    {
        float middle = cell.Width / 2, size = isSpecial ? 84 : 78;
        var glow = cell.Part(0, 0, 0, 0);
        glow.Rect.Fill(-18);
        glow.Add(new Picture { Sprite = Sprites.BuiltIn["frames/glow"], Color = Theme.Gold });
        glow.Add(new Breathing { Alpha = glow.Add(new AlphaGroup()) });
        var card = cell.Frame("card", 0, 0, cell.Width, cell.Height);
        var day = card.Text(Theme.Name.Of(isSpecial ? 28 : 24), middle, 30, cell.Width - 20, TextAlign.Center);
        var gift = card.Picture(middle, cell.Height / 2, size);
        var amount = card.Text(Theme.Number.Of(isSpecial ? 36 : 30), middle, cell.Height - 32, cell.Width - 20, TextAlign.Center);
        var mark = card.Picture(middle + 46, cell.Height / 2 + 20, 60, "check");
        return cell.Add(new DailyBonusView
        {
            Button = card.Clickable(),
            Frame = card.Host.Get<Picture>()!,
            Glow = glow,
            DayText = day,
            RewardImage = gift,
            RewardAmountText = amount,
            Checkmark = mark,
            CheckmarkInAnimation = Scale(mark, 0, 1.4f),
            CheckmarkOutAnimation = Scale(mark, 1.4f, 1),
            ElementInAnimation = Scale(gift, 1, 1.25f),
            ElementOutAnimation = Scale(gift, 1.25f, 1),
        });
    }

    /// <summary>
    /// Adds a separate animation at each call, so the gift and the check mark carry two apiece: up
    /// to the peak, then back to 1. The second must start at the scale where the first ends.
    /// </summary>
    private static ScaleUiAnimation Scale(Picture picture, float from, float to) =>
        picture.Host.Add(new ScaleUiAnimation { StartScale = from, FinishScale = to, Duration = 0.15f });
}
