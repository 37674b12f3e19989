/*
 * Builds small trees of rectangles under one canvas and checks the sizes and places that anchors,
 * columns, rows and grids give them. Child makes each rectangle with a fixed size, and layout
 * components are then added to its object. The layout is worked out either by a whole frame of the
 * stage or at once by LayoutNow, and nothing is read before one of these has run. Y grows upwards,
 * so rows further down have smaller values.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Xunit;

namespace Brindlemor.Tests.Engine.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly SceneObject _root;

    public LayoutTests()
    {
        _root = _stage.Scenes.Active.Add("canvas");
        _root.Add(new UiRect());
        _root.Add(new Canvas());
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The canvas keeps the shape of the window but never falls below 1920 by 1080. A window of
    /// 1280 by 1024 is scaled by 1.5, the larger of 1920 / 1280 and 1080 / 1024, which gives 1920
    /// by 1536.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1280, 1024, 1920, 1536)]
    [InlineData(2520, 1080, 2520, 1080)]
    public void Rectangles_hang_at_their_anchors_at_every_window_size(int width, int height, float canvasWidth, float canvasHeight)
    {
        var corner = Child(_root, 100, 50);
        corner.Pin(Alignment.UpperRight).AnchoredPosition = new Vector2(-20, -10);
        var inside = Child(corner.Host, 0, 0).Fill(5);
        corner.Turn = 180;
        _stage.Screen.Resize(width, height);
        _stage.Frame(0.02f);
        Assert.Equal(new Vector2(canvasWidth, canvasHeight), _root.Get<Canvas>()!.Size);
        // Filled with a margin of 5 on each side: 100 by 50 becomes 90 by 40.
        Assert.Equal(new Vector2(90, 40), inside.Size);
        // Turned half round at its upper right corner, it lies beyond it.
        Near(new Vector2(canvasWidth - 20 + 50, canvasHeight - 10 + 25), inside.CenterOnCanvas);
    }

    [Fact]
    public void A_column_is_as_high_as_its_rows_and_follows_every_change()
    {
        var column = Child(_root, 300, 0);
        column.Host.Add(new ContentFitter { FitsHeight = true });
        var layout = column.Host.Add(new VerticalLayout { Spacing = 10, Padding = new Padding(5), Stretches = true });
        UiRect[] rows = [Child(column.Host, 50, 40), Child(column.Host, 50, 60), Child(column.Host, 50, 80)];
        _stage.Frame(0.02f);
        // 40 + 60 + 80 for the rows, two gaps of 10 and a padding of 5 at both ends. Across, the
        // padding leaves 290 of 300.
        Assert.Equal(210, column.Height);
        Assert.All(rows, row => Assert.Equal(290, row.Width));

        rows[0].Host.Active = false;
        rows[2].Host.SiblingIndex = 0;
        // The preferred height takes the place of the row's own 60.
        rows[1].Host.Add(new LayoutElement { PreferredHeight = 100 });
        _stage.Frame(0.02f);
        // The inactive row takes neither room nor a gap: 80 + 100, one gap of 10 and 10 of
        // padding.
        Assert.Equal(200, column.Height);
        Assert.True(rows[2].CenterOnCanvas.Y > rows[1].CenterOnCanvas.Y);

        // Switched off, it leaves everything where it is.
        layout.IsEnabled = false;
        var place = rows[1].CenterOnCanvas;
        rows[2].Host.Destroy();
        _stage.Frame(0.02f);
        Near(place, rows[1].CenterOnCanvas);
    }

    [Fact]
    public void A_row_shares_its_width_or_takes_what_is_missing_from_the_longest()
    {
        var row = Child(_root, 320, 50);
        var layout = row.Host.Add(new HorizontalLayout { Spacing = 20, Shares = true });
        UiRect[] parts = [Child(row.Host, 100, 50), Child(row.Host, 10, 50), Child(row.Host, 280, 50)];
        parts[1].Host.Active = false;
        // The inactive part keeps its 10 and is not counted, so two share 320 less one gap of 20.
        layout.LayoutNow();
        Assert.Equal([150, 10, 150], parts.Select(part => part.Width));

        (parts[0].Width, parts[2].Width) = (100, 280);
        (layout.Shares, layout.KeepsInside) = (false, true);
        // The widths were set back because the first pass had overwritten them. Now 100 + 280 + 20
        // is 80 too much, and the longest alone gives that up.
        layout.LayoutNow();
        Assert.Equal([100, 10, 200], parts.Select(part => part.Width));
    }

    /// <summary>
    /// Each case comes to lines of two cells, the first because 100 + 10 + 100 fits into 220 and a
    /// third cell would not. So the index halved is the line and its remainder the place in it:
    /// cell 4 begins the third row, at (0, -220) from the first cell.
    /// </summary>
    [Theory]
    [InlineData(GridLimit.Room, 0, false, 220, 330, 4)]
    [InlineData(GridLimit.Columns, 2, false, 210, 430, 1)]
    [InlineData(GridLimit.Rows, 2, true, 430, 210, 2)]
    public void A_grid_fills_line_after_line(GridLimit limit, int count, bool fillsColumnsFirst, float width, float height, int secondLine)
    {
        var grid = Child(_root, width, height);
        grid.Host.Add(new GridLayout
        {
            CellSize = new Vector2(100),
            Spacing = new Vector2(10),
            Limit = limit,
            LimitCount = count,
            FillsColumnsFirst = fillsColumnsFirst,
        });
        var cells = Enumerable.Range(0, 7).Select(_ => Child(grid.Host, 1, 1)).ToList();
        grid.Host.Get<GridLayout>()!.LayoutNow();
        // The middle of the first cell, seen from the grid's upper left corner.
        var corner = new Vector2(50, -50);
        Near(corner, cells[0].AnchoredPosition);
        var expected = fillsColumnsFirst ? new Vector2(secondLine / 2 * 110, secondLine % 2 * -110) : new Vector2(secondLine % 2 * 110, secondLine / 2 * -110);
        Near(corner + expected, cells[secondLine].AnchoredPosition);
    }

    private static UiRect Child(SceneObject parent, float width, float height) => parent.AddChild().Add(new UiRect { SizeDelta = new Vector2(width, height) });

    private static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"{expected} <> {actual}");
}
