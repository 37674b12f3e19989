/*
 * Builds the rating dialog: the window, its scrolling list, a copy of the player's row over the
 * list's area, and the factories with which RatingDialogBehaviour makes rows, reward panels and
 * separators later. Row lays out one player's line for both the list and the edge copy, so the two
 * look the same. The headings are placed apart from the rows, and their x values have to be kept
 * in step with those in Row.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Menu;

internal static class RatingDialogScene
{
    private const float Height = 960;
    private const float Top = 192;

    public static SceneObject Build()
    {
        // Taken from the behaviour, which reckons with the same height when it adds rows and
        // places the edge copy.
        const float row = RatingDialogBehaviour.RowHeight;
        var ui = new Kit();
        var window = ui.Window(1520, Height);
        var width = window.Inside - 28;
        var caption = window.Header();
        var close = window.Close();
        var list = window.List(Window.Side, Top, width, Height - Top - 48, 8);
        // The same rectangle as the list, 960 - 192 - 48 = 720 high, so that the positions 0 and
        // height - RowHeight from LateStep meet the list's edges.
        var edge = window.Part(Window.Side, Top, width, Height - Top - 48);
        var own = edge.Part(0, 0, width, row);
        // What scrolls below it must not look out around it.
        own.Fill(Theme.Window, -4, -8, width + 8, row + 16);
        var waiting = window.Picture(Window.Side + width / 2, Top + 360, 84, "time");
        waiting.Host.Add(new TurningOver());
        // Headings follow the order in which OnStart writes their texts, and ChestImages the order
        // in which reward panels are added. The separator's height of 20 must equal
        // SeparatorHeight in the behaviour, which reserves the space for it.
        var view = new RatingDialogBehaviour
        {
            Caption = caption,
            Subcaption = window.Note(),
            Headings =
            [
                Heading(60, TextAlign.Center), Heading(196, TextAlign.Left), Heading(width - 330, TextAlign.Right), Heading(width - 40, TextAlign.Right),
            ],
            Rows = list.Content.Add(new LongList { List = list }),
            CreateRow = parent => Row(ui.Card(parent, width, row)),
            CreateReward = parent =>
            {
                // As high as a player's row, because AddRewardPanel reserves RowHeight for it.
                var well = ui.Row(parent, "well", width, row);
                return RatingRewardsBehaviour.Build(well, well.AmountLine(134, row / 2, width - 160, 34), well.Picture(60, row / 2 - 2, 82));
            },
            CreateSeparator = parent => ui.Row(parent, "well", width, 20),
            PlayerView = Row(own.Frame("card", 0, 0, width, row), own),
            ChestImages = [ui.Sprites["chest_gold"], ui.Sprites["chest_silver"], ui.Sprites["chest_bronze"]],
            WaitingAnimation = waiting.Host,
            EmptyText = window.Text(Theme.Text.Of(28).In(Theme.Muted), Window.Side + width / 2, Top + 260, width - 80, TextAlign.Center),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // Wired last, since the close button is made before the view that handles it.
        close.Clicked += view.OnClose;
        return ui.Scene(view);

        // Here x counts from the list's left side, as it does in Row: kills and rating are
        // right-aligned at width - 330 and width - 40 in both.
        Label Heading(float x, TextAlign align) => window.Text(Theme.Label, Window.Side + x, 164, 260, align);
    }

    /// <param name="holder">What the row belongs to, where that is more than its card.</param>
    private static UserRatingInfoBehaviour Row(Area card, Area? holder = null)
    {
        float width = card.Width, middle = card.Height / 2;
        var ground = card.Fill(Theme.High, 6, 6, width - 12, card.Height - 12);
        var rim = card.Frame("outline", 0, 0, width, card.Height);
        // For the edge copy the behaviour sits on the part that also holds the backing fill, so
        // hiding or moving the view takes the backing along.
        return (holder ?? card).Add(new UserRatingInfoBehaviour
        {
            Ground = ground,
            Highlight = rim.Host.Get<Picture>()!,
            Place = card.Text(Theme.Number, 60, middle, 100, TextAlign.Center),
            Avatar = card.Avatar(106, 6, 72),
            Level = card.Level(222, middle, 56),
            Name = card.Text(Theme.Name, 266, middle, 560),
            Kills = card.Text(Theme.Number, width - 330, middle, 200, TextAlign.Right),
            Rating = card.Text(Theme.Number, width - 40, middle, 200, TextAlign.Right),
        });
    }
}
