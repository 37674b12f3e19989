/*
 * Builds the view of a battle's result in two shapes that share one behaviour: BuildWindow makes a
 * window with banners over the field, BuildReport a flat part for a row of a list. Both make a
 * victory and a defeat side by side, a place for the spoils and two lists of losses, and pass them
 * to GameAutoBattleResultBehaviour. Both start switched off. Amounts and cells are not made in
 * advance: the behaviour and the lists get functions that add another one at each call.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>The result of a battle: a window over the field, or a part of a report about it.</summary>
internal static class BattleResultScene
{
    /// <summary>More kinds than these make smaller cells.</summary>
    private const int CellsInRow = 5;
    private const float CellGap = 12;
    private const float ListMargin = 20;

    /// <param name="close">The way out, for which the window leaves room below itself.</param>
    public static GameAutoBattleResultBehaviour BuildWindow(Kit screen, out Button close)
    {
        var ui = screen.Part("result");
        ui.Screen.Host.Active = false;
        var window = ui.Window(1320, 590);
        // The pivot lies on the upper edge, so that edge keeps its place under the banner while
        // the window's height follows its content downwards.
        window.Rect.Pivot = new Vector2(0.5f, 1);
        window.Rect.AnchoredPosition = new Vector2(0, 210);
        window.Add(new ContentFitter { FitsHeight = true });
        window.Add(new VerticalLayout { Padding = new Padding(Window.Side, Window.Side, Window.Side, 36), Spacing = 26, Stretches = true });
        var spoils = window.Column(0, 0, window.Inside, 18);
        // An empty part that keeps 24 free at the head of the column.
        spoils.Part(0, 0, window.Inside, 24);
        var resources = spoils.Column(0, 0, window.Inside, 0);
        var coins = resources.AmountLine(0, 0, window.Inside, 44, Alignment.MiddleCenter);
        var others = spoils.Column(0, 0, window.Inside, 12);
        // The dividing line belongs to the other resources, so it disappears together with them.
        others.Fill(Theme.Raised, 0, 0, window.Inside, 3);
        var line = others.AmountLines(0, 0, window.Inside, 44, Alignment.MiddleCenter);
        line.Add(new ContentFitter { FitsHeight = true });
        var losses = BuildLossesLine(window, 0, 0, window.Inside);

        var top = ui.Pinned(Alignment.MiddleCenter);
        // Both banners cover the full 1920 by 1080, so their parts are placed in screen measures,
        // with 960 as the middle.
        var victory = top.Part(0, 0, 1920, 1080);
        victory.Picture(960, 206, 270, "large/laurel");
        victory.Picture(960, 196, 128, "large/attack");
        var lost = top.Part(0, 0, 1920, 1080);
        lost.Picture(960, 186, 200, "large/broken_shield");
        window.PopIn();
        foreach (var banner in (Area[])[victory, lost])
            banner.Add(new ScaleUiAnimation { StartScale = 0.7f, Duration = 0.3f, Curve = Curve.Overshoot, Mode = UiAnimationStartId.Imidiatly });
        // 810 and half of 300 make 960, the middle of the screen. The button ends at 972 + 96 =
        // 1068, just above the lower edge.
        close = ui.Pinned(Alignment.LowerCenter).Button(810, 972, 300, 96, ButtonStyle.Primary, 30);
        // The initialisers run from top to bottom, and some of them add parts as they run. Their
        // order therefore matters: Xp is added to its line before Quilcoins, and the left losses
        // before the right.
        return new GameAutoBattleResultBehaviour
        {
            RootGo = ui.Screen,
            Panel = window,
            VictoryAnimation = victory,
            LostAnimation = lost,
            VictoryText = victory.Banner(960, 334),
            LostText = lost.Banner(960, 334, isWon: false),
            SpoilsGo = spoils,
            XpAndQuilcoinsRoot = coins,
            ReceivedResourcesRoot = others,
            LossesGo = losses,
            Xp = Value(coins, 72, 42),
            Quilcoins = Value(coins, 72, 42),
            ResourceBlueprint = () => Value(line, 56, 30),
            LeftPlayerLosses = BuildLosses(ui, losses, (window.Inside - 28) / 2, isLeft: true),
            RightPlayerLosses = BuildLosses(ui, losses, (window.Inside - 28) / 2, isLeft: false),
        };
    }

    /// <summary>Everything side by side, for a row of a list.</summary>
    public static GameAutoBattleResultBehaviour BuildReport(Kit ui, Area row)
    {
        var report = row.Part(0, 0, row.Width, row.Height);
        report.Rect.Fill();
        report.Host.Active = false;
        // The line starts at 452 and ends 120 before the right edge of the row.
        var spoils = report.AmountLines(452, 74, row.Width - 572, 18);
        var losses = BuildLossesLine(report, 28, 150, row.Width - 56);
        var victory = report.Part(0, 0, 460, 150);
        victory.Picture(104, 78, 128, "large/laurel");
        victory.Picture(104, 74, 60, "attack");
        var lost = report.Part(0, 0, 460, 150);
        lost.Picture(104, 78, 110, "broken_shield");
        // Made here, so that both are in the line before ResourceBlueprint adds anything behind
        // them.
        var (xp, coins) = (Value(spoils, 48, 28), Value(spoils, 48, 28));
        var title = new TextStyle(42, FontWeight.Bold, Theme.Bright) { IsCapitals = true };
        // One line holds all spoils here, so SpoilsGo and both roots are the same object:
        // switching one off switches off all three. The lists get (width - 84) / 2 each, which is
        // the width without two margins of 28 and the gap of 28 between them.
        return report.Add(new GameAutoBattleResultBehaviour
        {
            RootGo = report,
            Panel = losses,
            AnimationDuration = 0,
            VictoryAnimation = victory,
            LostAnimation = lost,
            VictoryText = victory.Text(title, 186, 74, 260),
            LostText = lost.Text(title.In(Theme.Cream), 186, 74, 260),
            SpoilsGo = spoils,
            XpAndQuilcoinsRoot = spoils,
            ReceivedResourcesRoot = spoils,
            LossesGo = losses,
            Xp = xp,
            Quilcoins = coins,
            ResourceBlueprint = () => Value(spoils, 48, 28),
            LeftPlayerLosses = BuildLosses(ui, losses, (row.Width - 84) / 2, isLeft: true),
            RightPlayerLosses = BuildLosses(ui, losses, (row.Width - 84) / 2, isLeft: false),
        });
    }

    private static ResourceValueBehaviour Value(Area line, float picture, float size)
    {
        var amount = line.NextAmount(picture, Theme.Number.Of(size));
        return amount.Area.Add(new ResourceValueBehaviour { Amount = amount });
    }

    /// <summary>Both sides are as high as the longer list.</summary>
    private static Area BuildLossesLine(Area on, float x, float y, float width)
    {
        var losses = on.Part(x, y, width, 0);
        losses.Rect.Pivot = new Vector2(0.5f, 1);
        // Placed once more, because a position counts from the pivot, which has just moved to the
        // upper edge. The height of 0 is only a start, as the fitter sets it from the lists.
        losses.Rect.Place(x, y, width, 0);
        losses.Add(new ContentFitter { FitsHeight = true });
        // Both callers subtract this gap of 28 before they halve the width for the two lists, so
        // change it there too.
        losses.Add(new HorizontalLayout { Spacing = 28, Shares = true, Stretches = true });
        return losses;
    }

    private static BattleResultLossesView BuildLosses(Kit ui, Area line, float width, bool isLeft)
    {
        var well = line.Frame("well", 0, 0, width, 206);
        well.Add(new VerticalLayout { Padding = new Padding(ListMargin, 12, ListMargin, ListMargin), Spacing = 8, Stretches = true });
        var glow = well.Frame("outline", 0, 0, 0, 0, Theme.Edge);
        glow.Rect.Fill();
        // Without this the layout would give the outline a place in the column, instead of letting
        // it surround the well. The text for an empty list is kept out for the same reason.
        glow.Add(new LayoutElement { IsIgnored = true });
        var caption = well.Text(Theme.Label, 0, 0, width, TextAlign.Center);
        // Only cells may go in here: BattleResultLossesView destroys all children of its
        // ContentRoot whenever it is filled. Caption, outline and the text for an empty list are
        // therefore children of the well.
        var cells = well.Part(0, 0, width - (2 * ListMargin), 0);
        cells.Add(new ContentFitter { FitsHeight = true });
        var nobody = well.Text(Theme.Text.In(Theme.Muted), 0, 0, width, TextAlign.Center);
        nobody.Rect.Fill(ListMargin);
        nobody.Host.Add(new LayoutElement { IsIgnored = true });
        var row = cells.Add(new GridLayout { Spacing = new Vector2(CellGap), Limit = GridLimit.Rows, ChildAlignment = Alignment.UpperCenter });
        // UnitBlueprint sets the cell size of the grid and builds the card with that same width.
        // The grid has one size for all its cells, so the calls for one list must pass the same
        // number of kinds.
        return well.Add(new BattleResultLossesView
        {
            IsLeft = isLeft,
            CaptionText = caption,
            NobodyText = nobody,
            Glow = glow,
            ContentRoot = cells,
            UnitBlueprint = kinds => BuildCell(ui, cells, (row.CellSize = SizeOfCell(cells.Width, kinds)).X, isLeft),
        });
    }

    private static Vector2 SizeOfCell(float width, int kinds)
    {
        // Fewer than five kinds get cells as if there were five, so they don't grow huge, and no
        // kinds at all cannot divide by zero. In a width of 500, three kinds get (500 - 48) / 5 =
        // 90.4 each, and eight get (500 - 84) / 8 = 52, which fills the row exactly.
        kinds = Math.Max(CellsInRow, kinds);
        return new Vector2(1, 1.24f) * ((width - ((kinds - 1) * CellGap)) / kinds);
    }

    private static BattleResultUnitBehaviour BuildCell(Kit ui, SceneObject cells, float size, bool isLeft)
    {
        // The 1.24 is the same ratio of height to width as in SizeOfCell, and the two must agree.
        // Head and skull grow with the card, while the number keeps its size and stays 24 above
        // the lower edge.
        var card = ui.Card(cells, size, 1.24f * size);
        return card.Add(new BattleResultUnitBehaviour
        {
            UnitImage = card.Head(size / 2, 0.46f * size, 0.72f * size, isLeft),
            SkullImage = card.Picture(0.8f * size, 0.2f * size, 0.34f * size, "skull"),
            UnitNumber = card.Text(Theme.Number.Of(26), size / 2, (1.24f * size) - 24, size - 12, TextAlign.Center),
        });
    }
}
