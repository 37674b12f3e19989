/*
 * Lays out the world selection screen in code and returns its behaviour with the parts filled in.
 * Columns holds the place and alignment of each column once; headings and rows both read it, which
 * keeps them in line. The list receives a blueprint that builds a row in a card of its own under
 * the parent it is given.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The part of the main menu with the list of worlds.</summary>
internal static class WorldSelectionScene
{
    private const float RowHeight = 94;

    /// <summary>
    /// The order must match the column numbers that WorldListView fills: name, levels, time,
    /// players. For a right-aligned column x is the right edge, otherwise the left.
    /// </summary>
    private static readonly (float X, TextAlign Align)[] Columns =
        [(108, TextAlign.Left), (620, TextAlign.Left), (860, TextAlign.Left), (1356, TextAlign.Right)];

    public static QuiltarWorldSelectionBehaviour Build(Kit ui)
    {
        var (window, list, _) = ui.Table(10);
        return new QuiltarWorldSelectionBehaviour
        {
            RootGo = ui.Screen,
            Window = window,
            Caption = window.Header(),
            Back = window.Back(),
            Worlds = list.Content.Add(new WorldListView
            {
                ContentRoot = list.Content,
                RowBlueprint = parent => Row(ui.Card(parent, window.Inside - 28, RowHeight)),
                Headers = [.. Columns.Select(column => Heading(window, column.X, column.Align))],
            }),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
    }

    /// <summary>The arrow of the sorted column follows its text.</summary>
    private static ListViewColumnHeaderBehaviour Heading(Window window, float x, TextAlign align)
    {
        const float width = 230, height = 50;
        // A right-aligned heading starts one width before its x: 1356 gives 1126, and the box ends
        // at 1356 again. Vertically 164 is the middle, so the box runs from 139 to 189.
        var heading = window.Part(Window.Side + x - (align == TextAlign.Right ? width : 0), 164 - height / 2, width, height);
        heading.Add(new Picture { CatchesPointers = true });
        // The alignment serves as an offset from MiddleLeft, so TextAlign and the middle members
        // of Alignment must keep the same order.
        heading.Add(new HorizontalLayout { Spacing = 10, ChildAlignment = Alignment.MiddleLeft + (int)align });
        var caption = heading.Part(0, 0, 100, height).Add(Area.LabelOf(Theme.Label, Alignment.MiddleLeft));
        return heading.Add(new ListViewColumnHeaderBehaviour
        {
            Button = heading.Add(new Button()),
            CaptionText = caption,
            Image = heading.Picture(0, 0, 24),
            EnabledSprite = Sprites.BuiltIn["arrow_up"],
        });
    }

    private static WorldListContentElementBehaviour Row(Area card)
    {
        const float middle = RowHeight / 2;
        var style = Theme.Text.Of(28) with { Weight = Engine.Text.FontWeight.SemiBold };
        // The widths leave gaps between columns: the name ends at 108 + 490 = 598 before 620, the
        // levels at 850 before 860, and the time at 1120 before the players, who start at 1356 -
        // 220 = 1136.
        return card.Add(new WorldListContentElementBehaviour
        {
            Icon = card.Picture(56, middle, 66),
            WorldName = card.Text(Theme.Name, Columns[0].X, middle, 490),
            Levels = card.Text(style, Columns[1].X, middle, 230),
            Time = card.Text(style.Ticking, Columns[2].X, middle, 260),
            Players = card.Text(style, Columns[3].X, middle, 220, TextAlign.Right),
            ClickArea = card.Clickable(),
        });
    }
}
