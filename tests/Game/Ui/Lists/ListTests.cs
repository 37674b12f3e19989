/*
 * Checks sorting by heading and two ways to keep long lists small. The sorting test reads the
 * order from the names of the rows in the content. The scrolling tests compare which rows are
 * present at the top, middle and end, and wait a frame after moving so that the list can catch up.
 * Vertical position 1 is the top and 0 the end.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Lists;
using Brindlemor.GameCommon.Economy;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Lists;

public sealed class ListTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly Area _page;

    public ListTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_click_on_a_heading_sorts_and_the_next_one_turns_the_list_round()
    {
        var list = _page.List(100, 200, 600, 600);
        string[] headings = ["Players", "Levels"];
        var table = _page.Add(new Worlds
        {
            ContentRoot = list.Content,
            RowBlueprint = parent => _screen.Ui.Child(parent, 600, 94).Add(new Row()),
            Headers = [.. headings.Select((name, i) => new ListViewColumnHeaderBehaviour
            {
                Button = _page.Button(100 + 300 * i, 100, 280, 68),
                CaptionText = _page.Text(Theme.Label, 100 + 300 * i, 134, 280),
            })],
        });
        _screen.Show();
        Fill();

        var order = new List<string>();
        // A new column sorts upwards, and a further click on it turns the order. Players give
        // 2031: rows 2 and 0 both have 3, and the smaller limit, 15 against 18, goes first. Levels
        // turned give 2013, not 2031, as rows 1 and 3 are equal and keep their order.
        foreach (var column in new[] { 0, 0, 1, 1, 1, 0 })
        {
            _screen.Click(table.Headers[column].Button);
            order.Add(Order());
        }
        Assert.Equal(["2031", "1302", "1302", "2013", "1302", "2031"], order);
        // Columns of different kinds have no common order, and comparing them must fail loudly.
        Assert.Throws<ArgumentException>(() => new RangeValueColumn(1, 2).CompareTo(new TimeValueColumn(5)));

        // Filled anew, it is in no order, and no heading says so.
        table.Clear();
        Fill();
        Assert.All(table.Headers, header => Assert.Equal(Theme.Peach, header.CaptionText.Color));
        Assert.Equal("0123", Order());
        // The last sort before clearing was this column upwards. Had the table remembered it, this
        // click would give 1302.
        _screen.Click(table.Headers[0].Button);
        Assert.Equal("2031", Order());

        table.Clear();
        // Sorting an empty table must pass quietly and create no rows.
        _screen.Click(table.Headers[0].Button);
        Assert.Empty(list.Content.Children);

        void Fill()
        {
            (int Players, int From)[] worlds = [(3, 2), (12, 1), (3, 5), (7, 1)];
            foreach (var (players, from) in worlds)
            {
                table.AddRow(out var id);
                table.AddColumn(id, 0, new LimitedValueColumn(new LimitedValue(players, 20 - from)));
                table.AddColumn(id, 1, new RangeValueColumn(from, 9));
            }
        }

        // Nothing here names the rows: the digits come from the table, and they start at 0 again
        // after Clear.
        string Order() => string.Concat(list.Content.Children.Select(row => row.Name));
    }

    [Fact]
    public void A_long_list_keeps_only_the_rows_in_view_and_its_length()
    {
        var view = new ExtendedScrollRect();
        var list = _page.List(100, 100, 600, 400, 10, view);
        for (var i = 0; i < 200; i++) _screen.Ui.Child(list.Content, 600, i % 2 == 0 ? 60 : 100).Host.Name = $"{i}";
        _screen.Show();
        // Rows of 60 and 100 take turns, 80 on average, plus a gap of 10 after each but the last:
        // 17990.
        const float Length = 200 * 90 - 10;
        Assert.Equal((Length, "0-4"), (view.Content!.Height, Shown()));

        // Half of the 17590 that can be scrolled is 8795, so the view shows 8795 to 9195. Row 97
        // ends at 8810 and row 102 begins at 9180, while row 103 begins at 9250, out of sight.
        view.VerticalPosition = 0.5f;
        _screen.Wait();
        Assert.Equal((Length, "97-102"), (view.Content.Height, Shown()));

        _screen.Ui.Child(list.Content, 600, 50).Host.Name = "news";
        // Called twice to show that repeating it does no harm. Afterwards the content holds all
        // 201 rows again, those out of view included.
        view.UpdateContent();
        view.UpdateContent();
        Assert.Equal(201, list.Content.Children.Count);
        view.ResetPosition();
        _screen.Wait();
        // The new row adds its 50 and a gap of 10, and the reset has moved to the end of the list.
        Assert.Equal((Length + 60, "196-news", 0), (view.Content.Height, Shown(), view.VerticalPosition));

        string Shown() => $"{list.Content.Children[0].Name}-{list.Content.Children[^1].Name}";
    }

    [Fact]
    public void Of_thousands_of_rows_only_those_in_sight_are_built()
    {
        var area = _page.List(100, 100, 600, 400);
        var list = area.Content.Add(new LongList { List = area });
        for (var i = 0; i < 5000; i++)
        {
            // The builder runs later, when a row comes into sight. A for loop has a single i for
            // all rounds, so each builder needs its own copy of the name.
            var name = $"{i}";
            // The place is announced with 60 but the row turns out 90 high, so the list has to
            // cope with heights that change once rows are built.
            list.Add(60, place => _screen.Ui.Child(place, 600, 90).Host.Name = name);
        }
        _screen.Show();
        _screen.Wait();
        Assert.Equal("0", Built()[0]);
        // A view of 400 needs about five rows of 90. The upper bound leaves room for some spares
        // but not for thousands.
        Assert.InRange(Built().Length, 5, 12);

        area.View.VerticalPosition = 0;
        _screen.Wait();
        Assert.Equal("4999", Built()[^1]);
        Assert.InRange(Built().Length, 5, 12);
        // Building the last rows changes the length, and the view must still stand at the end.
        Assert.InRange(area.View.VerticalPosition, 0, 0.001f);

        // Removing a place whose row is built has to take the row away too and bring its
        // predecessor to the end.
        list.Remove(list.Places[^1]);
        _screen.Wait();
        Assert.Equal("4998", Built()[^1]);

        string[] Built() => [.. list.Built.Select(place => place.Row<UiRect>()!.Host.Name)];
    }

    private sealed class Row : Component;

    private sealed class Worlds : ListViewBehaviour<Row>;
}
