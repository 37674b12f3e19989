/*
 * Builds two windows into one scene, both hidden: one tells of a world, the other also lets the
 * player pick a hero and enter. Facts lays out what they share, with measures that each window
 * passes in. The info view becomes the view of the scene, and the play view is added to its
 * screen. A window is seen once its RootGo is made active.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Two windows, of which one is opened.</summary>
internal static class WorldInfoDialogScene
{
    private const float Width = 1450;
    /// <summary>
    /// The picture's frame in Facts is 560 wide, so 588 leaves a gap of 28 beside it.
    /// </summary>
    private const float FactsLeft = Window.Side + 588;
    /// <summary>
    /// What remains up to the right margin; a wider Window.Side takes from it twice.
    /// </summary>
    private const float FactsWidth = Width - Window.Side - FactsLeft;
    private const float PlayWidth = 380;

    public static SceneObject Build()
    {
        var ui = new Kit();
        Kit info = ui.Part("info"), play = ui.Part("play");
        ui.Screen.Add(Play(play));
        var view = Info(info);
        info.Screen.Host.Active = play.Screen.Host.Active = false;
        return ui.Scene(view);
    }

    private static WorldInfoDialogBehaviour Info(Kit ui)
    {
        var window = ui.Window(Width, 800);
        var facts = Facts(window, 240, 190, 262, window.Inside);
        // The four rows of facts end at 3 * 76 + 68 = 296, so the goal follows 16 below them.
        var goal = window.Frame("well", FactsLeft, Window.Top + 312, FactsWidth, 132);
        goal.Picture(64, 66, 88, "goal");
        var text = goal.Paragraph(Theme.Text.In(Theme.White), 126, 48, FactsWidth - 150, 74);
        var view = new WorldInfoDialogBehaviour
        {
            RootGo = ui.Screen,
            Facts = facts,
            GoalCaption = goal.Text(Theme.Label, 126, 30, FactsWidth - 150),
            GoalText = text,
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // Wired last, since the handler belongs to the view, which needs the window's parts first.
        window.Close().Clicked += view.OnClose;
        return view;
    }

    private static WorldInfoSubstateBehaviour Play(Kit ui)
    {
        // A part of the seventh hero is seen, so that somebody looks for him.
        const float card = 200, top = Window.Top + 370;
        var window = ui.Window(Width, 960);
        // The rewards share the bottom line with the play button and give up its width and a gap
        // of 24.
        var facts = Facts(window, 180, 150, 192, window.Inside - PlayWidth - 24);
        // The strip starts 4 further left and is 8 wider than the inside, which the padding of 4
        // evens out for the cards. Its height fits too: a card of 206 and twice 4 make 214.
        var heroes = window.Strip(Window.Side - 4, top, window.Inside + 8, card + 14, 18).Content;
        heroes.Get<HorizontalLayout>()!.Padding = new Padding(4);
        var go = window.Bottom(112).Button(window.Inside - PlayWidth, 0, PlayWidth, 112, ButtonStyle.Primary, 36);
        var view = new WorldInfoSubstateBehaviour
        {
            RootGo = ui.Screen,
            Facts = facts,
            HeroSelectionCaption = window.Text(Theme.Label, Window.Side + 4, top - 20, 600),
            HeroSelectRoot = heroes,
            CreateHero = () => Hero(ui.Card(heroes, card, card + 6)),
            PlayButton = go,
            PlayButtonTooltip = go.Host.Add(new ButtonTooltipController()),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnCloseClicked;
        ui.Tooltip();
        return view;
    }

    /// <param name="stage">How high the place of the picture is.</param>
    /// <param name="text">Where the description begins.</param>
    private static WorldFacts Facts(Window window, float stage, float picture, float text, float rewardsWidth)
    {
        var name = window.Header();
        // Half of 560 and half of the stage put the picture in the middle of its frame.
        var image = window.Frame("scene", Window.Side, Window.Top, 560, stage).Picture(280, stage / 2, picture);
        var description = window.Paragraph(Theme.Text, Window.Side + 4, Window.Top + text, 552, 148);
        var well = window.Bottom(112).Frame("well", 0, 0, rewardsWidth, 112);
        return new WorldFacts(name, image, description)
        {
            PlayerLevels = Fact(0, "experience"),
            WorldTime = Fact(1, "world_map"),
            TimeToEnd = Fact(2, "time"),
            Players = Fact(3, "players"),
            RewardsCaption = well.Text(Theme.Label, 28, 28, 400),
            Rewards = RatingRewardsBehaviour.Build(well, well.AmountStrip(24, 74, rewardsWidth - 48, 34)),
        };

        Label Fact(int line, string icon)
        {
            var row = window.Frame("row", FactsLeft, Window.Top + line * 76, FactsWidth, 68);
            row.Picture(42, 34, 48, icon);
            // The text starts at 84 and is 100 narrower than the row, which leaves 16 at its right
            // end.
            return row.Text(new TextStyle(28, FontWeight.SemiBold, Theme.White).Ticking, 84, 34, FactsWidth - 100);
        }
    }

    private static WorldInfoHeroSelectionBehaviour Hero(Area card)
    {
        // Sizes follow the card: at a width of 200 the middle is 100, the picture measures 186 and
        // the info mark sits at 168.
        var middle = card.Width / 2;
        card.Halo(middle, middle + 4, 94);
        return card.Add(new WorldInfoHeroSelectionBehaviour
        {
            Image = card.Picture(middle, middle + 2, card.Width - 14),
            Level = card.Level(36, 34, 58),
            Button = card.Clickable(),
            Info = card.Info(card.Width - 32, 32),
        });
    }
}
